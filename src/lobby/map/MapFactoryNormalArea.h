// Builds what stands on a map: stages, and the routes between them as rows of dots.
//
// The playing stage is the first one that the player has not cleared. Whoever has just cleared a stage is
// shown the map as it was before, until the map has celebrated it.
#pragma once

#include "lobby/map/StageRouteData.h"

namespace Kd521 {

class LobbyMapConstant {
public:
    static constexpr const char* StageUnlockAnimation = "mission_unlock_nt";
    static constexpr const char* StageClearAnimation = "mission_clear_nt";
    static constexpr const char* ComingSoonSprite = "s_ComingSoon";
    static constexpr const char* UserIconPath = "Scene/Casino000/Prefab/Common/userIcon.prefab";
    static constexpr const char* StageSymbolPath = "Scene/CasinoLobby/Prefab/ScrollMap/StageSymbol.prefab";
    static constexpr const char* RouteCirclePath = "Scene/CasinoLobby/Prefab/ScrollMap/mission_point.prefab";
    static constexpr const char* BackgroundPath = "Scene/CasinoLobby/Prefab/ScrollMap/BG/";
    static constexpr std::int32_t AreaLastStage = 31;
    static constexpr Color ClearedRouteColor{1, 0, 0, 1};
    static constexpr Color FutureRouteColor{0, 0, 0, 1};
    static constexpr Color NoRouteColor{1, 1, 1, 0};
};

class MapFactoryNormalArea {
public:
    using Stages = RefMap<std::int32_t, StageRouteData>;  // by their numbers, which count from 1
    using Routes = RefMap<std::int32_t, SceneObject>;     // by the stages where they begin

    // A copy of `ground` lies below each stage, if there is one.
    MapFactoryNormalArea(ObjectRef stageLocator, ObjectRef routeLocator, DicAreaDataParam area,
                         ObjectRef ground = {})
        : stageLocator_(std::move(stageLocator)),
          routeLocator_(std::move(routeLocator)),
          area_(std::move(area)),
          ground_(std::move(ground)) {}

    const DicAreaDataParam& area() const { return area_; }

    // The stages from `startIndex + 1` to `endIndex` that exist.
    Stages CreateStages(std::int32_t startIndex, std::int32_t endIndex, std::int32_t playingStage) const;
    Ref<StageRouteData> CreateOneStage(std::int32_t stageNum, std::int32_t playingStage) const;

    Routes CreateRoutes(std::int32_t startIndex, std::int32_t endIndex, std::int32_t playingStage,
                        const Stages& stages) const;
    // The route from that stage to the next; none unless both are there.
    ObjectRef CreateOneRoute(std::int32_t stageNum, std::int32_t playingStage, const Stages& stages) const;

    void SetMissionButton(StageRouteData& stage, const ObjectRef& button) const;

    struct StandingPlayer {
        std::string facebookID;  // empty for guests
        std::string name;
    };
    static ObjectRef CreateUserIcon(const StageRouteData& stage, const StandingPlayer& player,
                                    std::int32_t playersBefore = 0);  // who stand in front
    static void SetAllParticalSortingLayer(std::string_view layer, const SceneObject& object);
    // Pictures of the area, if it names any.
    ObjectRef CreateBackgroundPrefab(const ObjectRef& locator) const;
    ObjectRef CreateForegroundPrefab(const ObjectRef& locator) const;

private:
    void SetStageState(StageRouteData& stage, std::int32_t playingStage) const;
    void SetPlayableState(StageRouteData& stage) const;
    static void SetClearState(StageRouteData& stage);
    bool HasState(StageSymbol::SymbolKind kind, std::int32_t stageNum) const;
    std::int32_t StandardStage(std::int32_t playingStage) const;
    Color RouteColor(const StageRouteData& from, const StageRouteData& to, std::int32_t playingStage) const;
    ObjectRef CreatePicture(const std::string& name, const ObjectRef& locator) const;

    ObjectRef stageLocator_;
    ObjectRef routeLocator_;
    DicAreaDataParam area_;
    ObjectRef ground_;
};

}  // namespace Kd521
