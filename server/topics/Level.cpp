// The player's level.
#include "core/rules/Spins.h"
#include "server/Wallet.h"
#include "server/play/Play.h"

namespace server {
namespace {

// Gates both the counting and the rising: at PLAYER_LEVEL_MAX, or with the feature switched off,
// ExpOf yields 0 and Rise returns before it pays anything.
bool CanRise(Call& call) {
    MasterData& data = call.world.data;
    return data.Parameter("ENABLE_PLAYER_LEVEL") != 0 &&
           call.account.level < data.Parameter("PLAYER_LEVEL_MAX");
}

std::int64_t ExpOf(Call& call, const std::vector<PlayedSpin>& spins) {
    std::int64_t exp = 0;
    for (const PlayedSpin& spin : spins) exp += rules::ExpOf(spin.price);
    return CanRise(call) ? exp : 0;
}

void CountExp(Call& call, Play&, const std::vector<PlayedSpin>& spins) {
    call.account.exp += ExpOf(call, spins);
}

// Leads to the level that the player has reached, and pays the rewards of all on the way.
std::vector<JsonValue> Rise(Call& call) {
    std::vector<JsonValue> rewards;
    if (!CanRise(call)) return rewards;
    Account& account = call.account;
    const std::int64_t before = account.level, highest = call.world.data.Parameter("PLAYER_LEVEL_MAX");
    const std::vector<Fields> levels = call.world.data.Rows("player/PlayerLevelTable");
    // The clamp lets the level only grow and stops it at highest, so the order of the rows does
    // not matter here. Its bounds are in order because CanRise has just found the level below
    // highest.
    for (const Fields& level : levels) {
        if (level.Int("exp") <= account.exp)
            account.level = std::clamp(level.Int("level"), account.level, highest);
    }
    for (const Fields& level : levels) {
        // A row is paid if it lies above the old level and not above the new one: a rise from 3 to
        // 5 pays rows 4 and 5.
        if (level.Int("level") <= before || level.Int("level") > account.level) continue;
        AddFreeChips(call, level.Int("chipValue"));
        account.freeGems += level.Int("gemValue");
        account.freeVip += level.Int("freeVipValue");
        rewards.push_back(level.record());
    }
    return rewards;
}

void TellLevel(Call& call, Play&, const std::vector<PlayedSpin>& spins, JsonValue& answer) {
    std::int64_t added = 0;
    std::vector<JsonValue> rewards;
    RunApart(call, [&] {
        // Must come before Rise: once that reaches the highest level, CanRise is false and ExpOf
        // would report 0 for these spins.
        added = ExpOf(call, spins);
        rewards = Rise(call);
    });
    answer.entries()->Put("exp", call.account.exp);
    answer.entries()->Put("level", call.account.level);
    answer.entries()->Put("addedExp", added);
    answer.entries()->Put("levelUpRewards", List(std::move(rewards)));
}

}  // namespace

Topic LevelTopic() {
    return {{}, {}, {.count = Apart<CountExp>, .update = TellLevel}};
}

}  // namespace server
