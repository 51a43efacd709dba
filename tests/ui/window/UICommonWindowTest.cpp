/*
 * Follows windows from creation to their end: sound, init, open, close, then the callbacks for
 * closed and destroyed. Two subclasses hook into these steps, one to record them and one to throw
 * in a chosen one. Whatever way a window goes, its closed callback must run once, and its board,
 * the mask and the stopped time must be given back. The other tests cover the ways to close: by
 * button, by a tap anywhere, after a delay, with or without an animation, and together with the
 * scene.
 */
#include "engine/sound/Sound.h"
#include "tests/ui/window/WindowWorld.h"
#include "ui/dialog/info/InfoControl.h"
#include "ui/window/FullScreenButtonGenerator.h"
#include "ui/window/UIBoardBaseClickToClose.h"
#include "ui/window/UICommonWindow.h"

namespace Kd384varn {
namespace {

// Writes down what it goes through.
class Diary : public UICommonWindow {
public:
    // Grows with each call of a step, so a step that ran for two frames would show up twice.
    std::string steps;
    // Holds the window in its init step for as long as it is set.
    bool isWaiting = false;

protected:
    void SECall() override { steps += "sound "; }
    void UpdateInit() override {
        // Leaving before the base class is called means that the window does not move on and comes
        // here again next frame. Nothing is written, so waiting leaves no trace in steps.
        if (isWaiting) return;
        steps += "init ";
        UICommonWindow::UpdateInit();
    }
    void UpdateOpen() override {
        steps += "open ";
        UICommonWindow::UpdateOpen();
    }
    void UpdateClose() override {
        steps += "close ";
        UICommonWindow::UpdateClose();
    }
};

// Fails at one of its steps, each time it comes there.
class Faulty : public UICommonWindow {
public:
    // Set after CreateUI has returned, so a fault can strike just in the steps that run later.
    std::string at;

protected:
    // The comma runs Pass first; when it throws, the step of the base class is skipped, as in the
    // three overrides below.
    void OnStart() override { Pass("start"), UICommonWindow::OnStart(); }
    void UpdateInit() override { Pass("init"), UICommonWindow::UpdateInit(); }
    void UpdateOpen() override { Pass("open"), UICommonWindow::UpdateOpen(); }
    void UpdateClose() override { Pass("close"), UICommonWindow::UpdateClose(); }

private:
    void Pass(std::string_view step) {
        if (at == step) throw std::runtime_error("a fault");
    }
};

class Windows : public WindowWorld {
protected:
    std::string heard_;
    // The callback keeps the pointer and not a copy of the text, so pass literals. It also writes
    // to the fixture and must not outlive it.
    Callback<> Hear(const char* text) {
        return [this, text] { heard_ += text; };
    }
};

TEST_F(Windows, GoThroughTheirSteps) {
    const auto window = UICommonWindow::CreateUI<Diary>("Plain", {}, Hear("closed "));
    window->isWaiting = true;
    window->onOpen.Add(Hear("open "));
    window->onDestroy.Add(Hear("gone "));
    Frames(3);
    EXPECT_EQ(window->steps, "sound ");
    window->isWaiting = false;
    const Task<void> closed = window->WaitUntilClosed();
    Frames(3);
    EXPECT_EQ(heard_, "open ");
    EXPECT_FALSE(closed.done());
    window->Close();
    Frames(2);
    // Closing again while the window is on its way out must repeat neither the step nor the
    // callbacks.
    window->Close();
    Frame();
    EXPECT_EQ(window->steps, "sound init open close ");
    EXPECT_EQ(heard_, "open closed gone ");
    EXPECT_TRUE(closed.done());
    // Whoever asks after the end gets a task that is already done instead of waiting forever.
    EXPECT_TRUE(window->WaitUntilClosed().done());

    const auto hasty = UICommonWindow::CreateUI<Diary>("Plain");
    // Closed before its first frame, the window skips sound, init and open and goes straight to
    // its close step.
    hasty->Close();
    Frames(3);
    EXPECT_EQ(hasty->steps, "close ");
}

TEST_F(Windows, GoWhenTheyFail) {
    for (const char* const step : {"start", "init", "open", "close"}) {
        heard_.clear();
        const auto window = UICommonWindow::CreateUI<Faulty>("Plain", {}, Hear("closed "));
        window->at = step;
        Frames(3);
        // A window that failed earlier may be gone by now. One that is to fail while closing is
        // still open and needs this call to get to its fault.
        if (window) window->Close();
        Frames(9);
        EXPECT_EQ(heard_, "closed ") << step;
        EXPECT_FALSE(BoardManager::IsOpen("Plain")) << step;
        EXPECT_FALSE(WindowMaskManager::IsActive()) << step;
        // Open windows stop time, so a failed one has to release it, or the next round would begin
        // with time standing still.
        EXPECT_EQ(timeScale(), 1) << step;
    }
}

TEST_F(Windows, CountAsClosedWhenTheyCannotOpen) {
    // Nothing was opened, yet the callback runs at once, so callers that go on after closing are
    // not left hanging.
    EXPECT_FALSE(UICommonWindow::CreateUI("Unknown", {}, Hear("closed ")));
    EXPECT_EQ(heard_, "closed ");
    EXPECT_TRUE(UICommonWindow::CreateUIAsync("Unknown").done());
    const Task<void> open = UICommonWindow::CreateUIAsync("Daily");
    Frames(3);
    EXPECT_FALSE(open.done());
    // The window goes down with the root and never passes its close step, but the waiting task has
    // to end nevertheless.
    root_->Destroy();  // another scene comes
    Frames(2);
    EXPECT_TRUE(open.done());
}

// The last window leaves by its animation, and its name is free at once.
TEST_F(Windows, CloseWithTheirButton) {
    UICommonWindow::CreateUI("Daily");
    Frames(12);
    // Kept as a reference because the name will soon lead to the next window.
    const ObjectRef leaving = Board("Daily");
    Tap("CloseButton");
    Frames(2);
    EXPECT_TRUE(leaving);
    // While leaving, the window still shows but its buttons are locked.
    EXPECT_EQ(leaving->FindBelow("collect")->GetComponent<Sprite>()->sprite(), "button_grey");
    const auto next = UICommonWindow::CreateUI("Daily");
    EXPECT_TRUE(next);
    Frames(12);
    EXPECT_FALSE(leaving);
    EXPECT_EQ(Board("Daily"), ObjectRef(&next->object()));
    // The end of the old window must not start time again while the new one is open.
    EXPECT_EQ(timeScale(), 0);
    Tap("collect");  // whose template says that it closes the window too
    Frames(2);
    EXPECT_EQ(timeScale(), 1);
}

// Above two others the board itself goes at once, and what is seen of it shrinks away.
TEST_F(Windows, AreSeenToLeaveAboveOthers) {
    // The fixture loads just "Daily" and "Plain" of the windows, so the third has to be fetched
    // here.
    Load("Weekly");
    UICommonWindow::CreateUI("Plain");
    UICommonWindow::CreateUI("Weekly");
    const auto window = UICommonWindow::CreateUI("Daily");
    Frames(12);
    // Taken before closing, since the board can no longer be looked up by name afterwards.
    const ObjectRef picture = Board("Daily")->FindBelow("collect");
    window->Close();
    Frames(2);
    EXPECT_FALSE(window);
    EXPECT_TRUE(picture);
    Frames(12);
    EXPECT_FALSE(picture);
}

// Nothing in them moves but their buttons.
TEST_F(Windows, AreGoneAtOnceWithoutAnAnimator) {
    const auto close = [&](const Ref<UIBoardBase>& window) {
        const ObjectRef board = &window->object();
        // Gives the board a button, whose own movement must not be mistaken for a closing
        // animation of the window.
        ResourceManager::CreateObject(BoardManager::GetLoadPath("Common/green250x75", true), board);
        Frames(3);
        window->Close();
        Frames(9);
        EXPECT_FALSE(board);
    };
    close(UICommonWindow::CreateUI("Plain"));
    ASSERT_TRUE(BoardManager::CreateBoard("Plain"));
    close(Board("Plain")->AddComponent<InfoControl>());
}

TEST_F(Windows, CanCloseLater) {
    const auto window = UICommonWindow::CreateUI("Daily");
    // The delay is in milliseconds: the window is still open after 29 frames and closed after 32.
    window->DelayCloseAsync(1000);
    Frames(29);
    EXPECT_EQ(window->windowState().value(), UIBoardBase::WindowState::Open);
    Frames(3);
    EXPECT_EQ(window->windowState().value(), UIBoardBase::WindowState::Closed);
}

TEST_F(Windows, CanCloseWithATapAnywhere) {
    ASSERT_TRUE(BoardManager::CreateBoard("Plain", {.maskName = ""}));
    const auto window = Board("Plain")->AddComponent<UIBoardBaseClickToClose>();
    // Holds a finger down for the given number of frames, then tells whether the window has
    // closed.
    const auto tap = [&](int frames) {
        Touch(true, Vec2(9));
        Frames(frames);
        Touch(false, Vec2(9));
        Frames(3);
        return window->windowState().value() == UIBoardBase::WindowState::Closed;
    };
    Frames(3);
    // What matters is when the touch began, 3 frames after the window came. Holding it for 20 more
    // does not help; the next tap starts 26 frames in and closes.
    EXPECT_FALSE(tap(20));  // it began too early
    EXPECT_TRUE(tap(2));
}

TEST_F(Windows, CanHaveAButtonOverTheWholeScreen) {
    const auto window = UICommonWindow::CreateUI("Plain");
    // The template has not been created yet, so there is no button and its callback is never
    // heard.
    EXPECT_FALSE(window->CreateFullScreenButton(Hear("x ")));
    Game::current().templates().Create("Windows/FullScreen");
    const auto button = window->CreateFullScreenButton(Hear("tapped "));
    ASSERT_TRUE(button);
    button->Release();
    // The button serves a single click, so the second one adds nothing.
    button->Release();
    EXPECT_EQ(heard_, "tapped ");
}

}  // namespace
}  // namespace Kd384varn
