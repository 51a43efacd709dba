// Questions that others wait for, and the choice between two accounts.
#include "data/store/WorkChip.h"
#include "social/AccountSynchronizeManager.h"
#include "social/UIAreYouLovingWindow.h"
#include "social/UISynchronizationWindow.h"
#include "tests/ui/dialog/DialogTest.h"

namespace Kd521 {
namespace {

using enum GameRequestCode::ID;

class Choice : public DialogTest {
protected:
    Choice() {
        // Includes the windows that follow an answer, so each of them can open during a test
        // without being loaded first.
        Preload({"AreYouLoving", "AreYouLovingYes", "AreYouLovingNotYet", "SimpleMessageWindow",
                 "SimpleConfirmWindow", "Synchronization", "WaitForOrder"});
    }
};

TEST_F(Choice, WhoeverAsksForAnOpinionGoesOnInAnyCase) {
    const std::string balance = R"({"freeChip": 700, "purchasedChip": 0, "freeGem": 0, "purchasedGem": 0})";
    // On success the chips are the balance the server sends, not a sum. In the third row 500 plus
    // 200 would also give 700, but the last row grants 0 and still ends at 700. After an error the
    // 500 stay.
    const struct {
        const char* answer;
        std::string reward;
        std::int64_t chips;
    } rows[] = {
        {"", "", 500},  // the window vanishes
        {"notYet", R"({"error": {"code": 7, "reaction": 4}})", 500},
        {"yes", R"({"result": {"balance": )" + balance + R"(, "reward": {"freeChip": 200}}})", 700},
        {"yes", R"({"result": {"balance": )" + balance + R"(, "reward": {"freeChip": 0}}})", 700},
    };
    for (const auto& row : rows) {
        Work::chip()->SetChip(500, 0);
        script = [&row](const Call&) { return row.reward; };
        int ends = 0;
        UIAreYouLovingWindow::CreateUI([&] { ++ends; });
        // A row without an answer presses nothing: the window gets time to open and is then closed
        // from code.
        if (*row.answer == '\0') {
            Frames(15);
            world().FindComponent<UIAreYouLovingWindow>()->Close();
        } else {
            Press(row.answer);
            Press("CloseButton");
            // What follows depends on the row: a message appears, or the window of thanks is
            // simply gone. After "notYet" that window was never open, so the wait can end at once.
            Until([] { return IsOpen("SimpleMessageWindow") || !IsOpen("AreYouLovingYes"); });
            if (IsOpen("SimpleMessageWindow")) Press("button");
        }
        EXPECT_TRUE(Until([&] { return ends > 0; })) << row.reward;
        // Leaves time for a second call that must not come. Whoever waits has to be told exactly
        // once.
        Frames(30);
        EXPECT_EQ(ends, 1) << row.reward;
        EXPECT_EQ(Work::chip()->TotalSubtractedBuffer(), row.chips) << row.reward;
    }
}

TEST_F(Choice, OneOfTwoAccountsIsKept) {
    UserDataParam me;
    me.set_searchID("111");
    Work::userInfo()->SetUserInfo(me);
    // The token belongs to the guest's account. It may go along only when that account is kept, as
    // the last column of the rows says.
    LocalDataManager::GetLocalDataParam().set_guestUserToken("secret");
    const UserDataParam other(
        R"({"id": "222", "fbID": "f", "stage": 6, "core": {"free": 40, "purchased": 2}})");
    const struct {
        const char* button;
        const char* kept;
        bool hasToken;
    } rows[] = {{"facebookButton", "222", false}, {"guestButton", "111", true}};
    // The server refuses every request, so neither row changes an account and the second starts
    // from the same data as the first.
    script = [](const Call&) { return R"({"error": {"code": 7, "reaction": 4}})"; };
    for (const auto& row : rows) {
        calls.clear();
        int failures = 0;
        ASSERT_TRUE(UISynchronizationWindow::CreateUI(other, [&] { ++failures; }));
        Frames(15);
        // Free and purchased chips are shown as one sum: 40 and 2 make 42.
        EXPECT_EQ(world().Find("network")->FindBelow("chips")->GetComponent<Label>()->text(), "42");
        Press(row.button);
        EXPECT_TRUE(calls.empty()) << "the player is asked first";
        // Confirms the question. Only this sends the single request, which names the account to
        // keep.
        Press("button");
        ASSERT_TRUE(Until([] { return IsOpen("SimpleMessageWindow"); }));
        ASSERT_EQ(calls.size(), 1U);
        EXPECT_EQ(calls[0].param.Get<std::string>("searchID"), row.kept);
        EXPECT_EQ(calls[0].param.ContainsKey("guestUserToken"), row.hasToken);
        // The question and the message both have a part called "button". Waiting until the
        // question is gone makes sure that the next press meets the message.
        EXPECT_TRUE(Until([] { return !IsOpen("SimpleConfirmWindow"); }));
        Press("button");
        EXPECT_TRUE(Until([&] { return failures == 1; }));
        // The window outlives the failure, so it is closed here, and the next row can open its
        // own.
        world().FindComponent<UISynchronizationWindow>()->Close();
        EXPECT_TRUE(Until([] { return !IsOpen("Synchronization"); }));
        Frames(10);
    }
}

}  // namespace
}  // namespace Kd521
