// The player's friends, by search id: those made in the game, and those of the social network who play. And
// the faces that have been seen.
#pragma once

#include <memory>
#include <ranges>

#include "core/SceneObjects.h"
#include "data/social/FriendPlayerData.h"
#include "data/social/IFriendListManagable.h"
#include "engine/Callback.h"
#include "engine/Task.h"
#include "engine/art/Bitmap.h"

namespace Kd521 {

class WorkFriendList : public WorkBase, public IFriendListManagable {
public:
    using Friend = Ref<FriendPlayerData>;
    using Face = std::shared_ptr<const Bitmap>;

    void Init() override;

    // --- the list; its views are live ---
    std::int32_t Count() const override { return static_cast<std::int32_t>(friendDic_.size()); }
    void Clear() override {
        friendDic_.clear();
        ++changes_;
    }
    bool ContainsKey(const std::string& searchID) const override {
        return !searchID.empty() && friendDic_.contains(searchID);
    }
    bool HasFriends() const { return Count() > 0; }
    // False also while the list is unknown, as when the social network does not answer, unless the player's
    // record names no friends.
    bool HasNoFriends() const {
        return !HasFriends() && (lastUpdate100NanoTicks_ != 0 || GetFirstFriendCount() == 0);
    }
    // Another number than before means that a friend has come, gone or changed.
    std::int32_t changes() const { return changes_; }
    Friend GetFriend(const std::string& searchID) const;  // none for an unknown id
    Friend GetFriendFromFacebookID(const std::string& facebookID) const;
    bool IsFacebookFriend(const std::string& searchID, const std::string& facebookID) const;
    auto GetAllFriends() const { return std::views::values(friendDic_); }
    auto GetIngameFriends() const {  // whom the player has found in the game only
        return GetAllFriends() |
               std::views::filter([](const Friend& one) { return !one->isFacebookFriend(); });
    }
    std::vector<Friend> GetSortedFriendList(FriendSortType::ID sortType) const;  // from the most to the least
    std::vector<std::string> GetFrinedSearchIDList() const;

    // --- the number of friends that the player's record names; before it has come, that of the list ---
    std::int32_t GetFirstFriendCount() const;
    void SetFriendCountFromGetMyData(std::int32_t count);
    bool IsInitUpdate = false;  // the server has told the number or the list

    // --- from the server, once an hour unless forced; false when the social network does not answer ---
    Task<bool> UpdateFriendListAsync(bool isUpdateWithFBFriend, ObjectRef caller,
                                     Callback<> onCallerDestroy = {});
    Task<bool> ForceUpdateFriendListNoCallerAsync(bool isUpdateWithFBFriend);

    // --- what the player has just done ---
    void AddFriendFromRelationAPI(const UserDataParam& user);
    void DeleteFriendFromRelationAPI(const std::string& searchID);

    // --- faces by social id; the first one of an id stays ---
    bool ContainsSmallFBIconKey(const std::string& facebookID) const {
        return smallFacebookIconDic_.contains(facebookID);
    }
    bool ContainsBigFBIconKey(const std::string& facebookID) const {
        return bigFacebookIconDic_.contains(facebookID);
    }
    Face GetSmallFBIcon(const std::string& facebookID) const {
        return Find(smallFacebookIconDic_, facebookID);
    }
    Face GetBigFBIcon(const std::string& facebookID) const { return Find(bigFacebookIconDic_, facebookID); }
    void SafeAddSmallFBIcon(const std::string& id, Face face) {
        smallFacebookIconDic_.try_emplace(id, std::move(face));
    }
    void SafeAddBigFBIcon(const std::string& id, Face face) {
        bigFacebookIconDic_.try_emplace(id, std::move(face));
    }

private:
    using Faces = Dictionary<std::string, Face>;

    static Face Find(const Faces& faces, const std::string& id) {
        const auto face = faces.find(id);
        return face == faces.end() ? nullptr : face->second;
    }
    const Friend& Enter(const UserDataParam& user);
    void Apply(const FriendsDataResponse& answer);

    std::int64_t lastUpdate100NanoTicks_ = 0;
    Dictionary<std::string, Friend> friendDic_;
    std::int32_t changes_ = 0;
    std::int32_t getMyDataFriendCount_ = -1;
    Faces smallFacebookIconDic_;
    Faces bigFacebookIconDic_;
};

}  // namespace Kd521
