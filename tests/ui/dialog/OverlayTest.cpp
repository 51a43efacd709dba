/*
 * Exercises the overlays that cover the game while it waits: the shared one that stands before
 * calls to the server, the async ones that each belong to one caller, a sign inside a window, and
 * the debug one whose answer is pressed by hand. The tests open and close them, step frames to let
 * the closing play out, and read the callbacks from `heard_` and the halt of the game from
 * `timeScale()`. `script` decides what the server answers, so a call can succeed, fail or stay
 * under way.
 */
#include "data/config/WorkConfig.h"
#include "net/GameResponseParam.h"
#include "net/UIErrorWindow.h"
#include "tests/ui/dialog/DialogTest.h"
#include "ui/dialog/UIConnectWaitView.h"
#include "ui/dialog/UIWaitForOrderAsyncWindow.h"
#include "ui/dialog/UIWaitForOrderDebugWindow.h"

namespace Kd521 {
namespace {

using Overlay = UIWaitForOrderWindow;

class Overlays : public DialogTest {
protected:
    Overlays() { Preload({"WaitForOrder", "WaitForOrderAsync", "WaitForOrderDebug"}); }

    // Asks for the alpha because the mask object is there even when it is not to be seen.
    // "WindowMask" has to exist already, since the result of Find is used unchecked.
    bool isMaskSeen() {
        return world().Find("WindowMask")->FindBelow("mask")->GetComponent<Widget>()->alpha() > 0;
    }
};

TEST_F(Overlays, AreOneForEverybody) {
    EXPECT_FLOAT_EQ(Overlay::CloseAnimTime(), 0.5F);
    // Nothing is open yet, so this close has no effect and drops both callbacks: "never " does not
    // turn up below.
    Overlay::CloseUI(Hear("never "), Hear("never "));
    Overlay::CreateUI();
    Overlay::CreateUI(true);
    Frames(3);
    EXPECT_TRUE(world().Find("Waiting"));
    EXPECT_EQ(timeScale(), 0);
    EXPECT_FLOAT_EQ(Overlay::CloseAnimTime(), 0.45F);

    // The first callback runs as the closing begins, the second when it has played out. A further
    // close during that time still gets its own callback, hence "closed too " after one frame and
    // "gone " later.
    Overlay::CloseUI(Hear("closed "), Hear("gone "));
    Overlay::CloseUI(Hear("too "));
    Frame();
    EXPECT_EQ(heard_, "closed too ");
    EXPECT_FALSE(Overlay::IsOpen());
    Frames(10);
    EXPECT_EQ(heard_, "closed too gone ");
    EXPECT_EQ(timeScale(), 1);

    // With false as the second argument neither the sign nor the mask is seen. The overlay opened
    // afterwards has its mask again, so this choice does not stick.
    Overlay::CreateUI(true, false);
    Frames(3);
    EXPECT_FALSE(world().Find("Waiting"));
    EXPECT_FALSE(isMaskSeen());
    Overlay::CloseUI();
    Frames(10);
    Overlay::CreateUI();
    EXPECT_TRUE(isMaskSeen());
}

// An answer finds its caller, whoever has closed the overlay meanwhile.
TEST_F(Overlays, StandBeforeCallsToTheServer) {
    int answers = 0;
    const auto save = [&] {
        GameConnectionManager::SaveCurConfigWithWaitForOrder([&](GameResponseParam) { ++answers; });
    };
    save();
    EXPECT_TRUE(Overlay::IsOpen());
    EXPECT_TRUE(Until([&] { return answers == 1; }));
    Frames(10);
    EXPECT_FALSE(IsOpen("WaitForOrder"));

    save();
    // Closes the overlay while the call is still under way; the answer is counted all the same.
    Overlay::CloseUI();
    Frames(20);
    EXPECT_EQ(answers, 2);

    // A scene that is left takes it along before it has closed.
    Overlay::CreateUI();
    Frames(3);
    GameConnectionManager::CloseWaitForOrder(Hear("told "));
    // The root is destroyed before the closing is over, yet the callback has to be heard, or its
    // caller would wait forever.
    root_->Destroy();
    Frames(3);
    EXPECT_EQ(heard_, "told ");
}

// The overlay closes below the window that tells why.
TEST_F(Overlays, LeaveTheGameToTheErrorWindow) {
    script = [](const Call&) { return R"({"error": {"code": 7, "reaction": 2}})"; };
    GameConnectionManager::SaveCurConfigWithWaitForOrder({});
    ASSERT_TRUE(Until(&UIErrorWindow::IsOpen));
    Frames(20);
    EXPECT_FALSE(IsOpen("WaitForOrder"));
    // The overlay is gone, but the error window now holds the game at 0; time runs again after its
    // button is tapped.
    EXPECT_EQ(timeScale(), 0);
    Tap("ui_000_045");
    Frames(20);
    EXPECT_EQ(timeScale(), 1);
}

// The server does not answer for a while: the player waits, tries again, and all goes on.
TEST_F(Overlays, StayUntilTheServerIsBack) {
    bool isServerUp = false;
    int answers = 0;
    // Reads isServerUp by reference at each call, so setting it later changes the answer to the
    // next attempt.
    script = [&](const Call&) { return isServerUp ? R"({"result": {}})" : "cut"; };
    GameConnectionManager::SaveCurConfigWithWaitForOrder([&](GameResponseParam) { ++answers; });
    ASSERT_TRUE(Until(&UIErrorWindow::IsOpen));
    Frames(12);
    EXPECT_TRUE(Overlay::IsOpen());
    EXPECT_EQ(answers, 0);

    isServerUp = true;
    // The tap sends the earlier call again: save is not asked for a second time, yet its callback
    // gets the answer.
    Tap("ui_000_045");
    EXPECT_TRUE(Until([&] { return answers == 1; }));
    Frames(20);
    EXPECT_FALSE(IsOpen("WaitForOrder"));
    EXPECT_EQ(timeScale(), 1);
}

TEST_F(Overlays, CanBelongToOneCaller) {
    std::vector<Callback<>> closers;
    for (int i = 0; i < 3; ++i) closers.push_back(UIWaitForOrderAsyncWindow::CreateUI());
    Frames(3);
    // A closer closes the overlay it was made with, here the second one, and running it twice does
    // no harm to the other two. The overlay is still open one frame later and gone after three.
    closers[1]();
    closers[1]();
    Frame();
    EXPECT_TRUE(IsOpen("WaitForOrderAsync_1"));
    Frames(2);
    EXPECT_TRUE(IsOpen("WaitForOrderAsync") && !IsOpen("WaitForOrderAsync_1") &&
                IsOpen("WaitForOrderAsync_2"));
    closers[0]();
    closers[2]();
    Frames(4);
    EXPECT_EQ(timeScale(), 1);
}

// A sign inside a window is seen while one of its calls is under way.
TEST_F(Overlays, CanBePartOfAWindow) {
    const ObjectRef sign = Game::current().templates().Create("Windows/Connecting")->child(0);
    // This call gets no answer, which keeps it under way while the sign is looked at.
    script = [](const Call&) { return "silent"; };
    Frame();
    EXPECT_FALSE(sign->active());
    GameConnectionManager::SaveCurConfig({});
    Frame();
    EXPECT_TRUE(sign->active());
}

TEST_F(Overlays, LetDevelopersAnswer) {
    using Debug = UIWaitForOrderDebugWindow;
    Debug::CreateUI("ADD_GOLD_TRAP", Hear("yes "), Hear("no "));
    Frames(12);
    EXPECT_EQ(TextOf("api"), "API : ADD_GOLD_TRAP");
    Press("failure");
    Debug::CreateUICallbackOnDestroy("ADD_GOLD_TRAP", Hear("yes "), Hear("no "));
    Press("success");
    EXPECT_EQ(heard_, "no yes ");

    // This form has no button to answer with. Its callback comes by itself, not yet after 28
    // frames but within the next 12.
    Debug::CreateUI("ADD_GOLD_TRAP", 1, Hear("over "));
    Frames(28);
    EXPECT_FALSE(world().Find("success"));
    EXPECT_EQ(heard_, "no yes ");
    Frames(12);
    EXPECT_EQ(heard_, "no yes over ");
}

}  // namespace
}  // namespace Kd521
