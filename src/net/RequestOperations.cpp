/*
 * Turns calls from the game into a request code with a record of named parameters, and hands both
 * to GameConnectionManager. The answer comes back in one of three ways: whole, to a callback; as a
 * bare result, after Successful or ByIsSuccess has sorted it; or through a task that Await
 * completes. Where an operation has one overload with handy arguments and one with a
 * JsonConverter, the first builds the record and leaves the sending to the second. Nothing is
 * remembered here between calls: configuration, favorites and the Facebook token are read from
 * gameHooks when a call needs them.
 */
#include "net/RequestOperations.h"

#include "net/GameConnectionManager.h"
#include "net/GameHooks.h"
#include "net/GameResponseParam.h"
#include "net/MessageRecords.h"

namespace Kd521 {

using enum GameRequestCode::ID;

namespace {

using Code = GameRequestCode::ID;
using Result = RequestResultCallback;
using Failure = Callback<>;
using ResultOf = Callback<ResultRecord>;
using Text = const std::string&;
using Answer = Task<GameResponseParam>;

// The message type as the number that the records carry. Sending a gift, receiving it and asking
// for the send record share this constant, so the three cannot drift apart.
constexpr std::int32_t GIFT_TYPE = static_cast<std::int32_t>(UserMessageType::ID::GIFT);

// Adds the entries one by one in the order given. With no entries the record stays as
// default-constructed, and that is what operations without parameters send.
JsonConverter Param(std::initializer_list<std::pair<JsonKey, JsonValue>> entries = {}) {
    JsonConverter param;
    for (const auto& [key, value] : entries) param.Add(key, value);
    return param;
}

// For ids that a caller may not have: an empty text becomes a JsonValue without content, while
// "12" stays "12". The key itself is still added to the record, as Param does not skip such
// values.
JsonValue TextOrNone(Text text) {
    return text.empty() ? JsonValue() : JsonValue(text);
}

template <class T>
JsonList<T> List(const std::vector<T>& values) {
    return JsonList<T>(values);
}

// The usual way out for a request. Callers without an error handler leave out onError, and an
// empty Failure is passed on in its place.
void Send(Code code, JsonConverter param, Result callback, Failure onError = {}) {
    GameConnectionManager::SendRequest(code, std::move(param), std::move(callback), std::move(onError));
}

// The counterpart of Send for the operations with "WithWaitForOrder" in their names. Its parameter
// types must stay the same as those of Send, because Await takes a pointer to either of them. It
// has no default for onError, so callers without a handler pass {}.
void SendWithWait(Code code, JsonConverter param, Result callback, Failure onError) {
    GameConnectionManager::SendRequestWithWaitForOrder(code, std::move(param), std::move(callback),
                                                       std::move(onError));
}

// Turns a callback for the bare result into one for the whole answer. An error answer ends here:
// onSuccess is not called, and the adapter tells nobody. Whether the result itself reports a
// success is not looked at; ByIsSuccess does that.
Result Successful(ResultOf onSuccess) {
    return [onSuccess](GameResponseParam answer) {
        if (!answer.isError()) onSuccess(ResultRecord(answer.result()));
    };
}

// For operations whose result says itself whether they have succeeded.
Result ByIsSuccess(ResultOf onSuccess, ResultOf onFailure) {
    // There are three outcomes. An error answer calls neither callback, a result with "isSuccess"
    // true calls onSuccess, and any other answer calls onFailure. Both callbacks get the result,
    // so onFailure can read from it too.
    return [onSuccess, onFailure](GameResponseParam answer) {
        if (answer.isError()) return;
        const JsonConverter result = answer.result();
        // The record is tested before it is read, so an answer without a result counts as a
        // failure and onFailure gets a record that tests false.
        const bool isSuccess = result && result.Get<bool>("isSuccess");
        (isSuccess ? onSuccess : onFailure)(ResultRecord(result));
    };
}

// Sends with `Send` or `SendWithWait` and gives the answer, or none after an error.
Answer Await(decltype(&Send) send, Code code, JsonConverter param) {
    // What the callbacks leave behind for the waiting coroutine. The flag is needed next to the
    // response, because after an error the response stays none and the wait has to end all the
    // same.
    struct Completion {
        GameResponseParam response{nullptr};
        bool complete = false;
    };
    // Each callback holds a share of this, so it can still write here if the coroutine has been
    // destroyed before the answer arrives. A plain local variable would be gone by then.
    const auto completion = std::make_shared<Completion>();
    // Default arguments do not apply to a call through a function pointer, so the error callback
    // has to be given even when this is Send.
    send(
        code, std::move(param),
        [completion](GameResponseParam answer) {
            // An error answer finishes the wait but is not kept. Callers of the tasks therefore
            // see none and cannot read an error code from it.
            if (!answer.isError()) completion->response = answer;
            completion->complete = true;
        },
        [completion] { completion->complete = true; });
    // The wait ends when either callback has run, so the manager has to call one of them for each
    // request. Capturing by reference is enough here, as `completion` lives in the coroutine's own
    // frame during the wait.
    co_await Until([&] { return completion->complete; });
    co_return completion->response;
}

// For the friend operations whose one parameter is the other player's search id. The record is
// built before Await is entered, and Await takes it by value, so this can be a plain function that
// hands the task through.
Answer AwaitForFriend(Code code, Text searchID) {
    return Await(&SendWithWait, code, Param({{"searchID", searchID}}));
}

}  // namespace

using Ops = RequestOperations;

// ---- Account and settings

void Ops::CreateAccount(JsonConverter param, FacebookInfoParam fbInfo, Result callback) {
    // The credentials are not put among the parameters but given as an argument of their own. Send
    // has no place for them, hence the direct call; the same goes for GameLogin and UserLogin.
    GameConnectionManager::SendRequest(CREATE_ACCOUNT, std::move(param), std::move(fbInfo),
                                       std::move(callback));
}
void Ops::GameLogin(FacebookInfoParam fbInfo, Text token, JsonConverter lastReport, Result onSuccess,
                    Failure onError) {
    JsonConverter param = Param({{"token", token}});
    // The report is added only if it has entries. Otherwise the key is missing from the record,
    // which then holds just the token.
    if (!lastReport.isEmpty()) param.Add("lastReport", lastReport);
    GameConnectionManager::SendRequest(LOGIN, std::move(param), std::move(fbInfo), std::move(onSuccess),
                                       std::move(onError));
}
// Uses the same LOGIN code as GameLogin, but the record holds "searchID" in place of "token", and
// no credentials are handed over.
void Ops::GameLoginWithSearchID(Text searchID, Result callback) {
    Send(LOGIN, Param({{"searchID", searchID}}), std::move(callback));
}
void Ops::UserLogin(FacebookInfoParam fbInfo, Text token, Result callback) {
    GameConnectionManager::SendRequest(USER_LOGIN, Param({{"token", token}}), std::move(fbInfo),
                                       std::move(callback));
}
void Ops::GetMyData(Result callback) {
    Send(GET_MY_DATA, Param(), std::move(callback));
}
void Ops::GetConfig(FacebookInfoParam fbParam, Result callback) {
    GameConnectionManager::SendRequest(GET_CONFIG, std::move(fbParam), std::move(callback));
}
void Ops::SaveConfig(JsonConverter param, Result callback) {
    Send(SAVE_CONFIG, std::move(param), std::move(callback));
}
// The configuration is fetched from gameHooks when this is called, so changes that are to be saved
// must have been made before. It then goes the same way as a record given by the caller.
void Ops::SaveCurConfig(Result callback) {
    SaveConfig(gameHooks.curConfig(), std::move(callback));
}
// Cannot go through SaveConfig, which sends with Send. The request code and the source of the
// configuration have to be kept the same as in SaveCurConfig.
void Ops::SaveCurConfigWithWaitForOrder(Result callback) {
    SendWithWait(SAVE_CONFIG, gameHooks.curConfig(), std::move(callback), {});
}
void Ops::FlagCheck(JsonConverter param, Result callback) {
    Send(FLAG_CHECK, std::move(param), std::move(callback));
}
// Flags 3 and 7 are sent as {"indexes": [3, 7]}. An empty vector still sends the key, with an
// empty list.
void Ops::FlagCheck(const std::vector<std::int32_t>& flags, Result callback) {
    FlagCheck(Param({{"indexes", List(flags)}}), std::move(callback));
}
void Ops::GetFacebookAccountData(FacebookInfoParam param, Result onSuccess, Failure onError) {
    GameConnectionManager::SendRequestWithWaitForOrder(GET_FACEBOOK_ACCOUNT_DATA, std::move(param),
                                                       std::move(onSuccess), std::move(onError));
}
void Ops::SynchrinizeAccount(JsonConverter param, Result onSuccess, Failure onError) {
    SendWithWait(SYNCHRONIZE_ACCOUNT, std::move(param), std::move(onSuccess), std::move(onError));
}
void Ops::EditUserName(JsonConverter param, Result callback) {
    Send(EDIT_USER_NAME, std::move(param), std::move(callback));
}
void Ops::GetUserProfileData(Text searchID, Result callback) {
    Send(GET_USER_PROFILE_DATA, Param({{"searchID", searchID}}), std::move(callback));
}
void Ops::SaveUserEditableProfileData(JsonConverter props, Result callback) {
    Send(SAVE_USER_EDITABLE_PROFILE_DATA, std::move(props), std::move(callback));
}
// Both favorites are sent each time. One that is nullopt is replaced by the current one from
// gameHooks, so that changing one does not lose the other. An empty text is not nullopt and is
// sent as it is.
void Ops::SaveUserEditableProfileData(OptionalText favoriteCardID, OptionalText favoriteSlotID,
                                      Result callback) {
    SaveUserEditableProfileData(
        Param({{"favoriteCardID", favoriteCardID ? *favoriteCardID : gameHooks.favoriteCardID()},
               {"favoriteSlotID", favoriteSlotID ? *favoriteSlotID : gameHooks.favoriteSlotID()}}),
        std::move(callback));
}
// The nullopt stands for the slot: with card "c7" the record holds "c7" and whichever slot
// gameHooks names at that moment.
void Ops::SaveUserFavoriteCard(Text favoriteCardID, Result callback) {
    SaveUserEditableProfileData(favoriteCardID, std::nullopt, std::move(callback));
}
void Ops::MarkAsReadUpdateInfo(std::int32_t id, Result callback) {
    Send(MARK_AS_READ_UPDATE_INFO, Param({{"updateInfoID", id}}), std::move(callback));
}
void Ops::NoticeInfo(Result callback, Failure onError) {
    Send(NOTICE_INFO, Param(), std::move(callback), std::move(onError));
}
void Ops::NoticeInfoWithWaitForOrder(Result callback, Failure onError) {
    SendWithWait(NOTICE_INFO, Param(), std::move(callback), std::move(onError));
}
void Ops::GetMaintenanceTime(Result callback) {
    Send(GET_MAINTENANCE_TIME, Param(), std::move(callback));
}
void Ops::GetMaintenanceTimeWithWaitForOrder(Result onSuccess, Failure onError) {
    SendWithWait(GET_MAINTENANCE_TIME, Param(), std::move(onSuccess), std::move(onError));
}

// ---- Master data

void Ops::GetShareIconDomain(Result callback) {
    Send(GET_SHARE_ICON_DOMAIN, Param(), std::move(callback));
}
// The result has to end with a slash, as the path is appended without one: "a/b.json" becomes
// "android/default/a/b.json". Paths are therefore given without a leading slash.
std::string Ops::GetJsonBasePath() {
    return "android/default/";
}
// Both forms of GetJsonDataAsync get their record here. The one with callbacks asks with "isText"
// false, the other lets its caller choose.
JsonConverter Ops::GetJsonDataRequestParam(Text jsonPath, bool isText) {
    return Param({{"filePath", GetJsonBasePath() + jsonPath}, {"isText", isText}});
}
// The path is taken by value because a coroutine keeps its parameters in its frame. A reference
// could point to a text that the caller has already let go.
Task<void> Ops::GetJsonDataAsync(std::string jsonPath, Result onSuccess, Failure onError) {
    // Shared with the two callbacks for the same reason as the state in Await: they may run after
    // this coroutine is gone.
    const auto complete = std::make_shared<bool>(false);
    // Unlike Await, this passes the answer on without asking isError, so onSuccess can receive an
    // error answer and has to check for it. The callbacks are captured by value and do not depend
    // on the coroutine's frame.
    const auto succeed = [=](GameResponseParam answer) {
        *complete = true;
        onSuccess(answer);
    };
    const auto fail = [=] {
        *complete = true;
        onError();
    };
    Send(GET_JSON_DATA, GetJsonDataRequestParam(jsonPath, false), succeed, fail);
    // The task gives no value; it only tells the caller that one of the two callbacks has been
    // entered.
    co_await Until([&] { return *complete; });
}
// An error gives a record that tests false. So does an answer with no result in it, and the caller
// cannot tell the two apart.
Task<ResultRecord> Ops::GetJsonDataAsync(std::string jsonPath, bool isText) {
    const auto answer = co_await Await(&Send, GET_JSON_DATA, GetJsonDataRequestParam(jsonPath, isText));
    co_return answer ? ResultRecord(answer.result()) : ResultRecord();
}
Answer Ops::GetGameSettingAsync() {
    return Await(&Send, GET_GAME_SETTING, Param());
}

// ---- Social network, friends and gifts

void Ops::NoticeInvite(JsonConverter param, Result callback) {
    Send(NOTICE_INVITE, std::move(param), std::move(callback));
}

namespace {
// Without ids the key is left out instead of being sent with an empty list: "a" and "b" give
// {"fbIDs": ["a", "b"]}, no ids give a record without keys. The callback form and the task form
// share this, so both ask in the same way.
JsonConverter FriendsParam(const std::vector<std::string>& fbIDs) {
    return fbIDs.empty() ? Param() : Param({{"fbIDs", List(fbIDs)}});
}
}  // namespace

void Ops::GetFriendsData(JsonConverter param, Result callback) {
    Send(GET_FRIENDS, std::move(param), std::move(callback));
}
void Ops::GetFriendsData(Texts fbIDs, Result callback) {
    GetFriendsData(FriendsParam(fbIDs), std::move(callback));
}
Answer Ops::GetFriendsDataAsync(std::vector<std::string> fbIDs) {
    return Await(&Send, GET_FRIENDS, FriendsParam(fbIDs));
}
void Ops::GetExcludeToken(Result callback) {
    Send(GET_EXCLUDE_TOKEN, Param(), std::move(callback));
}
void Ops::FacebookShared(JsonConverter param, Result callback) {
    Send(FB_SHARE, std::move(param), std::move(callback));
}
void Ops::FacebookShared(Text contributeID, Text feedID, Result callback) {
    FacebookShared(Param({{"contirubuteID", contributeID}, {"feedID", feedID}}), std::move(callback));
}
void Ops::GetIngamePopUpInfo(Result onSuccess, Failure onError) {
    Send(GET_INGAME_POP_UP_INFO, Param(), std::move(onSuccess), std::move(onError));
}
void Ops::SendFriendRequest(Text searchID, Result callback) {
    Send(SEND_FRIEND_REQUEST, Param({{"searchID", searchID}}), std::move(callback));
}
// Sends the same code and record as SendFriendRequest, but through SendWithWait and with a task in
// place of the callback. An error comes back as none.
Answer Ops::SendFriendRequestWithWaitForOrderAsync(std::string searchID) {
    return AwaitForFriend(SEND_FRIEND_REQUEST, searchID);
}
Answer Ops::GetFriendRequestsWithWaitForOrderAsync() {
    return Await(&SendWithWait, GET_FRIEND_REQUESTS, Param());
}
Answer Ops::AcceptFriendRequestWithWaitForOrderAsync(std::string searchID) {
    return AwaitForFriend(ACCEPT_FRIEND_REQUEST, searchID);
}
Answer Ops::RejectFriendRequetWithWaitForOrderAsync(std::string searchID) {
    return AwaitForFriend(REJECT_FRIEND_REQUEST, searchID);
}
Answer Ops::DeleteFriendWithWaitForOrderAsync(std::string searchID) {
    return AwaitForFriend(DELETE_FRIEND, searchID);
}
// Blocking and unblocking share the code BLOCK_USER, and "isReset" alone tells them apart: false
// blocks the player, true lifts the block. The two methods below do nothing but choose that value.
Answer Ops::BlockWithWaitForOrderAsync(std::string searchID, bool isReset) {
    return Await(&SendWithWait, BLOCK_USER, Param({{"searchID", searchID}, {"isReset", isReset}}));
}
Answer Ops::BlockUserWithWaitForOrderAsync(std::string searchID) {
    return BlockWithWaitForOrderAsync(searchID, false);
}
Answer Ops::UnBlockUserWithWaitForOrderAsync(std::string searchID) {
    return BlockWithWaitForOrderAsync(searchID, true);
}
// Goes out through Send, so AwaitForFriend cannot be used although the record is the same: that
// one is tied to SendWithWait.
Answer Ops::LikeProfileAsync(std::string searchID) {
    return Await(&Send, LIKE_PROFILE, Param({{"searchID", searchID}}));
}
void Ops::SendMessage(JsonConverter param, Result callback) {
    Send(SEND_MESSAGE, std::move(param), std::move(callback));
}
// The gift id sits in a record of its own, which becomes "param" of the message around it.
// Receivers can be named by Facebook id, by addressee or by both; nothing here demands that at
// least one list is given.
void Ops::SendGift(JsonList<std::string> fbIDs, JsonList<std::string> addressees, Text giftID,
                   Result callback) {
    Kd384::SendGiftParam gift;
    gift.set_giftID(giftID);
    SendMessageParam param;
    // A list that tests false is not set, so a caller names one kind of receiver by passing
    // nullptr for the other.
    if (addressees) param.set_addresseeIDs(addressees);
    if (fbIDs) param.set_fbIDs(fbIDs);
    param.set_type(GIFT_TYPE);
    param.set_param(gift);
    SendMessage(param, std::move(callback));
}
void Ops::ReceiveMessage(JsonConverter param, Result callback) {
    Send(RECEIVE_MESSAGE, std::move(param), std::move(callback));
}
// The type is fixed to that of a gift, matching what SendGift puts into the message. Messages of
// another type need ReceiveMessage with a record that names it.
void Ops::ReceiveGift(Texts ids, Result callback) {
    ReceiveMessageParam param;
    param.set_ids(List(ids));
    param.set_type(GIFT_TYPE);
    ReceiveMessage(param, std::move(callback));
}
void Ops::GetMessageSendRecord(JsonConverter param, Result callback) {
    Send(MESSAGE_SEND_RECORD, std::move(param), std::move(callback));
}
// Asks about gifts only. To ask about another type, the caller fills in the record and uses the
// overload that takes it.
void Ops::GetMessageSendRecord(Result callback) {
    GetMessageRecordParam param;
    param.set_type(GIFT_TYPE);
    GetMessageSendRecord(param, std::move(callback));
}
void Ops::GetMessageCount(JsonConverter param, Result callback) {
    Send(GET_MESSAGE_COUNT, std::move(param), std::move(callback));
}
// Here the numbers are put into the record. The overloads for message types, one or several, both
// end up in this one.
void Ops::GetMessageCount(const std::vector<std::int32_t>& types, Result callback) {
    GetMessageCountParam param;
    param.set_types(List(types));
    GetMessageCount(param, std::move(callback));
}
// Casts each type to its number. The target vector is created at full size because transform
// writes through begin() and does not make room: two types need two elements already there. No
// types give an empty list.
void Ops::GetMessageCount(const std::vector<UserMessageType::ID>& types, Result callback) {
    std::vector<std::int32_t> numbers(types.size());
    std::ranges::transform(types, numbers.begin(), [](auto type) { return static_cast<std::int32_t>(type); });
    GetMessageCount(numbers, std::move(callback));
}
// The braces make a vector of one UserMessageType::ID, which selects the overload that casts. From
// there the call runs through the one for numbers to the one that sends.
void Ops::GetMessageCount(UserMessageType::ID type, Result callback) {
    GetMessageCount(std::vector{type}, std::move(callback));
}
void Ops::GetGift(Result callback) {
    Send(GET_GIFT, Param(), std::move(callback));
}
void Ops::GetGiftHistory(Result callback) {
    Send(GET_GIFT_HISTORY, Param(), std::move(callback));
}
void Ops::GetGiftSummary(Result callback) {
    GetGiftSummary(std::move(callback), {});
}
void Ops::GetGiftSummary(Result onSuccess, Failure onError) {
    Send(GET_GIFT_SUMMARY, Param(), std::move(onSuccess), std::move(onError));
}
void Ops::GetGiftLinkItem(JsonConverter param, Result callback) {
    Send(GET_GIFT_LINK_ITEM, std::move(param), std::move(callback));
}
void Ops::GetSpecialGift(Result callback) {
    Send(GET_SPECIAL_GIFT, Param(), std::move(callback));
}
// The token is read from the Facebook info in gameHooks at the time of the call, not given by the
// caller, so that info has to be in place before.
void Ops::SendChipsFriend(Result callback) {
    Send(SEND_CHIPS_FRIEND, Param({{"businessToken", gameHooks.facebookInfo().bToken()}}),
         std::move(callback));
}
void Ops::GetChipsFriend(Result callback) {
    Send(GET_CHIPS_FRIEND, Param(), std::move(callback));
}
void Ops::GetAreYouLovingReward(Result callback, Failure onError) {
    using enum EventCallType::ID;
    // Calls the manager directly, as SendWithWait has no parameters for the two event types. With
    // ON_DESTROY given twice, this is the one operation here that does not leave them to the
    // manager.
    GameConnectionManager::SendRequestWithWaitForOrder(
        GET_ARE_YOU_LOVING_REWARD, Param(), std::move(callback), std::move(onError), ON_DESTROY, ON_DESTROY);
}

// ---- Store, items and bonuses

void Ops::PurchaseStart(Text productID, bool checkPurchasable, Result callback) {
    // The three nullopts stand for scene, window id and window name, for callers that have none of
    // them to report.
    PurchaseStart(productID, checkPurchasable, std::nullopt, std::nullopt, std::nullopt, std::move(callback));
}
void Ops::PurchaseStart(Text productID, bool checkPurchasable, OptionalText scene, OptionalText windowID,
                        OptionalText windowName, Result callback) {
    // The currency is the same for all products. Scene and window are handed to Param even when
    // they are nullopt, so their keys are always part of the call.
    Send(PURCHASE_START,
         Param({{"productID", productID},
                {"checkPurchasable", checkPurchasable},
                {"currency", "USD"},
                {"scene", scene},
                {"windowID", windowID},
                {"windowName", windowName}}),
         std::move(callback));
}
void Ops::Purchase(JsonConverter param, Result callback) {
    Send(PURCHASE, std::move(param), std::move(callback));
}
void Ops::PurchaseCancel(JsonConverter param, Result callback) {
    Send(PURCHASE_CANCEL, std::move(param), std::move(callback));
}
void Ops::RestorePurchase(JsonConverter param, Result callback) {
    Send(RESTORE_PURCHASE, std::move(param), std::move(callback));
}
void Ops::ShopList(Result callback) {
    Send(SHOP_LIST, Param(), std::move(callback));
}
void Ops::ShopUpdate(Text shopID, Result callback) {
    Send(SHOP_UPDATE, Param({{"shopID", shopID}}), std::move(callback));
}
void Ops::GetUserItemList(Result callback) {
    Send(GET_USER_ITEM_LIST, Param(), std::move(callback));
}
void Ops::ExchangePrize(Text prizeID, Result callback) {
    Send(EXCHANGE_PRIZE, Param({{"prizeID", prizeID}}), std::move(callback));
}
void Ops::UpdateExchangePrize(Result callback) {
    Send(UPDATE_EXCHANGE_PRIZE, Param(), std::move(callback));
}
void Ops::GetWelcomeBonus(Result callback) {
    Send(WELCOME_BONUS, Param(), std::move(callback));
}
void Ops::CollectChipResult(JsonConverter param, Result callback) {
    Send(COLLECT_CHIP_RESULT, std::move(param), std::move(callback));
}
void Ops::CollectChipResult(std::int64_t chips, Result callback) {
    CollectChipResult(Param({{"chips", chips}}), std::move(callback));
}
// The two failure callbacks cover different cases. onFailure is for an answer that came without an
// error but does not report success, while onError is handed to the connection and gets no record.
void Ops::CollectBonus(ResultOf onSuccess, ResultOf onFailure, Failure onError) {
    Send(COLLECT_BONUS, Param(), ByIsSuccess(std::move(onSuccess), std::move(onFailure)), std::move(onError));
}
// The caller's record is not sent as the parameters themselves but nested one level down, under
// "respinParam".
void Ops::RespinBonusRouletteWithGem(JsonConverter respinParam, Result callback) {
    Send(RESPIN_BONUS_ROULETE_WITH_GEM, Param({{"respinParam", respinParam}}), std::move(callback));
}
void Ops::GetUserTimeBonusList(Result callback) {
    Send(GET_USER_TIME_BONUS_LIST, Param(), std::move(callback));
}
void Ops::GetRewardedAdInfo(Result callback) {
    Send(GET_REWARDED_AD_INFO, Param({{"target", "all"}}), std::move(callback));
}
// The ad's id travels under the name "rewardID", which is the key to look for when following the
// request.
void Ops::FinishRewardedAd(Text adId, Result callback) {
    Send(FINISH_REWARDED_AD, Param({{"rewardID", adId}}), std::move(callback));
}
void Ops::GetCardInfo(Text cardID, Result onSuccess, Failure onError) {
    Send(GET_CARD_INFO, Param({{"cardID", cardID}}), std::move(onSuccess), std::move(onError));
}
// Sends the same code and record as GetCardInfo; only the way out differs. A new parameter has to
// be added to both, as each builds its own record.
void Ops::GetCardInfoWithWaitForOrder(Text cardID, Result onSuccess, Failure onError) {
    SendWithWait(GET_CARD_INFO, Param({{"cardID", cardID}}), std::move(onSuccess), std::move(onError));
}
void Ops::GetCardRewardWithWaitForOrder(Text cardID, Result onSuccess, Failure onError) {
    SendWithWait(GET_CARD_REWARD, Param({{"cardID", cardID}}), std::move(onSuccess), std::move(onError));
}

// ---- Stages, slots and missions

void Ops::StageStart(JsonConverter param, Result callback) {
    Send(STAGE_START, std::move(param), std::move(callback));
}
// Starts a stage by the number of a mission. The slot and scenario are put in as nulls, not left
// out. The type of the second argument picks the overload: a number leads here, a text to the one
// below.
void Ops::StageStart(Text stageID, std::int32_t missionIndex, Result callback) {
    StageStart(
        Param({{"id", stageID}, {"missionIndex", missionIndex}, {"slotID", nullptr}, {"scenario", nullptr}}),
        std::move(callback));
}
void Ops::StageStart(Text stageID, Text slotID, Result callback) {
    StageStart(Param({{"id", stageID}, {"mission", slotID}, {"slotID", slotID}, {"scenario", nullptr}}),
               std::move(callback));
}
void Ops::SlotStart(JsonConverter param, Result callback) {
    Send(SLOT_START, std::move(param), std::move(callback));
}
void Ops::SlotStart(Text slotID, Result callback) {
    SlotStart(Param({{"id", slotID}}), std::move(callback));
}
void Ops::BetChange(JsonConverter param, Result callback) {
    Send(BET_CHANGE, std::move(param), std::move(callback));
}
void Ops::BetChange(Text playID, JsonConverter bet, Result callback) {
    BetChange(Param({{"playID", playID}, {"bet", bet}}), std::move(callback));
}
void Ops::PlayUpdate(JsonConverter param, Result callback) {
    Send(PLAY_UPDATE, std::move(param), std::move(callback));
}
// The spins are already a JSON value and go in as they come. The number is the caller's to count:
// nothing here keeps, raises or compares it, and it is sent as "number".
void Ops::PlayUpdate(Text playID, JsonValue spins, std::int32_t playUpdateNumber, Result callback) {
    PlayUpdate(Param({{"playID", playID}, {"spins", spins}, {"number", playUpdateNumber}}),
               std::move(callback));
}
void Ops::PlayEnd(Text playID, std::int32_t missionState, Result callback) {
    Send(PLAY_END, Param({{"missionState", missionState}, {"playID", playID}}), std::move(callback));
}
void Ops::RegenerateSpinResults(Text playID, Text reelName, std::int32_t spinCnt, Result callback) {
    Send(REGENERATE_SPIN_RESULTS, Param({{"playID", playID}, {"reelName", reelName}, {"spinCount", spinCnt}}),
         std::move(callback));
}
void Ops::GetStageMissionProgress(JsonConverter param, Result callback) {
    Send(GET_STAGE_MISSION_PROGRESS, std::move(param), std::move(callback));
}
// The stage id is sent under the plain key "id", as in StageStart and GetStageInfo.
void Ops::GetStageMissionProgress(Text stageID, Result callback) {
    GetStageMissionProgress(Param({{"id", stageID}}), std::move(callback));
}
void Ops::GetStageInfo(Text stageID, Result onSuccess, Failure onError) {
    Send(GET_STAGE_INFO, Param({{"id", stageID}}), std::move(onSuccess), std::move(onError));
}
void Ops::GetStageInfoWithWaitForOrder(Text stageID, Result onSuccess, Failure onError) {
    SendWithWait(GET_STAGE_INFO, Param({{"id", stageID}}), std::move(onSuccess), std::move(onError));
}
Task<ResultRecord> Ops::GetStageInfoAsync(std::string stageID, Failure onError) {
    const auto answer = co_await Await(&Send, GET_STAGE_INFO, Param({{"id", stageID}}));
    if (answer) co_return ResultRecord(answer.result());
    // Await has already turned the error into none, so it is reported here, from within the
    // coroutine. The callback runs first, and only then does the awaiting caller get an empty
    // record.
    onError();
    co_return ResultRecord();
}
void Ops::UnlockSlotMachineWithGem(Text slotID, std::int64_t useGem, std::int32_t userFlagBit,
                                   Result callback) {
    Send(UNLOCK_SLOT_WITH_GEM, Param({{"slotID", slotID}, {"useGem", useGem}, {"userFlagBit", userFlagBit}}),
         std::move(callback));
}
void Ops::ExtendSpinsLeftWithGem(Text playID, std::int64_t useGem, std::int64_t expectedSpin,
                                 bool hasNoSpinsLeft, Result onSuccess) {
    Send(EXTEND_SPINS_LEFT_WITH_GEM,
         Param({{"playID", playID},
                {"useGem", useGem},
                {"expectedSpin", expectedSpin},
                {"hasNoSpinsLeft", hasNoSpinsLeft}}),
         std::move(onSuccess));
}
void Ops::ExtendFreeSpinWithGem(Text playID, std::int64_t useGem, std::int64_t expectedSpin,
                                Result callback) {
    Send(EXTEND_FREE_SPIN_WITH_GEM,
         Param({{"playID", playID}, {"useGem", useGem}, {"expectedSpin", expectedSpin}}),
         std::move(callback));
}
// One code serves both directions, and "enable" says whether the setting is switched on or off.
void Ops::EnbaleScaleMissionProgressWithGemEverySpin(Text playID, bool enable, Result callback) {
    Send(ENABLE_SCALE_MISSION_PROGRESS_WITH_GEM_EVERY_SPIN, Param({{"playID", playID}, {"enable", enable}}),
         std::move(callback));
}
void Ops::GetDailyMissionList(Result callback, Failure onError) {
    Send(GET_DAILY_MISSION_LIST, Param(), std::move(callback), std::move(onError));
}
void Ops::GetDailyMissionListWithWaitForOrder(Result onSuccess, Failure onError) {
    SendWithWait(GET_DAILY_MISSION_LIST, Param(), std::move(onSuccess), std::move(onError));
}
void Ops::AchievementDailyMissions(JsonConverter requestParam, Result callback) {
    Send(ACHIEVEMENT_DAILY_MISSION, std::move(requestParam), std::move(callback));
}

namespace {
// Shared by the plain and the ordered request for a reward, so that the two cannot differ in their
// keys.
JsonConverter DailyRewardParam(Text dateID, std::int32_t index, bool isAll) {
    return Param({{"dateID", dateID}, {"index", index}, {"isAll", isAll}});
}
}  // namespace

void Ops::GetDailyMissionReward(Text dateID, std::int32_t index, bool isAll, Result onSuccess,
                                Failure onError) {
    Send(GET_DAILY_MISSION_REWARD, DailyRewardParam(dateID, index, isAll), std::move(onSuccess),
         std::move(onError));
}
// Has no code of its own. The record is {"dateID": dateID, "index": 1, "isAll": true}, so an index
// is still sent although all rewards are asked for.
void Ops::GetAllDailyMissionReward(Text dateID, Result onSuccess, Failure onError) {
    GetDailyMissionReward(dateID, 1, true, std::move(onSuccess), std::move(onError));
}
void Ops::GetDailyMissionRewardWithWaitForOrder(Text dateID, std::int32_t index, bool isAll, Result onSuccess,
                                                Failure onError) {
    SendWithWait(GET_DAILY_MISSION_REWARD, DailyRewardParam(dateID, index, isAll), std::move(onSuccess),
                 std::move(onError));
}

// ---- Bosses and puzzles

void Ops::UpdateScaleAttack(Text scaleAttackID, Text playID, Result callback) {
    // Only the attack's id may be missing, in which case it is sent without a value. The play's id
    // goes in as it is, even when empty. UpdateScaleCollect treats its ids in the same way.
    Send(UPDATE_SCALE_ATTACK, Param({{"scaleAttackID", TextOrNone(scaleAttackID)}, {"playID", playID}}),
         std::move(callback));
}
void Ops::UpdateScaleCollect(Text scaleCollectID, Text playID, Result callback) {
    Send(UPDATE_SCALE_COLLECT, Param({{"scaleCollectID", TextOrNone(scaleCollectID)}, {"playID", playID}}),
         std::move(callback));
}
void Ops::RerollBoss(Text playID, Result callback) {
    Send(REROLL_BOSS, Param({{"playID", playID}}), std::move(callback));
}
void Ops::RerollBossWithFlag(Text playID, bool enable, Result onSuccess, Failure onError) {
    Send(REROLL_BOSS_WITH_FLAG, Param({{"playID", playID}, {"enable", enable}}), std::move(onSuccess),
         std::move(onError));
}
void Ops::DisableAutoSummon(Text playID, Result onSuccess, Failure onError) {
    Send(DISABLE_AUTO_SUMMON, Param({{"playID", playID}}), std::move(onSuccess), std::move(onError));
}
void Ops::GetUserPuzzle(Result callback) {
    Send(GET_USER_PUZZLE, Param(), std::move(callback));
}
void Ops::GetRevengeUserListWithWaitForOrder(Result onSuccess, Failure onError) {
    SendWithWait(GET_REVENGE_USER_LIST, Param(), std::move(onSuccess), std::move(onError));
}
// Sorts the answer like CollectBonus does, but goes out through SendWithWait. An error answer
// reaches neither onSuccess nor onFailure.
void Ops::AddGoldTrapWithWaitForOrder(ResultOf onSuccess, ResultOf onFailure, Failure onError) {
    SendWithWait(ADD_GOLD_TRAP, Param(), ByIsSuccess(std::move(onSuccess), std::move(onFailure)),
                 std::move(onError));
}
// onConnect gets the result of every answer that is not an error. Successful does not read
// "isSuccess", so the receiver has to find out from the record how the attempt ended. An empty
// revengeID is sent without a value.
void Ops::SendStealPiece(Text playID, Text revengeID, ResultOf onConnect, Failure onError) {
    Send(STEAL_PIECE, Param({{"playID", playID}, {"revengeID", TextOrNone(revengeID)}}),
         Successful(std::move(onConnect)), std::move(onError));
}
void Ops::GetPieceStplenHistory(Callback<ResultRecord, bool, std::int64_t> onSuccessSteal, bool isFirst,
                                std::int64_t lastUpdateTics, Failure onError) {
    // isFirst and lastUpdateTics are not sent. They wait in the closure and are handed back beside
    // the result, so the receiver knows what the call was made with. They are captured by value,
    // as this method has returned before the answer comes.
    const auto onSuccess = [=](ResultRecord result) { onSuccessSteal(result, isFirst, lastUpdateTics); };
    Send(GET_PIECE_STOLEN_HISTORY, Param(), Successful(onSuccess), std::move(onError));
}

// ---- Events and rankings

void Ops::GetCurrentStageEvent(Result callback) {
    Send(GET_CURRENT_STAGE_EVENT, Param(), std::move(callback));
}
void Ops::GetGroupRanking(JsonConverter param, Result callback) {
    Send(GET_G_RANKING, std::move(param), std::move(callback));
}
void Ops::GetGroupRankingDirect(std::int32_t rankingID, Result callback) {
    GetGroupRanking(Param({{"rankingID", rankingID}}), std::move(callback));
}
void Ops::GetLeaderBoard(JsonConverter param, Result callback) {
    Send(GET_LEADER_BOARD, std::move(param), std::move(callback));
}
// The daily board is asked for with the general leader board request, and "isEvent" false marks
// it.
void Ops::GetDailyLeaderBoard(Result callback) {
    GetLeaderBoard(Param({{"isEvent", false}, {"eventID", ""}}), std::move(callback));
}
void Ops::GetEventRanking(JsonConverter param, Result callback) {
    Send(GET_EVENT_RANKING, std::move(param), std::move(callback));
}
// The group type is sent as "type", next to the id of the event.
void Ops::GetEventRanking(Text eventID, Text groupType, Result callback) {
    GetEventRanking(Param({{"eventID", eventID}, {"type", groupType}}), std::move(callback));
}
void Ops::GetEventRankingHistoryList(Result callback) {
    Send(GET_EVENT_RANKING_HISTORY_LIST, Param(), std::move(callback));
}
void Ops::GetEventRankingHistoryListWithWaitForOrder(Result onSuccess, Failure onError) {
    SendWithWait(GET_EVENT_RANKING_HISTORY_LIST, Param(), std::move(onSuccess), std::move(onError));
}

// ---- Rooms

void Ops::SendWine(Result onSuccess, Failure onError) {
    // The request goes out as SEND_ROOM_INFO and has no parameters, so that is the code to look
    // for when following this call.
    Send(SEND_ROOM_INFO, Param(), std::move(onSuccess), std::move(onError));
}
void Ops::AcceptInviteRoom(Text roomID, Result callback) {
    Send(ACCEPT_INVITE_ROOM, Param({{"roomID", roomID}}), std::move(callback));
}
// Uses the same code as the overload above, but "roomID" is missing from the record altogether.
// The argument types tell the two apart: a text and a callback there, two callbacks here.
void Ops::AcceptInviteRoom(Result onSuccess, Failure onError) {
    Send(ACCEPT_INVITE_ROOM, Param(), std::move(onSuccess), std::move(onError));
}

// ---- For developers

void Ops::DebugSave(JsonConverter param, Result callback) {
    Send(DEBUG_SAVE, std::move(param), std::move(callback));
}
void Ops::DebugUpdate(JsonConverter param, Result callback) {
    Send(DEBUG_UPDATE, std::move(param), std::move(callback));
}
// Chips 1000, gems 5 and vip 2 are sent as {"chip": 1000, "freeGem": 5, "vip": 2}. All three are
// part of each call, so a caller that means to change one still has to give the others.
void Ops::DebugUpdate(std::int64_t chip, std::int64_t freeGem, std::int64_t vip, Result callback) {
    DebugUpdate(Param({{"chip", chip}, {"freeGem", freeGem}, {"vip", vip}}), std::move(callback));
}
void Ops::DebugLogin(Result callback) {
    Send(DEBUG_LOGIN, Param(), std::move(callback));
}
void Ops::DebugStageReset(JsonConverter param, Result callback) {
    Send(DEBUG_STAGE_RESET, std::move(param), std::move(callback));
}
void Ops::DebugStageReset(Text eventID, Result callback) {
    DebugStageReset(Param({{"eventID", eventID}}), std::move(callback));
}
void Ops::DebugStageSet(JsonConverter param, Result callback) {
    Send(DEBUG_STAGE_SET, std::move(param), std::move(callback));
}
// Picks the stage by number. The overload below picks it by id and can also set a mission's
// progress; both end in the one that takes a record.
void Ops::DebugStageSet(std::int32_t stageNo, Text eventID, Result callback) {
    DebugStageSet(Param({{"stageNo", stageNo}, {"eventID", eventID}}), std::move(callback));
}
// The stage is named by its id here, so "stageNo" is sent as -1 in place of a number.
void Ops::DebugStageSet(Text stageID, Text eventID, Text missionID, std::int64_t progress, Result callback) {
    DebugStageSet(Param({{"stageNo", -1},
                         {"stageID", stageID},
                         {"eventID", eventID},
                         {"missionID", missionID},
                         {"progress", progress}}),
                  std::move(callback));
}
void Ops::DebugResetCardCollection(Result callback) {
    Send(DEBUG_RESET_CARD_COLLECTION, Param(), std::move(callback));
}
// Takes no event id, unlike DebugStageReset, so the request does not say which event is meant.
void Ops::DebugResetEvent(Result callback) {
    Send(DEBUG_RESET_EVENT, Param(), std::move(callback));
}

}  // namespace Kd521
