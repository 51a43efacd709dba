// What a boss has left, and when it is over with it.
#include "battle/BossBattleHandler.h"
#include "tests/data/DataTest.h"

namespace Kd521 {
namespace {

using Boss = DataTest;

TEST_F(Boss, FallsWithoutHitPointsAndEscapesWithoutSpins) {
    const auto handler = Add<BossBattleHandler>();
    handler->DamageHP(5);
    handler->DecLeftSpinCount();
    EXPECT_FALSE(handler->IsBattleEnd());

    handler->Init({{}, CurrentBossStatusResponseParam(R"({"maxHP": 10, "hp": 8, "spinLimit": 2})")});
    handler->DecLeftSpinCount();
    EXPECT_EQ(handler->displayHP(), 8);
    handler->DamageHP(5);
    EXPECT_EQ(handler->hp(), 3);
    EXPECT_EQ(handler->displayHP(), 8) << "the gauge falls when the player sees the blow";
    handler->DamageDisplayHP(5);
    EXPECT_EQ(handler->displayHP(), 3);
    EXPECT_FALSE(handler->IsBattleEnd());

    handler->DecLeftSpinCount();
    EXPECT_TRUE(handler->IsBossEscape());
    EXPECT_FALSE(handler->IsBossDestroy());
    handler->DamageHP(99);
    EXPECT_EQ(handler->hp(), 0);
    EXPECT_TRUE(handler->IsBossDestroy());
    handler->OnEndBossBattle();
    EXPECT_FALSE(handler->IsInBossBattle() || handler->IsBattleEnd());
}

}  // namespace
}  // namespace Kd521
