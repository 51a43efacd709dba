// Amounts that the player sees later than the server counts them.
#include "data/store/WorkChip.h"
#include "data/store/WorkGem.h"
#include "data/store/WorkPlayerLevel.h"
#include "data/store/WorkVipPoint.h"

#include <gtest/gtest.h>

namespace Kd521 {
namespace {

// Tests the arithmetic of the chip, gem, level and VIP point holders on objects of their own,
// without Work or a server. Amounts that are registered under a name stay in the total but are
// taken off the visible amount until that name is released.
TEST(Wallets, HoldBackWhatAWindowBrings) {
    WorkChip chip;
    chip.SetChip(100, 20);
    chip.SetChip(-1, 30);
    EXPECT_EQ(chip.Total(), 130) << "a negative part stays as it was";
    chip.RegistActingBuffer("A", 50);
    chip.RegistActingBuffer("A", 10);
    chip.RegistActingBuffer("B", 5);
    // Amounts under one name add up: 130 - (50 + 10 + 5) = 65. Releasing A returns its 60 at once,
    // which makes 125.
    EXPECT_EQ(chip.TotalSubtractedBuffer(), 65);
    EXPECT_TRUE(chip.ReleaseActingBuffer("A"));
    EXPECT_FALSE(chip.ReleaseActingBuffer("A"));
    EXPECT_EQ(chip.TotalSubtractedBuffer(), 125);

    chip.SetChip(std::numeric_limits<std::int64_t>::max(), 1);
    EXPECT_EQ(chip.Total(), std::numeric_limits<std::int64_t>::max());
}

TEST(Wallets, PayGemsBeforeTheServerKnows) {
    WorkGem gem;
    gem.SetServerGem(10, 5);
    EXPECT_FALSE(gem.Pay(16) || gem.Pay(-1));
    EXPECT_TRUE(gem.Pay(15));
    // Doesn't touch the visible amount, which stays at 0 after the payment until
    // InitClientGemWithServerGem takes over 9 + 5.
    gem.SetServerGem(9, 5);  // the answer to something else
    EXPECT_EQ(gem.displayNum(), 0);
    gem.InitClientGemWithServerGem();
    EXPECT_EQ(gem.displayNum(), 14);
    gem.RegistActingBuffer("A", 4);
    EXPECT_FALSE(gem.CanPay(11)) << "not with what is not there yet";
    gem.Add(2'000'000);
    EXPECT_EQ(gem.displayNum(), 999'999);
}

TEST(Wallets, HoldBackNoLevelThatNobodyHasGained) {
    WorkPlayerLevel level;
    level.RegistExpActingBuffer(-3);
    level.RegistExpActingBuffer(0);
    EXPECT_EQ(level.ExpNum(), 0);
}

TEST(Wallets, NeverTakeVipPoints) {
    WorkVipPoint points;
    points.SetVipPoint(10, 20);
    // The lower 0 is ignored and 10 stays, while 20 rises to 25.
    points.SetVipPoint(0, 25);
    EXPECT_EQ(points.Total(), 35);
}

}  // namespace
}  // namespace Kd521
