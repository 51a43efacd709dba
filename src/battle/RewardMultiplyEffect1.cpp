/*
 * Starts a particle burst and a label with the factor, and after duration_ seconds writes the
 * product into the count label. PlayEffect stops an earlier run first, so that its timer can't end
 * the new one early. Ending by force takes the same way as the timer.
 */
#include "battle/RewardMultiplyEffect1.h"

#include "core/TimeUtil.h"
#include "data/MsgManager.h"
#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(RewardMultiplyEffect1)

void RewardMultiplyEffect1::PlayEffect() {
    StopEffect();
    if (particleEff_) {
        particleEff_->Clear();
        particleEff_->Play();
    }
    if (scaleLabel_) {
        scaleLabel_->object().SetActive(true);
        scaleLabel_->SetText(fmt::format("x{}", rewardScale_));
    }
    effCor_ = StartRoutine(TimeUtil::ExecTimeout([this] { ForceFinishEffect(); }, duration_));
}

void RewardMultiplyEffect1::StopEffect() {
    StopRoutine(effCor_);
    effCor_ = nullptr;
    if (particleEff_) particleEff_->Stop();
    if (scaleLabel_) scaleLabel_->object().SetActive(false);
}

void RewardMultiplyEffect1::ForceFinishEffect() {
    StopEffect();
    std::int64_t product = 0;
    // A product too large for 64 bits is shown as the largest value.
    if (__builtin_mul_overflow(baseRewardCnt_, rewardScale_, &product))
        product = std::numeric_limits<std::int64_t>::max();
    if (rewardCntLabel_)
        rewardCntLabel_->uiLabel()->SetText(MsgManager::ToSIPrefixStr(product, 4, 0, false, true));
}

}  // namespace Kd521
