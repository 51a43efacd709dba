/*
 * Checks by numbers alone, without opening a window, where the prize list is centred and when it
 * is lit: among nine prizes 4 stays in the middle, while 8 is held back at 7.
 */
#include <gmock/gmock.h>

#include "event/UIEventRewardsDetailWindow.h"

namespace Kd521 {
namespace {

TEST(EventPrizes, TheListBeginsAtTheNextOne) {
    const auto center = &UIEventRewardsDetailWindow::CenterOf;
    EXPECT_EQ(center(-1, 0), std::nullopt);
    EXPECT_EQ(center(1, 9), std::nullopt) << "the beginning shows it as well";
    EXPECT_EQ(center(4, 9), 4);
    EXPECT_EQ(center(8, 9), 7) << "the last ones are seen together";
    EXPECT_EQ(center(0, 1), 0);
    EXPECT_TRUE(UIEventRewardsDetailWindow::IsLit(4, 9));
    EXPECT_FALSE(UIEventRewardsDetailWindow::IsLit(8, 9))
        << "all prizes are won, or just the last is missing";
}

}  // namespace
}  // namespace Kd521
