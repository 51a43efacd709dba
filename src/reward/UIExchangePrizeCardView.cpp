/*
 * Fills a prize card from an event prize; the label and the gauge are optional. The inherited Init
 * runs once the card is set, and a null prize ends up disabled.
 */
#include "reward/UIExchangePrizeCardView.h"

#include "data/MsgManager.h"
#include "data/reward/CardDataManager.h"
#include "engine/FieldReader.h"
#include "engine/ui/Label.h"
#include "reward/UIItemGauge.h"

namespace Kd521 {

REGISTER_COMPONENT(UIExchangePrizeCardView)

void UIExchangePrizeCardView::Init(const ExchangePrizeDataParam& prize) {
    prizeID_ = prize.prizeID();
    SetSpecialCard(CardDataManager::GetCard(prize.itemID()));
    if (requireNumLabel_)
        requireNumLabel_->SetText(MsgManager::ToSIPrefixStr(prize.requiredNum(), 4, 0, false, true));
    if (itemGauge_) itemGauge_->Init(prize);
    Init();
    SetEnabled(!prize.IsNull());
}

}  // namespace Kd521
