// Sequences that lead new players through the lobby. Each finds out for itself whether there is anything to
// show.
#pragma once

#include "lobby/map/CasinoLobbyStageMap.h"

namespace Kd521 {

class IScenarioAsync : public Object {
public:
    bool IsCompleted() const { return isCompleted_; }
    virtual bool IsValid() const = 0;  // whether it applies now
    virtual Task<void> PlayScenarioAsync() = 0;

protected:
    bool isCompleted_ = false;
};

// Who has cleared nothing yet is shown the first stage.
class ScenarioAsyncLobbyFirstStage : public IScenarioAsync {
public:
    explicit ScenarioAsyncLobbyFirstStage(const Ref<CasinoLobbyStageMap>& map) : scrollMap(map) {}

    bool IsValid() const override;
    Task<void> PlayScenarioAsync() override;

private:
    Ref<CasinoLobbyStageMap> scrollMap;
};

// The terms, what welcomes the player, and the way to the quest, until the player has taken the welcome
// bonus.
class ScenarioAsyncQuestModeGuide : public IScenarioAsync {
public:
    explicit ScenarioAsyncQuestModeGuide(const ObjectRef& lobby) : sceneObject(lobby) {}

    bool IsValid() const override;
    Task<void> PlayScenarioAsync() override;

private:
    Task<void> DisplayPrivacyPolicyAsync();
    Task<void> DisplayInfoWindowAsync();
    Task<void> DisplayGateAsync();

    ObjectRef sceneObject;
};

}  // namespace Kd521
