// The banner that announces a mission, or its failure. Who has failed can buy more spins there, and goes on.
#pragma once

#include "data/mission/SlotMissionType.h"
#include "ui/window/Base_Varn.h"

namespace Kd521 {

class UIMissionStart : public UIBoardBase_Varn {
public:
    // A completed mission has a window of its own, see UIMissionComplete.
    MEMBER_ENUM(MISSION_STATE, START, COMPLETE, FAIL, NONE)

    static constexpr const char* MY_PATH = "Casino000/Prefab/Slot/mission_comp.prefab";
    static constexpr float AUTO_SKIP_TIME = 3;  // seconds of real time

    // After a failure the play ends with the banner, unless spins were bought. A banner that cannot be shown
    // is over at once; one that is shown already is left alone.
    static void AddMe(MISSION_STATE state, Callback<> finalAction);
    static bool IsShown();

    void Init() override;
    void Uninit() override;

protected:
    void FrameUpdate() override;

private:
    void SetMissionContent();
    void SetTitleMessage(const char* messageID, std::string_view top, std::string_view bottom);
    void SetTitleSprite(const std::string& spriteBaseName);
    void OfferToContinue();
    void CloseWindow();
    bool CanRecoverFromFail() const;
    static void End(MISSION_STATE state, const Callback<>& finalAction);

    MISSION_STATE missionState_ = MISSION_STATE::NONE;
    Callback<> finalAction_;
    bool isWindowClosed_ = false;
    bool isContinued_ = false;  // spins were bought
    float curStopTime_ = 0;     // seconds since the banner opened
};

}  // namespace Kd521
