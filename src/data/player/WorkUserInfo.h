// The player's own record, as the server sent it last.
#pragma once

#include "core/Dictionary.h"
#include "core/WorkBase.h"
#include "data/player/UserRecords.h"
#include "data/reward/LoginBonusDataParam.h"

namespace Kd521 {

class WorkUserInfo : public WorkBase {
public:
    static constexpr const char* NORMAL_MAP = "NORMAL";  // event maps go by the ids of their events

    // --- from the server's answers; without a record nothing changes ---
    // `canChangeVipRank` lets a higher VIP rank announce itself, which only a purchase may do.
    void SetUserInfo(const UserDataParam& user, bool canChangeVipRank = false);
    void SetCoreData(const UserCoreDataParam& core, bool canChangeRankUp = false);
    void SetBalance(const UserBalanceParam& balance);
    // At the first login of a day: the VIP points of its bonuses do not count as experience yet.
    void SetLoginVipBonus(const UserDataParam& user, const LoginBonusDataParam& daily,
                          const ConsecutiveLoginBonusParam& consecutive);
    void SetLoginVipBonus(const UserCoreDataParam& core, const LoginBonusDataParam& daily,
                          const ConsecutiveLoginBonusParam& consecutive);
    void SetFlag(const UserGameFlagParam& flag);
    void SetFriendCount(std::int32_t count);
    void SetCards(JsonConverter cards) { cards_ = std::move(cards); }

    // --- progress on the maps ---
    std::int64_t stage() const { return GetStage(NORMAL_MAP); }
    void SetStage(std::int64_t stage);  // never lowers it
    void SetEventStage(const JsonList<EventStageProgressParam>& stages);
    std::int64_t GetStage(const std::string& mapID) const;
    std::int64_t curOpenStage() const;  // the next stage on the map that the lobby shows
    bool HasStageProgress(const std::string& eventID) const { return stageProgressDic_.contains(eventID); }
    Dictionary<std::string, std::int64_t> GetAllEventStageDic() const;

    // --- the rest of the record ---
    const std::string& UserName() const { return userName_; }
    void set_UserName(const std::string& name);
    const std::string& searchID() const { return searchID_; }
    const std::string& facebookID() const { return facebookID_; }
    void set_facebookID(std::string id) { facebookID_ = std::move(id); }
    std::int64_t lastLogin() const { return lastLogin_; }  // Unix milliseconds
    std::int64_t loginCount() const { return loginCount_; }
    std::int64_t createdDate() const { return createdDate_; }  // Unix milliseconds
    const JsonConverter& cards() const { return cards_; }
    const JsonConverter& cardRewards() const { return cardRewards_; }
    void set_cardRewards(JsonConverter rewards) { cardRewards_ = std::move(rewards); }
    const std::string& favoriteCardID() const { return favoriteCardID_; }
    void set_favoriteCardID(const std::string& cardID);  // also in the rankings that show the player
    const std::string& favoriteSlotID() const { return favoriteSlotID_; }
    void set_favoriteSlotID(std::string slotID) { favoriteSlotID_ = std::move(slotID); }
    const std::vector<std::int32_t>& openedUpdateInfoIDs() const { return openedUpdateInfoIDs_; }
    void ReadUpdateInfo(std::int32_t id);

    void Init() override;

private:
    std::string userName_;
    std::string searchID_;
    std::string facebookID_;
    std::int64_t lastLogin_ = 0;
    std::int64_t loginCount_ = 0;
    std::int64_t createdDate_ = 0;
    JsonConverter cards_;
    JsonConverter cardRewards_;
    std::vector<std::int32_t> openedUpdateInfoIDs_;
    Dictionary<std::string, std::int64_t> stageProgressDic_;
    std::string favoriteCardID_;
    std::string favoriteSlotID_;
};

}  // namespace Kd521
