/*
 * Checks three pieces that share the screen. ScreenManager copies the state of the display as
 * frames run and reports a change of window mode for one frame; the system window opens without
 * being preloaded and hides the transition cover meanwhile; the guide leaves its button usable,
 * and a message window above it takes that away for a time.
 */
#include "engine/art/Display.h"
#include "engine/ui/BoxCollider.h"
#include "engine/ui/Canvas.h"
#include "net/UIErrorWindow.h"
#include "tests/ui/dialog/DialogTest.h"
#include "ui/dialog/ScreenManager.h"
#include "ui/dialog/UIGuideWindow.h"
#include "ui/dialog/UISimpleMessageWindow.h"
#include "ui/dialog/UISystemWindowManager.h"

namespace Kd521 {
namespace {

class ScreenPieces : public DialogTest {};

TEST_F(ScreenPieces, ChangesAreToldForOneFrame) {
    // Without a ScreenManager in the world the size is 0; the 1280 below is there after the
    // manager was added and two frames have run.
    EXPECT_EQ(ScreenManager::screen().width, 0);
    Add<ScreenManager>();
    Frames(2);
    EXPECT_EQ(ScreenManager::screen().width, 1280);
    EXPECT_FALSE(ScreenManager::isChangedWindowMode());
    Screen::current().display().SetFullScreen(true);
    Frame();
    EXPECT_TRUE(ScreenManager::isChangedWindowMode());
    Frame();
    EXPECT_FALSE(ScreenManager::isChangedWindowMode());
}

TEST_F(ScreenPieces, TheSystemWindowIsAlwaysReady) {
    using Manager = UISystemWindowManager;
    const ObjectRef cover = world().Create("TransitionFade Canvas");
    Add<Manager>();
    EXPECT_FALSE(world().Find("SystemWindow"));
    Manager::OpenRetryWindow("Oh", "No network", "Again");
    // Opening a second window replaces the text of the first, so title and button together read
    // "Oh noOK", and a single tap leaves no system window behind.
    Manager::OpenErrorWindow("Oh no", "No network", "OK");
    EXPECT_EQ(TextOf("Title") + TextOf("Button"), "Oh noOK");
    EXPECT_FALSE(cover->active());
    Tap("Button");
    EXPECT_FALSE(world().Find("SystemWindow"));
    EXPECT_TRUE(cover->active());

    // This window is shown through UIErrorWindow, which is why that one is asked whether it is
    // open.
    UIEndSupportWindow::CreateUI();
    EXPECT_TRUE(UIErrorWindow::IsOpen());
}

TEST_F(ScreenPieces, AGuideOutlivesAWindowOverIt) {
    Preload({"GuideWindow", "SimpleMessageWindow"});
    const ObjectRef stage = world().Create("stage", root_.get());
    const auto button = stage->AddComponent<Button>();
    stage->AddComponent<BoxCollider>();
    Frames(2);
    ControlManager::instance()->AddButton(button);
    ASSERT_TRUE(UIGuideWindow::CreateUI({.emphasisObj = stage, .useBtn = true}));
    Frames(12);
    UISimpleMessageWindow::CreateUI({.text = "Hello"});
    Frames(12);
    // The message window prohibits the button that the guide had left free. Closing it has to
    // restore just that state, or the player could not follow the guide.
    EXPECT_TRUE(button->IsProhibited());
    Press("button");
    EXPECT_FALSE(IsOpen("SimpleMessageWindow"));
    EXPECT_FALSE(button->IsProhibited());
}

}  // namespace
}  // namespace Kd521
