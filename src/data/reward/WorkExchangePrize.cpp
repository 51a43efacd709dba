/*
 * Keeps one record per prize id with how often the player has received it, and a list of the ids
 * that can be received no more. InitByData fills the records with zero counts from the prize data.
 * Server answers then go through AddReceivedPrize, which raises a count and stores the record by
 * way of InitSetParam. The records must exist before an answer comes, since an id without one is
 * dropped.
 */
#include "data/reward/WorkExchangePrize.h"

#include "data/Work.h"
#include "data/event/WorkStageEvent.h"
#include "data/lobby/WorkSceneLobby.h"
#include "data/reward/ExchangePrizeDataManager.h"
#include "net/AsyncNetworkManager.h"
#include "net/GameConnectionManager.h"
#include "net/GameResponseParam.h"

namespace Kd521 {

// ---- One prize

UserExchangePrizeParam UserExchangePrizeParam::Create(const std::string& prizeID) {
    UserExchangePrizeParam prize;
    prize.set_prizeID(prizeID);
    prize.set_exchangeCount(0);
    return prize;
}

ExchangePrizeDataParam UserExchangePrizeParam::prizeData() const {
    return ExchangePrizeDataManager::GetParam(prizeID());
}

bool UserExchangePrizeParam::CanExchange() const {
    // An id without prize data cannot be exchanged, whatever its count.
    return !prizeData().IsNull() && exchangeCount() < ExchangePrizeDataParam::limit;
}

void UserExchangePrizeParam::IncrExchangeCount() {
    // The count stops at the limit, so a prize that is reported again does not go beyond it.
    if (CanExchange()) set_exchangeCount(exchangeCount() + 1);
}

// ---- All of them

bool WorkExchangePrize::InitByData() {
    // Until the prize data is complete nothing is stored, so that no prize is left out.
    if (!ExchangePrizeDataManager::IsComplete()) return false;
    for (const auto& prize : ExchangePrizeDataManager::GetAllPrizeList())
        InitSetParam(UserExchangePrizeParam::Create(prize.prizeID()));
    return true;
}

void WorkExchangePrize::InitSetParam(const UserExchangePrizeParam& prize) {
    if (!prize) return;
    userExchangePrizeDic_.insert_or_assign(prize.prizeID(), prize);
    auto& known = serverCompleteExchangePrizeList_;
    // IsCompletePrizeIDLight goes by the length of this list, so an id may stand in it once, even
    // when a full prize is stored again.
    if (!prize.CanExchange() && std::ranges::count(known, prize.prizeID()) == 0)
        known.push_back(prize.prizeID());
}

void WorkExchangePrize::AddReceivedPrize(const std::string& prizeID) {
    UserExchangePrizeParam prize = GetUserExchangePrizeParam(prizeID);
    if (!prize) return;
    prize.IncrExchangeCount();
    // Storing through InitSetParam also enters the prize in the list once its limit is reached.
    InitSetParam(prize);
}

void WorkExchangePrize::AddReceivedPrize(std::int32_t sortID) {
    const auto prizes =
        ExchangePrizeDataManager::GetPrizeList(Work::stageEvent()->GetValidDisplayParam().eventID());
    // Positions count from 1: with five prizes, 3 picks index 2, while 0 and 6 are ignored.
    if (1 <= sortID && sortID <= std::ssize(prizes))
        AddReceivedPrize(prizes[static_cast<std::size_t>(sortID) - 1].prizeID());
}

void WorkExchangePrize::SetUserExchangePrize(const UpdateExchangePrizeResponseParam& answer) {
    if (!answer) return;
    // The answer holds a number, not ids: 3 means the first three prizes of the event's list.
    for (std::int32_t sortID = 1; sortID <= answer.exchangeCount(); ++sortID) AddReceivedPrize(sortID);
}

UserExchangePrizeParam WorkExchangePrize::GetUserExchangePrizeParam(const std::string& prizeID) const {
    const auto prize = userExchangePrizeDic_.find(prizeID);
    return prize == userExchangePrizeDic_.end() ? UserExchangePrizeParam(nullptr) : prize->second;
}

std::vector<UserExchangePrizeParam> WorkExchangePrize::GetAllUserExchangePrizeParams() const {
    std::vector<UserExchangePrizeParam> prizes;
    for (const auto& [id, prize] : userExchangePrizeDic_) prizes.push_back(prize);
    return prizes;
}

// ---- The server

Task<void> WorkExchangePrize::InitUserExchangePrizeIfNeededAsync() {
    // The flag is set before the request goes out, so a second call during the wait returns at
    // once, without waiting for the answer.
    if (std::exchange(isInited_, true)) co_return;
    // The request outlasts this call, so both the coroutine and the answer's callback hold a
    // reference.
    const Ref self(this);
    co_await AsyncNetworkManager::SendRequestAsync(NewObject<ApiUpdateExchangePrizeRequest>(
        [self](const UpdateExchangePrizeResponseParam& answer) { self->SetUserExchangePrize(answer); }));
}

void WorkExchangePrize::UpdateExchangePrize(std::function<void(bool)> callback) {
    if (!Work::lobby()->isEventMap()) return callback(false);
    GameConnectionManager::UpdateExchangePrize(
        [self = Ref(this), callback = std::move(callback)](const GameResponseParam& response) {
            const auto answer = response.result<UpdateExchangePrizeResponseParam>();
            const auto received = answer ? answer.receivedPrizeIDList() : nullptr;
            // The counts are raised before the callback runs, so it can already read the new ones.
            for (const std::string& prizeID : received) self->AddReceivedPrize(prizeID);
            callback(!received.empty());
        });
}

}  // namespace Kd521
