// A mission of the day as a ticket: what to do, how far the player is, and what it brings.
#pragma once

#include "core/SceneObjectBase.h"
#include "core/SceneObjects.h"
#include "data/mission/DailyMissionParams.h"
#include "engine/Fields.h"
#include "engine/motion/Animator.h"
#include "ui/widget/motion/AnimationEventHandler.h"

namespace Kd521 {

class MsgSetterForUILabel;
class UICountUpGauge;
class UIRewardItem;

class UIDailyMissionContent : public SceneObjectBase {
public:
    static constexpr const char* StampSoundEvent = "StampSoundEvent";

    // A ticket whose reward has just come in is stamped before the player's eyes; with `forceRewarded` it has
    // its stamp already.
    void InitContent(const DailyMissionClientParam& mission, bool isDebug, bool forceRewarded);
    void PlayCollectEffect(const std::string& bufferName, const ObjectRef& headerChipIcon,
                           const ObjectRef& headerGemIcon);

    // Plays with the first stamp that the handler tells of.
    static Task<void> PlayStampSound(Ref<AnimationEventHandler> handler);

private:
    void PlayAnimation(const DailyMissionClientParam& mission, bool isDebug, bool forceRewarded);

    Ref<UIRewardItem> rewardItem;
    Ref<UICountUpGauge> countUpGauge;
    Ref<MsgSetterForUILabel> missionTextLabel;
    Ref<Animator> rewardAnimator;
    Ref<AnimationEventHandler> animationEventHandler;

    TEMPLATE_FIELDS(UIDailyMissionContent, rewardItem, countUpGauge, missionTextLabel, rewardAnimator,
                    animationEventHandler)
};

}  // namespace Kd521
