// Creating an account and logging in. An account opens only with its secret: the token that a guest was
// given, that of the social network, or the id of a sign-in with Apple, which nobody else is told. Public ids
// open nothing.
#include "core/CipherManager.h"
#include "server/Days.h"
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

// Of the secrets only hashes are stored. Empty when the caller has none. Whoever signs in wants that account,
// whatever else the device remembers.
std::vector<std::string> SecretHashes(const Fields& credentials) {
    std::vector<std::string> hashes;
    if (const std::string apple = AppleHash(credentials); !apple.empty()) hashes.push_back(apple);
    const std::string &guest = credentials.Text("guestUserToken"), &social = credentials.Text("token");
    if (!guest.empty()) hashes.push_back(SecretHash("guest", "", guest));
    if (!social.empty()) hashes.push_back(SecretHash("social", credentials.Text("id"), social));
    return hashes;
}

void AddSecret(Call& call, const std::string& hash) {
    call.world.database.Run("INSERT OR IGNORE INTO secret (hash, account) VALUES (?, ?)", hash,
                            call.account.id);
}

// The next start of a guest comes with this alone.
std::string NewGuestToken(Call& call) {
    const std::string token = CipherManager::GetRandomString(40);
    AddSecret(call, SecretHash("guest", "", token));
    return token;
}

// What comes with every login, and with the first one of a day.
void GreetPlayer(Call& call, JsonValue& login) {
    call.account.last_login = call.now;
    ++call.account.login_count;
    if (IsFirstToday(call, "login")) RunHooks(call, &Topic::Hooks::new_day, login);
    RunHooks(call, &Topic::Hooks::login, login);
}

std::string InventedName(const Account& account) {
    return "Player" + account.search_id;
}

// 0 when nobody has it.
std::int64_t OwnerOf(Call& call, const std::string& hash) {
    return call.world.database.Number("SELECT account FROM secret WHERE hash = ?", hash);
}

// Players of the social network go by their names there, unless they had chosen one before.
void TakeSocialName(Call& call) {
    const std::string& name = call.credentials.Text("name");
    const bool is_fit = LengthOfName(name).value_or(LONGEST_NAME + 1) <= LONGEST_NAME;
    if (is_fit && call.account.name == InventedName(call.account)) call.account.name = name;
}

// With which the player's device makes itself known from now on.
JsonValue KeysOf(const Account& account, const std::string& guest_token) {
    return Record({
        {"userID", account.user_id},
        {"searchID", account.search_id},
        {"terminalID", account.terminal_id},
        {"connectID", account.connect_id},
        {"encryptKey", account.encrypt_key},
        {"guestUserToken", guest_token},
    });
}

JsonValue CreateAccount(Call& call) {
    MasterData& data = call.world.data;
    const Fields& credentials = call.credentials;
    const bool is_guest = credentials.Text("token").empty();

    Account& account = call.account = {};
    account.user_id = CipherManager::GUID();
    account.search_id = call.world.accounts.NewSearchID(call.world.random);
    account.terminal_id = CipherManager::GUID();
    account.connect_id = CipherManager::GUID();
    account.encrypt_key = CipherManager::GetRandomString(40);
    account.social_id = is_guest ? "" : credentials.Text("id");
    account.name = InventedName(account);
    TakeSocialName(call);
    account.created = call.now;
    account.free_chips = data.Parameter("CHIPS_INIT");
    call.world.accounts.Add(account);

    AddSettings(call, call.param.Int("lang"));

    const std::string guest_token = is_guest ? NewGuestToken(call) : "";
    if (!is_guest) AddSecret(call, SecretHash("social", credentials.Text("id"), credentials.Text("token")));
    if (const std::string apple = AppleHash(credentials); !apple.empty()) AddSecret(call, apple);
    JsonValue login = KeysOf(account, guest_token);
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
    account.connect_id = CipherManager::GUID();
    TakeSocialName(call);
    std::string guest_token = call.credentials.Text("guestUserToken");
    if (const std::string apple = AppleHash(call.credentials); !apple.empty()) {
        AddSecret(call, apple);
        guest_token = NewGuestToken(call);
    }
    JsonValue login = KeysOf(account, guest_token);
    login.entries()->Put("exist", true);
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

// Opens this account from now on, and no other.
void GiveSecret(Call& call, const std::string& hash, std::int64_t former_owner) {
    Database& database = call.world.database;
    if (former_owner != 0) database.Run("UPDATE account SET social_id = '' WHERE id = ?", former_owner);
    database.Run("INSERT OR REPLACE INTO secret (hash, account) VALUES (?, ?)", hash, call.account.id);
}

// "searchID" names the account to keep: the other one, or this one, or for a player with only one account the guest's
// token. Only accounts whose secrets came along can be kept.
JsonValue LinkAccount(Call& call) {
    const Fields social = call.param.Inner("fbInfo");
    const std::string hash = SocialHash(social);
    const std::int64_t owner = OwnerOf(call, hash);
    const std::string &kept = call.param.Text("searchID"), &token = call.param.Text("guestUserToken");
    if (token.empty()) {
        const auto other = call.world.accounts.Find(owner);
        if (!other || other->search_id != kept) throw Refusal{ErrorCode::InvalidRequest};
        return Record({{"info", PublicRecord(call, *other)}});
    }
    const bool is_taken = owner != 0 && owner != call.account.id;
    const bool is_own = OwnerOf(call, SecretHash("guest", "", token)) == call.account.id;
    const bool is_chosen = kept == call.account.search_id || (kept == token && !is_taken);
    if (!is_own || !is_chosen) throw Refusal{ErrorCode::InvalidRequest};
    GiveSecret(call, hash, is_taken ? owner : 0);
    call.account.social_id = social.Text("id");
    return Record({{"info", UserRecord(call)}});
}

}  // namespace

// The first look into the lobby on a new day, while the game has been running all along.
JsonValue LoginAgain(Call& call) {
    JsonValue login = Record({
        {"exist", true},
        {"userID", call.account.user_id},
        {"searchID", call.account.search_id},
        {"terminalID", call.account.terminal_id},
        {"encryptKey", call.account.encrypt_key},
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
