/*
 * Plays the reel sounds of a slot and turns its music down or back up by handing track names to
 * SoundManager. SetBGMName has to come before the volume calls, which go by the stored names.
 */
#include "slot/scene/SlotSound.h"

#include "app/sound/SoundManager.h"
#include "data/Work.h"
#include "data/WorkConfig.h"

namespace Kd521 {
namespace {

constexpr const char* SPIN_START = "SD_SPIN01";
constexpr const char* SPIN_LOOP = "SD_SPIN02";
constexpr float FADE = 0.3F, SMALL = 0.4F;

}  // namespace

void SlotSound::SetBGMName(std::string normal, std::string free, std::string bonus) {
    norBGM_ = std::move(normal);
    freeBGM_ = std::move(free);
    bonusBGM_ = std::move(bonus);
}

void SlotSound::PlaySpinStartSE() {
    SoundManager::Play(SPIN_START);
}
void SlotSound::PlaySpinLoopSE(float fade) {
    SoundManager::Play(SPIN_LOOP, {.fadeTime = fade});
}
void SlotSound::StopSpinLoopSE(float fade) {
    SoundManager::Stop(SPIN_LOOP, fade);
}

void SlotSound::BGMClean() {
    SetMusicVolume(0, FADE);
}
void SlotSound::BGMSmall() {
    SetMusicVolume(SMALL, FADE);
}
void SlotSound::BGMBackup(float fadeTime) {
    SetMusicVolume(1, fadeTime);
}

void SlotSound::SetMusicVolume(float volume, float fade) {
    if (!Work::config() || !Work::config()->isEnableBGM()) return;
    // No field records which track is playing, so all four get the new volume.
    for (const auto& music : {norBGM_, bonusBGM_, freeBGM_, bossBGM_})
        SoundManager::SetVol(music, volume, fade);
}

}  // namespace Kd521
