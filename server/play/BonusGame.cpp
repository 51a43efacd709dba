/*
 * Draws the outcome of a bonus game as a list of score names. The constructor reads the rules and
 * looks up the drawing function for their family, and Draw calls it with the stored parameters.
 * Card families shuffle a stock, some with certain types moved to the front; the other families
 * draw a single prize by weight.
 */
#include "server/play/BonusGame.h"

#include <algorithm>

#include "core/ImpOperator.h"
#include "engine/Log.h"

namespace server {
namespace {

using Names = BonusGame::Names;

// The cards on the table in any order. "stock" says how many there are of each.
Names Shuffle(const rules::BonusRules&, const Fields& param, engine::Random& random) {
    Names cards;
    const Fields stock = param.Inner("stock");
    if (!stock) return cards;
    for (const auto& entry : stock.record().entries()->list) {
        cards.insert(cards.end(), PjSystem::ImpOperator::Cast(entry.value), entry.key->text);
    }
    // Each step picks among the cards that are still open, including the last one itself, which an
    // even shuffle needs. The index from Range must stay below its upper bound.
    for (std::int32_t left = static_cast<std::int32_t>(cards.size()); left > 1; --left) {
        std::swap(cards[static_cast<std::size_t>(left - 1)],
                  cards[static_cast<std::size_t>(random.Range(0, left))]);
    }
    return cards;
}

// Swaps the next card of that type, from `place` on, into that place.
void Bring(const rules::BonusRules& rules, Names& cards, std::ptrdiff_t place, rules::BonusCardType type) {
    // Without such a card the order stays as it is. The place may be at most the number of cards.
    const auto found = std::find_if(cards.begin() + place, cards.end(),
                                    [&](const std::string& name) { return rules.Card(name).type == type; });
    if (found != cards.end()) std::iter_swap(cards.begin() + place, found);
}

// Nobody leaves with nothing: the first card has chips.
Names ShuffleChipsFirst(const rules::BonusRules& rules, const Fields& param, engine::Random& random) {
    Names cards = Shuffle(rules, param, random);
    Bring(rules, cards, 0, rules::BonusCardType::Normal);
    return cards;
}

// The first card comes from the board of chips, the second from that of multipliers.
Names ShuffleTwoBoards(const rules::BonusRules& rules, const Fields& param, engine::Random& random) {
    Names cards = ShuffleChipsFirst(rules, param, random);
    // Starts at 1, so the chip card at the front stays. An empty table has no place 1 to start
    // from.
    if (cards.size() > 1) Bring(rules, cards, 1, rules::BonusCardType::Multi);
    return cards;
}

// "probs" weighs the prizes.
Names DrawPrize(const rules::BonusRules&, const Fields& param, engine::Random& random) {
    const std::vector<JsonValue> prizes = param.Inner("probs").Items("first");
    std::int64_t total = 0;
    for (const JsonValue& prize : prizes) total += Fields(prize).Int("rate");
    // With rates 5, 3 and 2, a drawn 6 becomes 1 and then -2, which gives the second prize. The
    // total must fit into 32 bits.
    std::int64_t drawn = random.Range(0, static_cast<std::int32_t>(total));
    for (const JsonValue& prize : prizes) {
        drawn -= Fields(prize).Int("rate");
        if (drawn < 0) return {Fields(prize).Text("val")};
    }
    return {};
}

constexpr struct {
    std::string_view family;
    Names (*draw)(const rules::BonusRules&, const Fields& param, engine::Random&);
} FAMILIES[] = {
    {"OPEN_CARD", ShuffleChipsFirst},
    {"CHIPS_MULTIPLIER", ShuffleTwoBoards},
    {"CONCENTRATION", Shuffle},
    {"CHOOSE_HIGHER", DrawPrize},
    {"BINGO", DrawPrize},
    {"PUZZLE", DrawPrize},
    {"NINJA", DrawPrize},
};

}  // namespace

BonusGame::BonusGame(const Fields& record, const std::string& machine)
    : rules_(rules::ReadBonusRules(record.record())), param_(record.Inner("param")) {
    for (const auto& known : FAMILIES) {
        if (known.family == rules_.family) draw_ = known.draw;
    }
    // The family must be known both here and to the rules; after this check Draw can call draw_
    // without a test of its own.
    if (!draw_ || !rules::IsBonusFamily(rules_.family)) {
        throw engine::ArgumentError("machine " + machine + ": no bonus games of the family " + rules_.family);
    }
}

Names BonusGame::Draw(engine::Random& random) const {
    return draw_(rules_, param_, random);
}

}  // namespace server
