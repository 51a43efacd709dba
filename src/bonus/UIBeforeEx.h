// Not used by the game so far. Covers the wait for something large, until whoever loads it says that it is
// there.
#pragma once

#include "core/SoundNames.h"
#include "ui/window/Base_Varn.h"

namespace Kd521 {

class UIBeforeEx : public UIBoardBase_Varn {
public:
    static constexpr const char* MY_PATH = "Casino000/Prefab/Message/pr_000_011.prefab";
    static constexpr const char* ANIMATION_NAME = "pr_000_011";  // the child with the animator
    static constexpr const char* SOUND_NAME = SEName::WinWave01;

    // When it is open already, it closes at once instead.
    static void AddMe(Vec3 pos);
    static void CompleteMe();

    const Ref<Animator>& animator() override;
    void Init() override;
    void Uninit() override;
    void Finish(bool isInList, Callback<> callback = {}) override;

private:
    Ref<Animator> animator_;
};

}  // namespace Kd521
