/*
 * Shows an animated announcement whose course is driven by the animator's notifications. AddMe
 * creates the model, picks the sprite and hooks the callbacks. Entering the DeleNotify2 state
 * allows the skip, by tap or by timer; Skip only triggers the way out, and leaving the DeleNotify1
 * state is what finishes the window and passes on the finish event.
 */
#include "bonus/UIFiveOfAKind.h"

#include "app/sound/SoundManager.h"
#include "bonus/Presentation.h"
#include "core/SoundNames.h"
#include "core/TimeUtil.h"
#include "data/Work.h"
#include "data/slot/WorkSlot.h"
#include "engine/FieldReader.h"
#include "engine/art/Atlas.h"
#include "engine/ui/Sprite.h"
#include "ui/widget/motion/AnimatorExtension.h"

namespace Kd521 {

REGISTER_COMPONENT(UIFiveOfAKind)

namespace {

constexpr const char* TEXT_5 = "s_5ofAKind_5";
constexpr const char* TEXT_5_EF = "s_5ofAKind_5ef";
constexpr float SKIP_SECONDS = 3;
constexpr float MUSIC_FADE = 0.3F;

}  // namespace

void UIFiveOfAKind::AddMe(Callback<> finishEvent, std::int32_t num) {
    // Without a slot handler no window is fetched, and the event below runs at once.
    const auto window = Work::slot()->HasSlotHandler() ? FetchPresentation<UIFiveOfAKind>() : nullptr;
    if (window && !window->IsCanCreate()) return window->Finish(true, std::move(finishEvent));
    if (window) window->CreateModel(std::string(BASE_PATH) + MY_PATH, true, true);
    if (!window || !window->thisModel()) return finishEvent();
    window->Init();
    window->SetNumber(num);
    window->Setting(finishEvent);
}

// The model shows a 5. Other numbers need a sprite of their own.
void UIFiveOfAKind::SetNumber(std::int32_t num) {
    const std::string name = "s_5ofAKind_" + std::to_string(num);
    const auto text = SafeGetComponentInChildren<Sprite>(thisModel(), TEXT_5);
    const auto effect = SafeGetComponentInChildren<Sprite>(thisModel(), TEXT_5_EF);
    // The atlas is asked first, so a number without a sprite keeps the 5 of the model. For 4 the
    // name is "s_5ofAKind_4", and both the text and its effect change to it.
    if (num == 5 || !text || !text->atlas() || !text->atlas()->Find(name)) return;
    text->SetSprite(name);
    if (effect) effect->SetSprite(name);
}

void UIFiveOfAKind::Setting(const Callback<>& finishEvent) {
    const auto shown = GetAnimator(thisModel());
    NotifyOnExit<DeleNotify1>(
        shown, Callback<>(this, [finishEvent](UIFiveOfAKind& self) { self.Finish(true, finishEvent); }));
    NotifyOnEnter<DeleNotify2>(shown, Callback<>(this, &UIFiveOfAKind::AllowSkip));
    // The counterpart, BGMBackup, is called in Skip, so a new way of closing the window has to
    // take care of the music as well.
    Work::slot()->BGMSmall();
    SoundManager::Play(SEName::Welcome02);
}

void UIFiveOfAKind::AllowSkip() {
    // After 3 seconds the timer does what a tap does. Both may happen, as neither cancels the
    // other.
    StartRoutine(TimeUtil::ExecTimeout([self = Ref(this)] { self->Skip(); }, SKIP_SECONDS));
    if (fullScreenBtn()) fullScreenBtn()->AddDeleTriggerEvent(Callback<>(this, &UIFiveOfAKind::Skip));
}

void UIFiveOfAKind::Skip() {
    if (!thisModel()) return;
    EnableWithSetTrigger(GetAnimator(thisModel()), "SKIP");
    Work::slot()->BGMBackup(MUSIC_FADE);
}

void UIFiveOfAKind::Finish(bool isInList, Callback<> callback) {
    if (!thisModel()) return;
    // Stops a timer from AllowSkip that is still running when the window closes.
    StopAllRoutines();
    UIBoardBase_Varn::Finish(isInList, std::move(callback));
}

}  // namespace Kd521
