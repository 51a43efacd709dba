#include "data/gift/WorkSpecialGift.h"

#include "data/GlobalValueManager.h"
#include "data/Work.h"
#include "data/info/WorkLobbyInfoWindow.h"
#include "data/lobby/WorkSceneLobby.h"
#include "data/store/ItemCategory.h"
#include "data/store/WorkChip.h"
#include "data/store/WorkGem.h"
#include "net/GameConnectionManager.h"

namespace Kd521 {

bool WorkSpecialGift::CanUpdateSpecialGift() const {
    return PjSystem::TimeUtil::utcTicks() >= nextValidUpdate100NanoTicks_;
}

engine::Ref<ApiRequestBase> WorkSpecialGift::CreateGetSpecialGiftApi(engine::Callback<> callback) {
    if (!CanUpdateSpecialGift()) return nullptr;
    return engine::NewObject<ApiGetSpecialGiftRequest>([work = engine::Ref(this), callback](SpecialGifts answer) {
        work->SetUpdateSpecialGifts(answer);
        callback();
    });
}

// What is held back has to be in the wallet, too: so the user's record counts on every way.
void WorkSpecialGift::SetUpdateSpecialGifts(const SpecialGifts& answer) {
    Work::lobby()->set_specialGifts({});
    nextValidUpdate100NanoTicks_ = WorkLobbyInfoWindow::GetNextCheck100Nano(lobbyInfoWindowIntervalType::ID::NEXT_HOUR);
    if (!answer) return;
    RegistGifts(answer);
    GlobalValueManager::SetUserData(answer.user());
}

void WorkSpecialGift::ForceUpdateSpecialGifts(engine::Callback<> callback) {
    Work::lobby()->set_specialGifts({});
    GameConnectionManager::GetSpecialGift([work = engine::Ref(this), callback](GameResponseParam answer) {
        if (answer && !answer.isError()) work->SetUpdateSpecialGifts(answer.result<SpecialGifts>());
        callback();
    });
}

// Of several rankings that have ended only the latest one is presented, so only its chips are held back. The ids are texts of
// the same length.
void WorkSpecialGift::RegistGifts(const SpecialGifts& answer) {
    WorkSceneLobby::GiftList gifts;
    ReceivedGiftParam ranking(nullptr);
    for (const ReceivedGiftParam gift : answer.gift()) {
        gifts.push_back(gift);
        if (gift.IsRankingGift() && (!ranking || gift.sender() > ranking.sender())) ranking = gift;
        if (gift.itemID().empty()) continue;
        if (gift.cate() == ItemCategory::ID::CHIP && !gift.IsRankingGift())
            Work::chip()->RegistActingBuffer("Comeback", gift.num());
        if (gift.cate() == ItemCategory::ID::GEM) Work::gem()->RegistActingBuffer("ShareGemCollect", gift.num());
    }
    Work::lobby()->set_specialGifts(std::move(gifts));
    if (ranking && ranking.senderType() == UserMessageSenderType::ID::GROUP_RANKING)
        Work::chip()->RegistActingBuffer("RankingResult", ranking.num());
}

}  // namespace Kd521
