#include "mission/ScaleMissionProgressWithGemEverySpinSwitch.h"

#include "data/Work.h"
#include "data/slot/WorkSlotStageInfo.h"

namespace Kd521 {

std::int64_t ScaleMissionProgressWithGemEverySpinSwitch::GetAppliedScale() const {
    if (!isOn_) return 1;
    return Work::slotStageInfo()->IsItemSymbolCollectMission() ? 10 : 2;
}

}  // namespace Kd521
