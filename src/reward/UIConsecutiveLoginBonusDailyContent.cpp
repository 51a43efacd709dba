/*
 * Draws one day of the login calendar: a row for each gift and a frame whose animation state tells
 * past, current and future days apart. OnCreate gathers the rows and the parts of the frame, and
 * everything after works on those, so it has to run first. InitContent then fills the rows and
 * sets the frame. On collecting, the rows play their effect, and the stamp later takes the frame
 * into the state of a past day.
 */
#include "reward/UIConsecutiveLoginBonusDailyContent.h"

#include "engine/FieldReader.h"
#include "mission/UIDailyMissionContent.h"
#include "ui/widget/motion/AnimationNames.h"

namespace Kd521 {

REGISTER_COMPONENT(UIConsecutiveLoginBonusDailyItem)
REGISTER_COMPONENT(UIConsecutiveLoginBonusDailyContent)

using State = AnimationStateName;

void UIConsecutiveLoginBonusDailyContent::OnCreate() {
    // The order in which the rows are found decides which gift each one shows, because
    // InitDayItemList pairs them by position.
    for (const auto& item : object().GetComponentsInChildren<UIConsecutiveLoginBonusDailyItem>(true))
        dayItemList.push_back(item);
    const ObjectRef frame = SafeFindChildren(&object(), "Frame");
    frameAnimator = SafeGetComponent<Animator>(frame);
    soundEventHandler = SafeGetComponent<AnimationEventHandler>(frame);
}

UIConsecutiveLoginBonusDailyContent::Items UIConsecutiveLoginBonusDailyContent::GetItemList(
    const ConsecutiveLoginBonusDailyParam& day) {
    // This order is the order on screen, from the first row on.
    Items items = {{ItemCategory::ID::CHIP, day.chip()},
                   {ItemCategory::ID::GEM, day.gem()},
                   {ItemCategory::ID::VIP_EXP, day.vip()}};
    // Dropping empty gifts closes the gaps: chips 1000, gems 0 and VIP 5 leave two entries, and
    // VIP moves up to the second row.
    std::erase_if(items, [](const auto& item) { return item.second <= 0; });
    return items;
}

void UIConsecutiveLoginBonusDailyContent::InitDayItemList(const ConsecutiveLoginBonusDailyParam& day) {
    const Items items = GetItemList(day);
    // The shorter list sets the limit. Three gifts with two rows lose the third, while one gift
    // with three rows leaves the other two rows untouched.
    for (std::size_t i = 0; i < std::min(items.size(), dayItemList.size()); ++i) {
        dayItemList[i]->InitContent(items[i].first, items[i].second);
    }
}

void UIConsecutiveLoginBonusDailyContent::InitFrame(std::int32_t today, std::int32_t index) {
    if (!frameAnimator) return;
    // Both numbers count from zero. With today at 2, days 0 and 1 are past, day 2 is current and
    // day 3 onwards is future.
    frameAnimator->Play(index < today    ? State::PreviousFrameNeutral
                        : index == today ? State::CurrentFrameNeutral
                                         : State::FutureFrameNeutral);
}

Task<void> UIConsecutiveLoginBonusDailyContent::PlayStampAnimationAsync() {
    // Without a frame the task ends at once, so a caller that awaits it still goes on.
    if (!frameAnimator) co_return;
    frameAnimator->Play(State::PreviousFrameIn);
    // The sound is not awaited; it runs beside the animation, and only the animator decides when
    // this task ends.
    PlayStampSoundAsync();
    // The reference is tested before the animator is read, so the wait also ends when this object
    // is gone.
    co_await Until(
        [self = Ref(this)] { return !self || self->frameAnimator->IsIn(State::PreviousFrameNeutral); });
}

Task<void> UIConsecutiveLoginBonusDailyContent::PlayStampSoundAsync() {
    return UIDailyMissionContent::PlayStampSound(soundEventHandler);
}

void UIConsecutiveLoginBonusDailyContent::PlayCollectEffect(const std::string& bufferName,
                                                            const ObjectRef& headerChipIcon,
                                                            const ObjectRef& headerGemIcon) {
    constexpr float DURATION = 0.5F;
    for (const auto& item : dayItemList)
        item->PlayCollectEffect(bufferName, headerChipIcon, headerGemIcon, DURATION);
}

}  // namespace Kd521
