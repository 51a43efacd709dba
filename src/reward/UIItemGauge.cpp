/*
 * Measures the player's stock of an event item against what a prize requires.
 */
#include "reward/UIItemGauge.h"

#include "data/Work.h"
#include "data/event/WorkStageEvent.h"
#include "data/store/WorkItem.h"
#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(UIItemGauge)

void UIItemGauge::Init(const ExchangePrizeDataParam& exchangePrize) {
    // Stored first, because ratio() and ItemCount() both read it.
    exchangePrize_ = exchangePrize;
    SetRatio(ratio(), ItemCount(), false);
}

std::int64_t UIItemGauge::ItemCount() const {
    const std::string itemID = Work::stageEvent()->GetStageEventParam(exchangePrize_.eventID()).itemID();
    return itemID.empty() ? 0 : Work::item()->Get(itemID).count();
}

float UIItemGauge::ratio() const {
    const std::int64_t required = exchangePrize_.requiredNum();
    // No requirement gives 0 instead of dividing by zero; 30 of 20 gives 1.5.
    return required > 0 ? static_cast<float>(ItemCount()) / static_cast<float>(required) : 0;
}

}  // namespace Kd521
