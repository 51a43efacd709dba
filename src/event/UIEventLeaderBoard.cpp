/*
 * Opens the leader board of one event and fills its pages with rankings. CreateUI hands the event,
 * and rankings if the caller has them, to each page. A page first builds one list for each ranking
 * the event has in its group type, then fills the lists from the known rankings or from a server
 * answer. The name of a list is the link between the two steps: CreateLists sets it to the ranking
 * type, and ShowRankings looks for it.
 */
#include "event/UIEventLeaderBoard.h"

#include "core/MsgSetterForUILabel.h"
#include "data/Work.h"
#include "data/event/StageEventRankingDataManager.h"
#include "engine/FieldReader.h"
#include "event/RankingHistoryModel.h"
#include "event/UIEventRankingDecoration.h"
#include "net/GameConnectionManager.h"
#include "net/GameResponseParam.h"

namespace Kd521 {

REGISTER_COMPONENT(UILobbyEventRankingTabView)
REGISTER_COMPONENT(UIEventLeaderBoard)
REGISTER_COMPONENT(UIEventLeaderBoardButton)

void UIEventLeaderBoard::CreateUI(const StageEventParam& stageEvent, Callback<> onClose,
                                  const LeaderBoardResponseParam& known) {
    const auto window = UICommonWindow::CreateUI<UIEventLeaderBoard>(WINDOW_NAME, {.maskCollider = false},
                                                                     std::move(onClose));
    if (!window) return;
    window->stageEventParam = stageEvent;
    // InitView reads both values, so a page must have them before it is initialised. The loop runs
    // over a copy of the list of views.
    for (const auto& view : std::vector(window->views)) {
        view->stageEventParam = stageEvent;
        view->known = known;
    }
}

void UIEventLeaderBoardButton::OnClickButton() {
    if (!EventID().empty() && stageEventParam.IsInDisplayTerm())
        UIEventLeaderBoard::CreateUI(stageEventParam);
}

// ---- A page

void UILobbyEventRankingTabView::InitView() {
    UIView::InitView();
    if (groupType == RankingGroupType::ID::NULL_ || !Work::instance()) return;
    CreateLists();
    // Without a list there is nowhere to show an answer, so the server is not asked.
    if (lists_.empty()) return;
    if (known) return ShowRankings(known);
    const auto show = [page = Ref(this)](const GameResponseParam& answer) {
        const auto rankings = answer.result<LeaderBoardResponseParam>();
        // The page may have closed before the answer comes, so it is checked along with the
        // rankings.
        if (page && rankings) page->ShowRankings(rankings);
    };
    GameConnectionManager::GetEventRanking(stageEventParam.eventID(), RankingGroupType::ID_TO_NAME(groupType),
                                           show);
}

void UILobbyEventRankingTabView::CreateLists() {
    using enum StageEventRankingType::ID;
    const auto rows = StageEventRankingDataManager::GetStageEventRankingParamListFromEventID(
        stageEventParam.eventID(), groupType);
    for (const StageEventRankingParam& row : rows) {
        const StageEventRankingType::ID type = row.rankingType();
        // Only payout and item rankings have a form to copy; rows of another type are skipped and
        // get no list.
        const ObjectRef form = type == TOTAL_PAYOUT   ? payoutTopNForm
                               : type == ITEM_COLLECT ? itemTopNForm
                                                      : nullptr;
        if (!form) continue;
        const ObjectRef list = World::current().Copy(*form, locator.get());
        list->SetActive(true);
        // The name has to be the exact name of the type, because ShowRankings compares it with the
        // type in the answer.
        list->SetName(StageEventRankingType::ID_TO_NAME(type));
        if (const auto decoration = list->GetComponentInChildren<UIEventRankingDecoration>(true))
            decoration->SetDecoration(stageEventParam, type, groupType);
        lists_.emplace_back(list->name(), list->GetComponentInChildren<UIScoreTopNScrollView>(true));
    }
    // The forms serve only as patterns and are hidden once the copies are made, even if the event
    // has no rows. Each copy was switched on by itself above.
    for (const ObjectRef& form : {payoutTopNForm, itemTopNForm}) SafeSetActive(form, false);
}

// Each list keeps the order in which the server has ranked its players.
void UILobbyEventRankingTabView::ShowRankings(const LeaderBoardResponseParam& rankings) {
    const bool isGroup = groupType == RankingGroupType::ID::GROUP;
    const bool isEmpty = !rankings.groupRankingList() || rankings.groupRankingList().empty();
    if (notice) notice->SetActive(isEmpty);
    // While the event runs, an empty page keeps the notice's own text. Once it is over the player
    // can no longer join, so the text says that they did not take part.
    if (notice && isEmpty && !stageEventParam.IsInValidTerm())
        notice->GetComponent<MsgSetterForUILabel>()->SetMessageToUILabel(
            RankingHistoryModel::NOT_PARTICIPATING, MsgType::ID::MSG_TYPE_GAME);
    for (const auto& [type, list] : lists_) {
        if (!list) continue;
        // Empty data clears every list, and the loop below then has nothing to go through.
        // Otherwise a list changes only if the answer holds a ranking of its type.
        if (isEmpty) list->SetDataList({}, isGroup);
        for (const JsonConverter one : rankings.groupRankingList()) {
            const ScoreRankingListParam ranking(one);
            if (ranking.rankingType() == type) list->SetDataList(ranking.entrants(), isGroup);
        }
    }
}

}  // namespace Kd521
