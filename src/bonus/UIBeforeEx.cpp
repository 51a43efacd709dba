/*
 * Puts a waiting overlay on the UI root and takes it away again. AddMe builds the model, fades out
 * running sounds and starts the animation. CompleteMe only asks for the end: Uninit tells the
 * animator that loading is done, and the model goes when Finish runs as the animator leaves the
 * notifying state.
 */
#include "bonus/UIBeforeEx.h"

#include "app/sound/SoundManager.h"
#include "bonus/Presentation.h"
#include "engine/FieldReader.h"
#include "ui/widget/motion/AnimatorExtension.h"

namespace Kd521 {

REGISTER_COMPONENT(UIBeforeEx)

void UIBeforeEx::AddMe(Vec3 pos) {
    const auto overlay = FetchPresentation<UIBeforeEx>();
    if (!overlay) return;
    if (!overlay->IsCanCreate()) return overlay->Finish(false);
    overlay->CreateModel(std::string(BASE_PATH) + MY_PATH, false, true);
    overlay->Init();
    if (!overlay->thisModel()) return;
    overlay->thisModel()->SetPosition(pos);
    EnableWithSetTrigger(overlay->animator(), "start");
}

void UIBeforeEx::CompleteMe() {
    // Looks the component up without adding one, so completing an overlay that was never opened
    // does nothing.
    if (const auto overlay = SafeGetComponent<UIBeforeEx>(uiRoot())) overlay->Uninit();
}

const Ref<Animator>& UIBeforeEx::animator() {
    if (!animator_) animator_ = SafeGetComponentInChildren<Animator>(thisModel(), ANIMATION_NAME);
    return animator_;
}

void UIBeforeEx::Init() {
    constexpr float FADE = 0.2F;
    if (!thisModel()) return;
    UIBoardBase_Varn::Init();
    SoundManager::StopAll(FADE);
    SoundManager::Play(SOUND_NAME);
}

void UIBeforeEx::Uninit() {
    if (!thisModel()) return;
    // Set before the flag below, so that the exit it causes is not missed.
    NotifyOnExit<DeleNotify1>(animator(), Callback<>(this, [](UIBeforeEx& self) { self.Finish(false); }));
    EnableWithSetBool(animator(), "loadComplete", true);
    UIBoardBase_Varn::Uninit();
}

void UIBeforeEx::Finish(bool isInList, Callback<> callback) {
    if (!thisModel()) return;
    SoundManager::SetPlayProhibit(false);
    UIBoardBase_Varn::Finish(isInList, std::move(callback));
}

}  // namespace Kd521
