// What is heard. So far only the volumes of the mixer's groups.
#pragma once

#include "core/Names.h"

namespace PjSystem {

class SoundManager {
public:
    // From 0 to 1, reached after so many seconds.
    static void MixerSetVolMaster(float volume, float fadeTime) { master_ = volume; }
    static void MixerSetVolBGM(float volume, float fadeTime) { bgm_ = volume; }
    static void MixerSetVolSE(float volume, float fadeTime) { se_ = volume; }
    static float MixerGetVolMaster() { return master_; }
    static float MixerGetVolBGM() { return bgm_; }
    static float MixerGetVolSE() { return se_; }

private:
    inline static float master_ = 1;
    inline static float bgm_ = 1;
    inline static float se_ = 1;
};

}  // namespace PjSystem
