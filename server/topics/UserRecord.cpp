#include "server/topics/UserRecord.h"

namespace server {

JsonValue UserRecord(Call& call) {
    JsonValue user = Record();
    RunHooks(call, &Topic::Hooks::user, user);
    // Last, since hooks may change it.
    const Account& account = call.account;
    const JsonValue core = Record({
        {"name", account.name},
        {"free", account.free_chips},
        {"purchased", account.purchased_chips},
        {"freeGem", account.free_gems},
        {"purchasedGem", account.purchased_gems},
        {"freeVip", account.free_vip},
        {"vip", account.purchased_vip},
        {"exp", account.exp},
        {"level", account.level},
    });
    user.entries()->Put("id", account.search_id);
    user.entries()->Put("core", core);
    user.entries()->Put("fbID", account.social_id);
    user.entries()->Put("lastLogin", account.last_login);
    user.entries()->Put("loginCount", account.login_count);
    user.entries()->Put("created", account.created);
    return user;
}

}  // namespace server
