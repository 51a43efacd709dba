/*
 * Loads and stores enciphered JSON entries: the account record, the last play report and two
 * caches of master data. The getters read an entry at first use and keep it in a static optional,
 * the setters change that copy, and the Save functions write it back; only the report is written
 * at once. Use has to come first, as it supplies the storage and the key. Before the account
 * record is written, accounts that another run has stored are merged in, and a failed write starts
 * a loop that tries again.
 */
#include "data/player/LocalDataManager.h"

#include <set>

#include "core/CipherManager.h"
#include "core/CommonMessageID.h"
#include "core/JsonText.h"
#include "core/ZipUtil.h"
#include "data/MsgManager.h"
#include "engine/Task.h"
#include "net/GameNetConfig.h"
#include "net/ServerErrorWindow.h"

namespace Kd521 {
namespace {

using JsonIndexes = LocalDataManager::JsonIndexes;
using JsonTexts = LocalDataManager::JsonTexts;

constexpr std::string_view USER_DATA_KEY_NAME = "localData";
constexpr std::string_view LAST_REPORT_KEY_NAME = "lastReport";
constexpr std::string_view JSON_INDEXES_CACHE_KEY_NAME = "tasJsonIndexes";
constexpr std::string_view JSON_TEXT_CACHE_KEY_NAME = "tasJsonTexts";

enum class Packing { Plain, Compressed };

// Not owned: the storage given to Use has to outlive its use here.
Storage* storage_ = nullptr;
std::string hashKey_;
// An empty optional means not read yet, which differs from a record that was read and is empty.
std::optional<LocalDataParam> localParam_;
std::optional<JsonIndexes> jsonIndexesCache_;
std::optional<JsonTexts> jsonTextCache_;
bool canSaveJsonCaches_ = false;  // a text has changed
bool isLocalDataLost_ = false;    // `localParam_` could not be stored so far
bool isAccountFound_ = false;     // another run of the game has stored one

// The test network has entries of its own.
std::string EntryName(std::string_view name) {
    return std::string(name) + (GameNetConfig::IsNetModeTest() ? "TestBrowser" : "Release");
}

Storage& storage() {
    if (!storage_) throw StateError("no storage has been given to LocalDataManager");
    return *storage_;
}

// Stores an unreadable entry under another name: an account may depend on it.
void KeepAside(const std::string& entry, const std::string& stored, std::string_view why) {
    std::string aside;
    // Counts up until a name is free, so what was kept earlier is not overwritten: if
    // "-unreadable-1" is taken, "-unreadable-2" is tried.
    for (int i = 1; aside.empty() || storage().Read(aside); ++i)
        aside = fmt::format("{}-unreadable-{}", entry, i);
    // Keeps the text as it was stored, still enciphered.
    const bool isKept = storage().Write(aside, stored);
    LogError(fmt::format("the entry {} cannot be read ({}), it is {} {}", entry, why,
                         isKept ? "kept as" : "lost: there is no room for", aside));
}

// Undoes the steps of Write in reverse order: decipher, unpack, parse. A missing or unreadable
// entry gives an empty record, so callers need not handle errors. The packing has to be the one
// the entry was written with.
template <class Record>
Record Read(std::string_view name, Packing packing) {
    const std::string entry = EntryName(name);
    const auto stored = storage().Read(entry);
    if (!stored) return Record();
    try {
        std::string text = CipherManager::Decrypt(*stored, hashKey_, 0);
        if (packing == Packing::Compressed) text = ZipUtil::GZipDecompress(text);
        const auto json = ReadJson(text);
        if (!json || json->kind() != JsonValue::Kind::Dictionary) throw FormatError("no JSON object");
        return JsonConverter::Of<Record>(*json);
    } catch (const Error& error) {
        // Only the account record is worth keeping when unreadable; cached master data can be
        // loaded again.
        if (name == USER_DATA_KEY_NAME)
            KeepAside(entry, *stored, error.what());
        else
            LogWarning(fmt::format("the entry {} cannot be read ({}) and starts anew", entry, error.what()));
        return Record();
    }
}

bool Write(std::string_view name, const JsonDictionary& record, Packing packing) {
    std::string text = record.ToJSON();
    // Has to come before enciphering, as enciphered text hardly shrinks.
    if (packing == Packing::Compressed) text = ZipUtil::GZipCompress(text);
    return storage().Write(EntryName(name), CipherManager::Encrypt(text, hashKey_, 0));
}

// Takes over the accounts that another run of the game has stored meanwhile: they must not be written over.
void KeepAccountsOfOthers() {
    LocalDataParam stored(nullptr);
    try {
        const auto text = storage().Read(EntryName(USER_DATA_KEY_NAME));
        const auto json = text ? ReadJson(CipherManager::Decrypt(*text, hashKey_, 0)) : std::nullopt;
        if (!json || json->kind() != JsonValue::Kind::Dictionary) return;
        stored = JsonConverter::Of<LocalDataParam>(*json);
    } catch (const Error&) {
        return;  // `Read` has kept the unreadable entry aside already
    }
    JsonList<GuestAccountParam> accounts;
    // Starting with the empty and the current token keeps both from being added as accounts of
    // others.
    std::set<std::string> known{"", localParam_->guestUserToken()};
    for (const GuestAccountParam account : localParam_->guestAccounts()) known.insert(account.token());
    for (const GuestAccountParam account : stored.guestAccounts()) {
        // insert reports false for a known token, which also drops duplicates within the stored
        // list.
        if (known.insert(account.token()).second) accounts.Add(account);
    }
    if (accounts.empty()) return;
    isAccountFound_ = true;
    // Our own accounts follow the added ones, so the one opened last here stays last: own A, B and
    // stored A, C give C, A, B.
    for (const GuestAccountParam account : localParam_->guestAccounts()) accounts.Add(account);
    localParam_->set_guestAccounts(accounts);
}

bool StoreLocalData() {
    // Merging right before the write narrows the time in which another run's account could be
    // overwritten. It needs localParam_ to be loaded.
    KeepAccountsOfOthers();
    return Write(USER_DATA_KEY_NAME, *localParam_, Packing::Plain);
}

// Tries until the device has room: without its token nobody opens the account again.
Task<void> StoreLocalDataLater() {
    constexpr double SECONDS_BETWEEN = 5;
    ServerErrorWindow::OpenErrorWindow(
        {.mode = UIErrorWindow::BTN_MODE::ONE,
         .title = MsgManager::SafeGetText("MSG_ID_GAME_ERROR_NOT_SAVED_TITLE", "Your game is not saved"),
         .text = MsgManager::SafeGetText("MSG_ID_GAME_ERROR_NOT_SAVED",
                                         "There is no room on this device to remember your account."),
         .firstText = MsgManager::SafeGetText(CommonMessageID::ButtonOK, "OK")},
        [] { return isLocalDataLost_; });
    while (isLocalDataLost_) {
        co_await RealSeconds(SECONDS_BETWEEN);
        // The flag is tested again after the wait, because a SaveLocalData in between may have
        // succeeded.
        if (isLocalDataLost_ && StoreLocalData()) isLocalDataLost_ = false;
    }
}

}  // namespace

void LocalDataManager::Use(Storage& storage, std::string hashKey) {
    storage_ = &storage;
    hashKey_ = std::move(hashKey);
    // Forgets what was read from the former storage, so the next getter reads from the new one.
    localParam_.reset();
    jsonIndexesCache_.reset();
    jsonTextCache_.reset();
    // Clearing the lost mark also ends a running StoreLocalDataLater after its current wait.
    canSaveJsonCaches_ = isLocalDataLost_ = isAccountFound_ = false;
}

// ---- The account

LocalDataParam LocalDataManager::GetLocalDataParam() {
    if (!localParam_) localParam_ = Read<LocalDataParam>(USER_DATA_KEY_NAME, Packing::Plain);
    return *localParam_;
}

void LocalDataManager::SaveLocalData() {
    // A record that was never loaded cannot have changed.
    if (!localParam_) return;
    // The exchange yields the state before this attempt. The loop starts only when saving turns
    // from working to failing, so a second failure does not start a second loop.
    const bool wasLost = std::exchange(isLocalDataLost_, !StoreLocalData());
    if (isLocalDataLost_ && !wasLost) StoreLocalDataLater();
}

// Changes the record in memory only; SaveLocalData has to follow to store it. The token moves to
// the end with its new server: accounts A, B and the token A give B, A.
void LocalDataManager::SetGuestUserToken(const std::string& token, const std::string& server) {
    LocalDataParam local = GetLocalDataParam();
    JsonList<GuestAccountParam> accounts;
    const auto add = [&](const std::string& itsToken, const std::string& itsServer) {
        GuestAccountParam account;
        account.set_server(itsServer);
        account.set_token(itsToken);
        accounts.Add(account);
    };
    const std::string current = local.guestUserToken();
    // No entry is needed for an empty token or for the one that is added below anyway.
    bool isCurrentKnown = current.empty() || current == token;
    for (const GuestAccountParam account : local.guestAccounts()) {
        isCurrentKnown |= account.token() == current;
        if (account.token() != token) accounts.Add(account);
    }
    if (!isCurrentKnown) add(current, "");  // stored by a version that kept one token only
    add(token, server);
    local.set_guestAccounts(accounts);
    local.set_guestUserToken(token);
}

bool LocalDataManager::FindGuestAccounts() {
    // Loads the record first, as KeepAccountsOfOthers uses localParam_ without a test.
    GetLocalDataParam();
    KeepAccountsOfOthers();
    // Clears the mark on reading, so a find is told once. One made during a save since the last
    // call counts, too.
    return std::exchange(isAccountFound_, false);
}

std::vector<std::string> LocalDataManager::GetGuestUserTokens(const std::string& server) {
    std::vector<std::string> own, tokens;
    for (const GuestAccountParam account : GetLocalDataParam().guestAccounts()) {
        (account.server() == server ? own : tokens).push_back(account.token());
    }
    // Tokens of this server go behind the others, and the reversal below puts them first, newest
    // leading: a and c of this server and b of another become b, a, c and then c, a, b.
    tokens.insert(tokens.end(), own.begin(), own.end());
    const std::string current = GetLocalDataParam().guestUserToken();
    // A current token that is not in the list goes last and so is tried first.
    if (!current.empty() && std::ranges::find(tokens, current) == tokens.end()) tokens.push_back(current);
    std::ranges::reverse(tokens);
    return tokens;
}

// ---- The running play

void LocalDataManager::KeepReport(const std::string& playID, std::int32_t spins, bool hasSeenBonusGame) {
    JsonConverter report;
    report.Add("playID", playID);
    report.Add("spins", spins);
    report.Add("hasSeenBonusGame", hasSeenBonusGame);
    // Enciphered like the other entries but not compressed, which is why LastReport reads it as
    // Plain.
    storage().WriteQuickly(EntryName(LAST_REPORT_KEY_NAME),
                           CipherManager::Encrypt(report.ToJSON(), hashKey_, 0));
}

JsonConverter LocalDataManager::LastReport() {
    return Read<JsonConverter>(LAST_REPORT_KEY_NAME, Packing::Plain);
}

// ---- Master data

const JsonIndexes& LocalDataManager::GetJsonIndexes() {
    if (!jsonIndexesCache_)
        jsonIndexesCache_ = Read<JsonIndexes>(JSON_INDEXES_CACHE_KEY_NAME, Packing::Compressed);
    return *jsonIndexesCache_;
}

JsonIndexParam LocalDataManager::GetJsonIndexParam(const std::string& name) {
    const JsonIndexParam known = GetJsonIndexes().Get(name);
    // Replaces null by an empty record, so callers can read its hash without a test.
    return known ? known : JsonIndexParam();
}

void LocalDataManager::SetJsonIndexParam(const std::string& key, const JsonIndexParam& param) {
    // Called to fill the cache: the optional has to hold a value, and the stored entries would
    // otherwise be missing from the next save.
    GetJsonIndexes();
    jsonIndexesCache_->Add(key, param);
}

void LocalDataManager::RemoveJsonIndex(const std::string& key) {
    GetJsonIndexes();
    jsonIndexesCache_->Remove(key);
}

const JsonTexts& LocalDataManager::GetJsonTextsCache() {
    if (!jsonTextCache_) jsonTextCache_ = Read<JsonTexts>(JSON_TEXT_CACHE_KEY_NAME, Packing::Compressed);
    return *jsonTextCache_;
}

JsonTextParam LocalDataManager::GetJsonTextParam(const std::string& name) {
    const JsonTextParam known = GetJsonTextsCache().Get(name);
    return known ? known : JsonTextParam();
}

void LocalDataManager::SetJsonTextParam(const std::string& key, const JsonTextParam& param) {
    GetJsonTextsCache();
    jsonTextCache_->Add(key, param);
    canSaveJsonCaches_ = true;
}

void LocalDataManager::RemoveJsonText(const std::string& key) {
    GetJsonTextsCache();
    // Removing an unknown key changes nothing and calls for no save.
    if (jsonTextCache_->Remove(key)) canSaveJsonCaches_ = true;
}

// The texts first: new texts with old versions are only loaded again, but old texts with new ones would stay.
void LocalDataManager::SaveJsonCaches() {
    // If the texts cannot be written, the stored versions stay old as well, and the files count as
    // outdated at the next start.
    if (SaveJsonTextCache()) SaveJsonIndexesCache();
}

void LocalDataManager::SaveJsonIndexesCache() {
    if (jsonIndexesCache_) Write(JSON_INDEXES_CACHE_KEY_NAME, *jsonIndexesCache_, Packing::Compressed);
}

bool LocalDataManager::SaveJsonTextCache() {
    // What was not read or changed is still stored as it was; true lets the indexes be saved.
    if (!jsonTextCache_ || !canSaveJsonCaches_) return true;
    return Write(JSON_TEXT_CACHE_KEY_NAME, *jsonTextCache_, Packing::Compressed);
}

void LocalDataManager::ClearJsonTextCache() {
    jsonTextCache_ = JsonTexts();
    // Without the mark SaveJsonTextCache would skip the write, and the old texts would stay in the
    // storage.
    canSaveJsonCaches_ = true;
    SaveJsonTextCache();
    canSaveJsonCaches_ = false;
}

}  // namespace Kd521
