/*
 * Chooses between a neutral 1, the bonus's own scale and what the rules make of it for the
 * mission.
 */
#include "data/slot/SpinResultParam.h"

namespace Kd521 {

std::int64_t SlotSpinResultBonusProgressParam::AppliedBonusProgressScale(
    const SlotSpinResultBonusProgressParam& bonusProgress, const SlotStageMissionParam& stageMission) {
    if (!bonusProgress || bonusProgress.type() == SlotMissionBonusProgressType::ID::NULL_) return 1;
    // With no stage mission the scale applies unchanged; a stage mission without details gives 1
    // instead.
    if (!stageMission) return bonusProgress.progressScale();
    const StageMissionDetailParam mission = stageMission.mission();
    return mission ? rules::BonusProgressScale(mission.type(), stageMission.isFree(),
                                               bonusProgress.progressScale())
                   : 1;
}

}  // namespace Kd521
