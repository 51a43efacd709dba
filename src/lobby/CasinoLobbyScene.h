// Leads into a lobby: its files are loaded, what the server has to tell is fetched, then its parts set
// themselves up.
#pragma once

#include "app/resource/ResourceList.h"
#include "app/scene/SceneBase.h"
#include "core/TimeUtil.h"
#include "lobby/LobbyScenarios.h"
#include "lobby/UICasinoLobby_Top.h"
#include "net/ApiRequestBase.h"

namespace Kd384 {

class CasinoLobbyScene : public SceneBase {
public:
    bool isComplete() const override { return step_.IsStep(STEP::STAY); }

protected:
    void UpdateInit() override;

private:
    Ref<ResourceList> resList_;  // most has been loaded on the way here
};

// What the player sees first. New players are guided; for the others windows with news open by themselves,
// once in a visit.
class CasinoLobbySubScene_Top : public SubSceneBase {
public:
    bool isCompleteInfo() const { return isCompleteInfo_; }  // the windows with news have all been seen

protected:
    void UpdateInit() override;
    void UpdateStay() override;

private:
    static void ReleaseRewardsOfMachine();
    Task<void> SetUpAsync();
    Task<void> PrepareAsync();
    Task<void> PlayMusicAsync();
    Task<void> RequestAsync();
    Task<bool> SendIfDueAsync(Ref<ApiRequestBase> request);
    void StartScenario();

    // The day begins a minute late: a server whose clock is slow may still count yesterday, and a player who
    // asks too early gets no bonus on that day.
    static std::int64_t Today() {
        return (TimeUtil::utcTicks() - TimeUtil::NSEC_MINUITE) / TimeUtil::NSEC_DAY;
    }
    void EnterNewDayIfFree();
    static void ReleaseGifts();
    Routine ShowInfoWindows();
    static Routine ShowShareGifts();
    void FinishInfo();

    std::int64_t day_ = Today();  // on which the lobby was entered
    bool isStarted_ = false;
    bool isSetUp_ = false;
    RoutineHandle info_;
    bool isCompleteInfo_ = false;
    RoutineHandle gifts_;           // shows gifts that a link has brought
    Ref<IScenarioAsync> scenario_;  // none on an event's map
    Ref<UICasinoLobby_Top> uiTop;
    Ref<CasinoLobbyStageMap> stageMap;  // none in the hall

    TEMPLATE_FIELDS(CasinoLobbySubScene_Top, uiTop, stageMap)
};

}  // namespace Kd384
