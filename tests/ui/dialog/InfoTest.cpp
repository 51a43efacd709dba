// The windows that greet the player in the lobby.
#include "data/GameDataManager.h"
#include "data/gift/WorkSpecialGift.h"
#include "data/info/WorkLobbyInfoWindow.h"
#include "data/lobby/WorkSceneLobby.h"
#include "data/mission/WorkTutorial.h"
#include "data/player/FlagDataManager.h"
#include "data/store/WorkChip.h"
#include "engine/device/WebBrowser.h"
#include "event/InfoWindowRankings.h"
#include "tests/ui/dialog/DialogTest.h"
#include "ui/dialog/info/InfoWindowManager.h"

namespace Kd521 {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Rows are written as JSON, loaded as the game loads them, and then either asked for one by one
// with IsDue() or played through as a queue with Show().
class Info : public DialogTest {
protected:
    // Sets up an ordinary player: stage 10 is past the 4 tutorial stages, the lobby has been
    // entered before, and it is the first login of the day. Tests change one of these at a time to
    // see which rows drop out.
    Info() {
        Preload({"InfoControl", "MessageWindow"});
        // A maximum of 1 does not hold back rows with isAlwaysDisp: the first test below still
        // gets three of them in one queue.
        tables["game/gameParam"] =
            R"([{"type": "INFO_DISP_MAX", "value": 1}, {"type": "TUTORIAL_STAGE_COUNT", "value": 4}])";
        Load<GameDataManager>();
        Work::tutorial()->InitByData();
        Work::userInfo()->SetStage(10);
        Work::system()->set_isDailyFirstLogin(true);
        Work::lobby()->set_isAlreadyIntoLobby(true);
    }
    // Replaces the rows of an earlier call. The table of updates is emptied so that only these
    // rows can appear, and WorkLobbyInfoWindow is set up last because it works from the loaded
    // data.
    void LoadRows(const std::string& rows) {
        tables["info/infoParam"] = rows;
        tables["updateInfo/updateInfoParam"] = "[]";
        Load<UpdateInfoDataManager>();
        Load<InfoDataManager>();
        EXPECT_TRUE(Work::lobbyInfo()->InitByData());
    }
    // The second argument is pasted into the object as raw JSON and replaces the default, so a row
    // given its own fields is shown always only if it says so again. Doubled braces are literal
    // ones for fmt.
    static std::string Row(const std::string& id, const std::string& rest = R"("isAlwaysDisp": 1)") {
        return fmt::format(R"({{"infoID": "{}", "windowType": "STANDARD_MESSAGE", {}}})", id, rest);
    }
    static bool IsDue(const std::string& id) { return InfoWindowManager::IsValid(id); }

