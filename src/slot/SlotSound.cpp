/*
 * Starts, stops and fades the sounds of a slot play by handing their ids to SoundManager. The ids
 * of the music are kept as members, and PlaySlotBGM also remembers the one it has started, so that
 * SetVolume and StopCurBGM can reach it later. SetBGMName has to come before the normal, free spin
 * or bonus music is played, as those ids have no default; the boss music has one.
 */
#include "slot/SlotSound.h"

#include "app/sound/SoundManager.h"
#include "core/SoundNames.h"
#include "data/Work.h"
#include "data/config/WorkConfig.h"

namespace Kd521 {
namespace {

constexpr const char* TRIGGER = SEName::SlotAtari01;  // announces a bonus game, free spins or a boss
constexpr const char* REACH = SEName::Reach02;
constexpr float FADE = 0.3F, SMALL = 0.4F;

}  // namespace

void SlotSound::Play(const std::string& id, float fade) {
    SoundManager::Play(id, {.fadeTime = fade});
}
void SlotSound::Stop(const std::string& id, float fade) {
    SoundManager::Stop(id, fade);
}
void SlotSound::StopAllSound(float fade) {
    SoundManager::StopAll(fade);
}

// ---- Music

void SlotSound::SetBGMName(std::string nomal, std::string free, std::string bonus) {
    norBGM_ = std::move(nomal);
    freeBGM_ = std::move(free);
    bonusBGM_ = std::move(bonus);
}

void SlotSound::PlaySlotBGM(const std::string& id, float fade) {
    Play(id, fade);
    curSlotBGM_ = id;
}

// ---- Effects

void SlotSound::PlayHitSE() {
    Play(SEName::SmallAtari01, 0);
}
void SlotSound::PlayBonusSE() {
    Play(TRIGGER, 0);
}
void SlotSound::PlayFreeSpinSE() {
    Play(TRIGGER, 0);
}
void SlotSound::PlayBossSE() {
    Play(TRIGGER, 0);
}

// ---- Volumes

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
    // With the music switched off, or without a config, the volumes stay as they are.
    if (!Work::config() || !Work::config()->isEnableBGM()) return;
    for (const auto& music : {norBGM_, bonusBGM_, freeBGM_, bossBGM_})
        SoundManager::SetVol(music, volume, fade);
}

void SlotSound::SetVolume(float bgmVol, float seVol) {
    // Unlike SetMusicVolume this asks no setting, has no fade and reaches only the music in
    // curSlotBGM_.
    SoundManager::SetVol(spinLoopSE_, seVol, 0);
    SoundManager::SetVol(REACH, seVol, 0);
    SoundManager::SetVol(curSlotBGM_, bgmVol, 0);
}

}  // namespace Kd521
