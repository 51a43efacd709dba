// Everything that the game server can be asked in the line of GameConnectionManager, by name. Parameters that
// are records of a feature are taken as any record.
//
// An error action runs when a call is given up. Names ending in WithWaitForOrder show the waiting overlay
// meanwhile. Names ending in Async give the answer to whoever awaits them, or none after an error. Callbacks
// that get a ResultRecord are not called after an error.
#pragma once

#include <initializer_list>

#include "engine/Task.h"
#include "net/GameRequestCode.h"
#include "net/RequestCallback.h"
#include "net/RequestRecords.h"

namespace Kd521 {

// Names the kinds of message that GetMessageCount can ask about. The class hands itself to
// EnumHolder as the template argument, so that the base can reach the enumeration declared here.
// Callers name a kind as UserMessageType::ID.
class UserMessageType : public EnumHolder<UserMessageType> {
public:
    MEMBER_ENUM(ID, MESSAGE_NULL, GIFT, TEXT_ONLY)
};

// Groups the requests by feature. All methods are static, so no object is needed. The methods that
// return a Task take their texts and lists by value, because a suspended coroutine can outlive the
// caller's variables, and a reference to them would then dangle. Where a name has several forms,
// one of them often takes a finished JsonConverter record and the others take single values.
class RequestOperations {
    using Result = RequestResultCallback;
    using Failure = Callback<>;
    using ResultOf = Callback<ResultRecord>;
    using Text = const std::string&;
    using Texts = const std::vector<std::string>&;
    using OptionalText = const std::optional<std::string>&;
    using Answer = Task<GameResponseParam>;

public:
    // --- account and settings ---
    static void CreateAccount(JsonConverter param, FacebookInfoParam fbInfo, Result callback);
    // `lastReport` is that of a play in which the program was killed; it can be empty.
    static void GameLogin(FacebookInfoParam fbInfo, Text token, JsonConverter lastReport, Result onSuccess,
                          Failure onError);
    static void GameLoginWithSearchID(Text searchID, Result callback);
    static void UserLogin(FacebookInfoParam fbInfo, Text token, Result callback);
    static void GetMyData(Result callback);
    static void GetConfig(FacebookInfoParam fbParam, Result callback);
    static void SaveConfig(JsonConverter param, Result callback);
    static void SaveCurConfig(Result callback);  // as the player has set everything now
    static void SaveCurConfigWithWaitForOrder(Result callback);
    static void FlagCheck(JsonConverter param, Result callback);
    // The callback may be left out, as in FlagCheck(flags) with flags holding 3 and 7; an empty
    // callback is then passed. The form with a record has no such default.
    static void FlagCheck(const std::vector<std::int32_t>& flags, Result callback = {});
    static void GetFacebookAccountData(FacebookInfoParam param, Result onSuccess, Failure onError);
    static void SynchrinizeAccount(JsonConverter param, Result onSuccess, Failure onError);
    static void EditUserName(JsonConverter param, Result callback);
    static void GetUserProfileData(Text searchID, Result callback);
    static void SaveUserEditableProfileData(JsonConverter props, Result callback);
    // Without an id the present one stays.
    static void SaveUserEditableProfileData(OptionalText favoriteCardID, OptionalText favoriteSlotID,
                                            Result callback);
    static void SaveUserFavoriteCard(Text favoriteCardID, Result callback);
    static void MarkAsReadUpdateInfo(std::int32_t id, Result callback);
    static void NoticeInfo(Result callback, Failure onError);
    static void NoticeInfoWithWaitForOrder(Result callback, Failure onError);
    static void GetMaintenanceTime(Result callback);
    static void GetMaintenanceTimeWithWaitForOrder(Result onSuccess, Failure onError);

    // --- master data ---
    static void GetShareIconDomain(Result callback);
    static std::string GetJsonBasePath();
    static JsonConverter GetJsonDataRequestParam(Text jsonPath, bool isText);
    // Awaiting this tells only that it has ended, since the task carries no value; the data comes
    // through onSuccess. The form below gives the record as the result of co_await instead. A
    // callback as the second argument selects this form, a bool the other.
    static Task<void> GetJsonDataAsync(std::string jsonPath, Result onSuccess, Failure onError);
    static Task<ResultRecord> GetJsonDataAsync(std::string jsonPath, bool isText);
    static Answer GetGameSettingAsync();

