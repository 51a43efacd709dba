/*
 * Runs NoticeGameManager frame by frame with notices whose windows do nothing but write their
 * names into `heard_`, so that one string shows which notice was opened and in what order. Leave
 * puts a notice into a sequence, NoticeExec starts showing that sequence, and a shown notice holds
 * back the next one until its Close runs onNoticeWindowClose. The last two tests turn to the
 * "Notice" window itself: one opens it by a template's button, the other by a button that follows
 * the notice of the server.
 */
#include "net/WorkNoticeInfo.h"
#include "tests/ui/dialog/DialogTest.h"
#include "ui/dialog/UINoticeWindow.h"
#include "ui/dialog/info/NoticeGameManager.h"

namespace Kd521 {
namespace {

using enum NoticeGameManager::SEQUENCE_ID;

// Writes down what happens to it; its window is open until `Close`.
class TestNotice : public NoticeGameParam {
public:
    // The string is held by reference: the notices of a test write into one shared text, which has
    // to outlive them.
    TestNotice(std::string& heard, std::string name) : heard_(heard), name_(std::move(name)) {}
    void CreateNoticeWindow() override { heard_ += name_ + " "; }
    // Plays the part of a window being closed; the manager waits for this callback before it goes
    // on to the next notice.
    void Close() { onNoticeWindowClose.Run(); }

private:
    std::string& heard_;
    std::string name_;
};

class Notices : public DialogTest {
protected:
    Notices() {
        Preload({"NoticeControl", "Notice", "Common/green250x75"});
        Add<NoticeGameManager>();
    }
    // Puts the notice in the queue without showing it; the caller keeps the reference so that it
    // can close the notice later.
    Ref<TestNotice> Leave(const char* name, NoticeGameManager::SEQUENCE_ID id = DEFAULT) {
        const Ref<TestNotice> notice = NewObject<TestNotice>(heard_, name);
        NoticeGameManager::AddNotice(notice, id);
        return notice;
    }
};

TEST_F(Notices, AreShownOneAfterAnother) {
    const auto first = Leave("first");
    const auto second = Leave("second");
    NoticeGameManager::NoticeExec();
    // Set after NoticeExec and still in time, because the end is told after the last notice has
    // closed.
    NoticeGameManager::SetEndCallback(Hear("end "));
    Frames(3);
    EXPECT_EQ(heard_, "first ");
    EXPECT_TRUE(IsOpen("NoticeControl"));

    // Being disabled postpones the next notice and does not drop it: "second" is missing after
    // three frames, then comes once the manager is enabled again.
    NoticeGameManager::set_isEnabled(false);
    first->Close();
    Frames(3);
    EXPECT_EQ(heard_, "first ") << "something else has the screen";
    NoticeGameManager::set_isEnabled(true);
    Frames(2);
    EXPECT_EQ(heard_, "first second ");
    second->Close();
    Frames(3);
    EXPECT_EQ(heard_, "first second end ");
    EXPECT_FALSE(IsOpen("NoticeControl"));
    // The queue is empty by now, so another run shows nothing and does not call the end callback a
    // second time.
    NoticeGameManager::NoticeExec();
    Frames(2);
    EXPECT_EQ(heard_, "first second end ");
}

TEST_F(Notices, CarryWhatTheirWindowsShow) {
    const auto notice = Leave("rank");
    notice->AddParam("rank", 3);
    // The same name again replaces the value, and a name that was not added gives an empty
    // std::any instead of throwing.
    notice->AddParam("rank", 4);
    EXPECT_EQ(std::any_cast<int>(notice->GetParam("rank")), 4);
    EXPECT_FALSE(notice->GetParam("name").has_value());
}

TEST_F(Notices, AreAnnouncedToTheScreen) {
    NoticeGameManager::Setup(Hear("news "));
    Frames(2);
    EXPECT_EQ(heard_, "");
    Leave("a");
    EXPECT_TRUE(NoticeGameManager::IsUpdateNow());
    Frames(2);
    // The second notice comes after the first was announced, and "news " is still written once.
    Leave("b");
    Frames(2);
    EXPECT_EQ(heard_, "news ");
    EXPECT_FALSE(NoticeGameManager::IsUpdateNow());

    // Another scene: what was left unseen waits there.
    NoticeGameManager::NoticeExec();
    Frames(2);
    NoticeGameManager::Init();
    heard_.clear();
    // The callback runs inside Setup, without a frame in between, because a notice is still
    // waiting from before.
    NoticeGameManager::Setup(Hear("again "));
    EXPECT_EQ(heard_, "again ");
    Leave("c", SEQ_2);
    Leave("never", NONE);
    // One sequence is run at a time: "b" was left under DEFAULT and "never" under NONE, so "c" is
    // all that is added.
    NoticeGameManager::NoticeExec(SEQ_2);
    EXPECT_EQ(heard_, "again c ");
}

TEST_F(Notices, AndOtherWindowsCanBeOpenedByAButton) {
    const ObjectRef button = Game::current().templates().Create("Windows/OpenNotice", root_.get());
    Frame();
    button->GetComponent<Button>()->Release();
    EXPECT_TRUE(IsOpen("Notice"));
}

TEST_F(Notices, OfTheServerCanBeReadWhileTheyHold) {
    const auto button = root_->AddComponent<UINoticeWindowButton>();
    SafeAddChild(root_,
                 ResourceManager::CreateObject(BoardManager::GetLoadPath("Common/green250x75", true), root_));
    // Runs a frame before it looks, so that the button has had the chance to follow a change of
    // the server's notice.
    const auto isShown = [&] {
        Frame();
        return button->button()->object().active();
    };
    EXPECT_FALSE(isShown());
    Work::notice()->SetServerNotice(
        NoticeInfoResponseParam(R"({"enable": true, "message": "We are back."})"));
    EXPECT_TRUE(isShown());
    button->button()->Release();
    Frames(3);
    EXPECT_EQ(TextOf("MessageLabel"), "We are back.");
    Press("CloseButton");
    EXPECT_FALSE(IsOpen("Notice"));
}

}  // namespace
}  // namespace Kd521
