/*
 * Shows a card's one-time reward, claims it from the server and keeps the signs of waiting rewards
 * current. A successful claim writes the new balance and the card's id into the player's data,
 * hides the reward view and, for chips and gems, opens the collecting window. The mark and the
 * notice are not told of a claim: they look at the data again on each frame.
 */
#include "reward/UICardReward.h"

#include "data/GameDataManager.h"
#include "data/Work.h"
#include "data/player/WorkUserInfo.h"
#include "data/reward/CardDataManager.h"
#include "data/store/WorkChip.h"
#include "data/store/WorkExpVip.h"
#include "data/store/WorkGem.h"
#include "engine/FieldReader.h"
#include "net/GameConnectionManager.h"
#include "net/GameResponseParam.h"
#include "store/UIItemCollectWindow.h"
#include "store/UIRewardItemIcons.h"

namespace Kd521 {

REGISTER_COMPONENT(UICardDetailRewardView)
REGISTER_COMPONENT(UIGetCardRewardButton)
REGISTER_COMPONENT(UICardRewardIcon)
REGISTER_COMPONENT(UICardRewardNoticePopUp)

// ---- In the details

void UICardDetailRewardView::SetReward(const ItemPackageParam& reward) {
    InitView();
    if (!reward) return DisableView();
    rewardNumber_->InitText(reward.num());
    rewardItemIcons_->SetItemCategory(reward.category());
}

void UIGetCardRewardButton::OnClickButton() {
    // Without a successful result nothing is recorded and the view stays as it was, so the reward
    // is still on offer.
    const auto onAnswer = [self = Ref(this)](const GameResponseParam& answer) {
        const auto reward = answer.result<GetCardRewardResponseParam>();
        if (reward && reward.isSuccess()) self->OnSuccess(reward);
    };
    GameConnectionManager::GetCardRewardWithWaitForOrder(cardID_, onAnswer, {});
}

void UIGetCardRewardButton::OnSuccess(const GetCardRewardResponseParam& answer) {
    const ItemPackageParam reward = answer.rewards();
    const ItemCategory::ID category = reward ? reward.category() : ItemCategory::ID::NULL_;
    const std::int64_t bonus = reward ? Work::expVip()->CalcGiftBonus(category, reward.num()) : 0;
    Work::userInfo()->SetBalance(answer.balance());
    // A player without recorded rewards gets a new object here, which is why it is stored back
    // after the id has been added.
    JsonConverter rewards =
        Work::userInfo()->cardRewards() ? Work::userInfo()->cardRewards() : JsonConverter();
    rewards.Add(answer.cardID(), 1);
    Work::userInfo()->set_cardRewards(rewards);
    Work::cardDetail()->GetCardInfo(cardID_).set_rewarded(true);
    if (rewardView_) rewardView_->DisableView();

    // Chips are held back together with their bonus, 1000 and 100 as 1100, by a sum that saturates
    // instead of overflowing. A category other than chips or gems ends here, with the claim
    // recorded but no collecting window.
    if (category == ItemCategory::ID::CHIP)
        Work::chip()->RegistActingBuffer(BufferKey, SaturatedSum(reward.num(), bonus));
    else if (category == ItemCategory::ID::GEM)
        Work::gem()->RegistActingBuffer(BufferKey, reward.num());
    else
        return;
    UIItemCollectWindow::CreateUI(
        {.bufferKey = BufferKey, .itemCategory = category, .baseAmount = reward.num(), .vipBonus = bonus});
}

// ---- The mark

void UICardRewardIcon::setCard(const CardDataParam& card) {
    card_ = card;
    UpdateRewardActive();
}

void UICardRewardIcon::UpdateRewardActive() {
    if (sprite_) sprite_->SetActive(card_ && card_.CanGetReward());
}

// A claim changes the player's data without calling this object, hence the check per frame.
// Without a card there is nothing to check, as setCard has already hidden the mark.
void UICardRewardIcon::FrameUpdate() {
    if (card_) UpdateRewardActive();
}

// ---- The notice

void UICardRewardNoticePopUp::OnStart() {
    if (!GameDataManager::IsEnableGameFlag(GameParamType::ID::ENABLE_GET_CARD_REWARD))
        return object().SetActive(false);
    popup_->SetActive(false);
    UpdateActive();
}

void UICardRewardNoticePopUp::UpdateActive() {
    if (!Work::userInfo() || !Work::userInfo()->cards()) return;
    const JsonConverter& cards = Work::userInfo()->cards();
    const JsonConverter& rewards = Work::userInfo()->cardRewards();
    const std::size_t rewardCount = rewards ? rewards.size() : 0;
    // The cards are gone through again when a count has changed: a claim that takes the rewards
    // from 1 to 2 is enough. Both counts start at 0, so a player with no cards and no rewards
    // keeps the popup hidden, as OnStart left it.
    if (cards.size() == preCardCount_ && rewardCount == preRewardCount_) return;
    preCardCount_ = cards.size();
    preRewardCount_ = rewardCount;
    bool isWaiting = false;
    for (const auto& entry : cards)
        isWaiting = isWaiting || CardDataManager::GetCard(entry.key).CanGetReward();
    popup_->SetActive(isWaiting);
}

}  // namespace Kd521
