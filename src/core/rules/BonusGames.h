// What bonus games win. The server draws how a game ends, as a list of score names, and pays it when the spin
// is settled; the client reveals the names pick by pick and counts along.
//
// A machine's record names the family of its game under "miniGame": {"family": "OPEN_CARD", …}. A new family
// needs its rule in the table of BonusGames.cpp, and in that of server/play/BonusGame.cpp its way to draw.
#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "core/JsonValue.h"

namespace rules {

enum class BonusCardType : std::uint8_t { None, Normal, Multi, Wrong };

struct BonusCard {
    BonusCardType type = BonusCardType::None;
    std::int32_t value = 0;  // percent of the bet, or by how much chips are multiplied
};

struct BonusRules {
    std::string family;
    std::map<std::string, BonusCard, std::less<>> cards;  // by score name
    std::int32_t setNum = 0;                              // cards on the table
    std::int32_t pickMax = 0;                             // picks or pairs that end some games

    BonusCard Card(std::string_view name) const;
};

// From the "miniGame" of a machine's record.
BonusRules ReadBonusRules(const PjSystem::JsonValue& miniGame);
bool IsBonusFamily(std::string_view family);

// What a game with these results wins, whatever the player taps.
std::int64_t BonusWin(const BonusRules& rules, const std::vector<std::string>& results, std::int64_t bet);

// ---- What the families have in common. A product that is too large becomes the largest amount.

// Chips of a card, rounded down.
std::int64_t CardChips(std::int64_t percent, std::int64_t bet);
std::int64_t Multiplied(std::int64_t amount, std::int64_t by);
// The win of all opened cards, of which each is rounded for itself.
std::int64_t OpenCardWin(const std::vector<BonusCard>& cards, std::int64_t bet);
// The sum of what pairs are worth, rounded once at the end.
std::int64_t PairWin(std::int64_t percent, std::int64_t multiplier, std::int64_t bet);

}  // namespace rules
