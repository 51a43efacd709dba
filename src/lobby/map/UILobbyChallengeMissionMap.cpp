/*
 * Builds a further row of stages and routes to the right of the quest's last stage. Init looks up
 * the area for eventID_ and builds only if there is one and CanCreateMap agrees.
 * CreateChallengeMissionMap then fills stages_ and routes_, and GetLastPlayedStagePlace searches
 * stages_ afterwards.
 */
#include "lobby/map/UILobbyChallengeMissionMap.h"

#include "data/GameDataManager.h"
#include "data/Work.h"
#include "data/lobby/DicAreaDataManager.h"
#include "data/lobby/WorkSceneLobby.h"
#include "data/player/WorkUserInfo.h"
#include "engine/FieldReader.h"
#include "engine/World.h"

namespace Kd521 {

REGISTER_COMPONENT(UILobbyChallengeMissionMap)

void UILobbyChallengeMissionMap::Init() {
    const DicAreaDataParam area = DicAreaDataManager::GetAreaData(eventID_);
    if (area && CanCreateMap()) CreateChallengeMissionMap(area);
    UIPartsBase::Init();
}

bool UILobbyChallengeMissionMap::CanCreateMap() {
    return !Work::lobby()->isEventMap() &&
           Work::userInfo()->stage() >=
               GameDataManager::GetParam(GameParamType::ID::NORMAL_LOBBY_STAGE_COUNT);
}

void UILobbyChallengeMissionMap::CreateChallengeMissionMap(const DicAreaDataParam& area) {
    constexpr float TO_THE_EDGE = 430;
    const DicAreaDataParam quest = DicAreaDataManager::GetAreaData(Work::lobby()->lobbyMapID());
    // back() below needs at least one stage, so an empty quest builds nothing.
    if (!quest || quest.stageData().empty()) return;
    // With the last stage at x 2000 and an offset of 300, the row begins at 2300.
    const Vec3 place(quest.stageData().back().GetLocalPosition().x + static_cast<float>(offsetX_), 0, 0);
    auto& world = World::current();
    const ObjectRef stages = world.Create("challengeStages", objRef_->stageRoot_.get());
    const ObjectRef routes = world.Create("challengeRoutes", objRef_->routeRoot_.get());
    stages->SetPosition(place);
    routes->SetPosition(place);

    const MapFactoryNormalArea factory(stages, routes, area);
    const auto count = static_cast<std::int32_t>(area.stageData().size());
    stages_ = factory.CreateStages(0, count, 0);
    routes_ = factory.CreateRoutes(0, count, 0, stages_);
    // Starting from 430 keeps at least that much room: stages at 0 and 200 still reach to 2730,
    // while one at 600 reaches to 2900.
    float last = TO_THE_EDGE;
    for (const auto& [number, stage] : stages_) last = std::max(last, stage->object().position().x);
    objRef_->ReachTo(place.x + last);
}

// Stages stand relative to their shifted parent, so both positions are summed. Without a built map
// there is nothing to search and the result is empty.
std::optional<float> UILobbyChallengeMissionMap::GetLastPlayedStagePlace() const {
    const auto played = Work::lobby()->GetLastPlayedStageID(eventID_);
    for (const auto& [number, stage] : stages_) {
        if (played == stage->stageID())
            return stage->object().position().x + stage->object().parent()->position().x;
    }
    return std::nullopt;
}

}  // namespace Kd521
