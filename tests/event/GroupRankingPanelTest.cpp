// The live rankings beside the reels, and what the player hears of a round of the quick tournament.
#include "app/resource/ResourceManager.h"
#include "data/event/WorkDailyGroupRanking.h"
#include "data/player/WorkUserInfo.h"
#include "event/GroupRankingPanels.h"
#include "event/UIQuickTournamentResult.h"
#include "event/UIRankingResultWindow.h"
#include "tests/slot/SlotGame.h"

namespace Kd521 {
namespace {

class RankingPanel : public SlotGame {
protected:
    // The state is changed on the server between two starts, so that the second one finds a player
    // at stage 12 who has been welcomed. Without a panel in the world, at(0) throws and ends the
    // test.
    void EnterAsRegular() {
        Start();
        server_->game().Set("stage", 12);
        server_->game().Set("welcomed", 1);
        Start();
        Enter();
        panel_ = game_->game.world().FindComponents<UIShortGroupRankingPanel>().at(0);
    }
    // Counts 30 frames to a second and rounds up: 0.25 seconds are 7.5 and so 8 frames.
    void Pass(double seconds) {
        for (int frame = 0; frame < seconds * 30; ++frame) game_->Frame();
    }
    // 0 is open and 155 closed; while it is built anew the panel waits at 200.
    float Place() const { return panel_->object().position().x; }
    bool CanSlide() const {
        return !SafeGetComponentInChildren<Button>(&panel_->object(), "MoveButton")->IsProhibited();
    }
    // Each row hangs below the locator of its place, so a row that changes places changes its
    // parent.
    ObjectRef Row(const char* view, const char* place) const {
        return SafeFindChildren(SafeFindChildren(SafeFindChildren(&panel_->object(), view), place), "Row");
    }

