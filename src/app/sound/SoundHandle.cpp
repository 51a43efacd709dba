/*
 * Takes one sound at a time from its request to its end. Play stores the settings and starts
 * LoadAsync, which fetches the clip and marks it Playable; FrameUpdate then starts it when the
 * delay is over, moves its fade and notices when it has run out. End leads back to idle from every
 * step, and Play calls it first, so a new sound replaces the old one.
 */
#include "app/sound/SoundHandle.h"

#include "app/remote/AddressUtility.h"
#include "app/remote/AddressableAssetsLoader.h"
#include "app/resource/ResourceManager.h"
#include "app/sound/SoundManager.h"
#include "core/GlobalTimer.h"
#include "engine/FieldReader.h"

namespace PjSystem {

REGISTER_COMPONENT(SoundHandle)

void SoundHandle::Init(std::int32_t idx) {
    End();
    idx_ = idx;
    loadedAssetsReleaser_.ReleaseAssets();
}

void SoundHandle::End() {
    source_.Stop();
    source_.Set(&Voice::clip, nullptr);
    soundParam_ = nullptr;
    mixerGroupName_.clear();
    step_.set_step(STEP::NOP);
    fade_.reset();
    delayTime_ = 0;
    // Makes a load that is still awaited out of date: LoadAsync compares this number with the one
    // it began with.
    ++play_;
}

void SoundHandle::Destory() {
    End();
    Destroy();
}

void SoundHandle::Play(const SoundParamData& sound, float fadeTime, float delayTime,
                       std::optional<bool> isLoop, const std::string& mixerGroupName) {
    if (sound.IsNull()) return;
    End();
    soundParam_ = sound;
    mixerGroupName_ = mixerGroupName.empty() ? sound.mixerGroup() : mixerGroupName;
    set_isLoop(isLoop.value_or(sound.isLoop()));
    source_.Set(&Voice::group, SoundManager::GetMixerGroup(mixerGroupName_));
    // The fade's time stands still until the sound plays, because FrameUpdate returns before
    // StepFade up to then.
    if (fadeTime > 0)
        SetFade(0, sound.volume(), fadeTime);
    else
        SetVol(sound.volume());
    delayTime_ = delayTime;
    LoadAsync();
}

Task<void> SoundHandle::LoadAsync() {
    const std::int32_t play = play_;
    const std::string address = AddressUtility::GetSoundAddress(soundParam_);
    AssetHandle<SoundClip> clip;
    if (soundParam_.isAddressable()) {
        step_.set_step(STEP::AddressableLoading);
        clip = co_await AddressableAssetsLoader::LoadAssetAsync<SoundClip>(address);
        // alive() comes first, as play_ must not be read once the component has gone. The late
        // clip is not yet known to the releaser, so it is given back here.
        if (!alive() || play != play_) {
            AddressableAssetsUnloader::ReleaseAsset(clip);
            co_return;
        }
        loadedAssetsReleaser_.AddOrUpdateAssetCount(address, clip);
    } else {
        if (!ResourceManager::IsExist(address)) {
            step_.set_step(STEP::ResourcesLoading);
            ResourceManager::Load(address);
            co_await Until([address] { return !ResourceManager::IsLoading(address); }).With(this);
            // The wait above is tied to this object, so only a newer sound has to be ruled out.
            if (play != play_) co_return;
        }
        clip = ResourceManager::GetResAudioClip(address);
    }
    source_.Set(&Voice::clip, clip);
    step_.set_step(STEP::Playable);
}

void SoundHandle::FrameUpdate() {
    if (!IsActive()) return;
    // The delay runs while the file loads: with a delay of 1 second, a load of 0.4 starts the
    // sound after about 1 second, and a load of 1.5 after about 1.5.
    if (delayTime_ > 0) {
        delayTime_ -= GlobalTimer::unscaledDeltaTime();
        if (delayTime_ > 0) return;
    }
    if (step_.IsStep(STEP::ResourcesLoading) || step_.IsStep(STEP::AddressableLoading)) return;
    if (step_.IsStep(STEP::Playable)) {
        source_.Play();
        step_.set_step(STEP::Playing);
        return;
    }
    if (fade_) StepFade();
    if (IsPlaying() && !source_.isPlaying()) End();
}

void SoundHandle::StepFade() {
    if (fade_->time < fade_->timeEnd) {
        // Capped so that the volume cannot pass its goal: from 0.8 to 0 in 2 seconds, it is 0.6
        // after 0.5. The frame after the cap is reached ends the fade.
        fade_->time = std::min(fade_->time + GlobalTimer::unscaledDeltaTime(), fade_->timeEnd);
        SetVol(std::lerp(fade_->start, fade_->end, fade_->time / fade_->timeEnd));
        return;
    }
    SetVol(fade_->end);
    if (fade_->isAfterEnd)
        End();
    else
        fade_.reset();
}

void SoundHandle::SetFade(float startVol, float endVol, float fadeTime, bool isFadeAfterEnd) {
    fade_ = {startVol, endVol, 0, std::max(fadeTime, 0.F), isFadeAfterEnd};
    SetVol(fadeTime > 0 ? startVol : endVol);
}

void SoundHandle::BeginNow() {
    if (step_.IsStep(STEP::Playable) && delayTime_ <= 0 && !isLoop()) source_.Play();
}

void SoundHandle::Stop(float fadeTime) {
    if (!IsActive()) return;
    // End also makes a pending load out of date.
    if (fadeTime <= 0 || !source_.isPlaying()) return End();  // a sound that has not started yet never will
    SetFade(vol(), 0, fadeTime, true);
    step_.set_step(STEP::Stopping);
}

void SoundHandle::SetPan(float pan) {
    if (IsActive()) source_.Set(&Voice::pan, pan);
}

// End and Play leave the pitch as it is, so it also holds for the next sound.
void SoundHandle::SetPitch(float speed) {
    constexpr float TIME_SCALE = -1;
    source_.Set(&Voice::pitch,
                speed == TIME_SCALE ? static_cast<float>(World::current().clock().timeScale()) : speed);
}

}  // namespace PjSystem
