// The music and the spin sounds of a slot play. It lives through the bonus game, which plays on with it.
// Fades are in seconds.
#pragma once

#include <string>

#include "core/Names.h"
#include "core/SoundNames.h"

namespace Kd521 {

class SlotSound {
public:
    const std::string& spinStartSE() const { return spinStartSE_; }
    const std::string& spinLoopSE() const { return spinLoopSE_; }
    const std::string& spinStopNormalSE() const { return spinStopNormalSE_; }

    static void Play(const std::string& id, float fade);
    static void Stop(const std::string& id, float fade);
    static void StopAllSound(float fade);

    // --- music; that of the bonus game never becomes curSlotBGM ---
    void SetBGMName(std::string nomal, std::string free, std::string bonus);
    const std::string& curSlotBGM() const { return curSlotBGM_; }  // the music started last; empty before
    void PlayNomalBGM(float fade) { PlaySlotBGM(norBGM_, fade); }
    void PlayFreeSpinBGM(float fade) { PlaySlotBGM(freeBGM_, fade); }
    void PlayBossBGM(float fade) { PlaySlotBGM(bossBGM_, fade); }
    void PlayBonusBGM(float fade) { Play(bonusBGM_, fade); }
    void StopNomalBGM(float fade) { Stop(norBGM_, fade); }
    void StopFreeSpinBGM(float fade) { Stop(freeBGM_, fade); }
    void StopBossBGM(float fade) { Stop(bossBGM_, fade); }
    void StopBonusBGM(float fade) { Stop(bonusBGM_, fade); }
    void StopCurBGM(float fade) { Stop(curSlotBGM_, fade); }

    // --- effects ---
    void PlayHitSE();  // a line has won
    void PlayBonusSE();
    void PlayFreeSpinSE();
    void PlayBossSE();
    void PlaySpinStartSE() { Play(spinStartSE_, 0); }
    void PlaySpinLoopSE(float fade) { Play(spinLoopSE_, fade); }
    void StopSpinLoopSE(float fade) { Stop(spinLoopSE_, fade); }
    void PlaySpinStopNormalSE() { Play(spinStopNormalSE_, 0); }

    // --- volumes: of what plays now, not of what starts later ---
    void BGMClean();  // silent
    void BGMSmall();  // under a presentation
    void BGMBackup(float fadeTime);
    void SetVolume(float bgmVol, float seVol);

private:
    void PlaySlotBGM(const std::string& id, float fade);
    void SetMusicVolume(float volume, float fade);

    std::string freeBGM_;
    std::string bonusBGM_;
    std::string norBGM_;
    std::string bossBGM_ = BGMName::BossBGM01;
    std::string curSlotBGM_;
    std::string spinStartSE_ = SEName::Spin01;
    std::string spinLoopSE_ = SEName::Spin02;
    std::string spinStopNormalSE_ = SEName::SpinStop02;
};

}  // namespace Kd521
