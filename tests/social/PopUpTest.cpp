// What others achieve, while the player sits at a machine.
#include "tests/slot/SlotGame.h"

namespace Kd521 {
namespace {

using PopUps = SlotGame;

TEST_F(PopUps, AreAskedForWhileTheReelsTurn) {
    constexpr int SECONDS = 185;
    const auto isAsked = [&] { return std::ranges::count(game_->requests, "GET_INGAME_POP_UP_INFO") > 0; };
    Enter();
    Leave();  // it begins with the first lobby
    Enter();
    for (int frame = 0; frame < SECONDS * 30; ++frame) game_->Frame();
    EXPECT_FALSE(isAsked()) << "a spin that begins now would be dropped";
    Spin();
    EXPECT_TRUE(isAsked());
}

}  // namespace
}  // namespace Kd521
