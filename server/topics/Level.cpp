// The player's level.
#include "core/rules/Spins.h"
#include "server/Wallet.h"
#include "server/play/Play.h"

namespace server {
namespace {

// Gives the experience that was added.
std::int64_t AddExp(Call& call, const std::vector<PlayedSpin>& spins) {
    MasterData& data = call.world.data;
    Account& account = call.account;
    const std::int64_t highest = data.Parameter("PLAYER_LEVEL_MAX");
    if (data.Parameter("ENABLE_PLAYER_LEVEL") == 0 || account.level >= highest) return 0;
    std::int64_t added = 0;
    for (const PlayedSpin& spin : spins) added += rules::ExpOf(spin.price);
    account.exp += added;
    for (const Fields& level : data.Rows("player/PlayerLevelTable")) {
        if (level.Int("exp") <= account.exp)
            account.level = std::clamp(level.Int("level"), account.level, highest);
    }
    return added;
}

// Pays the rewards of all levels above `before`, up to the present one.
std::vector<JsonValue> RewardsSince(Call& call, std::int64_t before) {
    std::vector<JsonValue> rewards;
    for (const Fields& level : call.world.data.Rows("player/PlayerLevelTable")) {
        if (level.Int("level") <= before || level.Int("level") > call.account.level) continue;
        AddFreeChips(call, level.Int("chipValue"));
        call.account.freeGems += level.Int("gemValue");
        call.account.freeVip += level.Int("freeVipValue");
        rewards.push_back(level.record());
    }
    return rewards;
}

void CountExp(Call& call, Play&, const std::vector<PlayedSpin>& spins, JsonValue& answer) {
    std::int64_t added = 0;
    std::vector<JsonValue> rewards;
    RunApart(call, [&] {
        const std::int64_t before = call.account.level, exp = AddExp(call, spins);
        rewards = RewardsSince(call, before);
        added = exp;
    });
    answer.entries()->Put("exp", call.account.exp);
    answer.entries()->Put("level", call.account.level);
    answer.entries()->Put("addedExp", added);
    answer.entries()->Put("levelUpRewards", List(std::move(rewards)));
}

}  // namespace

Topic LevelTopic() {
    return {{}, {}, {.update = CountExp}};
}

}  // namespace server
