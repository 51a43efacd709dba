/*
 * Builds the player's record in two steps: the user hooks of the topics each add their part to one
 * object, then the account's names, balances, level and login data are put into the same object.
 */
#include "server/topics/UserRecord.h"

namespace server {

JsonValue UserRecord(Call& call) {
    JsonValue user = Record();
    // The hooks fill this very object by reference; the one in TimeBonus.cpp, for example, puts in
    // "timeBonus".
    RunHooks(call, &Topic::Hooks::user, user);
    // The account is read last, since hooks may change it.
    const Account& account = call.account;
    const JsonValue core = Record({
        {"name", account.name},
        {"free", account.freeChips},
        {"purchased", account.purchasedChips},
        {"freeGem", account.freeGems},
        {"purchasedGem", account.purchasedGems},
        {"freeVip", account.freeVip},
        {"vip", account.purchasedVip},
        {"exp", account.exp},
        {"level", account.level},
    });
    user.entries()->Put("id", account.searchID);
    user.entries()->Put("core", core);
    user.entries()->Put("fbID", account.socialID);
    user.entries()->Put("lastLogin", account.lastLogin);
    user.entries()->Put("loginCount", account.loginCount);
    user.entries()->Put("created", account.created);
    return user;
}

}  // namespace server
