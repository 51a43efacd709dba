// The bonus roulette and the films, as a player meets them.
#include "core/TimeUtil.h"
#include "data/MsgManager.h"
#include "data/reward/WorkRewardedAd.h"
#include "data/store/WorkGem.h"
#include "engine/device/ServiceDesk.h"
#include "reward/AdsServiceManager.h"
#include "reward/UIBonusRouletteWindow.h"
#include "tests/slot/SlotGame.h"

namespace Kd521 {
namespace {

using Kestrune::EngineServices::AdsServiceManager;

// Plays the bonus roulette and the rewarded films in a running game and compares what the client
// shows with what the server holds. OpenRoulette enters the game if that has not happened yet,
// notes the balance in before_ and then opens the window. ExpectNothingHeldBack measures against
// that note, so it needs OpenRoulette first. The tests wait with Until for a state, tap buttons,
// and move a manual clock to stand for a player who is away.
class DailyReturn : public SlotGame {
protected:
    using State = UIBonusRouletteWindow::STATE;

    void OpenRoulette() {
        if (!game_) Enter();
        // Read before the window exists, so that the prize is later the difference between the
        // server's chips and this number.
        before_ = Work::chip()->Total();
        UIBonusRouletteWindow::CreateUI([this] { isClosed_ = true; });
        window_ = SafeGetComponent<UIBonusRouletteWindow>(Find("BonusRoulette"));
        ASSERT_TRUE(window_);
    }
    ObjectRef Find(const char* name) { return game_->Find(name); }
    // Holds once a prize has been granted: no chips wait in the acting buffer, client and server
    // agree, and the server has more than before. The error case has to meet it too, since the
    // prize is the player's even if the wheel cannot show it.
    void ExpectNothingHeldBack() {
        EXPECT_EQ(Work::chip()->GetTotalActingBuffer(), 0);
        EXPECT_EQ(Work::chip()->Total(), ServerChips());
        EXPECT_GT(ServerChips(), before_);
    }

