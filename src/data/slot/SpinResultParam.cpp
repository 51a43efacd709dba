#include "data/slot/SpinResultParam.h"

namespace Kd521 {

std::int64_t SlotSpinResultBonusProgressParam::AppliedBonusProgressScale(
    const SlotSpinResultBonusProgressParam& bonusProgress, const SlotStageMissionParam& stageMission) {
    if (!bonusProgress || bonusProgress.type() == SlotMissionBonusProgressType::ID::NULL_) return 1;
    if (!stageMission) return bonusProgress.progressScale();
    const StageMissionDetailParam mission = stageMission.mission();
    const bool takesPart = !stageMission.isFree() && mission && mission.type() != SlotMissionType::ID::SPIN;
    return takesPart ? bonusProgress.progressScale() : 1;
}

}  // namespace Kd521
