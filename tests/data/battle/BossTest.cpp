// What a boss has left, and when it is over with it.
#include "battle/BossBattleHandler.h"

#include "battle/ScaleSelectModels.h"
#include "core/rules/Battles.h"
#include "data/battle/ScaleAttackDataManager.h"
#include "data/slot/SlotPlayParam.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "tests/data/DataTest.h"

namespace Kd521 {
namespace {

using Boss = DataTest;

TEST_F(Boss, FallsWithoutHitPointsAndEscapesWithoutSpins) {
    const auto handler = Add<BossBattleHandler>();
    // Without Init there is no boss, so blows and spins change nothing and no battle can end.
    handler->DamageHP(5);
    handler->DecLeftSpinCount();
    EXPECT_FALSE(handler->IsBattleEnd());

    // The boss starts with 8 of 10 hit points and two spins. hp counts a blow at once, 8 - 5 = 3,
    // while displayHP waits for its own call.
    handler->Init({{}, CurrentBossStatusResponseParam(R"({"maxHP": 10, "hp": 8, "spinLimit": 2})")});
    handler->DecLeftSpinCount();
    EXPECT_EQ(handler->displayHP(), 8);
    handler->DamageHP(5);
    EXPECT_EQ(handler->hp(), 3);
    EXPECT_EQ(handler->displayHP(), 8) << "the gauge falls when the player sees the blow";
    handler->DamageDisplayHP(5);
    EXPECT_EQ(handler->displayHP(), 3);
    EXPECT_FALSE(handler->IsBattleEnd());

    // The second spin uses up the limit of 2 with 3 hit points left, which is an escape and not a
    // victory.
    handler->DecLeftSpinCount();
    EXPECT_TRUE(handler->IsBossEscape());
    EXPECT_FALSE(handler->IsBossDestroy());
    // A blow larger than what is left stops at 0 and does not go negative.
    handler->DamageHP(99);
    EXPECT_EQ(handler->hp(), 0);
    EXPECT_TRUE(handler->IsBossDestroy());
    handler->OnEndBossBattle();
    EXPECT_FALSE(handler->IsInBossBattle() || handler->IsBattleEnd());
}

// A report tells of the boss as it was before the spin under way.
TEST_F(Boss, FollowsTheServerWhenItSpeaksOfTheSameOne) {
    // Each row starts at 8 hit points with 5 - 2 = 3 spins left, and a blow of 3 makes that 5,
    // with 8 still shown. The first answer is believed: hp 7, and 5 - 1 = 4 spins left. A
    // spinCount of 0, another bossID or another rewardNum leaves everything as it was.
    const struct {
        const char* answer;
        std::int64_t hp, shown;
        std::int32_t left;
    } rows[] = {
        {R"({"bossStatus": {"bossID": "A", "rewardNum": 3, "hp": 7, "spinCount": 1}})", 7, 7, 4},
        {R"({"bossStatus": {"bossID": "A", "rewardNum": 3, "hp": 7, "spinCount": 0}})", 5, 8, 3},
        {R"({"bossStatus": {"bossID": "B", "rewardNum": 3, "hp": 7, "spinCount": 1}})", 5, 8, 3},
        {R"({"bossStatus": {"bossID": "A", "rewardNum": 4, "hp": 7, "spinCount": 1}})", 5, 8, 3},
        {R"({"bossStatus": {"bossID": "A", "rewardNum": 3, "hp": 7, "spinCount": 1},
             "history": {"bossReset": {"bossID": "A"}, "newBoss": {"bossID": "A"}}})",
         5, 8, 4},
    };
    const auto handler = Add<BossBattleHandler>();
    for (const auto& row : rows) {
        handler->Init(
            {{},
             CurrentBossStatusResponseParam(
                 R"({"bossID": "A", "rewardNum": 3, "maxHP": 10, "hp": 8, "spinLimit": 5, "spinCount": 2})")});
        EXPECT_EQ(handler->displayHP(), 8);
        handler->DamageHP(3);
        const PlayUpdateResponse answer(row.answer);
        // The hit points need the whole answer, since its history can tell that a new boss has
        // come under the same ID. The spins look at bossStatus alone, so the last row keeps hp 5
        // but takes 4 spins.
        handler->SetCurrentBossHP(answer);
        handler->SetCurrentBossSpinCount(answer.bossStatus());
        EXPECT_EQ(handler->hp(), row.hp) << row.answer;
        EXPECT_EQ(handler->displayHP(), row.shown) << row.answer;
        EXPECT_EQ(handler->leftSpin(), row.left) << row.answer;
    }

