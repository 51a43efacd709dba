/*
 * Turns an area's stage and route entries into scene objects below two locators. Stages come from
 * one common prefab, are initialised from their entry, and then get their look from how their
 * number compares with the standard stage. Routes are built afterwards: they look up both of their
 * ends among the finished stages and leave their two control points in the stage where they begin.
 * The factory keeps no list of what it has built, so callers hold the returned maps. Each call
 * takes the playing stage anew, and stages and routes agree only when both were given the same
 * one.
 */
#include "lobby/map/MapFactoryNormalArea.h"

#include "app/resource/ResourceManager.h"
#include "core/MathUtil.h"
#include "data/Work.h"
#include "data/lobby/WorkSlotLobby.h"
#include "data/mission/SlotStageDataManager.h"
#include "engine/World.h"
#include "engine/motion/Animator.h"
#include "engine/motion/ParticleSystem.h"
#include "engine/ui/BoxCollider.h"
#include "engine/ui/Sprite.h"
#include "lobby/map/UIMoveAreaButton.h"
#include "mission/UIMissionButton.h"
#include "social/UI_UserIcon.h"

namespace Kd521 {

using Kind = StageSymbol::SymbolKind;

// ---- Stages

MapFactoryNormalArea::Stages MapFactoryNormalArea::CreateStages(std::int32_t startIndex,
                                                                std::int32_t endIndex,
                                                                std::int32_t playingStage) const {
    // Indexes count from 0 and the end is exclusive, while keys are stage numbers. A start of -2
    // and an end of 3 give stages 1, 2 and 3. Limits beyond the area are cut off here, so the
    // clamp in CreateOneStage never yields the same stage twice.
    Stages stages;
    const auto count = static_cast<std::int32_t>(area_.stageData().size());
    for (std::int32_t i = std::max(startIndex, 0); i < std::min(endIndex, count); ++i) {
        if (auto stage = CreateOneStage(i + 1, playingStage)) stages.emplace(i + 1, std::move(stage));
    }
    return stages;
}

Ref<StageRouteData> MapFactoryNormalArea::CreateOneStage(std::int32_t stageNum,
                                                         std::int32_t playingStage) const {
    const auto entries = area_.stageData();
    if (entries.empty()) return nullptr;
    // A number outside the area gives the nearest stage instead of none: 0 becomes 1, and 60
    // becomes 50 in an area of 50. The result may thus bear another number than the one asked for.
    stageNum = std::clamp(stageNum, 1, static_cast<std::int32_t>(entries.size()));
    const DicStageDataParam entry = entries[static_cast<std::size_t>(stageNum - 1)];
    const ObjectRef object = ResourceManager::CreateObject(LobbyMapConstant::StageSymbolPath, stageLocator_);
    const auto stage = SafeGetComponent<StageRouteData>(object);
    if (!stage) return nullptr;
    object->SetPosition({entry.GetLocalPosition(), 0});
    if (ground_) ShowCopy(*ground_, object);
    // Init has to come before SetStageState, which reads the kind, number and ID stored here. An
    // entry without an ID of its own gets one made from the map and the stage number.
    stage->Init(entry, stageNum,
                entry.stageID().empty() ? SlotStageDataManager::GetStageID(area_.lobbyMapID(), stageNum)
                                        : entry.stageID());
    SetStageState(*stage, playingStage);
    if (entry.sym() == Kind::MOVE)
        SafeSetActive(SafeFindChildren(object, LobbyMapConstant::ComingSoonSprite), true);
    return stage;
}

// ---- How far the player is

bool MapFactoryNormalArea::HasState(Kind kind, std::int32_t stageNum) const {
    // A MOVE stage at the very end of the area has no state: it gets no animation, button or
    // particles from here. Any other MOVE stage is treated like a stage that can be played.
    const bool isEnd = stageNum == static_cast<std::int32_t>(area_.stageData().size());
    return kind != Kind::NONE && (kind != Kind::MOVE || !isEnd);
}

std::int32_t MapFactoryNormalArea::StandardStage(std::int32_t playingStage) const {
    // The last stage that still counts as uncleared for the look of the map. With playing stage 8
    // this is 8, but 7 if a stage was just cleared, so that stage 7 still looks open until the
    // celebration.
    return Work::slotLobby()->IsClearStage(area_.lobbyMapID()) ? playingStage - 1 : playingStage;
}

void MapFactoryNormalArea::SetStageState(StageRouteData& stage, std::int32_t playingStage) const {
    const Kind kind = stage.symbolKind();
    if (!HasState(kind, stage.stageNum())) return;
    const std::int32_t standard = StandardStage(playingStage);
    // Challenges are open however far the player is. With a standard stage of 8, stage 8 is open,
    // stage 9 gets at most its new-slot particle, and stage 7 is shown as cleared unless its kind
    // or a possible replay keeps it open.
    if (kind == Kind::CHALLENGE || stage.stageNum() == standard) return SetPlayableState(stage);
    if (stage.stageNum() > standard) return stage.CreateNewSlotParticle();
    const bool staysOpen = kind == Kind::MOVE || kind == Kind::EXTRA ||
                           SlotStageDataManager::CanReplay(area_.lobbyMapID(), stage.stageID());
    if (staysOpen)
        SetPlayableState(stage);
    else
        SetClearState(stage);
}

void MapFactoryNormalArea::SetPlayableState(StageRouteData& stage) const {
    const auto animator = stage.GetComponentInChildren<Animator>(true);
    if (!animator) return;
    animator->Play(LobbyMapConstant::StageUnlockAnimation);
    // The button belongs on the object with the collider. A stage without a collider still gets
    // its animation, but nothing to press.
    if (const auto collider = animator->GetComponentInChildren<BoxCollider>(true)) {
        SetMissionButton(stage, &collider->object());
    }
    stage.CreateStageParticle();
    stage.CreateNewSlotParticle();
}

void MapFactoryNormalArea::SetClearState(StageRouteData& stage) {
    if (const auto animator = stage.GetComponentInChildren<Animator>(true)) {
        animator->Play(LobbyMapConstant::StageClearAnimation);
    }
    // The mission button sits on the collider's object, so taking the collider away keeps a
    // cleared stage from being played again.
    if (const auto collider = stage.GetComponentInChildren<BoxCollider>(true)) collider->Destroy();
}

void MapFactoryNormalArea::SetMissionButton(StageRouteData& stage, const ObjectRef& button) const {
    if (stage.symbolKind() == Kind::MOVE) {
        // Components are reused if they exist, so setting a button twice does not add a second
        // one.
        const auto move = button->GetOrAddComponent<UIMoveAreaButton>();
        return move->Setting(&stage.object(), stage.stageNum() == LobbyMapConstant::AreaLastStage ? 1 : 0);
    }
    button->GetOrAddComponent<UIMissionButton>()->SetStageID(stage.stageID());
}

// ---- Routes

MapFactoryNormalArea::Routes MapFactoryNormalArea::CreateRoutes(std::int32_t startIndex,
                                                                std::int32_t endIndex,
                                                                std::int32_t playingStage,
                                                                const Stages& stages) const {
    Routes routes;
    const auto count = static_cast<std::int32_t>(area_.routeData().size());
    // Here k is the number of the stage where a route begins, not an index. Hence the limit of
    // count + 1: with 30 routes the last k is 30. A k of 0 yields nothing, as no stage has that
    // number.
    for (std::int32_t k = std::max(startIndex, 0); k < std::min(endIndex, count + 1); ++k) {
        if (const ObjectRef route = CreateOneRoute(k, playingStage, stages)) routes.emplace(k, route);
    }
    return routes;
}

ObjectRef MapFactoryNormalArea::CreateOneRoute(std::int32_t stageNum, std::int32_t playingStage,
                                               const Stages& stages) const {
    const auto from = stages.find(stageNum), to = stages.find(stageNum + 1);
    const auto ways = area_.routeData();
    if (from == stages.end() || to == stages.end() || from->second->symbolKind() == Kind::NONE)
        return nullptr;
    if (stageNum < 1 || static_cast<std::size_t>(stageNum) > ways.size()) return nullptr;
    StageRouteData& cur = *from->second;
    const StageRouteData& next = *to->second;

    auto& world = World::current();
    const ObjectRef route =
        world.Create(fmt::format("r{}_{}", cur.stageName(), next.stageName()), routeLocator_.get());
    // Route entries count from 0, so the way from stage 1 to stage 2 is entry 0.
    const DicRouteDataParam way = ways[static_cast<std::size_t>(stageNum - 1)];
    for (std::int32_t i = 0; i < 2; ++i) {
        const ObjectRef point = world.Create(fmt::format("c{}", i), route.get());
        point->SetPosition({way.GetCP(i), 0});
        // The curve below reads cp0Pos and cp1Pos from the stage, so both points must be set
        // first. They lie below the route.
        cur.setCP(i, point);
    }

    // Stages and dots have different parents, so the curve is worked out in world positions.
    const Vec3 start = cur.object().worldPosition(), end = next.object().worldPosition();
    const std::int32_t count = cur.GetDivCount(next);
    const Color color = RouteColor(cur, next, playingStage);
    // The last dot of a route lies on the next stage, so each later route leaves out its first
    // one; only stage 1 has no route before it. With a count of 5, stage 1 gets six dots and other
    // stages get five.
    for (std::int32_t i = stageNum == 1 ? 0 : 1; i <= count; ++i) {
        const ObjectRef dot = ResourceManager::CreateObject(LobbyMapConstant::RouteCirclePath, route);
        if (!dot) break;
        if (const auto sprite = dot->GetComponentInChildren<Sprite>()) sprite->SetColor(color);
        dot->SetTag("root");
        // Neighbours closer than one step have a count of 0. The share is then 0 instead of a
        // division by zero, which only stage 1 reaches, with a single dot.
        const float share = count == 0 ? 0 : static_cast<float>(i) / static_cast<float>(count);
        const float t = MathUtil::CalcT(start, cur.cp0Pos(), cur.cp1Pos(), end, std::max(count, 1), share);
        dot->SetWorldPosition(MathUtil::GetPointAtTime(start, cur.cp0Pos(), cur.cp1Pos(), end, t));
    }
    return route;
}

Color MapFactoryNormalArea::RouteColor(const StageRouteData& from, const StageRouteData& to,
                                       std::int32_t playingStage) const {
    // NoRouteColor has an alpha of 0: the dots exist but cannot be seen. The order of the checks
    // matters, since a way to an EXTRA stage is hidden only until the stage before it counts as
    // cleared. With a standard stage of 7, the way from 6 to 7 is cleared and the one from 7 to 8
    // is not.
    if (from.symbolKind() == Kind::CHALLENGE || to.symbolKind() == Kind::CHALLENGE)
        return LobbyMapConstant::NoRouteColor;
    if (from.stageNum() < StandardStage(playingStage)) return LobbyMapConstant::ClearedRouteColor;
    return to.symbolKind() == Kind::EXTRA ? LobbyMapConstant::NoRouteColor
                                          : LobbyMapConstant::FutureRouteColor;
}

// ---- Players and pictures

ObjectRef MapFactoryNormalArea::CreateUserIcon(const StageRouteData& stage, const StandingPlayer& player,
                                               std::int32_t playersBefore) {
    constexpr Vec3 PLACE{17, -115, 0}, BESIDE_THE_CARD{-94, -80, 0}, NEXT_NAME{-10, 42, 0};
    constexpr std::int32_t SIZE = 64, LAYERS = 4;
    const ObjectRef icon = ResourceManager::CreateObject(LobbyMapConstant::UserIconPath, &stage.object());
    if (!icon) return nullptr;
    icon->SetName("userIcon");
    // Beside the card of a NEW stage the icon lands at -77, -195.
    icon->SetPosition(stage.symbolKind() == Kind::NEW ? PLACE + BESIDE_THE_CARD : PLACE);
    if (const auto face = icon->GetComponent<UI_UserIcon>())
        face->InitFB(player.facebookID, player.name, SIZE, SIZE);
    for (const auto& part : icon->GetComponentsInChildren<Widget>(true)) {
        // Each icon is moved down by four depths per player in front of it, so the third one lies
        // 8 lower. An icon that spans more than four depths would mix with its neighbour.
        part->SetDepth(part->depth() - LAYERS * playersBefore);
    }
    // The names stand above each other, so that all can be read, and cover no more of the map than they need.
    if (const ObjectRef plate = icon->FindBelow("plate")) {
        constexpr float MARGIN = 8;
        // The second name is shifted by -10, 42 and the third by -20, 84.
        plate->SetPosition(plate->position() + NEXT_NAME * static_cast<float>(playersBefore));
        const auto panel = plate->GetComponent<Sprite>();
        const auto name = plate->GetComponentInChildren<Label>(true);
        // The label is measured only after InitFB was given the name. A printed width of 100 makes
        // a plate 116 wide; its height stays.
        if (panel && name) panel->SetSize({name->printedSize().x + 2 * MARGIN, panel->size().y});
    }
    return icon;
}

void MapFactoryNormalArea::SetAllParticalSortingLayer(std::string_view layer, const SceneObject& object) {
    for (const auto& particles : object.GetComponentsInChildren<ParticleSystem>(true)) {
        particles->SetSortingLayer(std::string(layer));
    }
}

ObjectRef MapFactoryNormalArea::CreatePicture(const std::string& name, const ObjectRef& locator) const {
    if (name.empty() || !locator) return nullptr;
    // Each map has its own folder of pictures, named after its ID.
    return ResourceManager::CreateObject(
        fmt::format("{}{}/{}.prefab", LobbyMapConstant::BackgroundPath, area_.lobbyMapID(), name), locator);
}

ObjectRef MapFactoryNormalArea::CreateBackgroundPrefab(const ObjectRef& locator) const {
    return CreatePicture(area_.background(), locator);
}
ObjectRef MapFactoryNormalArea::CreateForegroundPrefab(const ObjectRef& locator) const {
    return CreatePicture(area_.foreground(), locator);
}

}  // namespace Kd521
