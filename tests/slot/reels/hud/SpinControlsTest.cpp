/*
 * Checks the buttons around the reels: spin, automatic and fast spins, the way home and the
 * display of wins. The fixture shows the controls before each test, in the free play that HudTest
 * prepares. Taps, keys and direct calls go in, and the tests compare the labels, sprites and
 * button states with the orders that reach the controller. Orders() empties the list, so a later
 * check in the same test sees only new entries.
 */
#include "HudTest.h"
#include "engine/art/Display.h"

namespace Kd521 {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using State = SlotButtonState::ID;

class SpinControls : public HudTest {
protected:
    // The constructor of HudTest has finished by now, so wallet, bets and controller are ready.
    // Missions in these tests therefore begin after the controls were built.
    SpinControls() { ShowControls(); }

    Ref<UISpin> spin() { return Part<UISpin>("spin"); }
    Ref<UIAutoSpin> autoSpin() { return Part<UIAutoSpin>("auto"); }
    std::string SpriteOf(const std::string& name) { return Part<ButtonSlot>(name)->uiSprite()->sprite(); }
};

TEST_F(SpinControls, StartAndStopASpin) {
    EXPECT_EQ(TextOf(Find("l_menu_spin")), "BTN_SPIN");
    Tap("spin");
    EXPECT_EQ(TextOf(Find("l_menu_spin")), "BTN_STOP");
    EXPECT_EQ(SpriteOf("spin"), "large_red");
    Tap("spin");
    EXPECT_EQ(spin()->GetButtonState(), State::DONT_PUSH);
    EXPECT_EQ(SpriteOf("spin"), "large_grey");
    // A spin that is already stopping takes no further start: the orders below hold one spin and
    // one stop, nothing more.
    spin()->SpinStart();
    EXPECT_THAT(Orders(), ElementsAre("spin", "stop"));

    hud_->OnPressAutoSpinButton(false);
    EXPECT_EQ(spin()->GetButtonState(), State::NORMAL);
    EXPECT_EQ(SpriteOf("spin"), "large_green");
}

TEST_F(SpinControls, ObeyTheSpaceKeyLikeATap) {
    const auto press = [&] {
        using enum PlatformEvent::Kind;
        // Key down and key up each get their own frame, so that they arrive as two separate
        // changes.
        game_.screen().display().Push({.kind = KeyDown, .text = "Space"});
        Frame();
        game_.screen().display().Push({.kind = KeyUp, .text = "Space"});
        Frame();
    };
    press();
    // After the first press the button stands for stopping. If the locked button still obeyed the
    // key, a "stop" would follow the "spin".
    hud_->SetSpinButtonUse(false);
    press();
    EXPECT_THAT(Orders(), ElementsAre("spin"));
    hud_->object().Destroy();
    press();
    // The controller does not hang on the destroyed controls, so it can still be asked. It must
    // have heard nothing.
    EXPECT_THAT(Orders(), IsEmpty());
}

TEST_F(SpinControls, WaitForABossThatIsBeingSummoned) {
    PlayMission(R"("mission": {"type": "DESTROY_BOSS"})");
    // The battle stays set for the whole test, so the difference between the two starts comes from
    // isSummoning alone.
    controller_->battle = Add<BossBattleHandler>();  // on its way
    controller_->isSummoning = true;
    spin()->SpinStart();
    EXPECT_THAT(Orders(), IsEmpty());
    controller_->isSummoning = false;
    spin()->SpinStart();
    EXPECT_THAT(Orders(), ElementsAre("spin"));
}

TEST_F(SpinControls, SwitchAutomaticAndFastSpins) {
    Tap("auto");
    EXPECT_EQ(TextOf(Find("l_menu_auto")), "BTN_STOP");
    Tap("auto");
    Tap("fast");
    EXPECT_EQ(TextOf(Find("l_menu_fast")), "BTN_SLOW");
    Tap("fast");
    EXPECT_EQ(TextOf(Find("l_menu_fast")), "BTN_FAST");
    EXPECT_THAT(Orders(), ElementsAre("auto", "by hand", "fast", "slow"));
}

TEST_F(SpinControls, ComeBackAsTheyWere) {
    Tap("auto");
    // Locking shows the label of an idle button, but the running automatic mode is remembered:
    // unlocking brings back the pushed state and the label for stopping.
    hud_->SetSpinButtonUse(false);
    EXPECT_EQ(autoSpin()->GetBaseState(), Button::BUTTON_STATE::PROHIBIT);
    EXPECT_EQ(TextOf(Find("l_menu_auto")), "BTN_AUTO");
    hud_->SetSpinButtonUse(true);
    EXPECT_EQ(autoSpin()->GetBaseState(), Button::BUTTON_STATE::PUSH);
    EXPECT_EQ(TextOf(Find("l_menu_auto")), "BTN_STOP");

    hud_->OnEnoughChip();
    EXPECT_EQ(autoSpin()->GetButtonState(), State::NORMAL);

    // On the way back from a bonus game.
    hud_->Init(*controller_, SlotMissionHandler(), true, true, true);
    EXPECT_EQ(autoSpin()->GetButtonState(), State::PRESSED);
    EXPECT_EQ(spin()->GetButtonState(), State::DONT_PUSH);
    EXPECT_TRUE(Part<Button>("increase_button")->IsProhibited());
}

// Their templates fill places beside the reels.
TEST_F(SpinControls, FindThoseOfBattles) {
    hud_->ForceTurnOnSummonOn();
    EXPECT_TRUE(Work::slot()->isAutoSummon());
    hud_->ForceTurnOffSummonOn();
    EXPECT_FALSE(Work::slot()->isAutoSummon());
    EXPECT_TRUE(hud_->uiScaleAttackSelectBox());
}

TEST_F(SpinControls, CountWins) {
    const auto animator = Find("amount")->GetComponent<Animator>();
    const auto shown = [&] { return TextOf(Find("l_UiWin_numeber")); };
    // Reads the state one frame after the call, when the animator has taken up the change.
    const auto show = [&](std::int64_t chips, std::int32_t level, bool isFreeSpin) {
        hud_->SetWinChip(chips, level, isFreeSpin);
        Frame();
        return animator->state();
    };
    EXPECT_EQ(show(0, 0, false), "rest");
    EXPECT_EQ(show(2'500'000, 0, true), "hit");
    EXPECT_EQ(shown(), "2,500,000");
    // Lets the first hit run out, so that "rest" on the next line proves that an unchanged total
    // during free spins starts nothing. Outside free spins the same 2,500,000 counts as a new win.
    Frames(15);
    EXPECT_EQ(show(2'500'000, 0, true), "rest");  // the same total
    EXPECT_EQ(show(2'500'000, 0, false), "hit");
    // Comes while the previous hit is still playing, hence "again" first. The state for level 2,
    // "big", follows within 15 frames.
    EXPECT_EQ(show(9'000'000, 2, true), "again");
    Frames(15);
    EXPECT_EQ(animator->state(), "big");

    // The amount does not vanish at once: 30 frames after the reset it is still there, after 65 it
    // reads 0.
    hud_->ResetWinChipAnimation();
    Frames(30);
    EXPECT_NE(shown(), "0");
    Frames(35);
    EXPECT_EQ(shown(), "0");
    EXPECT_EQ(animator->state(), "rest");
}

TEST_F(SpinControls, NameThePriceOfTheNextSpin) {
    using enum FreeSpinState::ID;
    // 100 is the lowest bet, where the controls start. The free state or either of the flags is
    // enough to make the spin cost nothing.
    EXPECT_EQ(hud_->GetBetPrice(NORMAL, false, false), 100);
    EXPECT_EQ(hud_->GetBetPrice(FREE, false, false), 0);
    EXPECT_EQ(hud_->GetBetPrice(NORMAL, true, false), 0);
    EXPECT_EQ(hud_->GetBetPrice(NORMAL, false, true), 0);
}

TEST_F(SpinControls, LeadHomeUnlessARewardIsDue) {
    Tap("home");
    EXPECT_FALSE(Orders().empty());

    PlayMission(R"("mission": {"threshold": 1})");
    // The state of the machine alone does not lock the way home while progress is 0. Only when it
    // reaches the threshold of 1 and the percentage is updated does the button close.
    controller_->state = SlotMachineState::ID::MISSIOM_COMPLETE;
    Frame();
    EXPECT_FALSE(Part<Button>("home")->IsProhibited());
    Work::slotStageInfo()->AddProgressNum(1);
    Work::slotStageInfo()->UpdateCurProgressPercent();
    Frame();
    EXPECT_TRUE(Part<Button>("home")->IsProhibited());
}

}  // namespace
}  // namespace Kd521
