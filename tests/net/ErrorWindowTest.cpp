/*
 * Runs a headless game against a scripted server and checks what the player sees when calls fail.
 * Each test sets `script`, makes a call through the managers and lets frames pass until a window
 * should stand. It then reads the labels by object name, taps buttons by name, and looks at the
 * clock, the camera, the hooks or the list of sent calls to see what followed. The script is asked
 * anew at each call, so changing it before a tap decides how the repeated call ends.
 */
#include "core/MsgText.h"
#include "engine/ui/UICamera.h"
#include "net/GameResponseParam.h"
#include "net/MsgSetterForMaintenanceTimeLabel.h"
#include "net/UIErrorWindow.h"
#include "net/UIMaintenanceWindow.h"
#include "tests/net/NetTest.h"

namespace Kd521 {
namespace {

using enum GameRequestCode::ID;
using Manager = GameConnectionManager;
using testing::ElementsAre;

constexpr const char* SUCCESS = R"({"result": {}})";

// Becomes the current text table for as long as the object lives, so a test must keep it in a
// named local until the last label has been read.
class Texts : public MsgText {
public:
    Texts() {
        // The `$$_..._$$` parts are placeholders. MSG_FULL gets its value from the server's
        // `replace` list, MSG_TERM from the planned maintenance term.
        CreateDic(0, JsonList<MsgData>(R"([{"name": "MSG_FULL", "eng": "$$_WHO_$$ is full"},
            {"name": "MSG_TERM", "eng": "$$_MAINTENANCE_START_$$ to $$_MAINTENANCE_END_$$"}])"));
        BecomeCurrent();
    }
    ~Texts() override { EndCurrent(); }
    LangType::ID langType() const override { return LangType::ID::MSG_LANG_TYPE_ENG; }
};

class ErrorWindow : public NetTest {
protected:
    ErrorWindow() {
        // Both roots get a camera of their own. One test watches the camera under "UI Root",
        // another destroys "GameSystem" to see what a window does without it.
        for (const char* const name : {"UI Root", "GameSystem"}) {
            const auto root = world().Create(name);
            root->AddComponent<UIRoot>();
            world().Create("Camera", root.get())->AddComponent<UICamera>();
        }
        // Stands in the scene so that a test can see it disappear while the error window is open
        // and come back afterwards.
        world().Create("TransitionFade Canvas");
    }

    // Gives "none" for an object that cannot be found, so a row of a table can expect a missing
    // button in the same way as a button's text.
    std::string Text(std::string_view name) {
        const auto object = world().Find(name);
        return object ? object->GetComponentInChildren<Label>()->text() : "none";
    }
    std::string Title() { return Text("s_UiInformationTitleInfoTxt_label"); }
    std::string Message() { return Text("s_UiInformationMessageWindowTxt_label"); }
    std::string Button() { return Text("ui_000_045"); }
};

// Each round costs seven tries before the window asks, so the calls number 7, 14 and 21. The
// caller hears nothing until the call after the third tap gets through, and then exactly once.
TEST_F(ErrorWindow, OffersToSendACallAgainUntilItArrives) {
    bool hasNetwork = false;
    script = [&](const Call&) { return hasNetwork ? SUCCESS : "cut"; };
    int answers = 0;
    Manager::GetMyData([&](GameResponseParam) { ++answers; });
    for (int i = 0; i < 3; ++i) {
        Frames(20);
        EXPECT_TRUE(world().Find("ErrorWindow"));
        EXPECT_EQ(calls.size(), 7u * (i + 1));
        EXPECT_EQ(Title(), "Connection Error");
        EXPECT_THAT(Message(), testing::EndsWith("ErrorCode : 004-0000"));
        EXPECT_FALSE(world().Find("TransitionFade Canvas"));
        // The game stands still behind the window, yet frames go on running, so the tap and the
        // new tries still work.
        EXPECT_EQ(clock().timeScale(), 0);
        // Must be set before the tap, because the tap sends the call again. Only in the last
        // round, with i at 2, does it find a network.
        hasNetwork = i == 2;
        Tap("ui_000_045");
    }
    Frames(10);
    EXPECT_EQ(answers, 1);
    EXPECT_FALSE(world().Find("ErrorWindow"));
    EXPECT_TRUE(world().Find("TransitionFade Canvas"));
    EXPECT_EQ(clock().timeScale(), 1);
}

// The shown number is "012-" and 1000 plus the server's code: 7 becomes 012-1007 and 15 becomes
// 012-1015. The reaction picks the button: 1 gives "Retry" and 2 gives "OK". With reaction 3 the
// code matters too, as code 3 has an "OK" and code 7 has no button.
TEST_F(ErrorWindow, TellsWhatTheServerSays) {
    const Texts texts;
    // In the last row the replacements work one after another on the text so far: "$$_WHO_$$ is
    // full" becomes "The $$_BAG_$$ is full" and then "The bag is full". Swapping the two entries
    // would leave the bag's placeholder standing.
    const struct {
        const char* error;
        const char* title;
        const char* end;  // of the text
        const char* button;
    } rows[] = {
        {R"({"code": 7, "reaction": 2})", "Error", "\nErrorCode : 012-1007", "OK"},
        {R"({"code": 0, "reaction": 1})", "Error", "\nErrorCode : 012-1000", "Retry"},
        {R"({"code": 15, "reaction": 2})", "Error", "later.\n\nErrorCode : 012-1015", "OK"},
        {R"({"code": 3, "reaction": 3})", "Error", "\nErrorCode : 012-1003", "OK"},
        {R"({"code": 7, "reaction": 3})", "Error", "\nErrorCode : 012-1007", "none"},
        {R"({"code": 7, "reaction": 9, "window": {"messageID": "MSG_UNKNOWN"}})", "Error", "012-1007",
         "none"},
        {R"({"code": 7, "reaction": 2, "window": {"messageID": "MSG_FULL", "replace":
             [{"target": "$$_WHO_$$", "value": "The $$_BAG_$$"}, {"target": "", "value": "x"}, {"target": "$$_BAG_$$", "value": "bag"}]}})",
         "Error", "The bag is full", "OK"},
    };
    for (const auto& row : rows) {
        // The manager is destroyed at the end of each row, so the next row needs one that has no
        // refused call left in it.
        Add<GameConnectionManager>();
        script = [&](const Call& call) {
            // Doubled braces are how fmt writes a single one; the middle pair takes the row's
            // error. Only GET_GIFT is refused, so other calls cannot open a window of their own.
            return call.code == GET_GIFT ? fmt::format(R"({{"error": {}}})", row.error) : SUCCESS;
        };
        Manager::GetGift({});
        Frames(3);
        EXPECT_EQ(Title(), row.title) << row.error;
        EXPECT_THAT(Message(), testing::EndsWith(row.end)) << row.error;
        EXPECT_EQ(Button(), row.button) << row.error;
        // Closed directly and not by a tap, since some rows have no button to tap.
        world().FindComponent<UIErrorWindow>()->Close();
        Manager::instance()->object().DestroyNow();
    }
}

