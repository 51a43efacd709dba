/*
 * Takes the player's record out of server answers and spreads it over the game's data. SetUserInfo
 * is the widest way in: it keeps the profile fields here and hands the core part to SetCoreData,
 * which passes chips, gems, VIP points and levels on to the objects that own them. Many fields are
 * taken only when the answer fills them, so a partial answer leaves the known values alone.
 * Progress on all maps shares one dictionary, with the normal map under a key of its own.
 */
#include "data/player/WorkUserInfo.h"

#include "data/GameDataManager.h"
#include "data/GlobalValueManager.h"
#include "data/Work.h"
#include "data/event/WorkDailyGroupRanking.h"
#include "data/event/WorkEventGroupRanking.h"
#include "data/lobby/WorkSceneLobby.h"
#include "data/player/WhoPlays.h"
#include "data/player/WorkPlayer.h"
#include "data/social/FacebookManager.h"
#include "data/social/WorkFriendList.h"
#include "data/store/WorkChip.h"
#include "data/store/WorkExpVip.h"
#include "data/store/WorkGem.h"
#include "data/store/WorkPlayerLevel.h"
#include "data/store/WorkVipPoint.h"
#include "net/GameConnectionManager.h"

namespace Kd521 {

// Gives -1 both when the friend feature is off and when the record lacks the field, so that a real
// count of 0 stays distinct. SetUserInfo relies on this and passes on only counts from 0 up.
std::int32_t UserDataParam::friendCount() const {
    const bool hasFriends = GameDataManager::IsEnableGameFlag(GameParamType::ID::ENABLE_INGAME_FRIEND);
    return hasFriends && ContainsKey("friendCount") ? Get<std::int32_t>("friendCount") : -1;
}

// Gives the normal map its entry with stage 0, and takes the Facebook id only when the player uses
// such an account and the id is not empty.
void WorkUserInfo::Init() {
    stageProgressDic_[NORMAL_MAP] = 0;
    if (const std::string id = FacebookManager::facebookID();
        WhoPlays::IsFacebookAccountPlay() && !id.empty())
        facebookID_ = id;
}

// ---- What answers bring

void WorkUserInfo::SetUserInfo(const UserDataParam& user, bool canChangeVipRank) {
    if (!user) return;
    if (!user.searchID().empty()) searchID_ = user.searchID();
    if (!user.fbID().empty()) facebookID_ = user.fbID();
    if (user.lastLogin() != 0) lastLogin_ = user.lastLogin();
    SetFlag(user.flag());
    if (user.loginCount() != 0) loginCount_ = user.loginCount();
    if (user.created() != 0) createdDate_ = user.created();
    // While a new choice is on its way to the server, other answers still name the old card and machine.
    if (!GameConnectionManager::HasRequest(GameRequestCode::ID::SAVE_USER_EDITABLE_PROFILE_DATA)) {
        // The presence of the key decides here, so an empty card id in the answer is taken over
        // too, whereas an empty machine id is ignored. The setter is used so that the rankings
        // learn of the card as well.
        if (user.ContainsKey("favoriteCardID")) set_favoriteCardID(user.favoriteCardID());
        if (!user.favoriteSlotID().empty()) favoriteSlotID_ = user.favoriteSlotID();
    }
    SetStage(user.stage());
    SetCoreData(user.core(), canChangeVipRank);
    if (user.cards()) cards_ = user.cards();
    // An empty set of rewards does not replace the known one; for the cards above, only presence
    // is asked.
    if (user.cardRewards() && !user.cardRewards().isEmpty()) cardRewards_ = user.cardRewards();
    SetEventStage(user.eventStage());
    if (user.friendCount() >= 0) SetFriendCount(user.friendCount());
    if (!user.openedUpdateInfoIDs().empty()) openedUpdateInfoIDs_ = user.openedUpdateInfoIDs().ToVector();
}

void WorkUserInfo::SetCoreData(const UserCoreDataParam& core, bool canChangeRankUp) {
    if (!core) return;
    Work::chip()->SetChip(core.free(), core.purchased());
    Work::gem()->SetServerGem(core.freeGem(), core.purchasedGem());
    // The client's gems are started afresh from the server's numbers, so the server's have to be
    // set first.
    Work::gem()->InitClientGemWithServerGem();
    Work::vipPoint()->SetVipPoint(core.freeVip(), core.vip());
    // With no VIP points at all the experience stays as it is. Otherwise it is computed from the
    // points just stored, which is why SetVipPoint must come before this.
    if (core.vip() != 0 || core.freeVip() != 0) {
        Work::expVip()->SetExp(Work::vipPoint()->TotalSubtractedBuffer(), canChangeRankUp);
    }
    Work::PlayerLevel()->SetServerDataOverwrite(core.exp(), core.level());
    userName_ = core.name();
}

// Covers chips and gems only; VIP points, level and name stay untouched. An empty balance is
// skipped, so it cannot overwrite the known numbers.
void WorkUserInfo::SetBalance(const UserBalanceParam& balance) {
    if (!balance || balance.isEmpty()) return;
    Work::chip()->SetChip(balance.freeChip(), balance.purchasedChip());
    Work::gem()->SetServerGem(balance.freeGem(), balance.purchasedGem());
    Work::gem()->InitClientGemWithServerGem();
}

void WorkUserInfo::SetLoginVipBonus(const UserDataParam& user, const LoginBonusDataParam& daily,
                                    const ConsecutiveLoginBonusParam& consecutive) {
    if (user) SetLoginVipBonus(user.core(), daily, consecutive);
}

// Takes only the VIP points from the core record. The experience goes through SetExpForFirstLogin,
// which also gets both bonuses, instead of the plain SetExp of SetCoreData.
void WorkUserInfo::SetLoginVipBonus(const UserCoreDataParam& core, const LoginBonusDataParam& daily,
                                    const ConsecutiveLoginBonusParam& consecutive) {
    if (!core) return;
    Work::vipPoint()->SetVipPoint(core.freeVip(), core.vip());
    Work::expVip()->SetExpForFirstLogin(core, daily, consecutive);
}

void WorkUserInfo::SetFlag(const UserGameFlagParam& flag) {
    GlobalValueManager::SetUserFlagData(flag);
}

void WorkUserInfo::SetFriendCount(std::int32_t count) {
    Work::friends()->SetFriendCountFromGetMyData(count);
}

// ---- Progress on the maps

void WorkUserInfo::SetStage(std::int64_t stage) {
    std::int64_t& known = stageProgressDic_[NORMAL_MAP];
    // An older answer cannot take progress back: with 12 known, 10 leaves 12 and 13 raises it.
    known = std::max(known, stage);
}

// Unlike SetStage, this overwrites, so an event's stage can also go down. Events that the list
// does not name keep their entries.
void WorkUserInfo::SetEventStage(const JsonList<EventStageProgressParam>& stages) {
    for (const EventStageProgressParam progress : stages)
        stageProgressDic_[progress.eventId()] = progress.stage();
}

// A map without an entry counts as stage 0, and the lookup adds none, so HasStageProgress can
// still tell the two cases apart. For such a map curOpenStage gives 1.
std::int64_t WorkUserInfo::GetStage(const std::string& mapID) const {
    const auto progress = stageProgressDic_.find(mapID);
    return progress == stageProgressDic_.end() ? 0 : progress->second;
}

std::int64_t WorkUserInfo::curOpenStage() const {
    return GetStage(Work::lobby()->lobbyMapID()) + 1;
}

Dictionary<std::string, std::int64_t> WorkUserInfo::GetAllEventStageDic() const {
    // Works on a copy, so removing the normal map leaves the player's own progress intact.
    auto stages = stageProgressDic_;
    stages.erase(NORMAL_MAP);
    return stages;
}

// ---- The rest

void WorkUserInfo::set_UserName(const std::string& name) {
    userName_ = name;
    Work::player()->SetName(name);
}

void WorkUserInfo::set_favoriteCardID(const std::string& cardID) {
    favoriteCardID_ = cardID;
    Work::player()->SetFavoriteCardID(cardID);
    Work::ranking()->SetPlayerFavoriteCard(cardID);
    Work::eventGroupRanking()->SetPlayerFavoriteCard(cardID);
}

void WorkUserInfo::ReadUpdateInfo(std::int32_t id) {
    const auto known = std::ranges::find(openedUpdateInfoIDs_, id);
    if (known == openedUpdateInfoIDs_.end()) openedUpdateInfoIDs_.push_back(id);
}

}  // namespace Kd521
