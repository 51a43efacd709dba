// The gifts that wait in the player's box, and the chips that friends send each other once a day.
//
//     Work::gift()->OnChangedReceivedGift({this, &GiftButton::UpdateBadge}, false);
#pragma once

#include <algorithm>
#include <functional>

#include "core/WorkBase.h"
#include "data/gift/ReceivedGiftParam.h"
#include "data/social/FacebookRecords.h"
#include "data/social/FriendPlayerData.h"
#include "engine/Callback.h"
#include "net/ApiRequestBase.h"

namespace Kd521 {

using ApiGetGiftRequest = ApiRequest<GameRequestCode::ID::GET_GIFT, ReceivedGifts>;
using ApiGetChipsFriendRequest =
    ApiRequest<GameRequestCode::ID::GET_CHIPS_FRIEND, GetChipsFriendResponseParam>;

class WorkGift : public WorkBase {
public:
    // The names under which chips are held back: those that friends have sent, and those for sending.
    static constexpr const char* FROM_FRIENDS = "GET_CHIPS_FRIENDBASE";
    static constexpr const char* FROM_FRIENDS_BONUS = "GET_CHIPS_FRIENDBONUS";
    static constexpr const char* FOR_SENDING = "SEND_CHIPS_FRIEND";

    void Init() override;

    // --- the gift box ---
    const std::vector<ReceivedGiftParam>& receivedGiftParams() const { return receivedGiftParams_; }
    std::int32_t receivedGiftParamCount() const {
        return static_cast<std::int32_t>(receivedGiftParams_.size());
    }
    void SetReceivedGift(const ReceivedGifts& answer);
    // Asks the server anew. The callback runs in any case.
    void UpdateReceivedGift(Callback<> callback = {});
    bool isUpdateReceivedGiftParams() const { return isUpdateReceivedGiftParams_; }

    bool ContainsCard(const std::string& cardID) const;
    bool ContainsGem() const { return Contains(ItemCategory::ID::GEM); }
    bool ContainsChip() const { return Contains(ItemCategory::ID::CHIP); }
    std::vector<std::string> GetCardGiftList() const;  // the ids of cards in the box, some perhaps twice

    struct ReceiveResult {
        bool isSuccess = false;
        std::vector<std::string> targetIDs = {};
        UserDataParam userData{nullptr};  // with what the gifts brought; the caller applies it
    };
    void ReceiveGift(const std::vector<std::string>& ids, std::function<void(const ReceiveResult&)> callback);
    bool isReceiveGiftNow() const { return isReceiveGiftNow_; }
    void RemoveReceivedGiftParam(const std::vector<std::string>& ids);

    // None before `UpdateGiftHistory`.
    const GetGiftHistoryResponseParam& giftHistoryParam() const { return giftHistoryParam_; }
    void UpdateGiftHistory(Callback<> callback);

    // --- changes; each new scene starts without listeners ---
    void OnChangedReceivedGift(const Callback<>& callback, bool isOneShot);
    void OnChangedSendRecord(const Callback<>& callback, bool isOneShot);
    void InitChangedCallback();

    // --- chips of friends ---
    // The request for chips of friends, which the caller sends; none while it is too early to ask.
    Ref<ApiRequestBase> CreateGetChipsFriendAPI(Callback<> callback);
    bool CanUpdateFriendGift() const;
    void UpdateNextValid100NanoTics();
    void AddReceivedChips(const GetChipsFriendResponseParam& answer);
    bool canCollectFriendGifts() const;
    void ReleaseFriendsChips();  // when no window is about to hand out the chips
    // Who has sent chips, until the player has collected all.
    const std::vector<UserIDNameDataParam>& getChipsFriendNameParamList() const {
        return getChipsFriendNameParamList_;
    }
    void set_getChipsFriendNameParamList(std::vector<UserIDNameDataParam> senders) {
        getChipsFriendNameParamList_ = std::move(senders);
    }
    void DebugSetFriendGifts();  // from twenty invented friends

    // --- chips for friends, all of them at once ---
    bool canSendFriendGifts() const;
    std::vector<std::string> GetSendableSearchIDs() const;  // friends who have been sent none yet
    std::vector<std::string> GetSendableSearchIDs(std::vector<std::string> searchIDs) const;
    std::vector<std::string> GetSendableFacebookIDs(const std::vector<Ref<FriendPlayerData>>& friends) const;
    void SendChipsFriend(Callback<> onSuccess, Callback<> onFailure);

    // --- whom the player has given something, by search id ---
    const std::vector<std::string>& sendRecordIDs() const { return sendRecordIDs_; }
    std::int32_t sendRecordIDCount() const { return static_cast<std::int32_t>(sendRecordIDs_.size()); }
    bool IsSentGiftTo(const std::string& searchID) const {
        return std::ranges::count(sendRecordIDs_, searchID) > 0;
    }
    void AddSendRecordParam(const std::vector<std::string>& searchIDs);
    void ClearSendRecord() { sendRecordIDs_.clear(); }  // on a new day everybody can be given to again

    // --- a gift of the catalogue for some friends, by their ids in the social network ---
    static constexpr std::int32_t FB_REQ_MAX_USER_COUNT = 50;  // whom the network's dialog takes at once

    struct SendResult {
        bool isSuccess = false;
        std::string giftID = {};
        std::vector<std::string> targetIDs = {};
        UserDataParam userData{nullptr};
    };
    using OnSent = std::function<void(const SendResult&)>;
    void SendGiftForFriend(const std::vector<std::string>& facebookIDs, const OnSent& callback);
    // Friends who have been given something already are left out; without any others it fails.
    void SendGift(std::vector<std::string> facebookIDs, const std::string& giftID, const OnSent& callback);
    bool isSendGiftNow() const { return isSendGiftNow_; }
    // Tells friends of the gift in the network. Of too many, some are drawn; without any the player chooses.
    static void AppRequestForSendGift(std::vector<std::string> facebookIDs, const std::string& giftID,
                                      std::function<void(FacebookAppRequestResponse)> callback);

    // What the player's VIP rank adds to `chips`, exactly as the server counts it.
    static std::int64_t CalcVipBonus(std::int64_t chips, std::int32_t vipLevel);
    static std::int64_t CalcVipBonus(std::int64_t chips);

private:
    bool Contains(ItemCategory::ID category) const;
    static void Listen(CallbackList<>& listeners, const Callback<>& callback, bool isOneShot);
    void TellReceivedGift();
    void ApplyBalanceOfSending(const SendChipsFriendResponseParam& answer, std::int64_t total);

    std::vector<ReceivedGiftParam> receivedGiftParams_;
    bool isUpdateReceivedGiftParams_ = false;
    CallbackList<> onChangedReceivedGift_;
    GetGiftHistoryResponseParam giftHistoryParam_{nullptr};
    std::int64_t nextValidUpdate100NanoTicks_ = 0;  // 0 while unknown
    std::vector<UserIDNameDataParam> getChipsFriendNameParamList_;
    std::vector<std::string> sendRecordIDs_;  // search ids, none twice
    CallbackList<> onChangedSendRecord_;
    bool isSendGiftNow_ = false;
    bool isReceiveGiftNow_ = false;
};

}  // namespace Kd521
