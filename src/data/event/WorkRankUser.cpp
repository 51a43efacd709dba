/*
 * Fills single ranking entries from the server's records and keeps them together as a group.
 * Entries are shared by reference: the player and the sorted copies point to the same objects as
 * users, so a score or rank set through one is seen through the others. Taking scores does not
 * renew ranks, so Rank has to follow TakeScores.
 */
#include "data/event/WorkRankUser.h"

namespace Kd521 {

// ---- One entrant

Ref<WorkRankUser> WorkRankUser::Create(std::string name, std::int64_t score, std::int32_t rank,
                                       std::string facebookID, std::string searchID,
                                       std::string favoriteCardID) {
    const Ref<WorkRankUser> user = Create();
    user->SetFullName(std::move(name));
    user->SetRankScore(score);
    user->rank = rank;
    user->SetFacebookID(std::move(facebookID));
    user->SetSearchID(std::move(searchID));
    user->SetFavoriteCardID(std::move(favoriteCardID));
    return user;
}

void WorkRankUser::Init() {
    AbstractPlayerData::Init();
    connection = CONNECTION::NONE;
    rank = 0;
    SetRankScore(0);
    lastName_.clear();
}

void WorkRankUser::SetRankUserData(const GroupRankingUserParam& entrant, std::int32_t itsRank) {
    SetID(entrant.searchID(), entrant.facebookID());
    rank = itsRank;
    SetRankScore(entrant.score());
    SetFavoriteCardID(entrant.favoriteCardID());
    // An entrant without core data keeps the names set before.
    if (const UserCoreDataParam core = entrant.user().core()) {
        SetName(core.name());
        SetLastName(core.name());
    }
}

void WorkRankUser::SetLastName(const std::string& name) {
    lastName_ = FirstWord(name, LAST_NAME_MAX);
}
void WorkRankUser::SetLastLoginTime100Nano(std::int64_t ticks) {
    SetLastLoginTicks(ticks);
}

RankingRewardParamData WorkRankUser::rankingRewardData() const {
    return RankingRewardDataManager::GetRankingRewardParam(RankingRewardDataManager::DAILY, rank);
}

void WorkRankUser::set_isGameFriend(bool isFriend) {
    const auto level = static_cast<std::int32_t>(connection);
    // isGameFriend() holds for every value above NONE, so setting it to true changes something
    // only from NONE, which becomes GAME.
    if (isFriend != isGameFriend()) connection = static_cast<CONNECTION>(isFriend ? 1 : level - 1);
}
// The Facebook part counts 2: GAME (1) becomes GAME_AND_FACEBOOK (3) and goes back to 1. The
// comparison keeps a repeated call from adding or subtracting twice.
void WorkRankUser::set_isFacebookFriend(bool isFriend) {
    const auto level = static_cast<std::int32_t>(connection);
    if (isFriend != isFacebookFriend())
        connection = static_cast<CONNECTION>(isFriend ? level + 2 : level - 2);
}

// ---- A group

Ref<WorkRankUser> RankGroup::Find(const std::string& searchID) const {
    const auto user =
        std::ranges::find_if(users, [&](const auto& one) { return one->searchID() == searchID; });
    return user == users.end() ? nullptr : *user;
}

// Does not look for duplicates; callers use Find first or start from an empty list. The ids are
// set before isMe() is asked.
void RankGroup::Add(const GroupRankingUserParam& entrant, std::int32_t rank) {
    const Ref<WorkRankUser> user = WorkRankUser::Create();
    user->SetRankUserData(entrant, rank);
    if (user->isMe()) player = user;
    users.push_back(user);
}

void RankGroup::CreateSorted(const Entrants& entrants) {
    users.clear();
    std::vector<GroupRankingUserParam> sorted;
    for (const GroupRankingUserParam entrant : entrants) sorted.push_back(entrant);
    // Stable, so equal scores keep the order of the entrants: 50, 90, 50 gives 90 rank 1, then the
    // two 50s ranks 2 and 3 as they came.
    std::ranges::stable_sort(sorted, std::greater(), &GroupRankingUserParam::score);
    for (const GroupRankingUserParam& entrant : sorted)
        Add(entrant, static_cast<std::int32_t>(users.size()) + 1);
}

void RankGroup::AddNew(const Entrants& entrants) {
    // Returning here leaves the ranks as they were, so a caller that changed scores ranks them
    // itself.
    if (users.size() >= entrants.size()) return;
    for (const GroupRankingUserParam entrant : entrants) {
        // The 1 is provisional; Rank() below replaces it.
        if (!Find(entrant.user().searchID())) Add(entrant, 1);
    }
    Rank();
}

// Entrants who are not in the group are passed over, and users missing from the entrants keep
// their old score.
void RankGroup::TakeScores(const Entrants& entrants, const std::string& ownID) {
    for (const GroupRankingUserParam entrant : entrants) {
        const Ref<WorkRankUser> user = Find(entrant.user().searchID());
        if (user && (ownID.empty() || user->searchID() != ownID)) user->SetRankScore(entrant.score());
    }
}

RankUsers RankGroup::Rank() const {
    // Sorting a copy leaves `users` in its order, which decides ties next time too. Scores 10, 30,
    // 30 in `users` get the ranks 3, 1, 2.
    RankUsers sorted = users;
    std::ranges::stable_sort(sorted, std::greater(), [](const auto& user) { return user->rankScore(); });
    for (std::size_t i = 0; i < sorted.size(); ++i) sorted[i]->rank = static_cast<std::int32_t>(i) + 1;
    return sorted;
}

}  // namespace Kd521