    // --- social network, friends and gifts ---
    static void NoticeInvite(JsonConverter param, Result callback);
    static void GetFriendsData(JsonConverter param, Result callback);
    static void GetFriendsData(Texts fbIDs, Result callback);
    static Answer GetFriendsDataAsync(std::vector<std::string> fbIDs);
    static void GetExcludeToken(Result callback);
    static void FacebookShared(JsonConverter param, Result callback);
    static void FacebookShared(Text contributeID, Text feedID, Result callback);
    static void GetIngamePopUpInfo(Result onSuccess, Failure onError);
    static void SendFriendRequest(Text searchID, Result callback);
    // There is no error action to pass here, so the caller has to check whether it was given an
    // answer before it reads anything from it.
    static Answer SendFriendRequestWithWaitForOrderAsync(std::string searchID);
    static Answer GetFriendRequestsWithWaitForOrderAsync();
    static Answer AcceptFriendRequestWithWaitForOrderAsync(std::string searchID);
    static Answer RejectFriendRequetWithWaitForOrderAsync(std::string searchID);
    static Answer DeleteFriendWithWaitForOrderAsync(std::string searchID);
    static Answer BlockWithWaitForOrderAsync(std::string searchID, bool isReset);
    static Answer BlockUserWithWaitForOrderAsync(std::string searchID);
    static Answer UnBlockUserWithWaitForOrderAsync(std::string searchID);
    static Answer LikeProfileAsync(std::string searchID);
    static void SendMessage(JsonConverter param, Result callback);
    static void SendGift(JsonList<std::string> fbIDs, JsonList<std::string> addressees, Text giftID,
                         Result callback);  // either list can be none
    static void ReceiveMessage(JsonConverter param, Result callback);
    static void ReceiveGift(Texts ids, Result callback);
    static void GetMessageSendRecord(JsonConverter param, Result callback);
    static void GetMessageSendRecord(Result callback);
    static void GetMessageCount(JsonConverter param, Result callback);
    // For types held as bare numbers. A vector of numbers does not convert to a vector of
    // UserMessageType::ID, nor the other way round, so each has a form of its own.
    static void GetMessageCount(const std::vector<std::int32_t>& types, Result callback);
    static void GetMessageCount(const std::vector<UserMessageType::ID>& types, Result callback);
    static void GetMessageCount(UserMessageType::ID type, Result callback);
    static void GetGift(Result callback);
    static void GetGiftHistory(Result callback);
    static void GetGiftSummary(Result callback);
    static void GetGiftSummary(Result onSuccess, Failure onError);
    static void GetGiftLinkItem(JsonConverter param, Result callback);
    static void GetSpecialGift(Result callback);
    static void SendChipsFriend(Result callback);
    static void GetChipsFriend(Result callback);
    static void GetAreYouLovingReward(Result callback, Failure onError);

    // --- store, items and bonuses ---
    static void PurchaseStart(Text productID, bool checkPurchasable, Result callback);
    // Adds scene, windowID and windowName to the form above. A caller that lacks one of them
    // passes std::nullopt in its place. All three have the same type, so the order must be kept: a
    // windowName in the place of windowID compiles as well.
    static void PurchaseStart(Text productID, bool checkPurchasable, OptionalText scene,
                              OptionalText windowID, OptionalText windowName, Result callback);
    static void Purchase(JsonConverter param, Result callback);
    static void PurchaseCancel(JsonConverter param, Result callback);
    static void RestorePurchase(JsonConverter param, Result callback);
    static void ShopList(Result callback);
    static void ShopUpdate(Text shopID, Result callback);
    static void GetUserItemList(Result callback);
    static void ExchangePrize(Text prizeID, Result callback);
    static void UpdateExchangePrize(Result callback);
    static void GetWelcomeBonus(Result callback);
    static void CollectChipResult(JsonConverter param, Result callback);
    static void CollectChipResult(std::int64_t chips, Result callback);
    // Has three ways out. onSuccess and onFailure each get the ResultRecord and can read from it
    // what happened, while onError gets nothing. AddGoldTrapWithWaitForOrder is laid out in the
    // same way.
    static void CollectBonus(ResultOf onSuccess, ResultOf onFailure, Failure onError);
    static void RespinBonusRouletteWithGem(JsonConverter respinParam, Result callback);
    static void GetUserTimeBonusList(Result callback);
    static void GetRewardedAdInfo(Result callback);
    static void FinishRewardedAd(Text adId, Result callback);
    static void GetCardInfo(Text cardID, Result onSuccess, Failure onError);
    static void GetCardInfoWithWaitForOrder(Text cardID, Result onSuccess, Failure onError);
    static void GetCardRewardWithWaitForOrder(Text cardID, Result onSuccess, Failure onError);

