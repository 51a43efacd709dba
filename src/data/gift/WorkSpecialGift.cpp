/*
 * Takes gifts from the server's answer into the player's state. Both requests end in
 * SetUpdateSpecialGifts, which sets the time of the next regular check, lets RegistGifts hold back
 * the amounts and queue the gifts in the lobby, and passes on the new user data last. Amounts stay
 * held under their three names until they are released, here by ReleaseHeld.
 */
#include "data/gift/WorkSpecialGift.h"

#include "core/TimeUtil.h"
#include "data/GlobalValueManager.h"
#include "data/Work.h"
#include "data/info/WorkLobbyInfoWindow.h"
#include "data/lobby/WorkSceneLobby.h"
#include "data/store/WorkChip.h"
#include "data/store/WorkGem.h"
#include "net/GameConnectionManager.h"
#include "net/GameResponseParam.h"

namespace Kd521 {

bool WorkSpecialGift::CanUpdateSpecialGift() const {
    return WorkLobbyInfoWindow::IsTimeFor(nextValidUpdate100NanoTicks_);
}

Ref<ApiRequestBase> WorkSpecialGift::CreateGetSpecialGiftApi(Callback<> callback) {
    if (!CanUpdateSpecialGift()) return nullptr;
    return NewObject<ApiGetSpecialGiftRequest>([self = Ref(this), callback](const SpecialGifts& answer) {
        self->SetUpdateSpecialGifts(answer);
        callback();
    });
}

void WorkSpecialGift::ForceUpdateSpecialGifts(Callback<> callback) {
    GameConnectionManager::GetSpecialGift([self = Ref(this), callback](const GameResponseParam& answer) {
        // RegistGifts writes to the lobby's work, so an answer that finds none is dropped.
        if (answer && !answer.isError() && Work::lobby())
            self->SetUpdateSpecialGifts(answer.result<SpecialGifts>());
        callback();
    });
}

void WorkSpecialGift::ReleaseHeld() {
    for (const char* const name : {CHIPS, RANKING}) Work::chip()->ReleaseActingBuffer(name);
    Work::gem()->ReleaseActingBuffer(GEMS);
}

// The wallets and what is held back of them change together.
void WorkSpecialGift::SetUpdateSpecialGifts(const SpecialGifts& answer) {
    // Set before the answer is looked at, so an empty one also puts off the next regular request
    // by an hour.
    nextValidUpdate100NanoTicks_ =
        WorkLobbyInfoWindow::GetNextCheck100Nano(lobbyInfoWindowIntervalType::ID::NEXT_HOUR);
    if (!answer) return;
    // The balances in the user data already contain these gifts, so the amounts must be held back
    // first.
    RegistGifts(answer.gift());
    if (answer.user()) GlobalValueManager::SetUserData(answer.user(), false);
}

void WorkSpecialGift::RegistGifts(const JsonList<ReceivedGiftParam>& gifts) {
    ReceivedGiftParam latest{nullptr};  // of the rankings, whose ids are equally long texts
    for (const ReceivedGiftParam gift : gifts) {
        // Equal lengths make the order of texts usable: "1002" beats "0998". Only the latest
        // ranking counts for RANKING, and ranking chips never go under CHIPS.
        if (gift.IsRankingGift() && (!latest || gift.sender() > latest.sender())) latest = gift;
        if (gift.itemID().empty()) continue;
        if (gift.Is(ItemCategory::ID::CHIP) && !gift.IsRankingGift())
            Work::chip()->RegistActingBuffer(CHIPS, gift.num());
        if (gift.Is(ItemCategory::ID::GEM)) Work::gem()->RegistActingBuffer(GEMS, gift.num());
    }
    if (latest && latest.senderType() == UserMessageSenderType::ID::GROUP_RANKING)
        Work::chip()->RegistActingBuffer(RANKING, latest.num());
    std::vector<ReceivedGiftParam> all = Work::lobby()->specialGifts();
    for (const ReceivedGiftParam gift : gifts) all.push_back(gift);
    Work::lobby()->set_specialGifts(std::move(all));
}

}  // namespace Kd521
