#include "data/event/RankingRecords.h"

#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/event/WorkRankUser.h"
#include "data/player/WorkUserInfo.h"

namespace Kd521 {

UserDataParam GroupRankingUserParam::user() const {
    if (const UserDataParam sent = Get<UserDataParam>("user")) return sent;
    UserDataParam made = UserDataParam::GetNewAccountParam();
    made.core().set_name(name());
    made.set_fbID(facebookID());
    made.set_searchID(searchID());
    return made;
}

bool GroupRankingListParam::IsInTerm() const {
    const std::int64_t now = TimeUtil::utcTicks();
    // On the very tick of the end this is still true and IsEnded() still false, so the two never
    // overlap.
    return TimeUtil::ToDateTime100Nano(start()) <= now && now <= TimeUtil::ToDateTime100Nano(end());
}
bool GroupRankingListParam::IsEnded() const {
    return TimeUtil::utcTicks() > TimeUtil::ToDateTime100Nano(end());
}

JsonConverter LeaderBoardResponseParam::Find(StageEventRankingType::ID type) const {
    for (const JsonConverter list : groupRankingList()) {
        if (list.SafeGetEnumValue("rankingType", StageEventRankingType::ID::NULL_) == type) return list;
    }
    return nullptr;
}

Ref<WorkRankUser> QuickTournamentResultParam::GetPlayer() const {
    // Ranks count from 1, so rank 3 reads users()[2]; zero and negative ranks both become place 0
    // and give none.
    const auto place = static_cast<std::size_t>(std::max(rank(), 0));
    if (place < 1 || place > users().size() || !Work::userInfo()) return nullptr;
    const WorkUserInfo& own = *Work::userInfo();
    return WorkRankUser::Create(MsgManager::GetFirstName(own.UserName()),
                                users()[place - 1].Get<std::int64_t>("payout"), rank(), own.facebookID(),
                                own.searchID(), own.favoriteCardID());
}

}  // namespace Kd521
