/*
 * Keeps the finished events, the one being looked at, and the rankings already received for them.
 * The owner sets currentIndex and currentGroupType and then calls CreateRankingView, which shows a
 * stored ranking or asks the server through Ask. An answer is stored under its event and group
 * type, and is shown only if both are still selected. The item and payout lists are filled one
 * after the other and share one set of notices.
 */
#include "event/RankingHistoryModel.h"

#include "event/EventTitle.h"
#include "net/GameConnectionManager.h"
#include "net/GameResponseParam.h"

namespace Kd521 {

using Type = StageEventRankingType::ID;
using Scope = RankingGroupType::ID;

RankingHistoryModel::RankingHistoryModel(const JsonList<StageEventParam>& events, List itemRanking,
                                         Decoration itemDecoration, List payoutRanking,
                                         Decoration payoutDecoration, Scope groupType,
                                         Notices noRankingLabels, std::int32_t sortOrder)
    : currentGroupType(groupType),
      itemRanking_(std::move(itemRanking)),
      payoutRanking_(std::move(payoutRanking)),
      itemDecoration_(std::move(itemDecoration)),
      payoutDecoration_(std::move(payoutDecoration)),
      noRankingLabels_(std::move(noRankingLabels)),
      sortOrder_(sortOrder) {
    for (const StageEventParam event : events) {
        if (!event.IsInValidTerm()) eventList_.push_back(event);
    }
    // With three finished events this gives 2, the last one. With none it gives -1, which
    // CreateRankingView never uses as an index because it returns first.
    currentIndex = static_cast<std::int32_t>(eventList_.size()) - 1;
}

std::vector<std::string> RankingHistoryModel::EventNames() const {
    std::vector<std::string> names;
    for (const StageEventParam& event : eventList_)
        names.push_back(EventTitle(event.eventID(), event.eventTitleTextID()));
    return names;
}

// ---- The event that is looked at

void RankingHistoryModel::CreateRankingView() {
    itemRanking_->RemoveContents();
    payoutRanking_->RemoveContents();
    if (eventList_.empty()) return SetActiveNoRankingLabels(true, NOT_HOLD);

    // The index is public and may lie outside the list: with three events, 7 becomes 2. The check
    // for an empty list must stay above, since std::clamp needs an upper bound that is not below
    // the lower one.
    currentIndex = std::clamp(currentIndex, 0, static_cast<std::int32_t>(eventList_.size()) - 1);
    const StageEventParam& event = eventList_[static_cast<std::size_t>(currentIndex)];
    if (event.isEmpty()) return;
    if (itemDecoration_) itemDecoration_->SetDecoration(event, Type::ITEM_COLLECT, Scope::WORLD);
    if (payoutDecoration_) payoutDecoration_->SetDecoration(event, Type::TOTAL_PAYOUT, Scope::WORLD);
    SetActiveNoRankingLabels(false);

    // An event held only among groups has no world ranking, so both lists are emptied without
    // asking the server.
    if (event.isGroupOnly() && currentGroupType == Scope::WORLD) {
        SetRankingListParam(itemRanking_, nullptr, NOT_HOLD);
        return SetRankingListParam(payoutRanking_, nullptr, NOT_HOLD);
    }
    const Key key(event.eventID(), currentGroupType);
    const auto known = std::ranges::find(rankings_, key, [](const auto& entry) { return entry.first; });
    known == rankings_.end() ? Ask(key) : Show(known->second);
}

// When the answer comes, the window may have closed, or the player may look at another ranking.
void RankingHistoryModel::Ask(const Key& key) {
    GameConnectionManager::GetEventRanking(
        key.first, RankingGroupType::ID_TO_NAME(key.second),
        [model = weak_from_this(), key](const GameResponseParam& answer) {
            const auto self = model.lock();
            if (!self || !self->itemRanking_ || !self->payoutRanking_) return;
            const auto rankings = answer.result<LeaderBoardResponseParam>();
            if (!rankings) return;
            // The answer is stored before the check whether it is still wanted, so a player who
            // comes back to this ranking gets it without another request.
            self->rankings_.emplace_back(key, rankings);
            const bool isShown =
                self->eventList_[static_cast<std::size_t>(self->currentIndex)].eventID() == key.first &&
                self->currentGroupType == key.second;
            if (isShown) self->Show(rankings);
        });
}

void RankingHistoryModel::Show(const LeaderBoardResponseParam& rankings) {
    SetRankingListParam(itemRanking_, rankings.itemCollectRanking(), NOT_PARTICIPATING);
    // Swapping these two calls would let the item list decide on the shared notices instead of the
    // payout list.
    SetRankingListParam(payoutRanking_, rankings.payoutRanking(), NOT_PARTICIPATING);
}

void RankingHistoryModel::SetRankingListParam(const List& list, const JsonConverter& source,
                                              const std::string& noRankingMessageID) {
    const bool isThere = source && !source.isEmpty();
    const ScoreRankingListParam ranking = isThere ? ScoreRankingListParam(source) : ScoreRankingListParam();
    if (isThere && ranking.entrants()) {
        list->SetDataList(ranking.entrants(), true, sortOrder_);
        return SetActiveNoRankingLabels(false);
    }
    list->SetDataList({}, true);
    // A world ranking that came without entrants counts as not held, whatever message the caller
    // passed. The caller's message is used for a group ranking, or when there is no source at all.
    const bool isWorld = isThere && currentGroupType == Scope::WORLD;
    SetActiveNoRankingLabels(true, isWorld ? NOT_HOLD : noRankingMessageID);
}

void RankingHistoryModel::SetActiveNoRankingLabels(bool active, const std::string& messageID) {
    for (const auto& label : noRankingLabels_) {
        label->object().SetActive(active);
        // An empty id leaves the label's text alone, which is enough when the labels are only
        // being hidden.
        if (!messageID.empty()) label->SetMessageToUILabel(messageID, MsgType::ID::MSG_TYPE_GAME);
    }
}

}  // namespace Kd521
