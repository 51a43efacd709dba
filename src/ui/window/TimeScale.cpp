/*
 * Changes the speed of the current world's clock and calls SoundManager::Pitch after each change.
 */
#include "ui/window/TimeScale.h"

#include "app/sound/SoundManager.h"

namespace Kd384varn {

void TimeScale::SetTimeScale(float scale, TIME_SCALE_FLAG flag) {
    // Has to be read before Apply overwrites it. With a speed of 1, stopping for WINDOW saves 1,
    // and a reset for LEVEL then applies that 1 while WINDOW stays.
    saveScale_ = static_cast<float>(World::current().clock().timeScale());
    flag_ = flag;
    Apply(scale);
}

void TimeScale::TimeScaleReset(float scale, TIME_SCALE_FLAG flag) {
    if (flag_ != TIME_SCALE_FLAG::NONE && flag_ != flag) return Apply(saveScale_);
    flag_ = TIME_SCALE_FLAG::NONE;
    Apply(scale);
}

void TimeScale::Apply(float scale) {
    World::current().clock().SetTimeScale(scale);
    SoundManager::Pitch(TAMA_SOUND_NAME, -1);
}

}  // namespace Kd384varn
