/*
 * Builds a map of stages joined by routes, of which only a stretch around the view exists at a
 * time. InitAsync gets the area and makes the factory; CreateMapAsync then builds background,
 * stages and routes, places the view, and either hands the map to the player or starts the
 * stage-clear sequence. After that, FrameUpdate adds and removes stages at the ends, renews the
 * players' icons and, while step_ is NEXT_STAGE, drives that sequence. Stage positions are in
 * units of the map and must be multiplied by mapScale before they are compared with scrollX.
 */
#include "lobby/map/CasinoLobbyStageMap.h"

#include "app/scene/GameSceneTransition.h"
#include "app/sound/SoundManager.h"
#include "core/SoundNames.h"
#include "data/Work.h"
#include "data/lobby/DicAreaDataManager.h"
#include "data/lobby/LobbyMapNewSlotListDataManager.h"
#include "data/lobby/WorkSceneLobby.h"
#include "data/lobby/WorkSlotLobby.h"
#include "data/player/WorkPlayer.h"
#include "data/player/WorkUserInfo.h"
#include "engine/FieldReader.h"
#include "lobby/map/MapLands.h"
#include "lobby/map/UILobbyChallengeMissionMap.h"
#include "net/ExceptionLog.h"
#include "net/GameConnectionManager.h"
#include "ui/window/ControlManager.h"

