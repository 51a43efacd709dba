/*
 * Keeps the group rankings of several stage events at once, by event id and then by ranking type.
 * UpdateRanking stores the whole answer for its event and builds or refreshes the list of each
 * ranking in it; AddPlayerScore counts on from there until the next answer. The other methods for
 * a single ranking go through Find, so a pair that is not known changes nothing and gives an empty
 * result. UpdateRanking and AddPlayerScore raise canUpdate, and OnUpdateUI lowers it.
 */
#include "data/event/WorkEventGroupRanking.h"

#include "data/Work.h"
#include "data/player/WorkUserInfo.h"

namespace Kd521 {

const WorkEventGroupRanking::Ranking* WorkEventGroupRanking::Find(const std::string& eventID,
                                                                  const std::string& rankingType) const {
    // Searching with find and not with [] keeps a question from creating an empty event or
    // ranking.
    const auto event = events_.find(eventID);
    if (event == events_.end()) return nullptr;
    const auto ranking = event->second.rankings.find(rankingType);
    return ranking == event->second.rankings.end() ? nullptr : &ranking->second;
}

// ---- Answers of the server

void WorkEventGroupRanking::UpdateRanking(const EventGroupRankingResponse& response,
                                          bool canUpdatePlayerScore, const std::function<void()>& callback) {
    if (!response || response.isEmpty()) return;
    Event& event = events_[response.eventID()];
    event.response = response;
    for (const GroupRankingListParam list : response.groupRankingList()) {
        if (response.eventID().empty() || list.rankingType().empty()) continue;  // nobody could ask for it
        Ranking& ranking = event.rankings[list.rankingType()];
        // Compared before param is replaced below, since afterwards both ids would be the same. If
        // the id under one type goes from 7 to 9, the list is built from scratch and not merged
        // with the old entrants.
        const bool isSameGroup = ranking.param && ranking.param.rankingID() == list.rankingID();
        ranking.param = list;
        const RankingKeyParameter key = GetRankingKeyParameter(response.eventID(), list.rankingType());
        if (ranking.group.users.empty() || !isSameGroup)  // the event can have come again meanwhile
            ranking.group.CreateSorted(list.entrants());
        else
            UpdateAllUsersScore(key, canUpdatePlayerScore, list.entrants());
        UpdateAllUsersRank(key);
        AddUsers(key, list.entrants());
        ranking.group.canUpdate = true;
    }
    if (callback) callback();
}

// ---- Between answers

void WorkEventGroupRanking::AddPlayerScore(const RankingKeyParameter& key, std::int64_t value) {
    // This check also covers the pointers below: it is true only if the ranking is known and has a
    // player, so neither can be null after it.
    if (!IsValidRanking(key.EventID, key.RankingType)) return;
    RankGroup& group = Find(key)->group;
    group.player->SetRankScore(SaturatedSum(group.player->rankScore(), value));
    group.Rank();
    group.canUpdate = true;
}

void WorkEventGroupRanking::AddUsers(const RankingKeyParameter& key, const Entrants& entrants) {
    if (Ranking* const ranking = Find(key)) ranking->group.AddNew(entrants);
}

void WorkEventGroupRanking::CreateWorkRankUser(const RankingKeyParameter& key,
                                               const GroupRankingUserParam& entrant) {
    Ranking* const ranking = Find(key);
    if (ranking && !ranking->group.Find(entrant.user().searchID())) ranking->group.Add(entrant, 1);
}

void WorkEventGroupRanking::UpdateAllUsersRank(const RankingKeyParameter& key) {
    if (const Ranking* const ranking = Find(key)) ranking->group.Rank();
}

void WorkEventGroupRanking::UpdateAllUsersScore(const RankingKeyParameter& key, bool canUpdatePlayerScore,
                                                const Entrants& entrants) {
    if (Ranking* const ranking = Find(key)) {
        // The id is that of the entrant whose local count stays; an empty one exempts nobody. It
        // comes from the user data, so it does not depend on the group having a player.
        ranking->group.TakeScores(entrants, canUpdatePlayerScore ? "" : Work::userInfo()->searchID());
    }
}

void WorkEventGroupRanking::SetPlayerFavoriteCard(const std::string& cardID) {
    for (auto& [eventID, event] : events_) {
        for (auto& [type, ranking] : event.rankings) {
            if (ranking.group.player) ranking.group.player->SetFavoriteCardID(cardID);
        }
    }
}

// ---- Questions

const RankUsers& WorkEventGroupRanking::GetWorkRankUserList(const std::string& eventID,
                                                            const std::string& rankingType) const {
    // The function returns a reference, so the empty answer has to outlive the call.
    static const RankUsers none;
    const Ranking* const ranking = Find(eventID, rankingType);
    return ranking ? ranking->group.users : none;
}

Ref<WorkRankUser> WorkEventGroupRanking::GetPlayer(const std::string& eventID,
                                                   const std::string& rankingType) const {
    const Ranking* const ranking = Find(eventID, rankingType);
    return ranking ? ranking->group.player : nullptr;
}

GroupRankingListParam WorkEventGroupRanking::GetGroupRankingParam(const std::string& eventID,
                                                                  const std::string& rankingType) const {
    const Ranking* const ranking = Find(eventID, rankingType);
    return ranking ? ranking->param : nullptr;
}

EventGroupRankingResponse WorkEventGroupRanking::GetEventGroupRankingResponse(
    const std::string& eventID) const {
    const auto event = events_.find(eventID);
    // UpdateRanking can store an answer under an empty id, and the first test keeps it from being
    // handed out.
    return eventID.empty() || event == events_.end() ? EventGroupRankingResponse() : event->second.response;
}

bool WorkEventGroupRanking::IsValidRanking(const std::string& eventID, const std::string& rankingType) const {
    // The player is looked up first, so an unknown ranking ends here. The end is turned from Unix
    // milliseconds into ticks for the comparison, and the moment of the end itself still counts.
    return GetPlayer(eventID, rankingType) && IsGrouped(eventID) &&
           TimeUtil::utcTicks() <= TimeUtil::ToDateTime100Nano(GetEndTime(eventID));
}

bool WorkEventGroupRanking::CanUpdateUI(const std::string& eventID, const std::string& rankingType) const {
    const Ranking* const ranking = Find(eventID, rankingType);
    return ranking && ranking->group.canUpdate;
}

}  // namespace Kd521
