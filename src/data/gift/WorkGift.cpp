/*
 * Keeps the player's gift box, the chips that come from friends and the record of who has been
 * sent something. Server answers arrive in lambdas that hold a Ref to this object, update its
 * state and run the caller's callback; those that change the box also tell its listeners. Chips
 * from friends wait in acting buffers of Work::chip() until they are released. Sending to all
 * friends and sending to some write to the same record, which in turn filters the lists of friends
 * who can still be given something.
 */
#include "data/gift/WorkGift.h"

#include "core/MathUtil.h"
#include "core/TimeUtil.h"
#include "data/Work.h"
#include "data/gift/GiftDataManager.h"
#include "data/info/InfoDataManager.h"
#include "data/info/WorkLobbyInfoWindow.h"
#include "data/player/WorkFlag.h"
#include "data/player/WorkSystem.h"
#include "data/social/FacebookManager.h"
#include "data/social/WorkFriendList.h"
#include "data/store/VIPDataManager.h"
#include "data/store/WorkChip.h"
#include "data/store/WorkExpVip.h"
#include "net/ClientLogCode.h"
#include "net/GameConnectionManager.h"
#include "net/GameResponseParam.h"

namespace Kd521 {

void WorkGift::Init() {
    receivedGiftParams_.clear();
    sendRecordIDs_.clear();
    isUpdateReceivedGiftParams_ = isSendGiftNow_ = isReceiveGiftNow_ = false;
    // At 0, CanUpdateFriendGift goes by the daily first login again.
    nextValidUpdate100NanoTicks_ = 0;
}

// ---- The gift box

void WorkGift::SetReceivedGift(const ReceivedGifts& answer) {
    receivedGiftParams_.clear();
    // A null answer leaves the box empty; the listeners are told either way.
    if (answer) receivedGiftParams_ = answer.gifts().ToVector();
    TellReceivedGift();
}

void WorkGift::UpdateReceivedGift(Callback<> callback) {
    // One request runs at a time. A call made meanwhile sends nothing: its callback becomes a
    // one-shot listener, unless it listens already, and runs with the next TellReceivedGift.
    if (isUpdateReceivedGiftParams_) return OnChangedReceivedGift(callback, true);
    isUpdateReceivedGiftParams_ = true;
    // Emptied before asking, so an answer without a result leaves no old gifts behind.
    receivedGiftParams_.clear();
    GameConnectionManager::GetGift([self = Ref(this), callback](const GameResponseParam& answer) {
        if (const auto box = answer.result<ReceivedGifts>())
            self->receivedGiftParams_ = box.gifts().ToVector();
        // Lowered before the callbacks run, so that one which calls UpdateReceivedGift again
        // starts a new request instead of queueing behind a finished one.
        self->isUpdateReceivedGiftParams_ = false;
        callback();
        self->TellReceivedGift();
    });
}

bool WorkGift::Contains(ItemCategory::ID category) const {
    return std::ranges::any_of(receivedGiftParams_, [&](const auto& gift) { return gift.Is(category); });
}
bool WorkGift::ContainsCard(const std::string& cardID) const {
    return std::ranges::any_of(receivedGiftParams_,
                               [&](const auto& gift) { return gift.itemID() == cardID; });
}
std::vector<std::string> WorkGift::GetCardGiftList() const {
    std::vector<std::string> cards;
    for (const ReceivedGiftParam& gift : receivedGiftParams_) {
        if (gift.Is(ItemCategory::ID::CARD)) cards.push_back(gift.itemID());
    }
    return cards;
}

void WorkGift::ReceiveGift(const std::vector<std::string>& ids,
                           std::function<void(const ReceiveResult&)> callback) {
    isReceiveGiftNow_ = true;
    const auto onAnswer = [self = Ref(this), ids, callback](const GameResponseParam& answer) {
        const auto user = answer.result<UserDataParam>();
        // Runs before the gifts leave the box, so the callback can still look up the ids there.
        // Without user data it gets a result with isSuccess false, and the box keeps its gifts.
        callback(user ? ReceiveResult{true, ids, user} : ReceiveResult{});
        if (user) self->RemoveReceivedGiftParam(ids);
        self->isReceiveGiftNow_ = false;
        // On success RemoveReceivedGiftParam has already told the listeners, but with
        // isReceiveGiftNow_ still raised; this call lets them see it lowered. After a failure it
        // is the only one.
        self->TellReceivedGift();
    };
    GameConnectionManager::ReceiveGift(ids, onAnswer);
}

void WorkGift::RemoveReceivedGiftParam(const std::vector<std::string>& ids) {
    // Ids without a gift in the box are passed over, and the listeners are told even if nothing
    // was removed.
    std::erase_if(receivedGiftParams_,
                  [&](const auto& gift) { return std::ranges::count(ids, gift.id()) > 0; });
    TellReceivedGift();
}

void WorkGift::UpdateGiftHistory(Callback<> callback) {
    GameConnectionManager::GetGiftHistory([self = Ref(this), callback](const GameResponseParam& answer) {
        // An answer without a result keeps the history from before, and the callback runs all the
        // same.
        if (const auto history = answer.result<GetGiftHistoryResponseParam>())
            self->giftHistoryParam_ = history;
        callback();
    });
}

void WorkGift::Listen(CallbackList<>& listeners, const Callback<>& callback, bool isOneShot) {
    // The first registration decides whether a callback is a one-shot; while it is in the list, a
    // later call with another isOneShot has no effect.
    if (listeners.Contains(callback)) return;
    if (isOneShot)
        listeners.AddOnce(callback);
    else
        listeners.Add(callback);
}
void WorkGift::OnChangedReceivedGift(const Callback<>& callback, bool isOneShot) {
    Listen(onChangedReceivedGift_, callback, isOneShot);
}
void WorkGift::OnChangedSendRecord(const Callback<>& callback, bool isOneShot) {
    Listen(onChangedSendRecord_, callback, isOneShot);
}
void WorkGift::InitChangedCallback() {
    onChangedReceivedGift_.Clear();
    onChangedSendRecord_.Clear();
}
void WorkGift::TellReceivedGift() {
    onChangedReceivedGift_.Run();
}

// ---- Chips of friends

bool WorkGift::CanUpdateFriendGift() const {
    // 0 means that no time has been worked out since Init. Once AddReceivedChips has set one, that
    // time alone counts.
    if (nextValidUpdate100NanoTicks_ == 0) return Work::system()->isDailyFirstLogin();
    return WorkLobbyInfoWindow::IsTimeFor(nextValidUpdate100NanoTicks_);
}

Ref<ApiRequestBase> WorkGift::CreateGetChipsFriendAPI(Callback<> callback) {
    // Null tells the caller that there is nothing to send. Otherwise AddReceivedChips runs before
    // the callback, which thus finds buffers and names up to date.
    if (!CanUpdateFriendGift()) return nullptr;
    return NewObject<ApiGetChipsFriendRequest>(
        [self = Ref(this), callback](const GetChipsFriendResponseParam& answer) {
            self->AddReceivedChips(answer);
            callback();
        });
}

void WorkGift::UpdateNextValid100NanoTics() {
    nextValidUpdate100NanoTicks_ = WorkLobbyInfoWindow::GetNextCheck100Nano(
        InfoDataManager::GetInfoData("INFO_ID_FRIEND_GIFT").intervalType());
}

void WorkGift::AddReceivedChips(const GetChipsFriendResponseParam& answer) {
    // Comes before the null check, so that a failed request also moves the next check on instead
    // of being repeated at once.
    UpdateNextValid100NanoTics();
    if (!answer) return;
    const auto& chip = Work::chip();
    if (answer.balance() && !answer.balance().isEmpty())
        chip->SetChip(answer.balance().freeChip(), answer.balance().purchasedChip());
    // The bonus is worked out on this device from the base sum and gets a buffer of its own. With
    // a giftBonus of 25, 1,000 chips put 1,000 in the first buffer and 250 in the second.
    if (answer.freeChip() > 0) {
        chip->RegistActingBuffer(FROM_FRIENDS, answer.freeChip());
        chip->RegistActingBuffer(FROM_FRIENDS_BONUS, CalcVipBonus(answer.freeChip()));
    }
    // Appended, not replaced: names from earlier answers stay until the list is cleared or set
    // anew.
    for (const UserIDNameDataParam sender : answer.fromUsers())
        getChipsFriendNameParamList_.push_back(sender);
}

// Fills the same buffers and name list as AddReceivedChips, but without a server answer and
// without touching the balance.
void WorkGift::DebugSetFriendGifts() {
    constexpr std::int64_t CHIPS = 1'000'000;
    constexpr std::int32_t SENDERS = 20;
    getChipsFriendNameParamList_.clear();
    for (std::int32_t i = 0; i < SENDERS; ++i) {
        UserIDNameDataParam sender;
        sender.set_name(fmt::format("{}aaaaaaaaaa", i));
        getChipsFriendNameParamList_.push_back(sender);
    }
    Work::chip()->RegistActingBuffer(FROM_FRIENDS, CHIPS);
    Work::chip()->RegistActingBuffer(FROM_FRIENDS_BONUS, CalcVipBonus(CHIPS));
}

// The base buffer is enough to look at, because the bonus is only ever registered together with
// it.
bool WorkGift::canCollectFriendGifts() const {
    return Work::chip()->GetActingBuffer(FROM_FRIENDS) > 0;
}

// Both buffers must go together: canCollectFriendGifts looks at the base alone and would not
// reveal a bonus left behind.
void WorkGift::ReleaseFriendsChips() {
    for (const char* const name : {FROM_FRIENDS, FROM_FRIENDS_BONUS}) Work::chip()->ReleaseActingBuffer(name);
    getChipsFriendNameParamList_.clear();
}

std::int64_t WorkGift::CalcVipBonus(std::int64_t chips, std::int32_t vipLevel) {
    constexpr float PERCENT = 100;
    // giftBonus is a percentage: 25 becomes 25 / 100 = 0.25 of the chips. PERCENT is a float
    // because a division of whole numbers would cut that to 0.
    return MathUtil::LerpDecimal(0, chips, VIPDataManager::GetRankParam(vipLevel).giftBonus() / PERCENT);
}
std::int64_t WorkGift::CalcVipBonus(std::int64_t chips) {
    return CalcVipBonus(chips, Work::expVip()->level());
}

// ---- Chips for friends

bool WorkGift::canSendFriendGifts() const {
    // Sending is allowed while the flag is unset. SendChipsFriend does not check this itself, so
    // its caller has to.
    return !Work::flag()->GetFlag(UserFlagID::ID::USER_FLAG_CYCLE_SEND_CHIP_FRIEND);
}

std::vector<std::string> WorkGift::GetSendableSearchIDs() const {
    return GetSendableSearchIDs(Work::friends()->GetFrinedSearchIDList());
}
std::vector<std::string> WorkGift::GetSendableSearchIDs(std::vector<std::string> searchIDs) const {
    // Trims the copy that was passed by value; the caller's own list stays as it was.
    std::erase_if(searchIDs, [this](const std::string& id) { return IsSentGiftTo(id); });
    return searchIDs;
}
std::vector<std::string> WorkGift::GetSendableFacebookIDs(
    const std::vector<Ref<FriendPlayerData>>& friends) const {
    std::vector<std::string> ids;
    for (const auto& one : friends) {
        // The record holds search ids but the result holds Facebook ids, so a friend is tested by
        // one and listed by the other.
        if (!IsSentGiftTo(one->searchID())) ids.push_back(one->facebookID());
    }
    return ids;
}

void WorkGift::AddSendRecordParam(const std::vector<std::string>& searchIDs) {
    for (const std::string& id : searchIDs) {
        // Checked against the growing record, so repeats within searchIDs are skipped, too: a, b,
        // a adds a and b to an empty record. The listeners run even when nothing is new.
        if (!IsSentGiftTo(id)) sendRecordIDs_.push_back(id);
    }
    onChangedSendRecord_.Run();
}

void WorkGift::SendChipsFriend(Callback<> onSuccess, Callback<> onFailure) {
    GameConnectionManager::SendChipsFriend(
        [self = Ref(this), onSuccess, onFailure](const GameResponseParam& answer) {
            const auto result = answer.result<SendChipsFriendResponseParam>();
            if (!result) return onFailure();
            // Earned chips and VIP bonus are one sum from here on: 1,000 earned with a giftBonus
            // of 25 make 1,250.
            const std::int64_t total = result.earnedChips() + CalcVipBonus(result.earnedChips());
            self->ApplyBalanceOfSending(result, total);
            Work::chip()->RegistActingBuffer(FOR_SENDING, total);
            // Whoever is not on record yet is added, so afterwards the record covers the whole
            // friend list. This comes before onSuccess, which can rely on it.
            self->AddSendRecordParam(self->GetSendableSearchIDs());
            onSuccess();
        });
}

// An answer without a balance is reported to the server, and the player gets the chips all the same.
void WorkGift::ApplyBalanceOfSending(const SendChipsFriendResponseParam& answer, std::int64_t total) {
    const auto& chip = Work::chip();
    // The server's amounts replace the balance outright, so `total` is not added to them.
    if (answer.hasBalance()) return chip->SetChip(answer.freeChip(), answer.purchasedChip());
    JsonConverter report;
    report.Add("Work.FreeChip", chip->Free());
    report.Add("Work.PurchasedChip", chip->Purchased());
    report.Add("Response.FreeChip", std::int64_t{0});
    report.Add("Response.PurchasedChip", std::int64_t{0});
    report.Add("work.Total", chip->Total());
    report.Add("Response.Total", std::int64_t{0});
    GameConnectionManager::SendClientLog(ClientLogCode::ID::NOT_MATCH_CHIPS, report);
    // Only free chips grow; the saturated sum stops at the limit instead of overflowing.
    chip->SetChip(SaturatedSum(chip->Free(), total), chip->Purchased());
}

// ---- Gifts for some friends

void WorkGift::SendGiftForFriend(const std::vector<std::string>& facebookIDs, const OnSent& callback) {
    SendGift(facebookIDs, GiftDataManager::CHIPS_FOR_FRIENDS, callback);
}

void WorkGift::SendGift(std::vector<std::string> facebookIDs, const std::string& giftID,
                        const OnSent& callback) {
    const auto tell = [callback](const SendResult& result) {
        if (callback) callback(result);
    };
    // An id without a known friend stays in the list, as there is no search id to look up in the
    // record.
    std::erase_if(facebookIDs, [this](const std::string& id) {
        const auto one = Work::friends()->GetFriendFromFacebookID(id);
        return one && IsSentGiftTo(one->searchID());
    });
    // Fails at once, before isSendGiftNow_ is raised, since no answer would come to lower it
    // again.
    if (facebookIDs.empty()) return tell({});
    isSendGiftNow_ = true;
    // Captures copies, because the ids, the gift id and `tell` are needed after this call has
    // returned.
    const auto onAnswer = [=, self = Ref(this)](const GameResponseParam& answer) {
        const auto user = answer.result<UserDataParam>();
        tell(user ? SendResult{true, giftID, facebookIDs, user} : SendResult{});
        // The record is kept by search id, so the friends are looked up again. Without user data
        // the list stays empty, yet AddSendRecordParam still tells its listeners.
        std::vector<std::string> reached;
        for (const std::string& id : facebookIDs) {
            const auto one = Work::friends()->GetFriendFromFacebookID(id);
            if (user && one) reached.push_back(one->searchID());
        }
        self->isSendGiftNow_ = false;
        self->AddSendRecordParam(reached);
    };
    GameConnectionManager::SendGift(JsonList<std::string>(facebookIDs), nullptr, giftID, onAnswer);
}

void WorkGift::AppRequestForSendGift(std::vector<std::string> facebookIDs, const std::string& giftID,
                                     std::function<void(FacebookAppRequestResponse)> callback) {
    const auto count = static_cast<std::int32_t>(facebookIDs.size());
    // With 80 friends, 50 indexes between 0 and 79 are drawn; a list of up to 50 goes out
    // unchanged.
    if (count > FB_REQ_MAX_USER_COUNT) {
        std::vector<std::string> drawn;
        for (const std::int32_t i : MathUtil::GetRandomNumbers(0, count - 1, FB_REQ_MAX_USER_COUNT)) {
            drawn.push_back(facebookIDs[static_cast<std::size_t>(i)]);
        }
        facebookIDs = std::move(drawn);
    }
    const GiftParamData gift = GiftDataManager::GetGiftParam(giftID);
    FacebookManager::AppRequest(facebookIDs, gift.fbTitle(), gift.fbText(), "", std::move(callback));
}

}  // namespace Kd521
