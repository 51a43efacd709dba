/*
 * After a delay, silences the Score01 sound and places a copy of the notice at the locator,
 * animated at 0.3 of normal speed.
 */
#include "store/UIRewardObtainNotificate.h"

#include "app/sound/SoundManager.h"
#include "core/SoundNames.h"
#include "engine/FieldReader.h"
#include "engine/ui/Label.h"
#include "ui/widget/motion/AnimatorExtension.h"

namespace Kd521 {

REGISTER_COMPONENT(UIRewardObtainNotificate)

Task<void> UIRewardObtainNotificate::PlayObtainEffect(float delay) {
    constexpr float SPEED = 0.3F;
    co_await GameSeconds(delay);
    // The object may have gone during the delay.
    if (!alive() || !labelForm_ || !locator_) co_return;
    SoundManager::Stop(SEName::Score01, SoundManager::DefaultSEFadeTime);
    const ObjectRef notice = ShowCopy(*labelForm_, locator_);
    // A copy without a label would say nothing, so it is removed.
    if (!SafeGetComponentInChildren<Label>(notice, true)) {
        notice->Destroy();
        co_return;
    }
    if (const auto animator = GetAnimator(notice)) animator->SetSpeed(SPEED);
}

}  // namespace Kd521
