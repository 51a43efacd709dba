/*
 * Changes what an account owns. Chips, gems and VIP points are fields of the account in the call
 * and are changed there, while items and cards are rows in the database. Rewards come in through
 * Credit, which picks the place by category; chips are added through AddFreeChips, so one limit
 * holds for wins, rewards and gifts. Payments use up the free part before the purchased one.
 */
#include "server/Wallet.h"

#include <algorithm>
#include <limits>

#include "core/rules/Spins.h"
#include "engine/Log.h"

namespace server {
namespace {

// Takes from the first part and the rest from the second.
void Take(std::int64_t& first, std::int64_t& second, std::int64_t amount) {
    // With 30 and 100, taking 50 leaves 0 and 80. The caller has to know that both together
    // suffice, or the second part falls below zero.
    const std::int64_t part = std::min(first, amount);
    first -= part;
    second -= amount - part;
}

// A negative itemMax sets no limit, and neither does an item without a row.
std::int64_t MostOf(MasterData& data, const std::string& item) {
    for (const Fields& row : data.Rows("Item/ItemData")) {
        if (row.Text("itemID") == item && row.Int("itemMax") >= 0) return row.Int("itemMax");
    }
    return std::numeric_limits<std::int64_t>::max();
}

// Adds items up to the most that a player can hold. Whoever has more already keeps them.
void AddItems(Call& call, const std::string& id, std::int64_t count) {
    // With a most of 99, adding 10 to 95 gives 99, while 120 stays 120.
    call.world.database.Run(
        R"(INSERT INTO item (account, id, count) VALUES (?1, ?2, min(?3, ?4))
           ON CONFLICT DO UPDATE SET count = max(count, min(count + ?3, ?4)))",
        call.account.id, id, count, MostOf(call.world.data, id));
}

void AddCards(Call& call, const std::string& id, std::int64_t count) {
    call.world.database.Run(
        R"(INSERT INTO card (account, id, count) VALUES (?1, ?2, ?3)
           ON CONFLICT DO UPDATE SET count = count + ?3)",
        call.account.id, id, count);
}

}  // namespace

std::int64_t CategoryOf(const Fields& row, const JsonKey& key) {
    constexpr std::pair<std::string_view, std::int64_t> NAMES[] = {
        {"CHIP", CHIP}, {"VIP_EXP", VIP_EXP}, {"GEM", GEM}, {"CARD", CARD}, {"EVENT_COLLECT_ITEM", ITEM}};
    // An empty row has no entries to search; it reads as category 0, which Credit refuses.
    const JsonValue* const value = row ? row.record().entries()->Find(key) : nullptr;
    for (const auto& [name, category] : NAMES) {
        if (value && value->text() == name) return category;
    }
    return row.Int(key);
}

// Counts the ranks whose points are reached: with 0, 100 and 500 in the table, 120 points give
// rank 2.
std::int64_t VipRank(MasterData& data, const Account& account) {
    const std::int64_t points = account.freeVip + account.purchasedVip;
    return std::ranges::count_if(data.Rows("player/vipRankTable"),
                                 [&](const Fields& rank) { return rank.Int("exp") <= points; });
}

JsonValue BalanceRecord(const Account& account) {
    return Record({
        {"freeChip", account.freeChips},
        {"purchasedChip", account.purchasedChips},
        {"freeGem", account.freeGems},
        {"purchasedGem", account.purchasedGems},
        {"vipPoint", account.purchasedVip},
        {"freeVipPoint", account.freeVip},
    });
}

void AddFreeChips(Call& call, std::int64_t chips) {
    // The room is negative for a wallet above the limit; the max turns it into 0, because clamp
    // needs an upper bound that is not below the lower. With a limit of 1000 and 980 chips, adding
    // 50 adds 20.
    const std::int64_t room = call.world.data.Parameter("CHIPS_MAX") - Chips(call.account);
    call.account.freeChips += std::clamp<std::int64_t>(chips, 0, std::max<std::int64_t>(room, 0));
}

void ChangeChips(Call& call, std::int64_t change) {
    if (change < 0)
        Take(call.account.freeChips, call.account.purchasedChips, -change);
    else
        AddFreeChips(call, change);
}

bool PayGems(Account& account, std::int64_t gems) {
    // A negative price would make Take add gems.
    if (gems < 0 || gems > Gems(account)) return false;
    Take(account.freeGems, account.purchasedGems, gems);
    return true;
}

void Credit(Call& call, const RewardItems& rewards) {
    for (const JsonValue& row : rewards) {
        const Fields reward(row);
        Credit(call, CategoryOf(reward), reward.Text("id"), reward.Int("num"));
    }
}

void Credit(Call& call, std::int64_t category, const std::string& id, std::int64_t count) {
    if (count < 0 || category == 0)
        throw engine::ArgumentError(fmt::format("a reward of {} {}, category {}", count, id, category));
    switch (category) {
        case CHIP:
            return AddFreeChips(call, count);
        case GEM:
            call.account.freeGems += count;
            return;
        case VIP_EXP:
            call.account.freeVip += count;
            return;
        case CARD:
            return AddCards(call, id, count);
        default:
            return AddItems(call, id, count);
    }
}

void CreditGift(Call& call, std::int64_t category, const std::string& id, std::int64_t count) {
    Credit(call, category, id, count);
    if (category != CHIP) return;
    // The bonus is worked out from the full count, even when the limit cut the gift itself. The
    // rank serves as an index, so the table must list its ranks by rising points; rank 0 has no
    // row and no bonus.
    const auto ranks = call.world.data.Rows("player/vipRankTable");
    const auto rank = static_cast<std::size_t>(VipRank(call.world.data, call.account));
    if (1 <= rank && rank <= ranks.size())
        AddFreeChips(call, rules::PercentOf(count, ranks[rank - 1].Int("giftBonus")));
}

}  // namespace server