    // Goes through a queue as a player does, and gives the ids of what was shown.
    std::vector<std::string> Show(const Ref<InfoWindowManager>& queue) {
        // The loop ends after 500 rounds, so a queue that gets stuck fails the comparison of ids
        // instead of hanging the test.
        std::vector<std::string> ids;
        for (int i = 0; i < 500 && !queue->isComplete(); ++i) {
            queue->Update();
            Frame();
            if (queue->isComplete() || !IsOpen("MessageWindow")) continue;
            const std::string id = queue->nowInfoWindow()->infoData().id();
            // A window that was tapped may stay open for some frames while it closes, and must not
            // be counted or tapped twice. For the same reason an id shown twice in a row would be
            // listed once.
            if (!ids.empty() && ids.back() == id) continue;
            ids.push_back(id);
            EXPECT_TRUE(IsOpen("InfoControl"));
            Frames(12);
            // Odd windows are answered with the button and even ones closed, so both ways of
            // leaving have to move the queue on.
            Tap(ids.size() % 2 ? "btnCenter" : "CloseButton");
        }
        Frames(12);
        return ids;
    }
};

// dispOrder decides first and priority breaks ties: C and A share dispOrder 1 and go by priority 1
// and 2, then comes B with 2 and "daily" with 3. The manual row and the sale take no place in the
// default queue.
TEST_F(Info, ComesInItsOrder) {
    LoadRows("[" + Row("A", R"("isAlwaysDisp": 1, "priority": 2, "dispOrder": 1)") + "," +
             Row("B", R"("isAlwaysDisp": 1, "priority": 1, "dispOrder": 2)") + "," +
             Row("C", R"("isAlwaysDisp": 1, "priority": 1, "dispOrder": 1)") + "," +
             Row("daily", R"("dispOrder": 3)") + "," +
             Row("manual", R"("isAlwaysDisp": 1, "isManualOnly": 1)") + "," +
             R"({"infoID": "sale", "windowType": "NEW_YEAR_SALE2X_GEMS_STORE", "isAlwaysDisp": 1})" + "]");
    int ended = 0;
    const auto queue = InfoWindowManager::Create();
    queue->SetCallback([&] { ++ended; });
    // Creating the queue is enough to stop time, even before the first Update(). It runs again
    // once the last window is gone.
    EXPECT_EQ(timeScale(), 0);
    EXPECT_THAT(Show(queue), ElementsAre("C", "A", "B", "daily"));
    EXPECT_EQ(ended, 1);
    EXPECT_FALSE(IsOpen("InfoControl"));
    EXPECT_EQ(timeScale(), 1);

    // "daily" is the only one of the four without isAlwaysDisp, so it depends on the first login
    // of the day.
    Work::system()->set_isDailyFirstLogin(false);
    EXPECT_THAT(Show(InfoWindowManager::Create()), ElementsAre("C", "A", "B"));
    // Ids given by hand are shown in the order given, including a row marked isManualOnly, and an
    // id that has no row is passed over.
    EXPECT_THAT(Show(InfoWindowManager::Create({"manual", "none", "A"})), ElementsAre("manual", "A"));
}

TEST_F(Info, IsForSomePlayersOnly) {
    // The range takes in its lower end and leaves out its upper one: stages 10 and 19 are due,
    // stage 20 is not.
    LoadRows("[" + Row("stages", R"("levelCapMin": 10, "levelCapMax": 20)") + "," + Row("always") + "," +
             Row("greeting", R"("displayFirstLobby": 1)") + "," + Row("tutorial", R"("isDispTutor": 1)") +
             "," + Row("friends", R"("condition": "FACEBOOK")") + "," +
             Row("browser", R"("condition": "WEBGL")") + "," + Row("term", R"("term": "TERM_CLOSED")") + "]");
    EXPECT_TRUE(IsDue("stages") && IsDue("always") && IsDue("tutorial"));
    // An unmet condition, a term that is not running and an id without a row all simply count as
    // not due.
    EXPECT_FALSE(IsDue("friends") || IsDue("browser") || IsDue("term") || IsDue("unknown"));
    Work::userInfo()->SetStage(19);
    EXPECT_TRUE(IsDue("stages"));
    Work::userInfo()->SetStage(20);
    EXPECT_FALSE(IsDue("stages"));
    SystemMain::SetFacebookPlay();
    EXPECT_TRUE(IsDue("friends"));

    // On the first visit to the lobby, rows need displayFirstLobby to be due, so even "always" has
    // to wait.
    Work::lobby()->set_isAlreadyIntoLobby(false);
    EXPECT_TRUE(IsDue("greeting"));
    EXPECT_FALSE(IsDue("always"));
    Work::lobby()->set_isAlreadyIntoLobby(true);
    // The first stage lies within the 4 tutorial stages, where only rows with isDispTutor may
    // appear.
    Work::userInfo()->Init();  // back on the first stage
    EXPECT_TRUE(IsDue("tutorial"));
    EXPECT_FALSE(IsDue("always"));
}

// Marks every row as seen and then moves the clock. What returns depends on intervalType, and
// oneTime outweighs it: "once" stays away although its hour is over.
TEST_F(Info, ComesAgainWhenItsIntervalIsOver) {
    LoadRows("[" + Row("once", R"("oneTime": 1, "intervalType": "NEXT_HOUR")") + "," +
             Row("hourly", R"("intervalType": "NEXT_HOUR")") + "," +
             Row("daily", R"("intervalType": "NEXT_DAY")") + "," +
             Row("never", R"("intervalType": "INFINITE")") + "," +
             Row("always", R"("intervalType": "NEXT_TERM")") + "," +
             Row("behind", R"("triggerInfoID": "hourly")") + "]");
    EXPECT_FALSE(IsDue("behind")) << "another row stands in its place";
    const auto due = [&] {
        std::vector<std::string> ids;
        for (const char* const id : {"once", "hourly", "daily", "never", "always"}) {
            if (IsDue(id)) ids.emplace_back(id);
        }
        return ids;
    };
    EXPECT_EQ(due().size(), 5U);
    for (const auto& row : InfoDataManager::GetAllInfoParamData()) Work::lobbyInfo()->SetViewd(row.id());
    EXPECT_THAT(due(), ElementsAre("always"));
    // The row that stood in its place has been seen and is no longer due. "behind" was marked as
    // seen too, but it has no interval that would hide it.
    EXPECT_TRUE(IsDue("behind"));
    clock().SetUtcTicks(clock().utcTicks() + TimeUtil::NSEC_HOUR);
    EXPECT_THAT(due(), ElementsAre("hourly", "always"));
    clock().SetUtcTicks(clock().utcTicks() + TimeUtil::NSEC_DAY);
    EXPECT_THAT(due(), ElementsAre("hourly", "daily", "always"));
    // Marked again at the later time, so that the clock can then be moved to a point before the
    // marks.
    for (const char* const id : {"hourly", "daily"}) Work::lobbyInfo()->SetViewd(id);
    // Three days back lies before the moment both rows were last seen. They must become due again,
    // or a clock that was once wrong could hide them for days.
    clock().SetUtcTicks(clock().utcTicks() - 3 * TimeUtil::NSEC_DAY);
    EXPECT_THAT(due(), ElementsAre("hourly", "daily", "always")) << "the clock has been set back";
}

// Rows that take each other's place would never end.
TEST_F(Info, SurvivesRowsThatNameEachOther) {
    // A and B each point at the other, so following the chain has to stop by itself, and neither
    // gets its turn. A row that names itself is treated as if it named none.
    LoadRows("[" + Row("A", R"("triggerInfoID": "B")") + "," + Row("B", R"("triggerInfoID": "A")") + "," +
             Row("self", R"("triggerInfoID": "self")") + "]");
    EXPECT_FALSE(IsDue("A"));
    EXPECT_TRUE(IsDue("self"));
}

// Only the second offer is marked as seen, yet the first one is gone as well.
TEST_F(Info, MarksSpecialOffersTogether) {
    LoadRows("[" + Row("INFO_ID_SPECIAL_OFFER", R"("oneTime": 1)") + "," +
             Row("INFO_ID_SP_OFFER_ONCE_TIME", R"("oneTime": 1)") + "]");
    Work::lobbyInfo()->SetViewd("INFO_ID_SP_OFFER_ONCE_TIME");
    EXPECT_FALSE(IsDue("INFO_ID_SPECIAL_OFFER"));
}

TEST_F(Info, CanBeForced) {
    // The player is on stage 10, far below 99, so the row is not due and only force can show it.
    LoadRows("[" + Row("A", R"("levelCapMin": 99)") + "]");
    const auto row = InfoDataManager::GetInfoData("A");
    // Without force the queue is finished at once, so callers need not wait for a window. With
    // force it opens on the first Update(), without the InfoControl overlay that Create() brings.
    EXPECT_TRUE(InfoWindowManager::Open(row, false)->isComplete());
    InfoWindowManager::Open(row, true)->Update();
    EXPECT_TRUE(IsOpen("MessageWindow"));
    EXPECT_FALSE(IsOpen("InfoControl"));
}

// The queue goes on also when the player does not follow the link.
TEST_F(Info, CanLeadOutOfTheGame) {
    LoadRows(
        R"([{"infoID": "A", "windowType": "EXTERNAL_LINK_MESSAGE", "param0": "https://news.example/a"}])");
    for (const char* const button : {"btnCenter", "CloseButton"}) {
        const auto queue = InfoWindowManager::Open(InfoDataManager::GetInfoData("A"), true);
        queue->Update();
        Press(button);
        // The window has closed by now, but the queue notices this only when it is updated again.
        queue->Update();
        EXPECT_TRUE(queue->isComplete());
    }
    // Two windows were shown and one address was opened: closing the window does not follow the
    // link.
    const auto& browser = dynamic_cast<RecordedBrowser&>(*Game::current().devices().browser);
    EXPECT_THAT(browser.opened(), ElementsAre("https://news.example/a"));
}

// The two chip terms overlap. Having seen the sale at 1,000,000 uses up the first term only, so it
// is announced again at 3,000,000, the last moment of the second. Gem sales are remembered apart
// from chip sales.
TEST_F(Info, SalesAreShownOncePerTerm) {
    const std::int64_t start = 1'000'000;
    InfoWindowScheduleManager sales(JsonConverter(
        R"({"TERM_EVENT_2X_CHIPS_SALE": [[1000000, 2000000], [1500000, 3000000]], "TERM_EVENT_2X_GEMS_SALE": [[5, 6]]})"));
    // The terms are written in milliseconds, while the manager is asked in ticks of 100
    // nanoseconds.
    const auto at = [](std::int64_t milliseconds) { return TimeUtil::ToDateTime100Nano(milliseconds); };
    EXPECT_FALSE(sales.IsValidChipSaleWindow(at(start - 1)));
    EXPECT_TRUE(sales.IsValidChipSaleWindow(at(start)));
    sales.ViewdChipSaleWindow(at(start));
    EXPECT_FALSE(sales.IsValidChipSaleWindow(at(start)));
    EXPECT_TRUE(sales.IsValidChipSaleWindow(at(3'000'000)));
    EXPECT_FALSE(sales.IsValidChipSaleWindow(at(3'000'001)));
    EXPECT_TRUE(sales.IsValidGemSaleWindow(at(6)));
}

// A ranking that cannot be shown holds nobody up, and is not announced again.
TEST_F(Info, RankingResultsThatAreMissingAreSkipped) {
    LoadRows(R"([{"infoID": "R", "windowType": "RANKING_RESULT", "isAlwaysDisp": 1}])");
    // Without a gift there is no ranking to show, and the row does not even start a queue.
    EXPECT_TRUE(InfoWindowManager::Create()->isComplete());
    const ReceivedGiftParam error(R"({"senderType": 5, "sender": "12"})");
    const ReceivedGiftParam gift(R"({"senderType": 6, "sender": "7", "itemID": "CHIPS"})");
    const ReceivedGiftParam other(R"({"senderType": 2, "itemID": "CHIPS"})");
    // Runs once with only the entry that names ranking 12 and once with a prize beside it. Both
    // must end the same way, so the gifts and the buffer are set anew in each round.
    for (const auto& gifts : {std::vector{error, other}, std::vector{error, gift, other}}) {
        Work::lobby()->set_specialGifts(gifts);
        Work::chip()->RegistActingBuffer(WorkSpecialGift::RANKING, 7);
        EXPECT_EQ(Work::lobby()->GetRankingIDForResult(), 12);
        const auto queue = InfoWindowManager::Create();
        EXPECT_FALSE(queue->isComplete());
        for (int i = 0; i < 10; ++i) {  // one of them is asked for first
            queue->Update();
            Frames(1);
        }
        EXPECT_TRUE(queue->isComplete());
        // Only the gift of another kind is left. Entries of the ranking that stayed would bring
        // the window back, and the 7 chips held for it would stay hidden.
        EXPECT_EQ(Work::lobby()->specialGifts().size(), 1U);
        EXPECT_EQ(Work::chip()->GetTotalActingBuffer(), 0);
        Frames(3);
    }
}

}  // namespace
}  // namespace Kd521
