/*
 * Draws an animated curtain over the slot and runs two callbacks at set points of its animation.
 * The static methods fetch a curtain and hand over to the shared Play, which hooks the callbacks
 * to the animator's notifications. Where no curtain can be shown, both callbacks still run, in the
 * same order, so the exchange behind it takes place anyway.
 */
#include "bonus/UIWhiteOut.h"

#include "app/sound/SoundManager.h"
#include "bonus/Presentation.h"
#include "core/SoundNames.h"
#include "data/Work.h"
#include "data/slot/WorkSlot.h"
#include "engine/FieldReader.h"
#include "engine/ui/Label.h"
#include "ui/widget/motion/AnimatorExtension.h"

namespace Kd521 {

REGISTER_COMPONENT(UICurtain)
REGISTER_COMPONENT(UIWhiteOut)
REGISTER_COMPONENT(UIFog)

namespace {

template <class T>
Ref<T> FetchCurtain() {
    // Null without a slot handler, which sends the callers to their path without a curtain.
    return Work::slot()->HasSlotHandler() ? FetchPresentation<T>() : nullptr;
}

}  // namespace

void UIWhiteOut::AddMe(Callback<> changeEvent, Callback<> startEvent) {
    if (const auto curtain = FetchCurtain<UIWhiteOut>())
        return curtain->Play(MY_PATH, changeEvent, startEvent);
    changeEvent();
    startEvent();
}

void UIWhiteOut::AddFreeSpins(std::int32_t count, Callback<> changeEvent, Callback<> startEvent) {
    const auto curtain = FetchCurtain<UIWhiteOut>();
    if (!curtain) return AddMe(changeEvent, startEvent);
    curtain->Play(FREE_SPINS_PATH, changeEvent, startEvent);
    // Play can return without a model, either because none could be created or because it closed a
    // curtain in motion, so it is checked before the label is sought.
    if (!curtain || !curtain->thisModel()) return;
    const auto label = SafeGetComponent<Label>(SafeFindChildren(curtain->thisModel(), "count"));
    if (label) label->SetText(std::to_string(count));
}

void UIFog::AddMe(Callback<> changeEvent, Callback<> finishEvent) {
    if (const auto curtain = FetchCurtain<UIFog>()) return curtain->Play(MY_PATH, changeEvent, finishEvent);
    changeEvent();
    finishEvent();
}

void UICurtain::Play(const char* path, const Callback<>& changeEvent, const Callback<>& startEvent) {
    if (!IsCanCreate()) return Finish(false, startEvent);
    CreateModel(std::string(BASE_PATH) + path, false, true);
    // The exchange has to come before the start here too, only with nothing to hide it.
    if (!thisModel()) {
        changeEvent();
        startEvent();
        return;
    }
    Init();
    SoundManager::Play(SEName::CurtainApp01);
    const auto shown = GetAnimator(thisModel());
    // Leaving the first state runs the exchange; leaving the second finishes the curtain, and
    // startEvent goes along as the callback of Finish.
    NotifyOnExit<DeleNotify1>(shown, changeEvent);
    NotifyOnExit<DeleNotify2>(
        shown, Callback<>(this, [startEvent](UICurtain& self) { self.Finish(false, startEvent); }));
}

void UICurtain::SetOut() {
    if (thisModel()) EnableWithSetTrigger(GetAnimator(thisModel()), "OUT");
}

void UICurtain::Finish(bool isInList, Callback<> callback) {
    StopAllRoutines();
    UIBoardBase_Varn::Finish(isInList, std::move(callback));
}

}  // namespace Kd521
