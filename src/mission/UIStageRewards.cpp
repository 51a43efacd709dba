/*
 * Adds up the chips and gems among a stage's rewards, finds its card, and hides what the stage
 * does not bring. What remains visible is then moved together from the left.
 */
#include "mission/UIStageRewards.h"

#include "data/MsgManager.h"
#include "data/mission/MissionUtil.h"
#include "data/store/ItemCategory.h"
#include "engine/FieldReader.h"
#include "ui/widget/pictures/UISpriteUtil.h"

namespace Kd521 {

REGISTER_COMPONENT(UIStageRewards)

void UIStageRewards::Show(const GetStageInfoResponseParam& stageInfo) {
    // Without a stage both sums stay 0, which hides their signs. Rewards of other categories are
    // passed over here.
    std::int64_t chipsPaid = 0, gemsPaid = 0;
    if (const SlotStageParam stage = stageInfo ? stageInfo.stageParam() : SlotStageParam(nullptr)) {
        for (const ItemPackageParam item : stage.rewards()) {
            if (item.category() == ItemCategory::ID::CHIP) chipsPaid += item.num();
            if (item.category() == ItemCategory::ID::GEM) gemsPaid += item.num();
        }
    }
    ShowSum(chips, chipsPaid);
    ShowSum(gems, gemsPaid);
    if (card) {
        const auto won = MissionUtil::GetMissionCardReward(stageInfo);
        card->object().parent()->SetActive(won.has_value());
        if (won) UISpriteUtil::ChangeCardImageAsync(card, nullptr, *won);
    }
    // Has to come last, as it goes by what the lines above have shown or hidden.
    LineUp();
}

// As short as on the signs of the map.
void UIStageRewards::ShowSum(const Ref<Label>& sum, std::int64_t amount) {
    sum->object().parent()->SetActive(amount > 0);
    sum->SetText(MsgManager::ToSIPrefixStr(amount, SIPrefixParameter::GetIntDigitsOnly));
}

// Hidden children take up no room: with `apart` at 100 and the second of three hidden, the others
// stand at 0 and 100. The height of each is kept.
void UIStageRewards::LineUp() {
    float x = 0;
    for (const auto& one : object().children()) {
        if (!one->activeSelf()) continue;
        one->SetPosition({x, one->position().y, 0});
        x += apart;
    }
}

}  // namespace Kd521
