#include "server/topics/UserRecord.h"

#include "server/topics/Flags.h"

namespace server {
namespace {

constexpr std::int64_t DAY = 86'400'000;

JsonValue CoreRecord(const Account& account) {
    return Record({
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
}

}  // namespace

JsonValue UserRecord(Call& call) {
    Account& account = call.account;
    if (account.last_day != call.now / DAY) {
        account.last_day = call.now / DAY;
        ClearDailyFlags(call);
    }

    std::vector<JsonValue> opened;
    for (auto rows = call.world.database.Query("SELECT info FROM opened_info WHERE account = ?", account.id);
         rows.Next();) {
        opened.push_back(rows.Int(0));
    }
    return Record({
        {"id", account.search_id},
        {"core", CoreRecord(account)},
        {"fbID", account.social_id},
        {"lastLogin", account.last_login},
        {"timeBonus", Record({{"time", 0}})},
        {"flag", FlagRecord(call)},
        {"loginCount", account.login_count},
        {"created", account.created},
        {"bank", 0},
        {"shopFreeChip", Record({{"time", 0}})},
        {"stack", Record()},
        {"stage", account.stage},
        {"cards", Record()},
        {"eventStage", List()},
        {"openedUpdateInfoIDs", List(std::move(opened))},
        {"favoriteCardID", ""},
        {"favoriteSlotID", ""},
        {"eventItemNum", 0},
        {"cardRewards", Record()},
        {"likeCount", 0},
        {"friendCount", 0},
    });
}

JsonValue BalanceRecord(const Account& account) {
    return Record({
        {"freeChip", account.free_chips},
        {"purchasedChip", account.purchased_chips},
        {"freeGem", account.free_gems},
        {"purchasedGem", account.purchased_gems},
        {"vipPoint", account.purchased_vip},
        {"freeVipPoint", account.free_vip},
    });
}

void AddFreeChips(Call& call, std::int64_t chips) {
    Account& account = call.account;
    const std::int64_t room =
        call.world.data.Parameter("CHIPS_MAX") - account.free_chips - account.purchased_chips;
    account.free_chips += std::clamp<std::int64_t>(chips, 0, std::max<std::int64_t>(room, 0));
}

}  // namespace server
