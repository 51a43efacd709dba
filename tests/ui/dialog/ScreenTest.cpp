#include "engine/ui/Canvas.h"
#include "net/UIErrorWindow.h"
#include "tests/ui/dialog/DialogTest.h"
#include "ui/dialog/ScreenManager.h"
#include "ui/dialog/UISystemWindowManager.h"

namespace Kd521 {
namespace {

class ScreenPieces : public DialogTest {};

TEST_F(ScreenPieces, ChangesAreToldForOneFrame) {
    EXPECT_EQ(ScreenManager::screen().width, 0);
    Add<ScreenManager>();
    Frames(2);
    EXPECT_EQ(ScreenManager::screen().width, 1280);
    EXPECT_FALSE(ScreenManager::isChangedWindowMode());
    engine::Screen::current().display().SetFullScreen(true);
    Frame();
    EXPECT_TRUE(ScreenManager::isChangedWindowMode());
    Frame();
    EXPECT_FALSE(ScreenManager::isChangedWindowMode());
}

TEST_F(ScreenPieces, TheSystemWindowIsAlwaysReady) {
    using Manager = Kd384::UISystemWindowManager;
    const ObjectRef cover = world().Create("TransitionFade Canvas");
    Add<Manager>();
    EXPECT_FALSE(world().Find("SystemWindow"));
    Manager::OpenRetryWindow("Oh", "No network", "Again");
    Manager::OpenErrorWindow("Oh no", "No network", "OK");
    EXPECT_EQ(TextOf("Title") + TextOf("Button"), "Oh noOK");
    EXPECT_FALSE(cover->active());
    Tap("Button");
    EXPECT_FALSE(world().Find("SystemWindow"));
    EXPECT_TRUE(cover->active());

    Kd384::UIEndSupportWindow::CreateUI();
    EXPECT_TRUE(UIErrorWindow::IsOpen());
}

}  // namespace
}  // namespace Kd521