namespace Kd521 {

REGISTER_COMPONENT(LobbyMapObjectReference)
REGISTER_COMPONENT(CasinoLobbyStageMap)
REGISTER_COMPONENT(CasinoLobbyNormalMap)
REGISTER_COMPONENT(CasinoLobbyEventMap)
REGISTER_COMPONENT(CasinoLobbyEmptyMap)

// ---- Setting up

DicAreaDataParam CasinoLobbyStageMap::GetArea() const {
    return DicAreaDataManager::GetAreaData(Work::lobby()->lobbyMapID());
}
DicAreaDataParam CasinoLobbyNormalMap::GetArea() const {
    return DicAreaDataManager::CreateNormalAreaData();
}

Task<void> CasinoLobbyStageMap::InitAsync() {
    try {
        if (DicAreaDataManager::IsMissingLoadNormalAreaJson()) {
            co_await DicAreaDataManager::RecreateDicWithAPIAsync();
            co_await LobbyMapNewSlotListDataManager::RecreateDicWithAPIAsync();
        }
        if (!alive()) co_return;
        const DicAreaDataParam area = GetArea();
        if (!area) throw ArgumentError("there is no map " + Work::lobby()->lobbyMapID());
        factory_.emplace(objRef->stageRoot_, objRef->routeRoot_, area, ground);
        co_await CreateMapAsync();
    } catch (const Cancelled&) {
        // Being cancelled is no error: it is passed on without a report and without enabling the
        // map.
        throw;
    } catch (const std::exception&) {
        if (!alive()) co_return;
        Report(std::current_exception());
        EnableMap();  // the rest of the lobby can be used
    }
}

Task<void> CasinoLobbyStageMap::CreateMapAsync() {
    constexpr std::int32_t AROUND = 10;
    // Disabled until the map is ready. EnableTop at the end gives the controls back, or EnableMap
    // after a stage-clear sequence or an error.
    ControlManager::DisableTop();
    for (const auto& collider : objRef->foreGroundColliders_) {
        if (ControlManager::instance()) ControlManager::instance()->AddBoxCollider(collider);
    }
    co_await CreateBackground();
    if (!alive()) co_return;
    const DicAreaDataParam& area = factory_->area();
    if (const auto lands = GetComponent<MapLands>()) lands->Init(area);
    const std::int32_t playing = GetPlayingStageCount(), creatable = area.creatableStageCount();
    // Playing stage 12 of 50 asks for stages 2 to 22, or 2 to 50 if the area has a hidden stage.
    // At stage 3 the range begins at -7, so the factory is asked for numbers below the first
    // stage.
    const std::int32_t near = std::clamp(playing, 0, creatable);
    const std::int32_t end = area.hasHiddenStage() ? creatable : near + AROUND;

    // The map is built over a few frames.
    co_await NextFrame().With(this);
    stages_ = factory_->CreateStages(near - AROUND, end, playing);
    co_await NextFrame().With(this);
    routes_ = factory_->CreateRoutes(near - AROUND, end, playing, stages_);
    co_await NextFrame().With(this);

    // Stages count from 1, their data from 0. The area needs at least one creatable stage here.
    const Vec2 last = area.stageData()[static_cast<std::size_t>(creatable - 1)].GetLocalPosition();
    objRef->ReachTo(last.x + objRef->wrapContent_->itemSize() / 2);
    if (const auto challenges = GetComponent<UILobbyChallengeMissionMap>()) challenges->Init();
    InitScrollView();
    // Not awaited: the map can be used before the friends are known.
    CreateUserIconsAsync();
    // Must come before StageClear, which sets its own step; the other way round, the sequence
    // would be cut off at once.
    step_ = ScrollMapStep::NOMAL;
    if (Work::slotLobby()->isClearStage())
        StageClear();
    else
        ControlManager::EnableTop();
}

Task<void> CasinoLobbyStageMap::CreateBackground() {
    factory_->CreateBackgroundPrefab(objRef->backGroundLocator_);
    for (const auto& collider : objRef->foreGroundColliders_)
        factory_->CreateForegroundPrefab(&collider->object());
    return {};
}

// Makes no factory, and without one FrameUpdate, AfterUpdate and PlayMusic do nothing.
void CasinoLobbyStageMap::StartEmpty() {
    step_ = ScrollMapStep::NOMAL;
    ControlManager::EnableTop();
}
void CasinoLobbyEmptyMap::PlayMapBGM() {
    SoundManager::Play(BGMName::HomeLobby);
}

void CasinoLobbyStageMap::Report(const std::exception_ptr& exception) const {
    const auto [level, text, trace] = Describe(exception);
    ExceptionLogDetailParam detail = ExceptionLogGenerator::GetExceptionDetail(text, trace);
    detail.set_className(object().name());
    detail.set_scene(GameSceneTransition::nowSceneName() + "(Map作成時)");
    GameConnectionManager::SendClientExceptionLog(detail);
    LogError("map: " + text);
}

void CasinoLobbyStageMap::PlayMusic(float fadeTime) const {
    if (factory_) SoundManager::Play(factory_->area().bgm(), {.fadeTime = fadeTime});
}

// ---- Stages and progress

std::int32_t CasinoLobbyStageMap::GetClearStageCount() const {
    return static_cast<std::int32_t>(Work::userInfo()->GetStage(Work::lobby()->lobbyMapID()));
}

Ref<StageRouteData> CasinoLobbyStageMap::GetStage(std::int32_t stageNum) const {
    // Null also for a stage that exists in the data but is too far from the view to have been
    // created, so callers must check.
    const auto found = stages_.find(stageNum);
    return found == stages_.end() ? nullptr : found->second;
}

// ---- The view

void CasinoLobbyStageMap::SetScrollable(bool isScrollable) {
    for (const auto& collider : objRef->foreGroundColliders_) collider->SetEnabled(isScrollable);
    objRef->scrollView_->SetEnabled(isScrollable);  // stages can be dragged, too
}

void CasinoLobbyStageMap::EnableMap() {
    SetScrollable(true);
    step_ = ScrollMapStep::NOMAL;
    ControlManager::EnableTop();
}

float CasinoLobbyStageMap::InsideOfMap(float x) const {
    // With an end of 3000, x stays within 0 and 2999. The inner max keeps the upper bound from
    // falling below the lower one on an empty map, which clamp does not allow.
    return std::clamp(x, 0.F, std::max(objRef->end() - 1, 0.F));
}

void CasinoLobbyStageMap::AfterUpdate() {
    if (factory_ && InsideOfMap(scrollX()) != scrollX()) SetSVPosition(scrollX());
}

void CasinoLobbyStageMap::SetSVPosition(float x) {
    x = InsideOfMap(x);
    // Stopped first, or a scroll still running would carry the view on from the new place.
    objRef->scrollView_->Stop();
    objRef->scrollPanel_->SetClipOffset({x, 0});
    // Opposite to the clip offset: the content moves while the visible window stays where it is on
    // the screen.
    objRef->scrollPanel_->object().SetPosition({-x, 0, 0});
}

// A little to the left of the middle: there is more to see ahead.
void CasinoLobbyStageMap::ShowPlace(float x) {
    constexpr float TO_THE_LEFT = 100;
    // At a scale of 0.5, a stage at 400 puts the view at (400 + 100) * 0.5 = 250.
    SetSVPosition((x + TO_THE_LEFT) * objRef->mapScale());
}

void CasinoLobbyStageMap::InitScrollView() {
    const auto challenges = GetComponent<UILobbyChallengeMissionMap>();
    if (const auto place = challenges ? challenges->GetLastPlayedStagePlace() : std::nullopt)
        return ShowPlace(*place);
    const bool isNewcomer = !Work::lobby()->isEventMap() && GetClearStageCount() == 0;
    // The stage to be played can lie past the last creatable one, in which case the last one is
    // shown.
    const auto stage = GetStage(std::min(GetPlayingStageCount(), factory_->area().creatableStageCount()));
    if (stage && !isNewcomer)
        ShowPlace(stage->object().position().x);
    else
        SetSVPosition(0);
}

// ---- The stages around the view

void CasinoLobbyStageMap::FrameUpdate() {
    if (!factory_ || step_ == ScrollMapStep::INIT) return;
    UpdateStages();
    UpdateUserIcons();
    if (step_ == ScrollMapStep::NEXT_STAGE) UpdateNextStage();
}

// Adds one stage at each end in a frame in which the view moves. A player who scrolls fast outruns the
// stages: then they catch up, also when the view has come to rest.
void CasinoLobbyStageMap::UpdateStages() {
    if (stages_.empty()) return;
    const auto view = static_cast<std::int32_t>(scrollX());
    const bool hasMoved = std::exchange(seenAt_, view) != view;
    const float seen = objRef->wrapContent_->itemSize() * 0.75F;  // to each side, in a wide window
    for (const std::int32_t way : {-1, 1}) {
        const auto edge = [&] { return way < 0 ? stages_.begin() : std::prev(stages_.end()); };
        const float x = edge()->second->object().position().x * objRef->mapScale();
        // Multiplying by way makes the distance positive on the outer side at both ends. With the
        // view at 2000 and seen at 750, a left edge at 1500 gives 500: too near, so more stages
        // are needed.
        const bool isOutrun = (x - scrollX()) * static_cast<float>(way) < seen;
        if (!hasMoved && !isOutrun) continue;
        while (CreateEndStage(edge()->first, way)) {
        }
    }
    if (hasMoved) RemoveOutSideStage();
}

void CasinoLobbyStageMap::RemoveOutSideStage() {
    constexpr std::size_t ALWAYS_THERE = 3;
    const float reach = objRef->wrapContent_->itemSize();
    // A few stages are kept however far away they are, so that UpdateStages has an edge to build
    // on.
    for (auto stage = stages_.begin(); stage != stages_.end() && stages_.size() > ALWAYS_THERE;) {
        const float x = stage->second->object().position().x * objRef->mapScale();
        if (std::abs(x - scrollX()) <= reach) {
            ++stage;
            continue;
        }
        // A route is kept under the lower of its two stage numbers, so it goes with the stage it
        // starts from.
        if (const auto route = routes_.extract(stage->first)) route.mapped()->Destroy();
        stage->second->object().Destroy();
        stage = stages_.erase(stage);
    }
}

bool CasinoLobbyStageMap::CreateEndStage(std::int32_t edge, std::int32_t way) {
    const DicAreaDataParam& area = factory_->area();
    const std::int32_t added = edge + way;
    if (added < 1 || added > area.creatableStageCount()) return false;
    const Vec2 place = area.stageData()[static_cast<std::size_t>(added - 1)].GetLocalPosition();
    const float ahead = (place.x * objRef->mapScale() - scrollX()) * static_cast<float>(way);
    // The same distance as in RemoveOutSideStage, so that a stage just added ahead is not removed
    // at once.
    const float reach = objRef->wrapContent_->itemSize();
    if (ahead > reach) return false;
    auto stage = factory_->CreateOneStage(added, GetPlayingStageCount());
    if (!stage) return false;
    stages_.emplace(added, std::move(stage));
    const std::int32_t start = std::min(edge, added);
    // Adding 8 after 7 needs route 7, and adding 6 before 7 needs route 6. Route 7 may still be
    // there if only stage 8 had been removed.
    if (!routes_.contains(start)) {
        if (const ObjectRef route = factory_->CreateOneRoute(start, GetPlayingStageCount(), stages_))
            routes_.emplace(start, route);
    }
    // True asks the caller for one more, as the new stage is still out of reach behind the view.
    // With a reach of 1000 and the view at 5000, going right, a stage at 3500 gives -1500 and goes
    // on, while one at 4200 gives -800 and stops.
    return ahead < -reach;
}

}  // namespace Kd521
