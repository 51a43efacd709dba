// What a bonus game has won, counted before the player's eyes.
#include "bonus/BonusGameScoreBoard.h"

#include "tests/ui/widget/WidgetTest.h"

namespace Kd521 {
namespace {

using ScoreBoard = WidgetTest;

// The automatic player opens a card in each frame.
TEST_F(ScoreBoard, CountsOnWithoutAJump) {
    const auto board = MakeWith<BonusGameScoreBoard>(R"(
components: [ BonusGameScoreBoard: { win: won } ]
children: [ { name: won, components: [ Label: { size: [200, 50] }, Number ] } ]
)");
    const ObjectRef won = SafeFindChildren(&board->object(), "won");
    std::int32_t before = 0;
    for (std::int32_t frame = 1; frame <= 50; ++frame) {
        if (frame <= 5) board->Show("", 0, 1, 100 * frame);
        Frame();
        const std::int32_t now = std::stoi(TextOf(won));
        EXPECT_LT(now - before, 30) << frame;
        before = now;
    }
    EXPECT_EQ(before, 500);
}

}  // namespace
}  // namespace Kd521