// The failure callback runs as soon as the server refuses, while the window is still open. The
// answer callback follows with an error answer once the player has tapped "OK", and only then does
// the waiting call get its turn.
TEST_F(ErrorWindow, AGivenUpCallReachesItsCallerTwice) {
    std::vector<std::string> told;
    script = [](const Call& call) {
        return call.code == GET_GIFT ? R"({"error": {"code": 7, "reaction": 2}})" : SUCCESS;
    };
    Manager::SendRequest(
        GET_GIFT,
        [&](GameResponseParam answer) { told.push_back(answer.isError() ? "error answer" : "answer"); },
        [&] { told.push_back("failed"); });
    Manager::GetMyData([&](GameResponseParam) { told.push_back("next"); });
    Frames(5);
    EXPECT_THAT(told, ElementsAre("failed"));
    Tap("ui_000_045");
    Frames(3);
    EXPECT_THAT(told, ElementsAre("failed", "error answer", "next"));
}

TEST_F(ErrorWindow, ACallThatIsSentAgainReachesItsCallerOnce) {
    std::vector<std::string> told;
    script = [&](const Call&) {
        // The call is already in the list when the script is asked, so a size of 1 means the first
        // try. Reaction 1 offers to send it again, and the caller is told neither of the failure
        // nor of the error answer.
        return calls.size() == 1 ? R"({"error": {"code": 7, "reaction": 1}})" : SUCCESS;
    };
    Manager::SendRequest(
        GET_GIFT,
        [&](GameResponseParam answer) { told.push_back(answer.isError() ? "error answer" : "answer"); },
        [&] { told.push_back("failed"); });
    Frames(5);
    Tap("ui_000_045");
    Frames(5);
    EXPECT_THAT(told, ElementsAre("answer"));
    EXPECT_FALSE(Manager::IsConnecting());
}

// An awaited call and a queued one fail side by side, and there is one window for both. The
// awaited one is told first, and the tap that repeats it makes room for the other.
TEST_F(ErrorWindow, OneFailureAfterAnotherIsTold) {
    script = [](const Call&) { return "cut"; };
    const auto awaited = AsyncNetworkManager::SendRequestAsync(NewObject<ApiRequest<GET_GIFT>>());
    Manager::GetMyData({});
    Frames(20);
    EXPECT_THAT(Message(), testing::EndsWith("012-010"));
    // The network is back before the first tap, yet the queued call's window still appears,
    // because its tries had already failed.
    script = [](const Call&) { return SUCCESS; };
    Tap("ui_000_045");
    Frames(3);
    EXPECT_TRUE(awaited.done());
    EXPECT_THAT(Message(), testing::EndsWith("004-0000"));
    Tap("ui_000_045");
    Frames(3);
    EXPECT_FALSE(Manager::IsConnecting());
}

