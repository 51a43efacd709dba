/*
 * Opens the message and question windows on an empty screen and checks what their callers get
 * back. Most tests preload the templates they need, so that a window is there as soon as it is
 * created and can be read or pressed right away. Callbacks write words into heard_, whose final
 * text shows which of them ran and in what order. The awaited question gives its answer as a task,
 * which must finish however the window goes away.
 */
#include "tests/ui/dialog/DialogTest.h"
#include "ui/dialog/UIConfirmWindow.h"
#include "ui/dialog/UIMessageWindow.h"
#include "ui/dialog/UISimpleConfirmWindow.h"
#include "ui/dialog/UISimpleMessageWindow.h"

namespace Kd521 {
namespace {

using Message = UIMessageWindow;
using SimpleMessage = UISimpleMessageWindow;
using SimpleConfirm = UISimpleConfirmWindow;

class Messages : public DialogTest {
protected:
    // SimpleMessageWindow is left out on purpose: the first test needs it to be missing, and the
    // others preload it themselves.
    Messages() { Preload({"WaitForOrderAsync", "ConfirmWindow"}); }
};

// The template is not loaded yet, so an overlay covers the screen until the window opens. Only one
// such message can exist, from the moment it is asked for.
TEST_F(Messages, LoadThemselvesBehindAnOverlay) {
    SimpleMessage::CreateUI({.text = "First"});
    SimpleMessage::CreateUI({.text = "Second"});  // dropped: the first one is on its way
    EXPECT_TRUE(IsOpen("WaitForOrderAsync"));
    ASSERT_TRUE(Until([] { return IsOpen("SimpleMessageWindow"); }));
    Frames(4);
    EXPECT_FALSE(IsOpen("WaitForOrderAsync"));
    EXPECT_EQ(TextOf("text_label"), "First");
    // The third text is never shown, but its onClose is called at once. Code that waits for the
    // message to close would otherwise be stuck.
    SimpleMessage::CreateUI({.text = "Third", .onClose = Hear("third")});
    EXPECT_EQ(TextOf("text_label"), "First");
    EXPECT_EQ(heard_, "third") << "whoever waits for it goes on";
}

TEST_F(Messages, HaveUpToTwoButtons) {
    Preload({"MessageWindow"});
    using enum Message::BTN_MODE;
    const Message::Content content{.title = "Title",
                                   .text = "Text",
                                   .btn00Text = "Go",
                                   .callback00 = Hear("ok "),
                                   .btn01Text = "Stay",
                                   .callback01 = Hear("cancel ")};
    // Each row names the buttons to show, the one to press and what must be heard. Closing by
    // "CloseButton" calls neither callback.
    const struct {
        Message::BTN_MODE mode;
        const char* button;
        const char* heard;
    } rows[] = {{NONE, "CloseButton", ""},
                {ONE, "btnCenter", "ok "},
                {TWO, "btnLeft", "ok "},
                {TWO, "btnRight", "cancel "}};
    for (const auto& row : rows) {
        Message::Content shown = content;
        shown.btnType = row.mode;
        heard_.clear();
        Message::CreateUI(shown);
        EXPECT_EQ(TextOf("title_label") + TextOf("message_label"), "TitleText");
        // The button in the middle belongs to the mode with one button. With two, the left and
        // right ones take its place.
        EXPECT_EQ(static_cast<bool>(world().Find("btnCenter")), row.mode == ONE);
        Press(row.button);
        EXPECT_EQ(heard_, row.heard);
        EXPECT_FALSE(IsOpen("MessageWindow")) << row.button;
    }
}

TEST_F(Messages, SpeakThePlayersLanguage) {
    LoadMessages();
    Preload({"MessageWindow", "SimpleMessageWindow"});
    // Titles are given as message IDs, and buttons without a text of their own get the translated
    // OK and Cancel.
    Message::CreateUIFromMsgID({.btnType = Message::BTN_MODE::TWO, .title = "MSG_ID_GAME_STORE_GEM_STORE"});
    EXPECT_EQ(TextOf("title_label") + TextOf("btnLeft") + TextOf("btnRight"), "Gem storeOKCancel");
    Press("btnRight");
    SimpleMessage::CreateUIFromMsgID({.text = "MSG_ID_GAME_STORE_GEM_STORE"});
    EXPECT_EQ(TextOf("text_label") + TextOf("button"), "Gem storeOK");
}

TEST_F(Messages, SimpleOnesTellWhenTheyHaveClosed) {
    Preload({"SimpleMessageWindow"});
    const ObjectRef cat = world().Create("cat");
    cat->SetActive(false);
    using enum EventCallType::ID;
    // Three windows are closed but onClose is heard only twice, so one of the three types keeps
    // silent.
    for (const auto type : {NULL_, ON_CLOSE, ON_DESTROY}) {
        SimpleMessage::CreateUI(
            {.text = "x", .onClose = Hear("closed "), .eventCallType = type, .charactor = cat});
        // The figure given is switched off, yet the one that stands in the window has to be
        // visible.
        EXPECT_TRUE(world().Find("CharacterLocator")->child(0)->active());
        Press("button");
    }
    EXPECT_EQ(heard_, "closed closed ");

    // The full-screen button must not cover the small one, so the window is opened twice and
    // closed by each of them.
    SimpleMessage::CreateUI({.text = "x", .useFullScreenBtn = true});
    Press("button");  // in front of the large one
    EXPECT_FALSE(IsOpen("SimpleMessageWindow"));
    SimpleMessage::CreateUI({.text = "x", .useFullScreenBtn = true});
    Press("fullscreen_button");
    EXPECT_FALSE(IsOpen("SimpleMessageWindow"));
}

TEST_F(Messages, QuestionsHaveTwoAnswers) {
    Preload({"SimpleConfirmWindow"});
    SimpleConfirm::CreateUI({.text = "x", .onOK = Hear("ok "), .onCancel = Hear("cancel ")});
    Press("button");
    SimpleConfirm::CreateUI({.text = "x", .onOK = Hear("ok "), .onCancel = Hear("cancel ")});
    Press("CloseButton");
    EXPECT_EQ(heard_, "ok cancel ");
}

TEST_F(Messages, QuestionsCanBeAwaited) {
    const auto ask = [] { return UIConfirmWindow::CreateUIAsync("Leave?", "Yes"); };
    Task<bool> answer = ask();
    // A second question is answered with false at once and leaves the first one open, with its
    // texts and its task untouched.
    EXPECT_FALSE(ask().result()) << "there is one already";
    EXPECT_EQ(TextOf("text_label") + TextOf("button"), "Leave?Yes");
    Press("button");
    EXPECT_TRUE(answer.done() && answer.result());
    answer = ask();
    Press("CloseButton");
    EXPECT_TRUE(answer.done() && !answer.result());
    // Time must run again after both answers.
    EXPECT_EQ(timeScale(), 1);

    answer = ask();
    Frames(3);
    // The window disappears without an answer. The task still has to finish, with false, or
    // whoever awaits it would never go on.
    root_->Destroy();  // another scene comes
    Frames(2);
    EXPECT_TRUE(answer.done() && !answer.result());
}

}  // namespace
}  // namespace Kd521