    Ref<UIShortGroupRankingPanel> panel_;
};

TEST_F(RankingPanel, SlidesByItsButtonAndStays) {
    EnterAsRegular();
    Pass(1);
    EXPECT_EQ(Place(), 155) << "nothing covers the reels of a machine that is new";
    game_->Tap("MoveButton");
    // Long enough to leave and too short to arrive, so it must be somewhere on the way.
    Pass(0.25);
    EXPECT_GT(Place(), 0);
    EXPECT_LT(Place(), 155);
    Pass(6);
    EXPECT_EQ(Place(), 0);
    Spin();
    EXPECT_EQ(Place(), 0) << "whoever has opened it sees the ranking move with each spin";
}

TEST_F(RankingPanel, BuildsItselfAnewForAnotherGroup) {
    EnterAsRegular();
    const ObjectRef before = Row("daily", "Locator01");
    ASSERT_TRUE(before) << "the day comes first";
    // The flag is picked up by the running panel in one of the next frames. Half a second later it
    // is out of the way, and its button is blocked until it returns.
    Work::ranking()->canResetUI = true;
    Pass(0.5);
    EXPECT_EQ(Place(), 200);
    EXPECT_FALSE(CanSlide());
    Pass(2.5);
    EXPECT_EQ(Place(), 155) << "the reels stay free";
    game_->Tap("MoveButton");
    Pass(1);
    // The same again with an open panel: it has to come back open, as the player left it.
    Work::ranking()->canResetUI = true;
    Pass(3);
    EXPECT_EQ(Place(), 0);
    EXPECT_TRUE(CanSlide());
    // The reference to the old row turns empty when that is destroyed, which proves that the rows
    // are really new ones.
    EXPECT_FALSE(before);
    EXPECT_TRUE(Row("daily", "Locator01"));
    EXPECT_EQ(SafeFindChildren(SafeFindChildren(&panel_->object(), "daily"), "contents")->position().x, 0)
        << "the rows lie where an open panel has them";
}

TEST_F(RankingPanel, LeadsARowStraightToItsNewestPlace) {
    EnterAsRegular();
    game_->Tap("MoveButton");
    Pass(1);
    const auto& player = *Work::ranking()->workRankPlayer();
    const ObjectRef list =
        SafeFindChildren(SafeFindChildren(&panel_->object(), "daily"), "Locator01")->parent();
    // Places are written with two digits, so rank 7 is Locator07.
    const ObjectRef row = Row("daily", fmt::format("Locator{:02}", player.rank).c_str());
    ASSERT_TRUE(row);
    // Measured inside the list, so that scrolling it does not count as a movement of the row.
    const auto height = [&] { return list->ToLocal(row->worldPosition()).y; };

    // It wins half of the places, and on the way there all others.
    const RankUsers users = Work::ranking()->workRankUsers();
    // One point more than the user in the middle and than the leader is enough, since the win is
    // added to what the player already has. Both are read before the first win changes the order.
    const std::int64_t half = users[users.size() / 2]->rankScore() + 1, first = users[0]->rankScore() + 1;
    Work::ranking()->AddPlayerTotalPayoutScore(half);
    Pass(0.5);
    // Comes while the row is still climbing to its first goal. It has to go on from there, without
    // falling back by more than half a unit in any frame, and reach the top within 45 frames.
    Work::ranking()->AddPlayerTotalPayoutScore(first);
    float last = height();
    for (int frame = 0; frame < 45; ++frame) {
        game_->Frame();
        EXPECT_GE(height(), last - 0.5F) << "frame " << frame;
        last = height();
    }
    EXPECT_EQ(row->parent()->name(), "Locator01");
}

// Else the list would jump when an answer of the server comes meanwhile.
TEST_F(RankingPanel, KeepsItsLengthWhileTheLastRowClimbs) {
    EnterAsRegular();
    // Everybody else gets 10 and the player 0, which puts the own row last, where it marks the end
    // of the list.
    for (const auto& user : Work::ranking()->workRankUsers()) user->SetRankScore(user->isMe() ? 0 : 10);
    // The scores were written straight into the users. A win of 0 changes none of them, but goes
    // the way every win goes.
    Work::ranking()->AddPlayerTotalPayoutScore(0);
    Pass(2);
    const auto list = SafeFindChildren(&panel_->object(), "daily")->GetComponentInChildren<ScrollView>(true);
    const float length = list->extent().height;
    Work::ranking()->AddPlayerTotalPayoutScore(20);
    // Short enough to look while the row is on its way from the last place to the first.
    Pass(0.5);
    EXPECT_EQ(list->extent().height, length);
}

TEST_F(RankingPanel, KeepsUpWithTheRoundThatIsPlayed) {
    EnterAsRegular();
    game_->Tap("MoveButton");
    Pass(1);
    game_->Tap("tabTournament");
    const std::string me = Work::userInfo()->searchID();
    // Plays an answer of the server: a round with the player at 10 and one other at 5, ending 20
    // seconds from now. The other's ID also serves as that of the group.
    const auto tell = [&](std::int32_t round, const char* other) {
        const std::int64_t now = TimeUtil::unixTime();
        Work::QuickTournament()->UpdateRanking(QuickTournamentResponse(fmt::format(
            R"({{"rankingID": {}, "groupID": "{}", "start": {}, "end": {}, "groupRank": 1, "entrants": [
                {{"searchID": "{}", "name": "Me", "score": 10}}, {{"searchID": "{}", "name": "Ann", "score": 5}}]}})",
            round, other, now - 1000, now + 20'000, me, other)));
    };
    // Waits until the number shown has settled, then reads the first row, where the player stands
    // in all these answers.
    const auto ownScore = [&] {
        Pass(2);
        return SafeGetComponentInChildren<Label>(Row("tournament", "Locator01"), "ScoreLabel")->text();
    };
    tell(1, "a");
    game_->Frame();
    Work::QuickTournament()->AddPlayerScore(90);
    EXPECT_EQ(ownScore(), "100") << "a win comes right after an answer";

