// One day of the login calendar: over, today, or to come.
#pragma once

#include "data/reward/LoginBonusDataParam.h"
#include "engine/Task.h"
#include "engine/motion/Animator.h"
#include "store/UIRewardItem.h"
#include "ui/widget/motion/AnimationEventHandler.h"

namespace Kd521 {

class UIConsecutiveLoginBonusDailyItem : public UIRewardItem {
public:
    using UIRewardItem::InitContent;
    // Declaring this override hides the base overloads of the same name, so the using declaration
    // is needed for the call with three arguments to be found.
    void InitContent(ItemCategory::ID type, std::int64_t amount) override { InitContent(type, amount, "+"); }
};

class UIConsecutiveLoginBonusDailyContent : public SceneObjectBase {
public:
    using Items = std::vector<std::pair<ItemCategory::ID, std::int64_t>>;

    // Both `today` and `index` count from zero; they affect only the frame, not the gifts.
    void InitContent(const ConsecutiveLoginBonusDailyParam& day, std::int32_t today, std::int32_t index) {
        InitDayItemList(day);
        InitFrame(today, index);
    }
    void InitDayItemList(const ConsecutiveLoginBonusDailyParam& day);
    void InitFrame(std::int32_t today, std::int32_t index);
    // Holds only gifts with an amount above zero, so it can be empty.
    static Items GetItemList(const ConsecutiveLoginBonusDailyParam& day);

    // Ends when the day shows that it is over.
    Task<void> PlayStampAnimationAsync();
    Task<void> PlayStampSoundAsync();
    void PlayCollectEffect(const std::string& bufferName, const ObjectRef& headerChipIcon,
                           const ObjectRef& headerGemIcon);

protected:
    void OnCreate() override;

private:
    // Filled once in OnCreate; its length need not match the number of gifts.
    RefList<UIConsecutiveLoginBonusDailyItem> dayItemList;
    // May be null; the frame then keeps its look and the stamp is skipped.
    Ref<Animator> frameAnimator;
    Ref<AnimationEventHandler> soundEventHandler;
};

}  // namespace Kd521
