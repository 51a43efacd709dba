/*
 * Checks how the bet for the next spin is chosen, limited and priced in the slot's controls. A
 * test prepares event, wallet or mission where it needs to, lets Show() build the controls, then
 * taps buttons or calls UIBetChange and reads back prices, gems and visible parts. Except on the
 * machine without bets, prices come from the table BETS that HudTest loads: 100, 200 and 500 for
 * chips alone, 1000 and 2000 for gems as well. The player begins with 1500 chips and 10 gems.
 */
#include "HudTest.h"

namespace Kd521 {
namespace {

using Bet = UIBetChange;

class BetChange : public HudTest {
protected:
    Ref<Bet> Show() {
        ShowControls();
        return Part<Bet>("bet");
    }
    void EndHighRollerTerm() {
        // Both callers load this row before Show(), so the controls are built with the term
        // already over.
        Load<EventDataManager>("event/eventParam", R"([{"name": "EVT_ID_HIGH_ROLLER", "termID": "over"}])");
    }
    static void DealCoupon(bool isFree) {
        const char* const coupon =
            isFree ? R"({"spinCoupon": {"freeGemHigherMaxBet": true}})" : R"({"payout": 0})";
        // The doubled braces come out of fmt as single ones, while the coupon is passed as an
        // argument and keeps its braces untouched. Without a coupon a plain result with payout 0
        // takes the place of the earlier one.
        Work::slotStageInfo()->slotResults()->SetDefaultSpinResults(
            SlotSpinResultParamList(fmt::format(R"({{"results": [{}]}})", coupon)));
    }
    bool CanPress(const std::string& name) { return !Part<Button>(name)->IsProhibited(); }
    // Ordered by where the buttons lead: lowest bet, one down, one up, highest bet. The names
    // mislead, since decrease_button03 raises the bet to the maximum. At the lowest bet the result
    // is therefore false, false, true, true.
    std::vector<bool> Usable() {
        return {CanPress("decrease_button02"), CanPress("decrease_button"), CanPress("increase_button"),
                CanPress("decrease_button03")};
    }
};

TEST_F(BetChange, FollowsTheButtonsAsFarAsTheChipsReach) {
    EndHighRollerTerm();
    const auto bet = Show();
    // The steps build on each other, so their order matters. The same button leads from 200 to 500
    // before the higher bets are unlocked and from 500 to 1000 afterwards. Once used, the
    // unlocking button stays hidden, even back at 100.
    const struct {
        const char* button;
        std::int64_t price;
        bool canUnlock;
    } steps[] = {
        {"increase_button", 200, true},          {"decrease_button03", 500, true},
        {"use_higher_max_bet_btn", 1000, false},  // 2000 is more than the player has
        {"decrease_button", 500, false},         {"decrease_button03", 1000, false},
        {"decrease_button02", 100, false},
    };
    EXPECT_EQ(Usable(), (std::vector{false, false, true, true}));
    for (const auto& step : steps) {
        Tap(step.button);
        EXPECT_EQ(bet->GetBetPrice(), step.price) << step.button;
        EXPECT_EQ(Find("use_higher_max_bet_btn")->active(), step.canUnlock) << step.button;
    }
    EXPECT_EQ(TextOf(Find("bet_label")), "100");

    // With 50 chips not even the lowest bet can be paid, yet index 0 remains allowed, so there is
    // always a bet to show. The table has indexes 0 to 4, which makes -1 and 5 the nearest ones
    // outside.
    Work::chip()->SetChip(50, 0);
    bet->IncreaseBet();
    EXPECT_EQ(bet->GetBetPrice(), 100);
    EXPECT_TRUE(bet->CanSwitchToBet(0));
    EXPECT_FALSE(bet->CanSwitchToBet(-1));
    EXPECT_FALSE(bet->CanSwitchToBet(5));
}

TEST_F(BetChange, RestsWhileABonusGameWaits) {
    EndHighRollerTerm();
    const auto bet = Show();
    bet->IncreaseBet();
    bet->KeepForBonusGame(true);
    EXPECT_EQ(Usable(), std::vector(4, false));
    EXPECT_FALSE(Find("use_higher_max_bet_btn")->active());

    // 150 chips no longer cover the bet of 200. The waiting game holds the bet there all the same,
    // and the way down opens.
    Work::chip()->SetChip(150, 0);
    hud_->SetEnableBetWithGems();
    EXPECT_EQ(bet->GetBetPrice(), 200) << "the next spin would play the game for less";
    Tap("decrease_button");
    EXPECT_EQ(bet->GetBetPrice(), 100) << "nobody is stuck with a bet that is too high";
    EXPECT_FALSE(Find("bonus_game_waits")->active()) << "not at this bet";
    Work::chip()->SetChip(5000, 0);
    bet->EnableButtons(true);
    EXPECT_EQ(Usable(), (std::vector{false, false, true, true}));
    // The bet of the waiting game is the ceiling: 5000 chips would pay for 500, but the button for
    // the highest bet stops at 200.
    Tap("decrease_button03");
    EXPECT_EQ(bet->GetBetPrice(), 200);

    bet->KeepForBonusGame(false);
    EXPECT_EQ(Usable(), std::vector(4, true));

    bet->OnClickHigherMaxBetButton();
    bet->KeepForBonusGame(true);
    // Spends all 10 gems. The bet of 1000 costs one per spin and still stays for the waiting game
    // until the player lowers it.
    Work::gem()->Pay(10);
    hud_->SetEnableBetWithNoGems();
    EXPECT_EQ(bet->GetBetPrice(), 1000);
    Tap("decrease_button");
    EXPECT_EQ(bet->GetBetPrice(), 500);
}

TEST_F(BetChange, StopsAtTheHighestBetWithoutGemsInTheTermOfHighRollers) {
    Work::chip()->SetChip(5000, 0);
    const auto bet = Show();  // without a record of the event its term is always open
    bet->OnClickHigherMaxBetButton();
    // Going down first shows that the way up has two stages: the first call stops at 500, the
    // highest bet without gems, and only the second reaches 2000.
    bet->SetMinBet();
    bet->SetMaxBet();
    EXPECT_EQ(bet->GetBetPrice(), 500);
    bet->SetMaxBet();
    EXPECT_EQ(bet->GetBetPrice(), 2000);
    // No game is waiting here, so running out of gems takes the bet from 2000 straight back to
    // 500.
    hud_->SetEnableBetWithNoGems();
    EXPECT_EQ(bet->GetBetPrice(), 500);
}

TEST_F(BetChange, CostsGemsUnlessSomethingPaysThem) {
    // Lists the visible ones among these parts in the order of the array, each followed by a
    // space. The expected strings need that order and the space at their end.
    const auto shown = [&] {
        std::string names;
        for (const char* const name :
             {"max_bet", "gem_per_spin_on_higher_max_bet", "high_roller_bet", "delete_line", "no_chips",
              "high_roller_time_left", "bonus_game_waits"}) {
            if (Find(name)->active()) names += std::string(name) + " ";
        }
        return names;
    };
    PlayMission(R"("mission": {"type": "DESTROY_BOSS"}, "defaultBet": 500)");
    const auto bet = Show();
    EXPECT_EQ(shown(), "max_bet ");
    EXPECT_EQ(TextOf(Find("max_bet")), "MAX_BET");

    bet->OnClickHigherMaxBetButton();
    EXPECT_EQ(bet->GetRequiredGemPerSpinForBet(), 1);
    EXPECT_EQ(shown(), "gem_per_spin_on_higher_max_bet ");
    EXPECT_EQ(TextOf(Find("gem_cnt_label")), "1 /");

    // The coupon makes the bet of 1000 free of gems, and the display changes from the gem price to
    // the high roller's.
    DealCoupon(true);
    bet->EnableButtons(true);
    EXPECT_EQ(bet->GetRequiredGemPerSpinForBet(), 0);
    EXPECT_EQ(shown(), "high_roller_bet high_roller_time_left ");
    bet->KeepForBonusGame(true);
    EXPECT_EQ(shown(), "high_roller_bet bonus_game_waits ") << "there is one place for both";
    // At 500 the notice of the waiting game gives its place back to the time left. The bet returns
    // to 1000 before the game is released, so the checks below start from a bet that costs a gem.
    bet->DecreaseBet();
    EXPECT_EQ(shown(), "max_bet high_roller_time_left ");
    bet->IncreaseBet();
    bet->KeepForBonusGame(false);

    DealCoupon(false);
    // During free spins the price drops to 0 gems and no button can be used. Closing the panel
    // brings back the price of 1.
    hud_->SetFreeSpinPanelActive(true);
    EXPECT_EQ(bet->GetRequiredGemPerSpinForBet(), 0);
    EXPECT_EQ(TextOf(Find("gem_cnt_label")), "0 /");
    EXPECT_EQ(Usable(), std::vector(4, false));
    hud_->SetFreeSpinPanelActive(false);
    EXPECT_EQ(bet->GetRequiredGemPerSpinForBet(), 1);

    controller_->battle = Add<BossBattleHandler>();  // on its way
    // The price is worked out anew here, after the battle was set. It becomes 0, but the gem
    // display stays visible, now together with delete_line and no_chips.
    bet->EnableButtons(true);
    EXPECT_EQ(bet->GetRequiredGemPerSpinForBet(), 0);
    EXPECT_EQ(shown(), "gem_per_spin_on_higher_max_bet delete_line no_chips ");
}

TEST_F(BetChange, BeginsWithTheBetOfTheMission) {
    // A default bet counts only if the table has it: 300 is no price there, so the bet starts at
    // 100. For 2000 the player lacks chips and gets 500, not 1000, because the start does not
    // reach into the bets that cost gems. A restriction to the maximum and a free mission both fix
    // the bet at 500.
    const struct {
        const char* mission;
        std::int64_t price;
        bool canChange;
    } rows[] = {
        {R"("defaultBet": 200)", 200, true},
        {R"("defaultBet": 300)", 100, true},
        {R"("defaultBet": 2000)", 500, true},  // too much for the player
        {R"("mission": {"restrictions": [{"type": "MAX_BET"}]})", 500, false},
        {R"("isFree": true)", 500, false},
    };
    for (const auto& row : rows) {
        Work::slotStageInfo()->SetNextStageDic();
        PlayMission(row.mission);
        const auto bet = Show();
        EXPECT_EQ(bet->GetBetPrice(), row.price) << row.mission;
        EXPECT_EQ(Usable() != std::vector(4, false), row.canChange) << row.mission;
        // Where the bet can change, this goes down to 100 and one up to 200. Where it is fixed,
        // both calls leave it at 500.
        bet->SetMinBet();
        bet->IncreaseBet();
        EXPECT_EQ(bet->GetBetPrice(), row.canChange ? 200 : 500) << row.mission;
        // Removes the controls at once, so that the next row's Show() builds new ones for its own
        // mission.
        hud_->object().DestroyNow();
    }
}

TEST_F(BetChange, IsTakenOverFromAnEarlierPlayAndAcrossABonusGame) {
    const auto bet = Show();
    hud_->SetLastPlayBet(BetParam(500, false, 0));
    // Prices are turned into positions in the table: 500 is the third entry, index 2. The table
    // has no 700, so that falls back to index 0, and the restored state must bring back 500.
    EXPECT_EQ(bet->curBetIndex(), 2);
    hud_->BackupBetUIState();
    hud_->SetLastPlayBet(BetParam(700, false, 0));
    EXPECT_EQ(bet->curBetIndex(), 0);
    hud_->RestoreBetUIState();
    EXPECT_EQ(hud_->GetBet().price(), 500);

    // What is handed out is a copy: the table keeps its prices.
    hud_->GetBet().set_price(1);
    EXPECT_EQ(bet->GetBetPrice(), 500);
}

TEST_F(BetChange, TellsForHowManySpinsTheChipsLast) {
    std::vector<std::int64_t> spins;
    // Subscribed before Show(), because the first number is expected as soon as the controls
    // stand. The list is declared earlier and so outlives the subscription that writes to it.
    const auto subscription = Work::slot()->ChipWarningNotifiedAsObservable().Subscribe(
        [&](std::int64_t left) { spins.push_back(left); });
    const auto bet = Show();
    // 1500 chips at 100 each last for 15 spins. At 200 the quotient is 7.5, and only the 7 whole
    // spins count.
    EXPECT_EQ(spins.back(), 15);
    bet->IncreaseBet();
    EXPECT_EQ(spins.back(), 7);
    hud_->object().DestroyNow();

    // A table without bets gives the price 0, by which nothing can be divided. The number reported
    // is then 1000, and moving the bet up changes nothing.
    Work::slotStageInfo()->set_machine(SlotMachineParam(R"({"bet": "NONE"})"));
    const auto none = Show();
    none->SetMaxBet();
    none->IncreaseBet();
    EXPECT_EQ(none->GetBetPrice(), 0);
    EXPECT_EQ(spins.back(), 1000);
    hud_->object().DestroyNow();

    PlayMission(R"("isFree": true)");
    Show();
    EXPECT_EQ(spins.back(), 1000) << "they cost nothing";
}

}  // namespace
}  // namespace Kd521
