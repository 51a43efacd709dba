// The records of bonus games.
#include <gtest/gtest.h>

#include "data/bonus/PickCardsParam.h"
#include "data/bonus/SlotMiniGameParam.h"

namespace Kd521 {
namespace {

// A card's type may be written as a name or as its number, and both lead to the same value. An
// unknown card gives an empty record.
TEST(BonusRecords, AreReadByNameAndNumber) {
    const PickCardsParam cards(
        R"({"defines": {"A": {"type": "MULTI", "value": 3}, "B": {"type": 2, "value": 3}}})");
    EXPECT_EQ(cards.defines().Get("A").type(), PickCardType::ID::MULTI);
    EXPECT_EQ(cards.defines().Get("B").type(), PickCardType::ID::MULTI);
    EXPECT_FALSE(cards.defines().Get("C"));

    SlotMiniGameRateGroupParam group;
    for (const char* const row : {R"({"val": "A", "rate": 1})", R"({"val": "B", "rate": 2})"}) {
        group.AddLotGroup(RateParam(row));
    }
    // Rows keep the order in which they were added, and the text is written without spaces.
    EXPECT_EQ(group.ToJSON(), R"({"lotGroup":[{"val":"A","rate":1},{"val":"B","rate":2}]})");
}

}  // namespace
}  // namespace Kd521