    Ref<UIBonusRouletteWindow> window_;
    std::int64_t before_ = 0;
    bool isClosed_ = false;
};

TEST_F(DailyReturn, TheWheelRestsOnWhatTheServerDrew) {
    OpenRoulette();
    ASSERT_TRUE(Until([&] { return window_->state() == State::WAIT_STOP_BTN_PUSH; }));
    EXPECT_EQ(Work::chip()->TotalSubtractedBuffer(), before_) << "nobody sees the prize before the rings do";
    constexpr double TEN_DAYS = 864'000, FRAME = 1 / 30.0;  // for which it may turn before the player is back
    auto& clock = dynamic_cast<ManualClock&>(*game_->game.devices().clock);
    // A single frame of ten days (10 x 86,400 seconds) turns the wheel very far, then frames are
    // short again. The stop must still end on the right piece from whatever angle has built up.
    clock.SetFrameSeconds(TEN_DAYS);
    game_->Frame();
    clock.SetFrameSeconds(FRAME);
    game_->Tap("s_buttonStop_button");
    ASSERT_TRUE(Until([&] { return window_->state() == State::END; }));

    // The lit mark stands where the winning piece is: at the top, give or take 40 percent of a piece.
    for (const auto& [effect, piece] : {std::pair("outerEffect", 30.0F), {"innerEffect", 45.0F}}) {
        // The distance from the top in either direction: 350 degrees count as 10. The bounds are
        // 0.4 x 30 + 1 = 13 degrees for the outer ring and 0.4 x 45 + 1 = 19 for the inner one.
        const float angle = Find(effect)->rotation();
        EXPECT_LT(std::min(angle, 360 - angle), 0.4F * piece + 1) << effect;
    }
    const std::int64_t prize = ServerChips() - before_;
    EXPECT_EQ(Find("totalBonus_number")->GetComponent<Label>()->text(),
              MsgManager::ToCommaSeparatedStr(prize));
    game_->Tap("s_buttonAccept/collect");
    ASSERT_TRUE(Until([&] { return Find("respin_btn").wasSet(); }));
    ExpectNothingHeldBack();

    // The marks are gone before the wheel can turn again.
    for (int i = 0; i < 10; ++i) game_->Frame();
    const DrawList& order = game_->game.screen().order();
    for (std::size_t i = 0; i < order.size(); ++i) {
        // What is seen is the alpha of the draw entry times that of the sprite's own colour, so a
        // mark may be hidden by either. Other components, and sprites with other names, are passed
        // over.
        const auto* const mark = dynamic_cast<const Sprite*>(order[i].component);
        if (!mark || !mark->sprite().starts_with("hitLightMark")) continue;
        EXPECT_LT(order[i].alpha * mark->color().a, 0.01F) << mark->sprite();
    }
}

TEST_F(DailyReturn, AWheelWithoutTheWinningPieceEndsWithAnError) {
    std::string table = device_.Table("bonusRoulette/bonusRouletteParam");
    // The pattern has no closing quote, so it renames whatever begins with "chips". This has to be
    // done before the window opens and looks for the piece that was drawn.
    ReplaceAll(table, R"("locName": "chips)", R"("locName": "lost)");
    device_.SetTable("bonusRoulette/bonusRouletteParam", table);
    OpenRoulette();
    ASSERT_TRUE(Until([&] { return isClosed_; })) << "the button of the error dialog closes it";
    ASSERT_TRUE(Until([&] { return !window_; }));
    ExpectNothingHeldBack();
}

TEST_F(DailyReturn, TheGemsOfAFilmStayWithThePlayer) {
    Enter();
    ASSERT_TRUE(Until([] { return AdsServiceManager::IsAdReady("RewardedAd001"); }));
    AdsServiceManager::ShowRewardedAd(AdsPlacementIds::RewardedAd001);
    ASSERT_TRUE(Until([&] { return Find("SimpleGemCollect").wasSet(); }));
    Work::gem()->InitClientGemWithServerGem();  // as after an answer that comes meanwhile
    EXPECT_EQ(Work::gem()->TotalSubtractedBuffer(), 0) << "they have still to be collected";
    // The window is destroyed instead of tapped: its end alone must release the three gems that it
    // held back.
    Find("SimpleGemCollect")->DestroyNow();
    EXPECT_EQ(Work::gem()->TotalSubtractedBuffer(), 3);
    // Taking over the server's number once more must neither add the three gems again nor lose
    // them.
    Work::gem()->InitClientGemWithServerGem();  // as after a machine
    EXPECT_EQ(Work::gem()->TotalSubtractedBuffer(), 3);
}

TEST_F(DailyReturn, AFilmThatFailsCanBeTriedAgainAtOnce) {
    Enter();
    const auto item = Work::rewardedAdStatus()->GetRewardedAdItem(AdsPlacementIds::RewardedAd001);
    for (int i = 0; i < 3; ++i) {
        ASSERT_TRUE(Until([&] {
            return AdsServiceManager::IsAdReady("RewardedAd001") &&
                   item->AdStateReactiveProperty == AdState::Ready;
        })) << i;
        // Scripted before the film is shown, and again in each round. The next round then waits
        // until both the service and the item are ready.
        game_->game.devices().desk->Script("ads", "Failed");
        AdsServiceManager::ShowRewardedAd(AdsPlacementIds::RewardedAd001);
    }
}

TEST_F(DailyReturn, FilmsCountDownAlsoWhileThePlayerIsAway) {
    Start();
    const auto item = Work::rewardedAdStatus()->GetRewardedAdItem(AdsPlacementIds::RewardedAd001);
    // Sends the item new server data with times relative to now, in milliseconds, and returns the
    // state that follows. The doubled braces are how fmt writes a single one.
    const auto give = [&](int left, std::int64_t available, std::int64_t reset) {
        const std::int64_t now = TimeUtil::unixTime();
        Work::rewardedAdStatus()->SetSpecificRewardedAdInfo(RewardedAdParam(fmt::format(
            R"({{"rewardID": "RewardedAd001", "maxCount": 5, "remainCount": {}, "newAvailableTime": {}, "nextCountResetTime": {}}})",
            left, now + available, now + reset)));
        return item->AdStateReactiveProperty.value();
    };
    // Tells the game that it is hidden, moves the clock and tells it that it is shown again. No
    // frame runs in between, so the signal alone must bring the count up to date.
    const auto leave = [&](std::int64_t seconds) {
        auto& clock = dynamic_cast<ManualClock&>(*game_->game.devices().clock);
        game_->game.shownChanged().Emit(false);
        clock.SetUtcTicks(clock.utcTicks() + seconds * TimeUtil::NSEC_SECOND);
        game_->game.shownChanged().Emit(true);
    };
    EXPECT_EQ(give(2, -5000, 1'000'000), AdState::Ready);
    // 400 milliseconds ahead already count as ready, while with no films left the limit wins even
    // though the waiting time is over.
    EXPECT_EQ(give(2, 400, 1'000'000), AdState::Ready);
    EXPECT_EQ(give(0, -5000, 1'000'000), AdState::ReachedLimit);
    EXPECT_EQ(give(2, 100'200, 1'000'200), AdState::CoolDown);
    EXPECT_EQ(item->NewAvailableTime, 98) << "a second or two short";
    game_->game.devices().clock->SetTimeScale(0);  // as under a window
    for (int i = 0; i < 60; ++i) game_->Frame();
    EXPECT_EQ(item->NewAvailableTime, 98);
    game_->game.devices().clock->SetTimeScale(1);
    for (int i = 0; i < 30; ++i) game_->Frame();
    EXPECT_EQ(item->NewAvailableTime, 97);
    // 97 less 60 would be 37, and the count is again one short. The next minute takes it below
    // zero, which makes the film ready.
    leave(60);
    EXPECT_EQ(item->NewAvailableTime, 36);
    leave(60);
    EXPECT_EQ(item->AdStateReactiveProperty, AdState::Ready);
    leave(60);  // nothing counts

    // Unlike leave, this sends no signal: the next frame has to notice the jump of the clock by
    // itself.
    const auto sleep = [&](std::int64_t seconds) {  // of the computer, of which nobody tells
        auto& clock = dynamic_cast<ManualClock&>(*game_->game.devices().clock);
        clock.SetUtcTicks(clock.utcTicks() + seconds * TimeUtil::NSEC_SECOND);
        game_->Frame();
    };
    give(2, 100'200, 1'000'200);
    sleep(60);
    EXPECT_NEAR(static_cast<double>(item->NewAvailableTime), 38, 1);
    sleep(60);
    EXPECT_EQ(item->AdStateReactiveProperty, AdState::Ready);
    // No film is left and the count resets in 200 seconds. After 300 seconds away the item goes
    // back to its maxCount of 5 on its own.
    give(0, -1, 200'000);
    EXPECT_EQ(item->AdStateReactiveProperty, AdState::ReachedLimit);
    leave(300);
    EXPECT_EQ(item->AdStateReactiveProperty, AdState::Ready) << "a new day, without a word of the server";
    EXPECT_EQ(item->RemainCount, 5);
}

}  // namespace
}  // namespace Kd521
