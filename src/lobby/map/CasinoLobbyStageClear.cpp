// The player comes back from a stage that was cleared: it is marked, the way lights up, the next one opens.
#include "app/sound/SoundManager.h"
#include "core/SoundNames.h"
#include "data/Work.h"
#include "data/info/UpdateInfoDataManager.h"
#include "data/info/WorkLobbyInfoWindow.h"
#include "data/lobby/WorkSlotLobby.h"
#include "data/mission/WorkTutorial.h"
#include "data/player/WorkUserInfo.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "engine/motion/Animator.h"
#include "engine/ui/Sprite.h"
#include "lobby/map/CasinoLobbyStageMap.h"
#include "ui/dialog/info/InfoWindowManager.h"
#include "ui/dialog/info/NoticeGameManager.h"
#include "ui/widget/motion/WidgetTime.h"

namespace Kd521 {

namespace {

constexpr float ROUTE_MAKE_INTERVAL = 0.2F;  // seconds, like all times here

}  // namespace

std::vector<Ref<Sprite>> CasinoLobbyStageMap::GetNextStageRouteCircles() const {
    const auto route = routes_.find(GetClearStageCount());
    if (route == routes_.end()) return {};
    std::vector<Ref<Sprite>> circles;
    for (const auto& dot : route->second->children()) {
        if (const auto sprite = dot->GetComponentInChildren<Sprite>(true)) circles.push_back(sprite);
    }
    return circles;
}

void CasinoLobbyStageMap::StageClear() {
    const auto cleared = GetStage(GetClearStageCount()), next = GetStage(GetPlayingStageCount());
    if (!cleared || !next) {
        Work::slotLobby()->set_isClearStage(false);
        return EnableMap();
    }
    NoticeGameManager::set_isEnabled(false);
    ShowPlace(cleared->object().position().x);
    if (!Work::lobby()->isEventMap() && cleared->symbolKind() == StageSymbol::SymbolKind::NEW)
        cleared->SetLabelActive(false);
    cleared->RemoveNewSlotParticle();
    // If the button were only switched off, it would work again as soon as the map does.
    if (const auto button = cleared->GetComponentInChildren<BoxCollider>(true)) button->Destroy();
    SetScrollable(false);
    cameraSeconds_ = 0;
    SoundManager::Play(SEName::MapIcon01);
    Work::slotStageInfo()->SetNextStageDic();
    step_ = ScrollMapStep::NEXT_STAGE;
    clearStep_ = StageClearSubStep::CLEAR;
}

void CasinoLobbyStageMap::UpdateNextStage() {
    switch (clearStep_) {
        case StageClearSubStep::CLEAR:
            if (!stageClearCor_.running()) stageClearCor_ = StartRoutine(ClearAnimCoroutine());
            break;
        case StageClearSubStep::MOVE_CAMERA:
            if (!stageClearCor_.running()) stageClearCor_ = StartRoutine(CreateRouteCoroutine());
            MoveCamera();
            break;
        case StageClearSubStep::OPEN_NEXT_STAGE:
            if (const auto next = GetStage(GetPlayingStageCount())) ShowPlace(next->object().position().x);
            if (IsNextStageOpen()) HandBack();
            break;
        case StageClearSubStep::NONE:
            break;
    }
}

// To the next stage, in the time in which the way there lights up.
void CasinoLobbyStageMap::MoveCamera() {
    const auto cleared = GetStage(GetClearStageCount()), next = GetStage(GetPlayingStageCount());
    const auto dots = static_cast<float>(GetNextStageRouteCircles().size());
    if (!cleared || !next || dots == 0) return;
    cameraSeconds_ += UnscaledDeltaTime();
    const float share = std::min(cameraSeconds_ / (dots * ROUTE_MAKE_INTERVAL), 1.F);
    ShowPlace(glm::mix(cleared->object().position().x, next->object().position().x, share));
}

Routine CasinoLobbyStageMap::ClearAnimCoroutine() {
    constexpr float UNTIL_IT_IS_SEEN = 0.2F, CELEBRATION = 2.8F;
    co_await RealSeconds(UNTIL_IT_IS_SEEN);
    if (const auto cleared = GetStage(GetClearStageCount())) {
        if (const auto animator = cleared->GetComponentInChildren<Animator>(true))
            animator->SetTrigger("clear");
        cleared->RemoveStageParticle();
    }
    co_await RealSeconds(CELEBRATION);
    if (GetPlayingStageCount() == allStageCount()) co_await CelebrateAllMissions();
    clearStep_ = StageClearSubStep::MOVE_CAMERA;
}

Routine CasinoLobbyStageMap::CreateRouteCoroutine() {
    for (const auto& dot : GetNextStageRouteCircles()) {
        co_await RealSeconds(ROUTE_MAKE_INTERVAL);
        if (dot) dot->SetColor(LobbyMapConstant::ClearedRouteColor);
    }
    UnlockStage();
    NoticeGameManager::set_isEnabled(true);
    clearStep_ = StageClearSubStep::OPEN_NEXT_STAGE;
}

void CasinoLobbyStageMap::UnlockStage() {
    Work::slotLobby()->set_isClearStage(false);
    // The map has one more stage than the quest counts: it opens with the next visit.
    if (!Work::lobby()->isEventMap() && GetClearStageCount() == allStageCount()) return EnableMap();
    const auto next = GetStage(GetPlayingStageCount());
    const auto animator = next ? next->GetComponentInChildren<Animator>(true) : nullptr;
    if (!animator) return EnableMap();  // the end of the map
    animator->SetTrigger("unlock");
    SoundManager::Play(SEName::MapIcon02);
    next->CreateStageParticle();
    if (const auto button = next->GetComponentInChildren<BoxCollider>(true)) {
        factory_->SetMissionButton(*next, &button->object());
    }
}

bool CasinoLobbyStageMap::IsNextStageOpen() const {
    const auto next = GetStage(GetPlayingStageCount());
    const auto animator = next ? next->GetComponentInChildren<Animator>(true) : nullptr;
    return !animator || animator->IsIn(LobbyMapConstant::StageUnlockAnimation);
}

// New players are shown the next stage: at once in the tutorial, later after what greets them.
void CasinoLobbyStageMap::HandBack() {
    if (!Work::tutorial()->IsStageGuideTutorial()) {
        if (IsInfoOver()) EnableMap();
    } else if (GetClearStageCount() < Work::tutorial()->tutorialStageCount()) {
        DisplayGuideIfNeeded();
    } else if (IsInfoOver()) {
        step_ = ScrollMapStep::NOMAL;
    }
}

// Whether all windows that greet the player have been seen.
bool CasinoLobbyStageMap::IsInfoOver() {
    const auto& queue = Work::lobbyInfo()->infoWindowManager();
    return UpdateInfoDataManager::IsComplete() && (!queue || queue->isComplete());
}

}  // namespace Kd521