    // Another spin has ended while the answer was on the way.
    handler->Init(
        {{}, CurrentBossStatusResponseParam(R"({"maxHP": 10, "hp": 8, "spinLimit": 5, "spinCount": 2})")});
    handler->DecLeftSpinCount();
    handler->DamageHP(3);
    // The answer does not know of this spin yet. Its count gives 5 - 2 = 3 left, from which the
    // added one is taken: 2. Its hp of 8 must not undo the blow either.
    Work::slotStageInfo()->addedSpinNumSinceLastPlayUpdate = 1;
    const PlayUpdateResponse answer(R"({"bossStatus": {"hp": 8, "spinCount": 2}})");
    handler->SetCurrentBossHP(answer);
    handler->SetCurrentBossSpinCount(answer.bossStatus());
    EXPECT_EQ(handler->hp(), 5);
    EXPECT_EQ(handler->leftSpin(), 2);
}

TEST(Damage, IsRoundedUpAndNeverTooLarge) {
    constexpr auto MOST = std::numeric_limits<std::int32_t>::max();
    // The damage is items * scale * percent / 100, rounded up: 7 * 3 * 1.1 = 23.1 becomes 24, and
    // 10.1 becomes 11, while an exact 20 stays. In the last row the product is beyond 64 bits, so
    // it must be limited without overflowing on the way.
    const struct {
        std::int64_t items, scale, percent;
        std::int32_t damage;
    } rows[] = {{0, 5, 150, 0},
                {20, 1, 100, 20},
                {7, 3, 110, 24},
                {10, 1, 101, 11},
                {1LL << 40, 1LL << 40, 150, MOST}};
    for (const auto& row : rows)
        EXPECT_EQ(rules::Damage(row.items, row.scale, row.percent), row.damage) << row.items;
}

// The free level is always there, with or without the table.
TEST_F(Boss, IsStruckAtALevelThatCanBeChosen) {
    // With no table loaded the free level is the whole choice, so there is nothing to go up to.
    EXPECT_FALSE(ScaleAttackSelectModel().CanIncrease());
    tables["battle/scaleAttackData"] =
        R"([{"scaleAttackID": "A", "gem": 1, "scale": 2}, {"scaleAttackID": "B", "gem": 2, "scale": 5}])";
    Load<ScaleAttackDataManager>();
    // Made after the table is loaded, the model has the scales 1, 2 and 5, the free level being
    // the lowest. Steps beyond either end stay at that end, and an unknown ID falls back to the
    // free level.
    ScaleAttackSelectModel model;
    model.DecreaseIndex();
    EXPECT_EQ(model.current().scale(), 1);
    model.InitScaleAttackID("unknown");
    EXPECT_EQ(model.current().scale(), 1);
    model.InitScaleAttackID("A");
    EXPECT_EQ(model.current().scale(), 2);
    model.SetHighestIndex();
    model.IncreaseIndex();
    EXPECT_EQ(model.current().scale(), 5);
    EXPECT_FALSE(model.CanIncrease());

    // In the tutorial one step is enough to reach 5; from the free level it would lead to 2.
    ScaleAttackSelectModel tutorial(true);
    tutorial.IncreaseIndex();
    EXPECT_EQ(tutorial.current().scale(), 5);
}

}  // namespace
}  // namespace Kd521
