/*
 * Plays a banner whose animation states are named after the result. Setting starts the "in" state
 * and a timer for the skip; a tap can come first, once the button has been hooked up. Skip only
 * sets the trigger, and FrameUpdate finishes the banner when the animator has reached the "close"
 * state. The finish event stays in finishEvent_ until Finish hands it on.
 */
#include "bonus/UIGameOver.h"

#include "bonus/Presentation.h"
#include "engine/FieldReader.h"
#include "ui/widget/motion/AnimatorExtension.h"
#include "ui/window/ControlManager.h"

namespace Kd521 {

REGISTER_COMPONENT(UIGameOver)

namespace {

std::string NameOf(BonusGame::BONUS_RESULT_MESSAGE level) {
    using enum BonusGame::BONUS_RESULT_MESSAGE;
    switch (level) {
        case FINISH:
            return UIGameOver::ANIM_FINISH;
        case GOOD:
            return UIGameOver::ANIM_GOOD;
        case GREAT:
            return UIGameOver::ANIM_GREAT;
        case AWESOME:
            return UIGameOver::ANIM_AWESOME;
        case NONE:
            return "";
    }
    // Reached by a value outside the enumeration; without it the function would end without
    // returning anything.
    return "";
}

}  // namespace

void UIGameOver::AddMe(BonusGame::BONUS_RESULT_MESSAGE level, Callback<> finishEvent) {
    const auto banner = FetchPresentation<UIGameOver>();
    if (banner && !banner->IsCanCreate()) return;
    if (banner) {
        ControlManager::DisableTop();
        banner->CreateModel(std::string(BASE_PATH) + MY_PATH, false, true);
    }
    // The event runs at once if no banner can be shown, so that the bonus game's end does not wait
    // for one.
    if (!banner || !banner->thisModel()) return finishEvent();
    banner->Init();
    banner->Setting(level, std::move(finishEvent));
}

const Ref<Animator>& UIGameOver::animator() {
    if (!animator_) animator_ = SafeGetComponent<Animator>(SafeFindChildren(thisModel(), ANIMATION_NAME));
    return animator_;
}

const Ref<Button>& UIGameOver::frameButton() {
    if (!frameButton_) frameButton_ = SafeGetComponentInChildren<Button>(thisModel(), FRAME_BUTTON_NAME);
    return frameButton_;
}

void UIGameOver::Init() {
    UIBoardBase_Varn::Init();
    skipTime_ = 0;
}

void UIGameOver::Setting(BonusGame::BONUS_RESULT_MESSAGE level, Callback<> finishEvent) {
    if (!thisModel()) return;
    finishEvent_ = std::move(finishEvent);
    // Must be set before StateName is used. GREAT gives "pr_slot003_Great_01_in"; NONE leaves the
    // middle empty and gives "pr_slot003__01_in".
    animName_ = NameOf(level);
    if (!animator()) return AutoSkip(AUTO_SKIP_TIME);
    constexpr float BEFORE_THE_SECOND_PASS = 0.1F;
    animator()->Play(StateName(ANIM_IN));
    // Lasts for the way in and one pass of the loop, less a margin so that the skip comes before
    // the loop starts over. With 1 second in and a loop of 2 seconds, it is 2.9 seconds.
    skipTime_ += AnimUtil::GetAnimationMotionLength(animator(), StateName(ANIM_IN)) +
                 AnimUtil::GetAnimationMotionLength(animator(), StateName(ANIM_LOOP)) -
                 BEFORE_THE_SECOND_PASS;
    AutoSkip(skipTime_);
    if (!frameButton()) return;
    for (const auto& notify : animator()->Behaviours<DeleNotify1>()) {
        // The button gets its handler only when the state with this notification is left, so
        // earlier taps do not reach Skip.
        notify->SetExitTemporaryNotify(Callback<>(this, [](UIGameOver& self) {
            if (self.frameButton())
                self.frameButton()->SetDeleTriggerEvent(Callback<>(&self, &UIGameOver::Skip));
        }));
    }
}

void UIGameOver::AutoSkip(float time) {
    StartRoutine(SkipAfter(time));
}

Routine UIGameOver::SkipAfter(float time) {
    co_await RealSeconds(time);
    Skip();
}

// A banner without an animator is over at once.
void UIGameOver::Skip() {
    if (!thisModel()) return;
    if (!animator()) return Finish(true);
    EnableWithSetTrigger(animator(), TRIGGER_SKIP);
    UIBoardBase_Varn::Uninit();
}

void UIGameOver::FrameUpdate() {
    if (!thisModel() || !animator() || !animator()->state().ends_with(ANIM_CLOSE)) return;
    Uninit();
    Finish(true);
}

void UIGameOver::Uninit() {
    UIBoardBase_Varn::Uninit();
}

void UIGameOver::Finish(bool isInList, Callback<>) {
    if (!thisModel()) return;
    // The callback passed in is ignored; the event stored by Setting runs instead. The exchange
    // empties the member, so a second call has nothing left to run.
    UIBoardBase_Varn::Finish(isInList, std::exchange(finishEvent_, {}));
}

}  // namespace Kd521
