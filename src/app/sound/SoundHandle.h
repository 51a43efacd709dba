// One sound of the sound manager, on an object of its own or on a caller's.
#pragma once

#include <optional>

#include "app/remote/LoadedAddressableAssetsReleaser.h"
#include "app/sound/AudioSource.h"
#include "core/Step.h"
#include "data/SoundDataManager.h"

namespace PjSystem {

class SoundHandle : public SceneObjectBase {
public:
    MEMBER_ENUM(STEP, NOP, ResourcesLoading, AddressableLoading, Playable, Playing, Stopping)

    void Init(std::int32_t idx);
    // The sound is heard once its file is there and the delay is over. Without a mixer group it plays in the
    // one that its row of the sound table names.
    void Play(const SoundParamData& sound, float fadeTime, float delayTime, std::optional<bool> isLoop,
              const std::string& mixerGroupName);
    void BeginNow();  // if it is due with the next frame and does not repeat
    void Stop(float fadeTime = 0);
    void End();      // silent at once, and ready for another sound
    void Destory();  // ... and the component is gone

    std::int32_t idx() const { return idx_; }
    const SoundParamData& soundParam() const { return soundParam_; }  // none while idle
    std::string url() const { return soundParam_ ? soundParam_.url() : ""; }
    const std::string& mixerGroupName() const { return mixerGroupName_; }

    bool IsActive() const { return !step_.IsStep(STEP::NOP); }
    bool IsPlaying() const { return step_.IsStep(STEP::Playing) || IsStopping(); }
    bool IsStopping() const { return step_.IsStep(STEP::Stopping); }
    bool IsSameID(std::string_view id) const { return soundParam_ && soundParam_.soundID() == id; }
    bool IsSameMixerGroup(std::string_view group) const {
        return !mixerGroupName_.empty() && mixerGroupName_ == group;
    }

    float vol() const { return source_.voice().volume; }
    void SetVol(float vol) { source_.Set(&Voice::volume, vol); }
    void SetVol(float vol, float fadeTime) {
        if (!IsStopping()) SetFade(this->vol(), vol, fadeTime);  // a stopped sound fades out as before
    }
    bool isFade() const { return fade_.has_value(); }
    void SetFade(float startVol, float endVol, float fadeTime, bool isFadeAfterEnd = false);

    bool isLoop() const { return source_.voice().loop; }
    void set_isLoop(bool isLoop) { source_.Set(&Voice::loop, isLoop); }
    float pan() const { return source_.voice().pan; }
    void SetPan(float pan);
    // -1 follows the time scale as it is now.
    void SetPitch(float speed);

protected:
    void FrameUpdate() override;
    void OnDeactivate() override { End(); }
    void OnRemove() override { loadedAssetsReleaser_.ReleaseAssets(); }

private:
    struct Fade {
        float start, end;  // volumes
        float time, timeEnd;
        bool isAfterEnd;  // the sound stops with the fade
    };

    Task<void> LoadAsync();
    void StepFade();

    std::int32_t idx_ = -1;
    AudioSource source_;
    SoundParamData soundParam_{nullptr};
    std::string mixerGroupName_;
    Step<STEP> step_;
    std::optional<Fade> fade_;
    float delayTime_ = 0;
    // Counts sounds, so that a file that comes too late is told from the one that is awaited.
    std::int32_t play_ = 0;
    LoadedAddressableAssetsReleaser loadedAssetsReleaser_;
};

}  // namespace PjSystem
