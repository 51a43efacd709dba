/*
 * Keeps the card details that the server has sent, and fetches those still lacking. A request
 * stores its answer through AddCardInfo, and the waiting coroutine then reads it back from the
 * dictionary.
 */
#include "data/reward/WorkCardDetail.h"

#include "net/GameConnectionManager.h"
#include "net/GameHooks.h"
#include "net/GameResponseParam.h"

namespace Kd521 {

GetCardInfoResponseParam WorkCardDetail::GetCardInfo(const std::string& cardID) const {
    const auto known = detailDic_.find(cardID);
    return known == detailDic_.end() ? GetCardInfoResponseParam() : known->second;
}

void WorkCardDetail::AddCardInfo(const GetCardInfoResponseParam& info) {
    // An answer without a card id has no key to be stored under and is dropped.
    if (info && !info.cardID().empty()) detailDic_.try_emplace(info.cardID(), info);
}

Task<GetCardInfoResponseParam> WorkCardDetail::GetCardInfoFromServerAsync(std::string cardID) {
    if (GetCardInfo(cardID).isEmpty()) {
        gameHooks.openWaitForOrder();
        // Shared, because the callback and the wait both need the flag and neither owns the other.
        const auto isAnswered = std::make_shared<bool>(false);
        const auto onAnswer = [self = Ref(this), isAnswered](const GameResponseParam& answer) {
            // Stored before the flag is set, so the record is there when the wait ends.
            self->AddCardInfo(answer.result<GetCardInfoResponseParam>());
            *isAnswered = true;
        };
        GameConnectionManager::GetCardInfo(cardID, onAnswer, {});
        co_await Until([isAnswered] { return *isAnswered; }).With(this);
    }
    gameHooks.closeWaitForOrder({}, {});
    // Read again, so an answer that brought no details gives an empty record, and the next call
    // asks anew.
    co_return GetCardInfo(cardID);
}

}  // namespace Kd521
