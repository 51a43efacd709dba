// The music and the reel sounds of a slot play. It lives through the bonus game, which plays on with it.
#pragma once

#include <string>

#include "core/Names.h"

namespace Kd521 {

class SlotSound {
public:
    void SetBGMName(std::string normal, std::string free, std::string bonus);

    void PlaySpinStartSE();
    void PlaySpinLoopSE(float fade);  // fades in seconds
    void StopSpinLoopSE(float fade);

    // The volume of whatever music plays now, unless the player has switched music off.
    void BGMClean();  // silent
    void BGMSmall();  // under a presentation
    void BGMBackup(float fadeTime);

private:
    void SetMusicVolume(float volume, float fade);

    std::string norBGM_;
    std::string freeBGM_;
    std::string bonusBGM_;
    std::string bossBGM_ = "BGM_BOSS01";
};

}  // namespace Kd521
