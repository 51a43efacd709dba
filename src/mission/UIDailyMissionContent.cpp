/*
 * Fills a ticket with its reward, gauge and sentence, and picks the animation that shows it
 * stamped or not. InitContent does all of this in one call and leaves the stamp to PlayAnimation.
 * When the stamp is to come down in view, PlayStampSound waits beside the animation for its event,
 * so the sound follows the picture and not a fixed time.
 */
#include "mission/UIDailyMissionContent.h"

#include "app/sound/SoundManager.h"
#include "core/MsgSetterForUILabel.h"
#include "core/SoundNames.h"
#include "data/MsgManager.h"
#include "engine/FieldReader.h"
#include "store/UIRewardItem.h"
#include "ui/widget/numbers/UICountUpGauge.h"

namespace Kd521 {

REGISTER_COMPONENT(UIDailyMissionContent)

void UIDailyMissionContent::InitContent(const DailyMissionClientParam& mission, bool isDebug,
                                        bool forceRewarded) {
    rewardItem->InitContent(mission.GetRewardItemCategory(), mission.GetRewardNum());
    PlayAnimation(mission, isDebug, forceRewarded);
    if (countUpGauge) {
        HPDataParam progress;
        progress.set_maxHP(mission.requiredNum());
        // The gauge is told what is left, not what is done: 3 of 10 gives maxHP 10 and hp 7, and a
        // complete mission gives hp 0.
        progress.set_hp(mission.requiredNum() - mission.progress());
        countUpGauge->Init(progress);
    }
    missionTextLabel->SetNumParams({static_cast<std::int32_t>(mission.requiredNum())});
    missionTextLabel->SetNameParams(
        {MsgManager::ToSIPrefixStr(mission.requiredNum(), SIPrefixParameter::GetIntDigitsOnly)});
    missionTextLabel->SetMessageToUILabel(mission.messageID(), MsgType::ID::MSG_TYPE_MISSION);
}

void UIDailyMissionContent::PlayAnimation(const DailyMissionClientParam& mission, bool isDebug,
                                          bool forceRewarded) {
    // Without an animator there is no stamp to wait for, so the sound is left out too.
    if (!rewardAnimator) return;
    // A reward that has just come in plays RewardClearIn, or RewardClearNt when forceRewarded is
    // set. One collected earlier gets RewardClearNt, and an open mission RewardNt. With isDebug
    // every ticket plays RewardClearIn, whatever forceRewarded says.
    if (isDebug || (mission.isCurrentReward() && !forceRewarded)) {
        rewardAnimator->Play("RewardClearIn");
        PlayStampSound(animationEventHandler);
        return;
    }
    const bool isStamped = mission.isCurrentReward() || mission.isAlreadyRewarded();
    rewardAnimator->Play(isStamped ? "RewardClearNt" : "RewardNt");
}

Task<void> UIDailyMissionContent::PlayStampSound(Ref<AnimationEventHandler> handler) {
    if (!handler) co_return;
    // Takes the first event alone, so a later one from the same handler does not repeat the sound.
    co_await FirstOf(handler->AnimationEventCalledAsObservable(StampSoundEvent)).With(handler.get());
    SoundManager::Play(SEName::RewardStamp);
}

void UIDailyMissionContent::PlayCollectEffect(const std::string& bufferName, const ObjectRef& headerChipIcon,
                                              const ObjectRef& headerGemIcon) {
    constexpr float DURATION = 0.5F;
    rewardItem->PlayCollectEffect(bufferName, headerChipIcon, headerGemIcon, DURATION);
}

}  // namespace Kd521