    // --- stages, slots and missions ---
    static void StageStart(JsonConverter param, Result callback);
    // The type of the second argument selects the form: StageStart(stageID, 2, callback) comes
    // here with 2 as the missionIndex, while a text in that place is taken as the slotID by the
    // form below.
    static void StageStart(Text stageID, std::int32_t missionIndex, Result callback);
    static void StageStart(Text stageID, Text slotID, Result callback);
    static void SlotStart(JsonConverter param, Result callback);
    static void SlotStart(Text slotID, Result callback);
    static void BetChange(JsonConverter param, Result callback);
    static void BetChange(Text playID, JsonConverter bet, Result callback);
    static void PlayUpdate(JsonConverter param, Result callback);
    // The caller has to keep count of playUpdateNumber itself, as this class holds no data between
    // calls.
    static void PlayUpdate(Text playID, JsonValue spins, std::int32_t playUpdateNumber, Result callback);
    template <NamedEnum MissionState>
    static void PlayEnd(Text playID, MissionState missionState, Result callback) {
        // Turns the enumerator into its number, so a state with the value 2 is handed on as 2. The
        // argument is then an std::int32_t, for which C++ prefers the form below, which is no
        // template; the call therefore does not come back here.
        PlayEnd(playID, static_cast<std::int32_t>(missionState), std::move(callback));
    }
    static void PlayEnd(Text playID, std::int32_t missionState, Result callback);
    static void RegenerateSpinResults(Text playID, Text reelName, std::int32_t spinCnt, Result callback);
    static void GetStageMissionProgress(JsonConverter param, Result callback);
    static void GetStageMissionProgress(Text stageID, Result callback);
    static void GetStageInfo(Text stageID, Result onSuccess, Failure onError);
    static void GetStageInfoWithWaitForOrder(Text stageID, Result onSuccess, Failure onError);
    static Task<ResultRecord> GetStageInfoAsync(std::string stageID, Failure onError);
    static void UnlockSlotMachineWithGem(Text slotID, std::int64_t useGem, std::int32_t userFlagBit,
                                         Result callback);
    // useGem stands before expectedSpin, and both are 64-bit numbers, so the compiler cannot
    // notice a swap. With useGem 50 and expectedSpin 10 the arguments read playID, 50, 10.
    // ExtendFreeSpinWithGem keeps the same order but has no hasNoSpinsLeft.
    static void ExtendSpinsLeftWithGem(Text playID, std::int64_t useGem, std::int64_t expectedSpin,
                                       bool hasNoSpinsLeft, Result onSuccess);
    static void ExtendFreeSpinWithGem(Text playID, std::int64_t useGem, std::int64_t expectedSpin,
                                      Result callback);
    static void EnbaleScaleMissionProgressWithGemEverySpin(Text playID, bool enable, Result callback);
    static void GetDailyMissionList(Result callback, Failure onError);
    static void GetDailyMissionListWithWaitForOrder(Result onSuccess, Failure onError);
    static void AchievementDailyMissions(JsonConverter requestParam, Result callback);
    // A number and a bool convert into each other silently, so the order matters: index 3 without
    // isAll is written dateID, 3, false. GetAllDailyMissionReward takes neither of the two.
    static void GetDailyMissionReward(Text dateID, std::int32_t index, bool isAll, Result onSuccess,
                                      Failure onError);
    static void GetAllDailyMissionReward(Text dateID, Result onSuccess, Failure onError);
    static void GetDailyMissionRewardWithWaitForOrder(Text dateID, std::int32_t index, bool isAll,
                                                      Result onSuccess, Failure onError);

