// Leads into a lobby: its files are loaded, then its parts set themselves up.
#pragma once

#include "app/resource/ResourceList.h"
#include "app/scene/SceneBase.h"
#include "lobby/map/CasinoLobbyStageMap.h"

namespace Kd384 {

class CasinoLobbyScene : public SceneBase {
public:
    bool isComplete() const override { return step_.IsStep(STEP::STAY); }

protected:
    void UpdateInit() override;

private:
    Ref<ResourceList> resList_;  // most has been loaded on the way here

    TEMPLATE_FIELDS(CasinoLobbyScene)
};

// What the player sees first. Windows with news come by themselves, once in a visit.
class CasinoLobbySubScene_Top : public SubSceneBase {
public:
    bool isCompleteInfo() const { return isCompleteInfo_; }  // they have all been seen

protected:
    void UpdateInit() override;
    void UpdateStay() override;

private:
    Routine ShowInfoWindows();

    RoutineHandle info_;
    bool isCompleteInfo_ = false;
    Ref<CasinoLobbyStageMap> stageMap;  // none in the hall

    TEMPLATE_FIELDS(CasinoLobbySubScene_Top, stageMap)
};

}  // namespace Kd384