    game_->Tap("tabDaily");
    // Lets the first round run out while the other page is open, so both new answers reach a
    // hidden page.
    Pass(20);
    tell(2, "a");
    Pass(1);
    tell(2, "b");
    Pass(1);
    game_->Tap("tabTournament");
    // The new round began at 10, so 30 is right. Anything left of the first round's 100 would show
    // here.
    Work::QuickTournament()->AddPlayerScore(20);
    EXPECT_EQ(ownScore(), "30") << "another player has come in while the page was hidden";
}

// ---- Results

TEST_F(RankingPanel, SaysThatAPlaceHasWonNoneOnlyIfSo) {
    EnterAsRegular();
    // The explanation is for those with neither score nor prize. A score of 10 with nothing held
    // means that the prize is already spent, so it must not be explained as none.
    const struct {
        const char* what;
        std::int64_t score, held;
        bool isExplained;
    } rows[] = {{"a prize to collect", 10, 500, false},
                {"one that a spin has needed before", 10, 0, false},
                {"none", 0, 0, true}};
    for (const auto& row : rows) {
        Work::ranking()->Clear();
        GroupRankingUserParam player;
        player.set_searchID(Work::userInfo()->searchID());
        player.set_score(row.score);
        Work::ranking()->CreateWorkRankUser({}, player);
        Work::ranking()->UpdateUserRank();
        // The prize is held back under the name of the window, which is where the window looks for
        // it.
        if (row.held > 0) Work::chip()->RegistActingBuffer(UIRankingResultWindow::WINDOW_NAME, row.held);
        UIRankingResultWindow::CreateUI({});
        Pass(1);
        const ObjectRef window = game_->game.world().Find(UIRankingResultWindow::WINDOW_NAME);
        ASSERT_TRUE(window) << row.what;
        EXPECT_EQ(SafeFindChildren(window, "explanation")->active(), row.isExplained) << row.what;
        window->Destroy();
        // Gives the old window time to go, so that the next round does not find it by the same
        // name.
        Pass(1);
    }
}

class TournamentResult : public RankingPanel {
protected:
    // Registers the prize of 500 under the ID of the ranking, 77, as an answer of the server
    // would. It is held back until the window lets it go.
    void End(std::int32_t rank) {
        result_ = QuickTournamentResultParam(
            fmt::format(R"({{"chip": 500, "winCount": 2, "rank": {}, "rankingID": 77, "users": []}})", rank));
        Work::QuickTournament()->RegistRewardBuffers(result_);
        ASSERT_EQ(Held(), 500);
    }
    static std::int64_t Held() { return Work::chip()->GetActingBuffer("77"); }
    ObjectRef Window() { return game_->game.world().Find(UIQuickTournamentResult::WINDOW_NAME); }

    QuickTournamentResultParam result_{nullptr};
};

TEST_F(TournamentResult, GoesByItselfAndHandsOutItsChips) {
    EnterAsRegular();
    for (const std::int32_t rank : {3, 4, 9}) {
        End(rank);
        UIQuickTournamentResult::CreateUIAsync(result_);
        // At 4.5 seconds the window still stands and holds the chips; 3 seconds later both are
        // gone without a tap. Of these places only the third leads to a next round.
        Pass(4.5);
        ASSERT_TRUE(Window()) << rank;
        EXPECT_EQ(SafeFindChildren(Window(), "nextRoundLabel")->active(), rank == 3) << rank;
        EXPECT_EQ(Held(), 500) << rank;
        Pass(3);
        EXPECT_FALSE(Window()) << rank;
        EXPECT_EQ(Held(), 0) << rank;
        EXPECT_EQ(Work::QuickTournament()->RewardRankingID(), WorkQuickTournament::NoRrankingID);
    }
}

TEST_F(TournamentResult, NeverKeepsTheChips) {
    EnterAsRegular();
    End(1);
    UIQuickTournamentResult::CreateUIAsync(result_);
    Pass(1);
    // Destroyed from outside after one second, the window must still let go of the chips, within
    // one frame.
    Window()->Destroy();
    game_->Frame();
    EXPECT_EQ(Held(), 0) << "the window has gone before its time";

    End(1);
    // Without its prefab the window cannot be made, so nobody would be left to hand out the chips.
    // They have to be free when the call returns, with no frame in between.
    ResourceManager::UnLoad("Scene/Casino000/Prefab/Message/QuickTournamentResultEx.prefab");
    UIQuickTournamentResult::CreateUIAsync(result_);
    EXPECT_EQ(Held(), 0) << "it cannot be opened";
}

}  // namespace
}  // namespace Kd521
