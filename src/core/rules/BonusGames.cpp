/*
 * Works out what a bonus game pays from its drawn score names. ReadBonusRules turns the machine's
 * record into a BonusRules, and BonusWin finds the family's function in FAMILIES. That function
 * looks up the names as cards and hands what it gathers to a shared win formula. Card values are
 * percents of the bet or multipliers; products are taken in 128 bits and clamped to 64. No state
 * is kept between calls, so equal input gives an equal win.
 */
#include "core/rules/BonusGames.h"

#include <algorithm>
#include <limits>

#include "core/ImpOperator.h"

namespace rules {
namespace {

using Names = std::vector<std::string>;
using Type = BonusCardType;

std::int64_t Limited(__int128 amount) {
    using Limits = std::numeric_limits<std::int64_t>;
    return static_cast<std::int64_t>(std::clamp<__int128>(amount, Limits::min(), Limits::max()));
}

// The type by its name or number: it can come from the text of a table, or from a record that the client has
// read before.
Type TypeOf(const PjSystem::JsonValue& value) {
    using Kind = PjSystem::JsonValue::Kind;
    // A number outside 0 to 3 is pulled to the nearer end, so 7 reads as Wrong and the cast yields
    // a declared type.
    if (value.kind() == Kind::Integer)
        return static_cast<Type>(std::clamp<std::int64_t>(value.integer(), 0, 3));
    const std::string text = value.ToText();
    if (text == "NORMAL" || text == "1") return Type::Normal;
    if (text == "MULTI" || text == "2") return Type::Multi;
    return text == "WRONG" || text == "3" ? Type::Wrong : Type::None;
}

// Returns a reference into the record, or to one shared default value when the record is no
// dictionary or lacks the key. Lookups can therefore be chained: without "param", its "defines" is
// simply missing too. The record must outlive the reference.
const PjSystem::JsonValue& At(const PjSystem::JsonValue& record, const PjSystem::JsonKey& key) {
    static const PjSystem::JsonValue NONE;
    if (record.kind() != PjSystem::JsonValue::Kind::Dictionary) return NONE;
    const auto* const value = record.entries()->Find(key);
    return value ? *value : NONE;
}

// The number can also stand in quotes.
std::int32_t NumberAt(const PjSystem::JsonValue& record, const PjSystem::JsonKey& key) {
    return PjSystem::ImpOperator::Cast(At(record, key));
}

// ---- The families

// Cards are opened until one loses or nothing is left to win; in a game with a limit of picks, until these
// are used up.
std::int64_t OpenCards(const BonusRules& rules, const Names& results, std::int64_t bet) {
    std::vector<BonusCard> opened;
    for (auto name = results.begin(); name != results.end();) {
        opened.push_back(rules.Card(*name));
        // The iterator moves past the opened name here, so the check that follows looks only at
        // cards still face down. It is also true when no card is left.
        const bool isWrong = *name++ == "WRONG";
        const bool isNothingLeft =
            std::all_of(name, results.end(), [](const auto& left) { return left == "WRONG"; });
        // With pickMax 2, the names A, WRONG, B open A and WRONG, and the third is never reached.
        // With pickMax 0 the same names also stop at WRONG, but A, B, WRONG stop after B because
        // only a losing card remains. With a limit, a loss alone does not end the game.
        if (rules.pickMax > 0 ? std::ssize(opened) >= rules.pickMax : isWrong || isNothingLeft) break;
    }
    return OpenCardWin(opened, bet);
}

// One card of chips and one that multiplies them.
std::int64_t ChipsAndMultiplier(const BonusRules& rules, const Names& results, std::int64_t bet) {
    std::vector<BonusCard> opened;
    // The bound also allows for a list of fewer than two names; names after the second have no
    // effect.
    for (std::size_t i = 0; i < std::min<std::size_t>(results.size(), 2); ++i) {
        opened.push_back(rules.Card(results[i]));
    }
    return OpenCardWin(opened, bet);
}

// Cards are opened until there are enough pairs. The last card on the table counts as a pair, whatever it is.
std::int64_t Pairs(const BonusRules& rules, const Names& results, std::int64_t bet) {
    std::int64_t percent = 0, multiplier = 1, pairs = 0;
    for (std::size_t i = 0; i < results.size(); ++i) {
        const BonusCard card = rules.Card(results[i]);
        // Counts the equal names before this one, so a third equal card forms two pairs. Three
        // normal cards worth 50 add 0, 50 and 100, which makes 150 percent.
        const auto earlier =
            std::count(results.begin(), results.begin() + static_cast<std::ptrdiff_t>(i), results[i]);
        if (card.type == Type::Normal) {
            pairs += earlier;
            percent += earlier * card.value;
        }
        // With setNum 3, pickMax 1 and three different normal cards, no pair is found and only the
        // third card's value is paid.
        if (static_cast<std::int32_t>(i) + 1 >= rules.setNum) {
            percent += card.value;
            break;
        }
        // Multipliers combine by product. Such a card skips the check of the pairs, so it cannot
        // end the game by their number.
        if (card.type == Type::Multi) {
            multiplier = Multiplied(multiplier, card.value);
        } else if (pairs >= rules.pickMax) {
            break;
        }
    }
    return PairWin(percent, multiplier, bet);
}

// One prize decides the game, whatever the client shows around it.
std::int64_t OnePrize(const BonusRules& rules, const Names& results, std::int64_t bet) {
    for (const std::string& name : results) {
        const BonusCard card = rules.Card(name);
        // The first normal card decides. Names of other types or without a definition are passed
        // over, and later prizes are ignored.
        if (card.type == Type::Normal) return CardChips(card.value, bet);
    }
    return 0;
}

// BonusWin and IsBonusFamily both search this table, so one entry makes a family both known and
// payable.
constexpr struct {
    std::string_view name;
    std::int64_t (*win)(const BonusRules&, const Names& results, std::int64_t bet);
} FAMILIES[] = {
    {"OPEN_CARD", OpenCards}, {"CHIPS_MULTIPLIER", ChipsAndMultiplier},
    {"CONCENTRATION", Pairs}, {"CHOOSE_HIGHER", OnePrize},
    {"BINGO", OnePrize},      {"PUZZLE", OnePrize},
    {"NINJA", OnePrize},
};

}  // namespace

BonusCard BonusRules::Card(std::string_view name) const {
    const auto card = cards.find(name);
    // A name without a definition gives a card of type None and value 0, which adds nothing to a
    // win.
    return card == cards.end() ? BonusCard() : card->second;
}

BonusRules ReadBonusRules(const PjSystem::JsonValue& miniGame) {
    const PjSystem::JsonValue& param = At(miniGame, "param");
    BonusRules rules;
    rules.family = At(miniGame, "family").ToText();
    rules.setNum = NumberAt(param, "setNum");
    rules.pickMax = NumberAt(param, "pickMax");
    const PjSystem::JsonValue& defines = At(param, "defines");
    // Without definitions the card map stays empty, so each name looks up as None and the game
    // wins 0.
    if (defines.kind() != PjSystem::JsonValue::Kind::Dictionary) return rules;
    for (const auto& define : defines.entries()->list) {
        rules.cards[define.key->text] = {TypeOf(At(define.value, "type")), NumberAt(define.value, "value")};
    }
    return rules;
}

bool IsBonusFamily(std::string_view family) {
    return std::ranges::any_of(FAMILIES, [&](const auto& known) { return known.name == family; });
}

std::int64_t BonusWin(const BonusRules& rules, const std::vector<std::string>& results, std::int64_t bet) {
    for (const auto& family : FAMILIES) {
        if (family.name == rules.family) return family.win(rules, results, bet);
    }
    // A family that is not in the table pays nothing rather than failing.
    return 0;
}

// ---- What they have in common

std::int64_t CardChips(std::int64_t percent, std::int64_t bet) {
    return Limited(static_cast<__int128>(percent) * bet / 100);
}

std::int64_t Multiplied(std::int64_t amount, std::int64_t by) {
    return Limited(static_cast<__int128>(amount) * by);
}

std::int64_t OpenCardWin(const std::vector<BonusCard>& cards, std::int64_t bet) {
    // The sum is wider than its parts, so several cards at the 64-bit limit can be added before
    // the total is clamped.
    __int128 sum = 0;
    std::int64_t multiplier = 1;
    for (const BonusCard& card : cards) {
        // Rounding each card matters: two cards of 50 percent at a bet of 5 give 2 + 2 = 4, while
        // PairWin pays 5 for the same 100 percent.
        if (card.type == Type::Normal) sum += CardChips(card.value, bet);
        if (card.type == Type::Multi) multiplier = Multiplied(multiplier, card.value);
    }
    // The multiplier is applied after all cards are summed, so the order in which chips and
    // multipliers were opened does not change the win.
    return Multiplied(Limited(sum), multiplier);
}

std::int64_t PairWin(std::int64_t percent, std::int64_t multiplier, std::int64_t bet) {
    // The multiplier comes before the division: 75 percent times 2 at a bet of 5 is 750 / 100 = 7,
    // where rounding first would give 3 * 2 = 6.
    return Limited(static_cast<__int128>(Multiplied(percent, multiplier)) * bet / 100);
}

}  // namespace rules
