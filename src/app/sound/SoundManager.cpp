/*
 * Turns ids of the sound table into sounds on a fixed row of handles: slots 0 to 3 carry music, 4
 * to 33 effects. Play looks the id up and lets PlayBGM or PlaySE choose a slot, then Start puts a
 * SoundHandle there and plays it. Stopping and changing a sound search the same row by id or mixer
 * group. AfterUpdate empties slots whose handle is no longer active, and so makes room for new
 * effects. Volumes of mixer groups take a path of their own, with one fade routine for each group.
 */
#include "app/sound/SoundManager.h"

#include <cmath>

#include "app/sound/SoundHandle.h"
#include "core/GlobalTimer.h"
#include "engine/sound/Sound.h"
#include "net/GameHooks.h"

namespace PjSystem {

// The answer of playSound tells whether the manager is ready, not whether a sound began: an
// unknown id still gives true once it is.
ANSWER_HOOKS(Sound) {
    gameHooks.playSound = [](std::string_view soundID) {
        if (SoundManager::IsComplete()) SoundManager::Play(soundID);
        return SoundManager::IsComplete();
    };
    gameHooks.setVolume = [](std::string_view group, float volume) {
        constexpr float FADE_SECONDS = 0.3F;
        SoundManager::MixerSetVol(std::string(group), volume, FADE_SECONDS);
    };
}

namespace {
Sound& Device() {
    return *Game::current().devices().sound;
}
}  // namespace

// ---- Life

void SoundManager::OnInitialize() {
    for (const auto& [group, above] : audioMixer_) Device().AddGroup(group, above);
    listHandle_.resize(SOUND_HANDLE_NUM);
    // Each slot has an object of its own, on which its sound lives unless the caller names
    // another.
    for (std::int32_t i = 0; i < SOUND_HANDLE_NUM; ++i) {
        listSceneObject_.push_back(World::current().Create(fmt::format("SoundHandle{}", i), &object()));
    }
    isComplete_ = true;
}

void SoundManager::OnFinalize() {
    // The row is taken out before the first handle goes, so a search made meanwhile walks an empty
    // list.
    for (const auto& handle : std::exchange(listHandle_, {})) {
        if (handle) handle->Destory();
    }
}

// Frees the handles of sounds that have ended.
void SoundManager::AfterUpdate() {
    // From here on each effect may start again without isForcePlay.
    ignorePlaySE_.clear();
    for (auto& handle : listHandle_) {
        if (handle && handle->IsActive()) continue;
        if (handle) handle->Destory();
        handle = nullptr;
    }
}

// ---- Playing

std::int32_t SoundManager::Play(std::string_view id, const SoundOptions& options) {
    if (isPlayProhibit_ || !instance()) return -1;
    const SoundParamData sound = SoundDataManager::GetSoundParam(std::string(id));
    if (sound.IsNull()) return -1;
    if (sound.isBGM()) return instance()->PlayBGM(sound, options);
    if (sound.isSE()) return instance()->PlaySE(sound, options);
    return -1;
}

// Takes the first empty effect slot: with 4 and 5 in use, the sound gets 6. When all thirty are in
// use the new effect is dropped, even a forced one, and no older one is cut off.
std::int32_t SoundManager::PlaySE(const SoundParamData& sound, const SoundOptions& options) {
    if (ignorePlaySE_.contains(sound.soundID()) && !options.isForcePlay) return -1;
    std::int32_t idx = SOUND_HANDLE_BGM_NUM;
    while (idx < SOUND_HANDLE_NUM && HandleAt(idx)) ++idx;
    if (idx == SOUND_HANDLE_NUM) return -1;
    // Noted only once a slot is found, so a try that failed for want of room does not block a
    // later one in the same frame.
    ignorePlaySE_.insert(sound.soundID());
    Start(idx, sound, options);
    return idx;
}

std::int32_t SoundManager::PlayBGM(const SoundParamData& sound, const SoundOptions& options) {
    const auto playing = FindHandle(sound.soundID());
    if (playing && !options.isForcePlay) return playing->idx();

    const std::string& group = options.mixerGroupName.empty() ? sound.mixerGroup() : options.mixerGroupName;
    const bool isUsual = group == BGM_GROUP_USUALLY;
    // A reference, so that the assignment below updates the member of the right pair.
    std::int32_t& last = isUsual ? idxHandleBGM_U_ : idxHandleBGM_B_;
    const std::int32_t first = isUsual ? 0 : 2;
    // The two slots of a pair take turns, so the old track can fade out in its own. Usual music
    // goes from -1 to 0, then 1, then 0; other music from -1 to 2, then 3, then 2.
    const std::int32_t idx = last == first ? first + 1 : first;
    if (last >= 0) {
        const auto& before = HandleAt(last);
        // The old track fades for 0.3 seconds, whatever fade the options give the new one.
        if (before && !before->IsStopping()) before->Stop(DefaultSEFadeTime);
    }
    last = idx;
    Start(idx, sound, options);
    return idx;
}

void SoundManager::Start(std::int32_t idx, const SoundParamData& sound, const SoundOptions& options) {
    auto& handle = HandleAt(idx);
    // After two quick changes of music the slot can still hold the track that is fading out; its
    // handle is then used again.
    if (!handle) {
        const ObjectRef own = listSceneObject_[static_cast<std::size_t>(idx)];
        const ObjectRef place = options.soundObject ? options.soundObject : own;
        const auto there = place->GetOrAddComponent<SoundHandle>();
        // On a caller's object the new sound takes the place of the one before.
        for (auto& other : listHandle_) {
            // Otherwise two slots would share one handle, and AfterUpdate would go through it
            // twice. The new slot is filled after this loop, or it would be cleared too.
            if (other == there) other = nullptr;
        }
        handle = there;
        handle->Init(idx);
    }
    handle->Play(sound, options.fadeTime, options.delayTime, options.isLoop, options.mixerGroupName);
}

// ---- What plays

Ref<SoundHandle> SoundManager::FindHandle(std::string_view id) {
    if (!instance()) return nullptr;
    Ref<SoundHandle> fading;
    for (const auto& handle : instance()->listHandle_) {
        if (!handle || !handle->IsActive() || !handle->IsSameID(id)) continue;
        // A sound that is not stopping wins at once; the first fading one is only a fallback. With
        // slot 4 fading and 7 not, the answer is 7.
        if (!handle->IsStopping()) return handle;
        if (!fading) fading = handle;
    }
    return fading;
}

bool SoundManager::IsMusicFadingOut() {
    const auto isFading = [](const auto& handle) {
        return handle && handle->IsStopping() && handle->IsSameMixerGroup(BGM_GROUP_USUALLY);
    };
    return instance() && std::ranges::any_of(instance()->listHandle_, isFading);
}

void SoundManager::Stop(std::string_view id, float fadeTime) {
    if (const auto handle = FindHandle(id)) handle->Stop(fadeTime);
}

void SoundManager::Pitch(std::string_view id, float speed) {
    if (!instance()) return;
    for (const auto& handle : instance()->listHandle_) {
        if (handle && handle->IsActive() && handle->IsSameID(id)) handle->SetPitch(speed);
    }
}

void SoundManager::SetVol(std::string_view id, float vol, float fadeTime) {
    if (const auto handle = FindHandle(id)) {
        // The volume is a share of the one in the table: 0.5 of a sound with 0.8 gives 0.4, and 2
        // counts as 1.
        handle->SetVol(std::clamp(vol, 0.F, 1.F) * handle->soundParam().volume(), fadeTime);
    }
}

// Handles stay in their slots here; AfterUpdate takes them out when they are no longer active.
template <class Condition>
void SoundManager::StopIf(const Condition& condition, float fadeTime) {
    if (!instance()) return;
    for (const auto& handle : instance()->listHandle_) {
        if (!handle || !condition(*handle)) continue;
        // The click that leads to another scene is heard, though all sounds are stopped in the same frame.
        if (fadeTime > 0) handle->BeginNow();
        handle->Stop(fadeTime);
    }
}

void SoundManager::StopAll(float fadeTime) {
    StopIf([](const SoundHandle&) { return true; }, fadeTime);
}
void SoundManager::StopAllBGM_USUALLY(float fadeTime) {
    StopIf([](const SoundHandle& handle) { return handle.IsSameMixerGroup(BGM_GROUP_USUALLY); }, fadeTime);
}
void SoundManager::StopAllSE(float fadeTime) {
    StopIf([](const SoundHandle& handle) { return handle.IsSameMixerGroup(SEName::SE); }, fadeTime);
}
void SoundManager::StopAllWithoutBGM_USUALLY(float fadeTime) {
    StopIf([](const SoundHandle& handle) { return !handle.IsSameMixerGroup(BGM_GROUP_USUALLY); }, fadeTime);
}

// ---- The mixer

float SoundUtil::VolToDB(float vol) {
    // Volume 1 is 0 dB, 0.1 is -20 dB, and 10 or more is 20 dB. The lower bound also keeps zero
    // and negative volumes away from the logarithm.
    constexpr float SMALLEST = 0.0001F;
    return vol <= SMALLEST ? Sound::SILENCE : 20 * std::log10(std::min(vol, 10.F));
}

// The way back, with the same ceiling: -20 dB gives 0.1, and 20 dB or more gives 10.
float SoundUtil::DBToVol(float volDB) {
    return volDB <= Sound::SILENCE ? 0 : std::pow(10.F, std::min(volDB, 20.F) / 20);
}

std::string SoundManager::GetMixerGroup(const std::string& name) {
    return instance() && Device().GroupVolume(name) ? name : "";
}

void SoundManager::MixerSetVol(const std::string& mixerGroupName, float vol, float fadeTime) {
    if (GetMixerGroup(mixerGroupName).empty()) return;
    RoutineHandle& fade = instance()->dicMixerFadeCorutine_[mixerGroupName];
    // Two routines would otherwise write to the same group by turns. The new fade starts from the
    // volume that the old one has reached.
    fade.Stop();
    const float current = SoundUtil::DBToVol(*Device().GroupVolume(mixerGroupName));
    const bool isSudden = fadeTime <= 0 || std::abs(vol - current) <= 0.001F;
    fade = instance()->StartRoutine(
        FadeMixer(mixerGroupName, isSudden ? vol : current, vol, isSudden ? 0 : fadeTime));
}

// The name is taken by value because the routine outlives the call. The fade is even in volume,
// not in decibels: from 1 to 0 in 0.3 seconds, it stands at about 0.67 after 0.1. With no fade
// time the first round sets the goal and ends.
Routine SoundManager::FadeMixer(std::string mixerGroupName, float from, float to, float fadeTime) {
    for (float time = 0;; time += GlobalTimer::unscaledDeltaTime()) {
        const float part = fadeTime > 0 ? std::min(time / fadeTime, 1.F) : 1;
        Device().SetGroupVolume(mixerGroupName, SoundUtil::VolToDB(std::lerp(from, to, part)));
        if (part >= 1) co_return;
        co_await NextFrame();
    }
}

}  // namespace PjSystem
