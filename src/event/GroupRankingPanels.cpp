/*
 * Chooses the ranking panels to copy when the scene starts and keeps the copied ones in step with
 * the play. GroupRankingPanelInitializer judges the kind of play once in OnStart; the two panel
 * classes judge it again in Init and switch their object off if it does not fit. After that, each
 * panel is rebuilt on a signal of its own: a flag in the ranking data, or the player's entry into
 * a group. The tab handler sorts the event's tabs by ranking type and enables those that suit the
 * running mission.
 */
#include "event/GroupRankingPanels.h"

#include "data/GameDataManager.h"
#include "data/Work.h"
#include "data/event/WorkDailyGroupRanking.h"
#include "data/event/WorkEventGroupRanking.h"
#include "data/event/WorkQuickTournament.h"
#include "data/event/WorkStageEvent.h"
#include "data/lobby/WorkSceneLobby.h"
#include "data/mission/WorkTutorial.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "engine/FieldReader.h"
#include "engine/Reactive.h"

namespace Kd521 {

REGISTER_COMPONENT(GroupRankingPanelInitializer)
REGISTER_COMPONENT(UIShortGroupRankingPanel)
REGISTER_COMPONENT(UIEventGroupRankingPanel)
REGISTER_COMPONENT(UIEventGroupRankingTabHandler)

namespace {

// This is not the opposite of IsOrdinaryPlay. On the event map without an event to display, or in
// a tutorial off that map, both are false and no panel is added.
bool IsEventPlay() {
    return Work::slotStageInfo()->isMissionPlayMode() && Work::lobby()->isEventMap() &&
           !Work::stageEvent()->GetValidDisplayParam().isEmpty();
}
bool IsOrdinaryPlay() {
    return !Work::lobby()->isEventMap() && !Work::tutorial()->IsTutorial();
}

}  // namespace

void GroupRankingPanelInitializer::OnStart() {
    const auto add = [this](const ObjectRef& panel) {
        if (panel) AddCopy(*panel, &object());
    };
    const bool hasTournament = WorkQuickTournament::IsEnableGameFlag();
    if (IsEventPlay()) add(eventGroupRankingPanel_);
    if (hasTournament && IsOrdinaryPlay()) add(shortGroupRankingPanel_);
    if (!hasTournament && IsOrdinaryPlay()) add(onlyDailyGroupRankingPanel_);
}

// ---- The day and the tournament

void UIShortGroupRankingPanel::Init() {
    if (!alive()) return;
    if (!IsOrdinaryPlay()) return object().SetActive(false);
    AbstractUIGroupRankingPanel::Init();
}

void UIShortGroupRankingPanel::FrameUpdate() {
    if (!Work::ranking() || !Work::ranking()->canResetUI) return;
    RecreateRankingUI();
    // The flag is a request for one rebuild. Left standing, it would rebuild the panel in every
    // frame.
    Work::ranking()->canResetUI = false;
}

// ---- Events

void UIEventGroupRankingPanel::Init() {
    if (!alive()) return;
    if (!IsEventPlay()) return object().SetActive(false);
    // The id is stored before the base Init, because the condition in InitObserver asks for the
    // group of this very event.
    eventID_ = Work::stageEvent()->GetValidDisplayParam().eventID();
    AbstractUIGroupRankingPanel::Init();
}

void UIEventGroupRankingPanel::RecreateRankingUI() {
    if (tabHandler_) tabHandler_->SetEnable(false);
    AbstractUIGroupRankingPanel::RecreateRankingUI();
}

void UIEventGroupRankingPanel::InitObserver() {
    constexpr bool SKIP_FIRST = true;
    const auto isGrouped = [this] {
        return Work::eventGroupRanking() && Work::eventGroupRanking()->IsGrouped(eventID_);
    };
    Watch(*this, isGrouped, SKIP_FIRST).Subscribe([this](bool isNowGrouped) {
        if (isNowGrouped) RecreateRankingUI();
    });
}

void UIEventGroupRankingTabHandler::EnableFirstTab() {
    if (!Work::slotStageInfo()->isMissionPlayMode()) return;
    dic_.clear();
    for (const auto& tab : tabList()) {
        const auto view = Cast<UIEventGroupRankingListView>(tab->view());
        // The first tab of a type wins; later tabs of that type and tabs with another kind of view
        // stay out of the dictionary, so InitTabView does not touch them.
        if (view && !dic_.contains(view->rankingType())) dic_[view->rankingType()] = tab;
    }
    InitTabView();
}

void UIEventGroupRankingTabHandler::InitTabView() {
    const auto& stage = Work::slotStageInfo();
    const bool isForItems = stage->IsItemSymbolCollectMission() || stage->IsDestroyBossMission();
    for (const auto& [type, tab] : dic_) {
        // In an item or boss mission isForItems is true, so ItemCollect (true == true) is enabled
        // and another type (false == true) is disabled. In other missions it is the reverse.
        if ((type == StageEventRankingType::ItemCollect) == isForItems)
            tab->EnableView();
        else
            tab->DisableView();
    }
}

void UIEventGroupRankingTabHandler::ResetTabView() {
    // The loop runs over a copy, so a change to the tab list during a reset cannot upset it. Every
    // view is enabled for its reset, and InitTabView then restores the choice.
    for (const auto& tab : std::vector(tabList())) {
        if (!tab->view()) continue;
        tab->view()->set_isEnabled(true);
        tab->view()->ResetView();
    }
    InitTabView();
}

}  // namespace Kd521
