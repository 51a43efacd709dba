#include "battle/RewardMultiplyEffect1.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(RewardMultiplyEffect1)

void RewardMultiplyEffect1::ForceFinishEffect() {
    if (rewardCntLabel_) rewardCntLabel_->SetText(baseRewardCnt_ * rewardScale_, 0);
}

}  // namespace Kd521
