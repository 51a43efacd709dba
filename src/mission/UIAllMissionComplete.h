// Fireworks for whoever has played all stages of an event but its last one. It stays until it is tapped.
#pragma once

#include "ui/window/Base_Varn.h"

namespace Kd521 {

class UIAllMissionComplete : public UIBoardBase_Varn {
public:
    static constexpr const char* MY_PATH = "Casino000/Prefab/Slot/mission_allcomp.prefab";
    static constexpr const char* FIREWORK = "Casino000/Prefab/Message/Fireworks01.prefab";

    // When the fireworks cannot be shown, the callback runs at once.
    static void AddMe(const Callback<>& callback);

    void Init() override;
    void Uninit() override;

private:
    void AddFireworks() const;
    void CloseWindow();

    Callback<> finalAction_;
    bool isWindowClosed_ = false;
};

}  // namespace Kd521
