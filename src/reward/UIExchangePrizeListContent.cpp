/*
 * Fills one row of a prize list, choosing by category how the reward is drawn: a number for chips
 * and gems, an image for a card. The required count and the check mark do not depend on the
 * category.
 */
#include "reward/UIExchangePrizeListContent.h"

#include "data/MsgManager.h"
#include "data/reward/CardDataManager.h"
#include "engine/FieldReader.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "ui/widget/pictures/UISpriteUtil.h"

namespace Kd521 {

REGISTER_COMPONENT(UIExchangePrizeListContent)

void UIExchangePrizeListContent::SetReward(const ExchangePrizeDataParam& prize) {
    const auto write = [](const Ref<Label>& label, std::int64_t number) {
        if (label) label->SetText(MsgManager::ToSIPrefixStr(number, 4, 0, false, true));
    };
    using enum ItemCategory::ID;
    // Other categories leave the reward label as it is.
    if (prize.category() == CHIP || prize.category() == GEM) write(rewardLabel_, prize.num());
    if (prize.category() == CARD)
        UISpriteUtil::ChangeCardImageAsync(cardSprite_, nullptr, CardDataManager::GetCard(prize.itemID()));
    write(itemLabel_, prize.requiredNum());
    if (check_) check_->SetActive(prize.UserHasRequiredItems());
}

}  // namespace Kd521
