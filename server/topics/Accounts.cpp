// Creating an account and logging in. An account opens only with its secret: the token that a guest was
// given, that of the social network, or the id of a sign-in with Apple, which nobody else is told. Public ids
// open nothing.
#include "core/CipherManager.h"
#include "server/Days.h"
#include "server/play/Play.h"
#include "server/topics/Players.h"
#include "server/topics/Settings.h"
#include "server/topics/UserRecord.h"

namespace server {
namespace {

using PjSystem::CipherManager;

std::string SecretHash(const std::string& kind, const std::string& id, const std::string& token) {
    return CipherManager::GetHashStr(kind + "\n" + id + "\n" + token);
}

// Empty when the player has not signed in with Apple.
std::string AppleHash(const Fields& credentials) {
    const std::string& id = credentials.Text("appleUserID");
    return id.empty() ? "" : SecretHash("apple", id, "");
}

// Hashes of the secrets that open the caller's account: only these are stored. That of a sign-in with Apple
// comes first: whoever signs in wants that account, whatever else the device remembers. The social network's
// token counts only when it comes alone: a guest's device may know the network, and with it another account.
std::vector<std::string> SecretHashes(const Fields& credentials) {
    std::vector<std::string> hashes;
    if (const std::string apple = AppleHash(credentials); !apple.empty()) hashes.push_back(apple);
    const std::string &guest = credentials.Text("guestUserToken"), &social = credentials.Text("token");
    if (!guest.empty()) hashes.push_back(SecretHash("guest", "", guest));
    if (hashes.empty() && !social.empty())
        hashes.push_back(SecretHash("social", credentials.Text("id"), social));
    return hashes;
}

void AddSecret(Call& call, const std::string& hash) {
    call.world.database.Run("INSERT OR IGNORE INTO secret (hash, account) VALUES (?, ?)", hash,
                            call.account.id);
}

// With this token alone the guest's device logs in the next time.
std::string NewGuestToken(Call& call) {
    const std::string token = CipherManager::GetRandomString(40);
    AddSecret(call, SecretHash("guest", "", token));
    return token;
}

// What comes with every login, and with the first one of a day.
void GreetPlayer(Call& call, JsonValue& login) {
    call.account.lastLogin = call.now;
    ++call.account.loginCount;
    if (IsFirstToday(call, "login")) RunHooksApart(call, &Topic::Hooks::newDay, login);
    RunHooksApart(call, &Topic::Hooks::login, login);
}

std::string InventedName(const Account& account) {
    return "Player" + account.searchID;
}

// The account that this secret opens; 0 for none.
std::int64_t OwnerOf(Call& call, const std::string& hash) {
    return call.world.database.Number("SELECT account FROM secret WHERE hash = ?", hash);
}

// Players of the social network go by their names there, unless they had chosen one before.
void TakeSocialName(Call& call) {
    const std::string& name = call.credentials.Text("name");
    const bool isFit = LengthOfName(name).value_or(LONGEST_NAME + 1) <= LONGEST_NAME;
    if (isFit && call.account.name == InventedName(call.account)) call.account.name = name;
}

// What the player's device makes itself known with from now on.
JsonValue KeysOf(const Account& account, const std::string& guestToken) {
    return Record({
        {"userID", account.userID},
        {"searchID", account.searchID},
        {"terminalID", account.terminalID},
        {"connectID", account.connectID},
        {"encryptKey", account.encryptKey},
        {"guestUserToken", guestToken},
    });
}

JsonValue CreateAccount(Call& call) {
    MasterData& data = call.world.data;
    const Fields& credentials = call.credentials;
    // Only guests send "guestUserToken", even if it is empty. Their device may have a token of the social
    // network all the same.
    const bool isGuest = credentials.Has("guestUserToken") || credentials.Text("token").empty();

    Account& account = call.account = {};
    account.userID = CipherManager::GUID();
    account.searchID = call.world.accounts.NewSearchID(call.world.random);
    account.terminalID = CipherManager::GUID();
    account.connectID = CipherManager::GUID();
    account.encryptKey = CipherManager::GetRandomString(40);
    account.socialID = isGuest ? "" : credentials.Text("id");
    account.name = InventedName(account);
    TakeSocialName(call);
    account.created = call.now;
    account.freeChips = data.Parameter("CHIPS_INIT");
    call.world.accounts.Add(account);

    AddSettings(call, call.param.Int("lang"));

    const std::string guestToken = isGuest ? NewGuestToken(call) : "";
    if (!isGuest) AddSecret(call, SecretHash("social", credentials.Text("id"), credentials.Text("token")));
    if (const std::string apple = AppleHash(credentials); !apple.empty()) AddSecret(call, apple);
    JsonValue login = KeysOf(account, guestToken);
    GreetPlayer(call, login);
    return login;
}

JsonValue Login(Call& call) {
    if (call.param.Has("searchID")) throw Refusal{ErrorCode::InvalidRequest};  // everybody may know that id

    call.account = {};
    for (const std::string& hash : SecretHashes(call.credentials)) {
        const std::int64_t owner = OwnerOf(call, hash);
        if (owner == 0) continue;
        call.account = call.world.accounts.Find(owner).value();
        break;
    }
    if (call.account.id == 0) return Record({{"exist", false}});

    Account& account = call.account;
    account.connectID = CipherManager::GUID();
    TakeSocialName(call);
    std::string guestToken = call.credentials.Text("guestUserToken");
    if (const std::string apple = AppleHash(call.credentials); !apple.empty()) {
        AddSecret(call, apple);
        guestToken = NewGuestToken(call);
    }
    JsonValue login = KeysOf(account, guestToken);
    login.entries()->Put("exist", true);
    if (const Fields report = call.param.Inner("lastReport"))
        RunApart(call, [&] { SettleLastReport(call, report); });
    GreetPlayer(call, login);
    login.entries()->Put("user", UserRecord(call));
    return login;
}

// ---- Linking a guest's account with the social network

std::string SocialHash(const Fields& credentials) {
    const std::string& token = credentials.Text("token");
    if (token.empty()) throw Refusal{ErrorCode::InvalidRequest};
    return SecretHash("social", credentials.Text("id"), token);
}

JsonValue GetSocialAccount(Call& call) {
    const std::int64_t owner = OwnerOf(call, SocialHash(call.credentials));
    if (owner == 0 || owner == call.account.id) return Record({{"isExist", false}});
    return Record({{"isExist", true}, {"info", PublicRecord(call, call.world.accounts.Find(owner).value())}});
}

// Lets a secret open this account from now on, and no other.
void GiveSecret(Call& call, const std::string& hash, std::int64_t formerOwner) {
    Database& database = call.world.database;
    if (formerOwner != 0) database.Run("UPDATE account SET social_id = '' WHERE id = ?", formerOwner);
    database.Run("INSERT OR REPLACE INTO secret (hash, account) VALUES (?, ?)", hash, call.account.id);
}

// "searchID" names the account to keep: the other one, or this one, or for a player with only one account the
// guest's token. Only accounts whose secrets came along can be kept.
JsonValue LinkAccount(Call& call) {
    const Fields social = call.param.Inner("fbInfo");
    const std::string hash = SocialHash(social);
    const std::int64_t owner = OwnerOf(call, hash);
    const std::string &kept = call.param.Text("searchID"), &token = call.param.Text("guestUserToken");
    if (token.empty()) {
        const auto other = call.world.accounts.Find(owner);
        if (!other || other->searchID != kept) throw Refusal{ErrorCode::InvalidRequest};
        return Record({{"info", PublicRecord(call, *other)}});
    }
    const bool isTaken = owner != 0 && owner != call.account.id;
    const bool isOwn = OwnerOf(call, SecretHash("guest", "", token)) == call.account.id;
    const bool isChosen = kept == call.account.searchID || (kept == token && !isTaken);
    if (!isOwn || !isChosen) throw Refusal{ErrorCode::InvalidRequest};
    GiveSecret(call, hash, isTaken ? owner : 0);
    call.account.socialID = social.Text("id");
    return Record({{"info", UserRecord(call)}});
}

}  // namespace

// The first look into the lobby on a new day, while the game has been running all along.
JsonValue LoginAgain(Call& call) {
    JsonValue login = Record({
        {"exist", true},
        {"userID", call.account.userID},
        {"searchID", call.account.searchID},
        {"terminalID", call.account.terminalID},
        {"encryptKey", call.account.encryptKey},
    });
    GreetPlayer(call, login);
    login.entries()->Put("user", UserRecord(call));
    return login;
}

Topic AccountTopic() {
    using enum Operation::For;
    using enum Operation::Is;
    return {
        {
            {1, "CREATE_ACCOUNT", CreateAccount, Transaction, Everybody},
            {2, "LOGIN", Login, Transaction, Everybody},
            {4, "GET_MY_DATA", UserRecord},
            {80, "GET_FACEBOOK_ACCOUNT_DATA", GetSocialAccount},
            {81, "SYNCHRONIZE_ACCOUNT", LinkAccount, Transaction},
            {96, "USER_LOGIN", LoginAgain, Transaction},
        },
        {R"(CREATE TABLE IF NOT EXISTS secret (hash TEXT PRIMARY KEY,
            account INTEGER REFERENCES account) WITHOUT ROWID)",
         R"(CREATE TABLE IF NOT EXISTS day (account INTEGER REFERENCES account, mark TEXT, last INTEGER,
            PRIMARY KEY (account, mark)) WITHOUT ROWID)"},
    };
}

}  // namespace server
