// Curtains over the reels, behind which they are exchanged for others.
#pragma once

#include "core/SortingLayerName.h"
#include "ui/window/Base_Varn.h"

namespace Kd521 {

class UICurtain : public UIBoardBase_Varn {
public:
    void Finish(bool isInList, Callback<> callback = {}) override;

protected:
    std::string panelLayer() const override { return std::string(SortingLayerName::SlotFront); }

    // The first callback runs while nothing can be seen, the second one when everything can be again. A
    // curtain that is in motion goes away at once instead, and only the new second callback runs.
    void Play(const char* path, const Callback<>& changeEvent, const Callback<>& startEvent);
    void SetOut();
};

class UIWhiteOut : public UICurtain {
public:
    static constexpr const char* MY_PATH = "Casino000/Prefab/Slot/WhiteOut.prefab";
    static constexpr const char* FREE_SPINS_PATH = "Casino000/Prefab/Slot/FreeSpinStart.prefab";

    static void AddMe(Callback<> changeEvent, Callback<> startEvent);
    // The same, and it calls out how many free spins begin.
    static void AddFreeSpins(std::int32_t count, Callback<> changeEvent, Callback<> startEvent);
    void WhiteOut() { SetOut(); }
};

class UIFog : public UICurtain {
public:
    static constexpr const char* MY_PATH = "Casino000/Prefab/Slot/Fog.prefab";
    static void AddMe(Callback<> changeEvent, Callback<> finishEvent);
    void FogOut() { SetOut(); }
};

}  // namespace Kd521
