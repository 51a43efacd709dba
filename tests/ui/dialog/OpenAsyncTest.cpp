#include "ui/dialog/OpenAsync.h"

#include "tests/ui/window/WindowWorld.h"
#include "ui/dialog/UIWaitForOrderAsyncWindow.h"

namespace Kd384varn {
namespace {

class OpenAsyncTest : public WindowWorld {
protected:
    OpenAsyncTest() { Load(UIWaitForOrderAsyncWindow::WINDOW_NAME); }

    bool IsWaitingShown() { return world().Find(UIWaitForOrderAsyncWindow::WINDOW_NAME).wasSet(); }

    int closed_ = 0;
    const Callback<> onClose_{[this] { ++closed_; }};
};

TEST_F(OpenAsyncTest, OpensAtOnceWhatIsThere) {
    const auto window = OpenAsync("Daily", {}, onClose_);
    ASSERT_TRUE(window.done() && window.result());
    EXPECT_FALSE(IsWaitingShown());

    // It is open already, so the second one counts as closed.
    const auto second = OpenAsync("Daily", {}, onClose_);
    EXPECT_TRUE(second.done() && !second.result());
    EXPECT_EQ(closed_, 1);

    window.result()->Close();
    Frames(20);
    EXPECT_EQ(closed_, 2);
}

// Windows of both kinds: only one of them knows its name.
TEST_F(OpenAsyncTest, FetchesATemplateBehindAnOverlay) {
    const auto open = [&](const auto& window, const char* name) {
        EXPECT_FALSE(window.done());
        EXPECT_TRUE(IsWaitingShown());
        const auto second = OpenAsync(name);  // while the first one is on its way
        EXPECT_TRUE(second.done() && !second.result());

        Frames(10);
        ASSERT_TRUE(window.done() && window.result());
        EXPECT_EQ(Board(name).get(), &window.result()->object());
        EXPECT_FALSE(IsWaitingShown());
        window.result()->Close();
        Frames(20);
    };
    open(OpenAsync("Weekly", {}, onClose_), "Weekly");
    EXPECT_EQ(closed_, 1);
    EXPECT_TRUE(BoardManager::IsClose("Weekly"));
    open(OpenAsync<UIBoardBase>("Yearly", {}, onClose_), "Yearly");
    EXPECT_EQ(closed_, 2);
}

// It is asked for once, holds nothing up, and may be tried again.
TEST_F(OpenAsyncTest, GivesNoneWhenThereIsNoTemplate) {
    for (int attempt = 1; attempt <= 2; ++attempt) {
        const auto window = OpenAsync<UIBoardBase>("Nowhere", {}, onClose_);
        EXPECT_TRUE(IsWaitingShown());
        Frames(10);
        ASSERT_TRUE(window.done());
        EXPECT_FALSE(window.result());
        EXPECT_EQ(closed_, attempt);
        EXPECT_FALSE(IsWaitingShown());
        EXPECT_EQ(timeScale(), 1);
    }
}

}  // namespace
}  // namespace Kd384varn
