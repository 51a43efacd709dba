// Creating an account and logging in. An account opens only with its secret: the token that a guest was
// given, or that of the social network. Ids alone, the public one and those of other services, open nothing.
#include "core/CipherManager.h"
#include "server/Days.h"
#include "server/topics/Settings.h"
#include "server/topics/UserRecord.h"

namespace server {
namespace {

using PjSystem::CipherManager;

std::string SecretHash(const std::string& kind, const std::string& id, const std::string& token) {
    return CipherManager::GetHashStr(kind + "\n" + id + "\n" + token);
}

// Of the secrets only hashes are stored. Empty when the caller has none.
std::vector<std::string> SecretHashes(const Fields& credentials) {
    std::vector<std::string> hashes;
    const std::string &guest = credentials.Text("guestUserToken"), &social = credentials.Text("token");
    if (!guest.empty()) hashes.push_back(SecretHash("guest", "", guest));
    if (!social.empty()) hashes.push_back(SecretHash("social", credentials.Text("id"), social));
    return hashes;
}

void AddSecret(Call& call, const std::string& hash) {
    call.world.database.Run("INSERT OR IGNORE INTO secret (hash, account) VALUES (?, ?)", hash,
                            call.account.id);
}

// What comes with every login, and with the first one of a day.
void GreetPlayer(Call& call, JsonValue& login) {
    call.account.last_login = call.now;
    ++call.account.login_count;
    if (IsFirstToday(call, "login")) RunHooks(call, &Topic::Hooks::new_day, login);
    RunHooks(call, &Topic::Hooks::login, login);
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
    account.name = "Player" + account.search_id;
    account.created = call.now;
    account.free_chips = data.Parameter("CHIPS_INIT");
    call.world.accounts.Add(account);

    AddSettings(call, call.param.Int("lang"));

    const std::string guest_token = is_guest ? CipherManager::GetRandomString(40) : "";
    AddSecret(call, is_guest ? SecretHash("guest", "", guest_token)
                             : SecretHash("social", credentials.Text("id"), credentials.Text("token")));
    JsonValue login = Record({
        {"userID", account.user_id},
        {"searchID", account.search_id},
        {"terminalID", account.terminal_id},
        {"connectID", account.connect_id},
        {"encryptKey", account.encrypt_key},
        {"guestUserToken", guest_token},
    });
    GreetPlayer(call, login);
    return login;
}

JsonValue Login(Call& call) {
    if (call.param.Has("searchID")) throw Refusal{ErrorCode::InvalidRequest};  // everybody may know that id

    call.account = {};
    for (const std::string& hash : SecretHashes(call.credentials)) {
        auto rows = call.world.database.Query("SELECT account FROM secret WHERE hash = ?", hash);
        if (rows.Next()) call.account = call.world.accounts.Find(rows.Int(0)).value();
        if (call.account.id != 0) break;
    }
    if (call.account.id == 0) return Record({{"exist", false}});

    Account& account = call.account;
    account.connect_id = CipherManager::GUID();
    JsonValue login = Record({
        {"exist", true},
        {"userID", account.user_id},
        {"searchID", account.search_id},
        {"terminalID", account.terminal_id},
        {"connectID", account.connect_id},
        {"encryptKey", account.encrypt_key},
        {"guestUserToken", call.credentials.Text("guestUserToken")},
    });
    GreetPlayer(call, login);
    login.entries()->Put("user", UserRecord(call));
    return login;
}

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

// ---- Linking a guest's account with the social network

std::string SocialHash(const Fields& credentials) {
    const std::string& token = credentials.Text("token");
    if (token.empty()) throw Refusal{ErrorCode::InvalidRequest};
    return SecretHash("social", credentials.Text("id"), token);
}

bool IsTaken(Call& call, const std::string& hash) {
    return call.world.database.Query("SELECT 1 FROM secret WHERE hash = ?", hash).Next();
}

JsonValue GetSocialAccount(Call& call) {
    return Record({{"isExist", IsTaken(call, SocialHash(call.credentials))}});
}

// From now on the account opens with either secret.
JsonValue LinkAccount(Call& call) {
    const Fields social = call.param.Inner("fbInfo");
    const std::string hash = SocialHash(social);
    if (IsTaken(call, hash)) throw Refusal{ErrorCode::InvalidRequest};
    AddSecret(call, hash);
    call.account.social_id = social.Text("id");
    return Record({{"info", UserRecord(call)}});
}

}  // namespace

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
        {"CREATE TABLE IF NOT EXISTS secret (hash TEXT PRIMARY KEY, account INTEGER REFERENCES account) "
         "WITHOUT ROWID",
         "CREATE TABLE IF NOT EXISTS day (account INTEGER REFERENCES account, mark TEXT, last INTEGER,"
         " PRIMARY KEY (account, mark)) WITHOUT ROWID"},
    };
}

}  // namespace server