// Time can be held by the error window and, through the hook, by a window below it. With the hook
// saying true the clock stays at 0 after closing; with false it returns to 1.
TEST_F(ErrorWindow, TheGameStandsStillAsLongAsAnyWindowHoldsIt) {
    bool isHeldBelow = true;
    gameHooks.isTimeHeldByWindow = [&] { return isHeldBelow; };
    const auto camera = world().Find("UI Root")->GetComponentInChildren<UICamera>();
    for (const float scale : {0.0F, 1.0F}) {
        isHeldBelow = scale == 0;
        const auto window = UIErrorWindow::CreateUIOneButton(true, "Title", "Text", "OK", {});
        // A second window is refused while the first is open, so a caller must be ready for an
        // empty result.
        EXPECT_FALSE(UIErrorWindow::CreateUIOneButton(true, "Second", "", "", {}));
        EXPECT_FALSE(camera->enabled());
        window->Close();
        EXPECT_TRUE(camera->enabled());
        EXPECT_EQ(clock().timeScale(), scale);
    }
}

// The first scene goes on to the next one behind it.
TEST_F(ErrorWindow, StaysUntilItIsRead) {
    // Leaves "UI Root" as the only root of the fixture. The window must outlive the scene that was
    // active when it was opened.
    world().Find("GameSystem")->DestroyNow();
    UIErrorWindow::CreateUIOneButton(true, "Title", "Text", "OK", {});
    Frame();
    world().RemoveScene(world().activeScene());
    Frame();
    EXPECT_TRUE(world().Find("ErrorWindow"));
}

// Code 12 opens the maintenance window in place of the error window, although reaction 1 would
// otherwise offer a retry. Its times are milliseconds since the Unix epoch: 1767240000000 is 04:00
// and 1767258000000, 18,000,000 later, is 09:00 UTC.
TEST_F(ErrorWindow, MaintenanceCanOnlyBeLeft) {
    script = [](const Call&) {
        return R"({"error": {"code": 12, "reaction": 1, "maintenance": {"start": 1767240000000, "end": 1767258000000}}})";
    };
    Manager::GetMyData({});
    Frames(3);
    EXPECT_EQ(Text("MaintenanceTerm"), "Jan.\u00A001,  04:00 AM ~ 09:00 AM (UTC)");
    EXPECT_FALSE(world().Find("ErrorWindow"));
    Tap("QuitButton");
    Frame();
    EXPECT_TRUE(Game::current().ended());
}

// With code 3 the button ends the game even though the reaction is 1, which for other codes sends
// the call again.
TEST_F(ErrorWindow, WhoeverGoesOnElsewhereCanOnlyLeave) {
    script = [](const Call&) { return R"({"error": {"code": 3, "reaction": 1}})"; };
    Manager::GetMyData({});
    Frames(3);
    Tap("ui_000_045");
    Frame();
    EXPECT_TRUE(Game::current().ended());
}

// The button opens the store page once and leaves the window standing, unlike the buttons that
// close theirs.
TEST_F(ErrorWindow, AnOldVersionLeadsToTheStore) {
    int visits = 0;
    gameHooks.openStorePage = [&] { ++visits; };
    script = [](const Call&) { return R"({"error": {"code": 14, "reaction": 1}})"; };
    Manager::GetMyData({});
    Frames(3);
    Tap("ui_000_044");
    EXPECT_EQ(visits, 1);
    EXPECT_TRUE(world().Find("InvalidClientVersionWindow")) << "nobody can play on";
}

TEST_F(ErrorWindow, ALabelShowsThePlannedMaintenance) {
    const auto object = world().Create("label");
    const auto label = object->AddComponent<Label>();
    const auto setter = object->AddComponent<MsgSetterForMaintenanceTimeLabel>();
    const Texts texts;
    const MsgType::ID table = MsgType::ID::MSG_TYPE_GAME;
    setter->SetMessageToUILabel("MSG_TERM", table);
    // Without a known term the label stays as it was, and no placeholder reaches the player.
    EXPECT_EQ(label->text(), "");
    gameHooks.maintenanceTerm = [] {
        return MiliTermParam(R"({"start": 1767240000000, "end": 1767279600000})");
    };
    setter->SetMessageToUILabel("MSG_TERM", table);
    EXPECT_EQ(label->text(), "Jan.\u00A001, 04:00 AM to Jan.\u00A001, 03:00 PM");
}

}  // namespace
}  // namespace Kd521
