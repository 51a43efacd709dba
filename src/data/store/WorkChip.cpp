/*
 * Sets the chip limit from the game's parameters and works out the spendable chips for the current
 * scene. Outside a slot that is the total less the acting buffers; inside one, the slot decides.
 */
#include "data/store/WorkChip.h"

#include "data/GameDataManager.h"
#include "data/Work.h"
#include "data/slot/WorkSlot.h"
#include "data/slot/WorkSlotStageInfo.h"

namespace Kd521 {

void WorkChip::Init() {
    max_ = std::numeric_limits<std::int64_t>::max();
    free_ = purchased_ = 0;
}

bool WorkChip::InitByData() {
    // Until the parameters are loaded, the limit from Init stays.
    if (!GameDataManager::IsComplete()) return false;
    max_ = GameDataManager::GetParam(GameParamType::ID::CHIPS_MAX, std::int64_t{999'999'999'999'999'999});
    return true;
}

std::int64_t WorkChip::GetChipInCurrentScene() const {
    const auto& slot = Work::slot();
    if (!slot || !slot->HasSlotHandler()) return TotalSubtractedBuffer();
    if (slot->IsInFreeSpinReel()) return slot->FreeSpinnigChipReactiveProperty();
    return SaturatedSum(TotalSubtractedBuffer(), Work::slotStageInfo()->chipOffsetHandler()->difference());
}

}  // namespace Kd521
