/*
 * Moves the won chips into the displayed total: one number counts down to zero while the other
 * counts up and coins fly between them. The animator sets the order: entering the DeleNotify2
 * state starts Count, whose end leads to OnCounted, which after a pause sends the animator out,
 * and leaving the DeleNotify1 state finishes the window. Only the display changes here; the
 * stage's total is read, not written.
 */
#include "bonus/UIMegaBonus.h"

#include "app/sound/SoundManager.h"
#include "bonus/Presentation.h"
#include "core/SoundNames.h"
#include "core/TimeUtil.h"
#include "data/Work.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "data/store/WorkChip.h"
#include "engine/FieldReader.h"
#include "ui/widget/motion/AnimatorExtension.h"
#include "ui/widget/motion/UICoinFactoryEffect.h"

namespace Kd521 {

REGISTER_COMPONENT(UIMegaBonus)

namespace {

constexpr const char* ACQUIRED_CHIPS_LABEL_NAME = "number_label";
constexpr const char* PLAYER_TOTAL_CHIPS_NUMBER_NAME = "l_UiChips_number";
constexpr const char* PLAYER_TOTAL_CHIPS_COIN_ICON_NAME = "s_icon_coin";
constexpr float CHIP_SMOOTH_TIME = 2;
constexpr const char* COUNT_SE = SEName::Score01;
constexpr float COUNT_FADE_IN = 0.1F, FADE_OUT = 0.3F, PAUSE = 1;

}  // namespace

void UIMegaBonus::AddMe(std::int64_t chips, Callback<> finishEvent) {
    const auto window = FetchPresentation<UIMegaBonus>();
    if (window && !window->IsCanCreate()) return window->Finish(true, std::move(finishEvent));
    if (window) window->CreateModel(std::string(BASE_PATH) + MY_PATH, false, true);
    if (!window || !window->thisModel()) return finishEvent();
    window->Init();
    window->Setting(chips, finishEvent);
}

Ref<Number> UIMegaBonus::FindNumber(const char* name) const {
    return SafeGetComponentInChildren<Number>(thisModel(), name);
}

void UIMegaBonus::Setting(std::int64_t chips, const Callback<>& finishEvent) {
    SoundManager::Play(SEName::Win01);
    SoundManager::Stop(SEName::Tama02, FADE_OUT);
    // A duration of 0 puts both numbers at their starting values without counting.
    FindNumber(ACQUIRED_CHIPS_LABEL_NAME)->SetChips(chips, 0);
    FindNumber(PLAYER_TOTAL_CHIPS_NUMBER_NAME)->SetChips(Work::slotStageInfo()->totalChips, 0);
    const auto shown = GetAnimator(thisModel());
    NotifyOnEnter<DeleNotify2>(shown, Callback<>(this, [chips](UIMegaBonus& self) { self.Count(chips); }));
    NotifyOnExit<DeleNotify1>(
        shown, Callback<>(this, [finishEvent](UIMegaBonus& self) { self.Finish(true, finishEvent); }));
}

void UIMegaBonus::Count(std::int64_t chips) {
    // The sum is held at the limit for chips. With a limit of 1000, a total of 900 and a win of
    // 300, the total counts up to 1000 while the win still counts down from 300 to 0.
    const std::int64_t total =
        std::min(SaturatedSum(Work::slotStageInfo()->totalChips, chips), Work::chip()->max());
    const auto won = FindNumber(ACQUIRED_CHIPS_LABEL_NAME);
    const Vec3 start = won->object().worldPosition();
    // The coins start at the won number and head for the coin icon beside the total. Their effect
    // shares CHIP_SMOOTH_TIME with both counts, so a change to that constant keeps the three
    // together.
    UICoinFactoryEffect::CreateUI(
        {.bufferName = "UIResultRewardCollect",
         .sPos = {start.x, start.y},
         .cPos = {start.x, start.y},
         .coinIcon = SafeFindChildren(thisModel(), PLAYER_TOTAL_CHIPS_COIN_ICON_NAME),
         .createInterval = 0.1F,
         .moveDuration = 0.5F,
         .effectDuration = CHIP_SMOOTH_TIME},
        {}, WIDGETLAYER::UI);
    SoundManager::Play(COUNT_SE, {.fadeTime = COUNT_FADE_IN, .isForcePlay = true, .isLoop = true});
    FindNumber(PLAYER_TOTAL_CHIPS_NUMBER_NAME)->SetChips(total, CHIP_SMOOTH_TIME);
    // Only this count has a callback, so it alone decides when the counting is over.
    won->SetChips(0, CHIP_SMOOTH_TIME,
                  Callback<>(this, [total](UIMegaBonus& self) { self.OnCounted(total); }));
}

void UIMegaBonus::OnCounted(std::int64_t total) {
    if (!thisModel()) return;
    // The two numbers count independently, so the total is set outright in case it has not quite
    // arrived.
    FindNumber(PLAYER_TOTAL_CHIPS_NUMBER_NAME)->SetChips(total, 0);
    SoundManager::Stop(COUNT_SE, FADE_OUT);
    const auto leave = [shown = GetAnimator(thisModel())] { EnableWithSetBool(shown, "nt_to_out", true); };
    // Leaves the final total readable for a second. The window is not closed here; the animator's
    // way out does that through the notification hooked in Setting.
    StartRoutine(TimeUtil::ExecTimeout(leave, PAUSE));
}

// The window can close while it still counts, so the sound of counting is stopped here, too.
void UIMegaBonus::Finish(bool isInList, Callback<> callback) {
    if (!thisModel()) return;
    // Drops the pending way out if the window closes during the pause.
    StopAllRoutines();
    SoundManager::Stop(COUNT_SE, FADE_OUT);
    UIBoardBase_Varn::Finish(isInList, std::move(callback));
}

}  // namespace Kd521
