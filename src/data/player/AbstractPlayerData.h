// A player as lists, rankings and profiles show one: the player of this device, a friend, a rival.
#pragma once

#include "core/Dictionary.h"
#include "core/WorkBase.h"
#include "data/player/UserRecords.h"

namespace Kd521 {

// What a row with a player's name and picture needs.
class IUserBasicParam {
public:
    virtual ~IUserBasicParam() = default;
    virtual const std::string& name() const = 0;
    virtual const std::string& searchID() const = 0;
    virtual const std::string& facebookID() const = 0;
};

// To be made with `Create`, which calls the `Init` of the subclass:
//     const auto rival = AbstractPlayerData::Create<WorkRankUser>();
class AbstractPlayerData : public WorkBase, public IUserBasicParam {
public:
    static constexpr std::size_t FIRST_NAME_MAX = 18;  // characters

    template <std::derived_from<AbstractPlayerData> T>
    static Ref<T> Create() {
        const Ref<T> player = NewObject<T>();
        player->Init();
        return player;
    }

    const std::string& name() const override { return name_; }
    const std::string& searchID() const override { return searchID_; }
    const std::string& facebookID() const override { return facebookID_; }
    bool isMe() const;  // the player of this device

    virtual std::int64_t playerLevel() const { return playerLevel_; }
    virtual std::int64_t eventItemCount() const { return eventItemCount_; }
    virtual std::int64_t chip() const { return SaturatedSum(freeChip(), purchasedChip()); }
    virtual std::int64_t freeChip() const { return freeChip_; }
    virtual std::int64_t purchasedChip() const { return purchasedChip_; }
    virtual std::int32_t vipLevel() const;
    virtual std::int64_t exp() const { return exp_; }
    virtual std::int64_t vipExp() const { return vipExp_; }
    virtual std::int64_t lastLoginTime() const { return lastLoginTime_; }  // UTC ticks
    virtual std::int64_t rankScore() const { return rankScore_; }
    virtual bool isGameFriend() const { return isGameFriend_; }
    virtual bool isFacebookFriend() const { return isFacebookFriend_; }
    bool isFollowee() const { return isFollowee_; }
    bool isFollower() const { return isFollower_; }
    const std::string& favoriteCardID() const { return favoriteCardID_; }

    void SetID(const std::string& searchID, const std::string& facebookID);  // an empty id changes nothing
    void SetName(const std::string& name) { name_ = FirstWord(name, FIRST_NAME_MAX); }
    void SetSearchID(std::string id) { searchID_ = std::move(id); }
    void SetFacebookID(std::string id) { facebookID_ = std::move(id); }
    void SetFavoriteCardID(std::string id) { favoriteCardID_ = std::move(id); }
    void SetPlayerLevel(std::int64_t level) { playerLevel_ = level; }
    void SetEventItemCount(std::int64_t count) { eventItemCount_ = count; }
    virtual void SetChip(std::int64_t free, std::int64_t purchased) {
        freeChip_ = free;
        purchasedChip_ = purchased;
    }
    void SetExp(std::int64_t exp) { exp_ = exp; }
    void SetVIPExp(std::int64_t exp) { vipExp_ = exp; }
    void SetLastLoginTime(std::int64_t unixMilliseconds);
    void set_rankScore(std::int64_t score) { rankScore_ = score; }
    virtual void set_isGameFriend(bool isFriend) { isGameFriend_ = isFriend; }
    virtual void set_isFacebookFriend(bool isFriend) { isFacebookFriend_ = isFriend; }
    void set_isFollowee(bool isFollowee) { isFollowee_ = isFollowee; }
    void set_isFollower(bool isFollower) { isFollower_ = isFollower; }

    // --- progress on the maps, by map id ---
    void SetNormalStage(std::int64_t stage);
    void SetEventStage(const JsonList<EventStageProgressParam>& stages);
    std::int64_t GetNormalStage() const;
    std::int64_t GetStage(const std::string& mapID) const;

    void Init() override;

    // The beginning of a text. As on the server, a character beyond the basic plane, such as an emoji, counts
    // as two.
    static std::string FirstCharacters(std::string_view text, std::size_t most);

protected:
    // The text before the first space, at most `most` characters of it.
    static std::string FirstWord(std::string_view name, std::size_t most);
    void SetFullName(std::string name) { name_ = std::move(name); }
    void SetLastLoginTicks(std::int64_t ticks) { lastLoginTime_ = ticks; }

private:
    std::string name_;
    std::string searchID_;
    std::string facebookID_;
    std::string favoriteCardID_;
    std::int64_t playerLevel_ = 1;
    std::int64_t eventItemCount_ = 0;
    std::int64_t freeChip_ = 0;
    std::int64_t purchasedChip_ = 0;
    std::int64_t exp_ = 0;
    std::int64_t vipExp_ = 0;
    std::int64_t lastLoginTime_ = 0;
    std::int64_t rankScore_ = 0;
    bool isGameFriend_ = false;
    bool isFacebookFriend_ = false;
    bool isFollowee_ = false;
    bool isFollower_ = false;
    Dictionary<std::string, std::int64_t> stageProgressDic_;
};

}  // namespace Kd521
