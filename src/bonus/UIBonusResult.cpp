/*
 * A small state machine, advanced by FrameUpdate, runs the screen. Its first frame starts the
 * looped score sound and the count. EndCountUp, reached from the number's callback or from a tap,
 * opens the waiting sub-step; PlayOutAnimation opens the leaving one, and the window finishes once
 * the animator is at "Destroy". Until then the finish event is kept in finishAction_.
 */
#include "bonus/UIBonusResult.h"

#include "app/sound/SoundManager.h"
#include "bonus/Presentation.h"
#include "data/Work.h"
#include "data/slot/WorkSlot.h"
#include "engine/FieldReader.h"
#include "ui/widget/motion/AnimatorExtension.h"

namespace Kd521 {

REGISTER_COMPONENT(UIBonusResult)

namespace {

constexpr float COUNT_SECONDS = 3, SCORE_FADE = 0.3F;

}  // namespace

void UIBonusResult::AddMe(std::int64_t chips, Callback<> finishEvent) {
    const auto window = FetchPresentation<UIBonusResult>();
    if (window && !window->IsCanCreate()) return window->Finish(true, std::move(finishEvent));
    if (window) window->CreateModel(std::string(BASE_PATH) + MY_PATH, false, true);
    // With no window or no model there is nothing to wait for, so the event runs at once and the
    // caller can go on.
    if (!window || !window->thisModel()) return finishEvent();
    window->Init();
    window->Setting(chips, std::move(finishEvent));
}

const Ref<Animator>& UIBonusResult::animator() {
    if (!animator_) animator_ = GetAnimator(thisModel());
    return animator_;
}

const Ref<Number>& UIBonusResult::chipsNumber() {
    if (!chipsNumber_) chipsNumber_ = SafeGetComponentInChildren<Number>(thisModel(), CHIPS_TXT_NAME);
    return chipsNumber_;
}

void UIBonusResult::Init() {
    UIBoardBase_Varn::Init();
    step_.Init(WAIT_COUNT_UP);
    waitTime_ = 0;
    if (chipsNumber()) chipsNumber()->InitText(std::int64_t{0});
}

void UIBonusResult::Setting(std::int64_t chips, Callback<> finishEvent) {
    if (!thisModel()) return;
    finishAction_ = std::move(finishEvent);
    chips_ = chips;
    if (fullScreenBtn()) fullScreenBtn()->SetDeleTriggerEvent(Callback<>(this, &UIBonusResult::Skip));
}

void UIBonusResult::FrameUpdate() {
    if (!thisModel()) return;
    if (step_.IsStep(WAIT_COUNT_UP)) {
        step_.set_step(WAIT_OUT_START);
        SoundManager::Play(SE_SCORE, {.isLoop = true});
        if (chipsNumber()) {
            chipsNumber()->SetChips(chips_, COUNT_SECONDS, Callback<>(this, &UIBonusResult::EndCountUp));
        } else {
            // Without a number no callback would ever arrive, so the count is taken as ended right
            // away.
            EndCountUp();
        }
    } else if (step_.IsStep(WAIT_OUT_START) && step_.IsSubStep(WAIT_OUT_START)) {
        // Unscaled time keeps the wait at WAIT_TIME real seconds even when the game's time scale
        // changes.
        waitTime_ += static_cast<float>(World::current().clock().unscaledDeltaTime());
        if (waitTime_ >= WAIT_TIME) PlayOutAnimation();
    } else if (step_.IsStep(WAIT_OUT_START) && step_.IsSubStep(WAIT_OUT_END)) {
        // Without an animator there is no "Destroy" to wait for, and the window closes on this
        // frame. STAY_FINISH matches none of the branches, so Finish is not called again from
        // here.
        if (animator() && !IsSameName(animator(), "Destroy")) return;
        step_.set_step(STAY_FINISH);
        Finish(true, std::exchange(finishAction_, {}));
    }
}

void UIBonusResult::EndCountUp() {
    if (!thisModel()) return;
    step_.set_subStep(WAIT_OUT_START);
    // Replaces Skip as the tap's handler, so the next tap leaves.
    if (fullScreenBtn())
        fullScreenBtn()->SetDeleTriggerEvent(Callback<>(this, &UIBonusResult::PlayOutAnimation));
    SoundManager::Play(SD_WIN);
    SoundManager::Stop(SE_SCORE, SCORE_FADE);
}

void UIBonusResult::Skip() {
    if (!thisModel() || !Work::slot()->HasSlotHandler()) return;
    if (chipsNumber()) chipsNumber()->SetText(chips_, Number::LAST_TIME);
    EndCountUp();
}

void UIBonusResult::PlayOutAnimation() {
    if (!thisModel()) return;
    step_.set_subStep(WAIT_OUT_END);
    EnableWithSetTrigger(animator(), "Out");
    // Switched off so that a further tap cannot trigger "Out" again.
    if (fullScreenBtn()) fullScreenBtn()->object().SetActive(false);
}

void UIBonusResult::Finish(bool isInList, Callback<> callback) {
    if (!thisModel()) return;
    // The window can also be closed in the middle of the count, by AddMe for instance, and the
    // looped sound must not outlast it.
    SoundManager::Stop(SE_SCORE, SCORE_FADE);
    UIBoardBase_Varn::Finish(isInList, std::move(callback));
}

}  // namespace Kd521
