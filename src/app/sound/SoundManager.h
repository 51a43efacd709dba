// Plays all music and effects by the ids of the sound table. Two tracks of music cross-fade into each other,
// and thirty effects can be heard at a time.
//
//     SoundManager::Play(SEName::Click01);
//     SoundManager::Play(BGMName::HomeLobby, {.fadeTime = 1});
#pragma once

#include <map>
#include <optional>
#include <set>

#include "core/SceneObjects.h"
#include "core/SingletonSceneObject.h"
#include "core/SoundNames.h"

namespace Kd521 {
class SoundParamData;
}

namespace PjSystem {

class SoundHandle;

struct SoundOptions {
    ObjectRef soundObject = {};  // with which the sound ends
    float fadeTime = 0;          // in seconds of real time, like all times here
    float delayTime = 0;
    bool isForcePlay = false;  // music that plays already starts again, an effect may start twice in a frame
    std::optional<bool> isLoop = {};
    std::string mixerGroupName = {};  // in place of the one in the table
};

class SoundUtil {
public:
    static float VolToDB(float vol);
    static float DBToVol(float volDB);
};

class SoundManager : public SingletonSceneObject<SoundManager> {
public:
    static constexpr std::int32_t SOUND_HANDLE_BGM_NUM = 4;
    static constexpr std::int32_t SOUND_HANDLE_SE_NUM = 30;
    static constexpr std::int32_t SOUND_HANDLE_NUM = SOUND_HANDLE_BGM_NUM + SOUND_HANDLE_SE_NUM;
    static constexpr std::string_view BGM_GROUP_USUALLY = "BGM_USUALLY";
    static constexpr float DefaultSEFadeTime = 0.3F;
    static constexpr float DefaultBGMFadeTime = 1;
    static constexpr float FastBGMFadeTime = 0.25F;

    // Gives the number of the sound's handle, -1 when nothing plays. Music that plays already just goes on,
    // and if it is fading out, it still ends.
    static std::int32_t Play(std::string_view id, const SoundOptions& options = {});
    static bool IsMusicFadingOut();  // that of BGM_GROUP_USUALLY

    // Stops one sound with the id, if possible one that is not fading out already: two labels that count up
    // at once, each with this sound, stop one each.
    static void Stop(std::string_view id, float fadeTime);
    static void Pitch(std::string_view id, float speed);  // of all sounds with the id; -1 is the time scale
    static void SetVol(std::string_view id, float vol, float fadeTime);

    static void StopAll(float fadeTime);
    static void StopAllBGM_USUALLY(float fadeTime);
    static void StopAllSE(float fadeTime);
    static void StopAllWithoutBGM_USUALLY(float fadeTime);

    // Volumes from 0 to 1.
    static void MixerSetVolMaster(float vol, float fadeTime) { MixerSetVol("Master", vol, fadeTime); }
    static void MixerSetVolBGM(float vol, float fadeTime) { MixerSetVol(BGMName::BGM, vol, fadeTime); }
    static void MixerSetVolSE(float vol, float fadeTime) { MixerSetVol(SEName::SE, vol, fadeTime); }
    static void MixerSetVol(const std::string& mixerGroupName, float vol, float fadeTime);
    // The name itself; empty when the mixer has no such group.
    static std::string GetMixerGroup(const std::string& name);

    static bool IsComplete() { return instance() && instance()->isComplete(); }
    bool isComplete() const override { return isComplete_; }
    static void SetPlayProhibit(bool p) { isPlayProhibit_ = p; }

protected:
    void OnInitialize() override;
    void OnFinalize() override;
    void AfterUpdate() override;

private:
    std::int32_t PlaySE(const SoundParamData& sound, const SoundOptions& options);
    std::int32_t PlayBGM(const SoundParamData& sound, const SoundOptions& options);
    void Start(std::int32_t idx, const SoundParamData& sound, const SoundOptions& options);

    template <class Condition>
    static void StopIf(const Condition& condition, float fadeTime);
    static Ref<SoundHandle> FindHandle(std::string_view id);
    Ref<SoundHandle>& HandleAt(std::int32_t idx) { return listHandle_[static_cast<std::size_t>(idx)]; }
    static Routine FadeMixer(std::string mixerGroupName, float from, float to, float fadeTime);

    inline static bool isPlayProhibit_ = false;

    // Mixer groups, each with the group above it.
    std::map<std::string, std::string> audioMixer_{{std::string(BGM_GROUP_USUALLY), BGMName::BGM}};
    bool isComplete_ = false;
    RefList<SoundHandle> listHandle_;
    RefList<SceneObject> listSceneObject_;
    std::int32_t idxHandleBGM_U_ = -1;    // last used by the usual music, 0 or 1
    std::int32_t idxHandleBGM_B_ = -1;    // ... and by all other music, 2 or 3
    std::set<std::string> ignorePlaySE_;  // effects that have started in this frame
    std::map<std::string, RoutineHandle> dicMixerFadeCorutine_;
};

}  // namespace PjSystem