    // --- bosses and puzzles ---
    static void UpdateScaleAttack(Text scaleAttackID, Text playID, Result callback);
    static void UpdateScaleCollect(Text scaleCollectID, Text playID, Result callback);
    static void RerollBoss(Text playID, Result callback);
    static void RerollBossWithFlag(Text playID, bool enable, Result onSuccess, Failure onError);
    static void DisableAutoSummon(Text playID, Result onSuccess, Failure onError = {});
    static void GetUserPuzzle(Result callback);
    static void GetRevengeUserListWithWaitForOrder(Result onSuccess, Failure onError);
    static void AddGoldTrapWithWaitForOrder(ResultOf onSuccess, ResultOf onFailure, Failure onError);
    // The piece is handed on with the result.
    template <class Piece>
    static void StealPiece(Text playID, Text revengeID, Piece piece,
                           std::type_identity_t<Callback<ResultRecord, Piece>> onConnect, Failure onError) {
        // [=] copies onConnect and piece into the callback, since both must still exist when the
        // answer comes after this method has returned. A piece of 7 thus reaches onConnect as 7,
        // even if the caller's own variable has changed by then. playID and revengeID are
        // references, but they are not used inside and so are not captured. std::type_identity_t
        // keeps onConnect out of the deduction: Piece is taken from the piece argument alone,
        // which lets a caller pass a lambda for onConnect.
        SendStealPiece(
            playID, revengeID, [=](ResultRecord result) { onConnect(result, piece); }, std::move(onError));
    }
    static void GetPieceStplenHistory(Callback<ResultRecord, bool, std::int64_t> onSuccessSteal, bool isFirst,
                                      std::int64_t lastUpdateTics, Failure onError);

    // --- events and rankings ---
    static void GetCurrentStageEvent(Result callback);
    static void GetGroupRanking(JsonConverter param, Result callback);
    static void GetGroupRankingDirect(std::int32_t rankingID, Result callback);
    static void GetLeaderBoard(JsonConverter param, Result callback);
    static void GetDailyLeaderBoard(Result callback);
    static void GetEventRanking(JsonConverter param, Result callback);
    template <NamedEnum GroupType>
    static void GetEventRanking(Text eventID, GroupType groupType, Result callback) {
        // Hands the enumerator on as text, where PlayEnd hands on a number. The text selects the
        // form below, so a caller that already has the text can go there directly.
        GetEventRanking(eventID, EnumText(groupType), std::move(callback));
    }
    static void GetEventRanking(Text eventID, Text groupType, Result callback);
    static void GetEventRankingHistoryList(Result callback);
    static void GetEventRankingHistoryListWithWaitForOrder(Result onSuccess, Failure onError);

    // --- rooms ---
    static void SendWine(Result onSuccess, Failure onError = {});
    static void AcceptInviteRoom(Text roomID, Result callback);
    static void AcceptInviteRoom(Result onSuccess, Failure onError);

    // --- for developers; only a server in debug mode answers ---
    static void DebugSave(JsonConverter param, Result callback);
    static void DebugUpdate(JsonConverter param, Result callback);
    // Three numbers of one type stand in a row, and only their order tells them apart:
    // DebugUpdate(1000, 50, 3, callback) means chip 1000, freeGem 50 and vip 3.
    static void DebugUpdate(std::int64_t chip, std::int64_t freeGem, std::int64_t vip, Result callback);
    static void DebugLogin(Result callback);
    static void DebugStageReset(JsonConverter param, Result callback);
    static void DebugStageReset(Text eventID, Result callback);
    static void DebugStageSet(JsonConverter param, Result callback);
    static void DebugStageSet(std::int32_t stageNo, Text eventID, Result callback);
    static void DebugStageSet(Text stageID, Text eventID, Text missionID, std::int64_t progress,
                              Result callback);
    static void DebugResetCardCollection(Result callback);
    static void DebugResetEvent(Result callback);

private:
    // The part of StealPiece that does not depend on the type of the piece, so it needs no
    // template. It gets the two ids but not the piece, which stays in the callback and is joined
    // to the result there.
    static void SendStealPiece(Text playID, Text revengeID, ResultOf onConnect, Failure onError);
};

}  // namespace Kd521
