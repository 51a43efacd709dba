// What a player owns in numbers, and what it buys.
#pragma once

#include "server/Operation.h"

namespace server {

// The categories of rewards as the tables number them. All other numbers are items, too.
constexpr std::int64_t CHIP = 1, VIP_EXP = 3, GEM = 6, CARD = 9, ITEM = 10;

// The category of a row that gives something. Tables may also write its name, such as "CARD": clients read
// both.
std::int64_t CategoryOf(const Fields& row, const JsonKey& key = "category");

inline std::int64_t Chips(const Account& account) {
    return account.freeChips + account.purchasedChips;
}
inline std::int64_t Gems(const Account& account) {
    return account.freeGems + account.purchasedGems;
}
std::int64_t VipRank(MasterData& data, const Account& account);

// "balance": chips, gems and points. The client takes a missing amount for 0, so all are always there.
JsonValue BalanceRecord(const Account& account);

// Adds free chips, up to the most that a wallet holds.
void AddFreeChips(Call& call, std::int64_t chips);
// Adds a win, or takes a loss that the player can pay.
void ChangeChips(Call& call, std::int64_t change);
// Takes free gems first. False, and nothing happens, when there are too few.
bool PayGems(Account& account, std::int64_t gems);

}  // namespace server
