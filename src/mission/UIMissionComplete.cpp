/*
 * Shows what a cleared mission has earned and keeps the chips and gems in acting buffers until
 * they are collected. CreateUIAsync fills the window from the report, then waits for it to close.
 * A tap starts CollectAsync, which releases the buffers, plays the flight to the header and closes
 * the window after a pause. ReleaseReward also runs when no window could be made and once more
 * after closing, so the reward cannot stay held back.
 */
#include "mission/UIMissionComplete.h"

#include "app/sound/SoundManager.h"
#include "core/SoundNames.h"
#include "data/Work.h"
#include "data/slot/WorkSlot.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "data/store/WorkChip.h"
#include "data/store/WorkGem.h"
#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(UIMissionCompleteRewardItem)
REGISTER_COMPONENT(UIMissionComplete)

// ---- A reward

void UIMissionCompleteRewardItem::InitContent(ItemCategory::ID type, std::int64_t amount,
                                              std::int64_t scale) {
    UIRewardItem::InitContent(type, amount, "");
    PlayScaleEffect(amount, scale);
}

void UIMissionCompleteRewardItem::PlayScaleEffect(std::int64_t baseAmount, std::int64_t scale) {
    const auto& effect = itemType() == ItemCategory::ID::GEM ? scaleEffectForGem : scaleEffectForChip;
    // A factor below 2 multiplies nothing worth showing, so the plain amount from InitContent
    // stands alone.
    if (scale < 2 || !effect) return;
    effect->object().SetActive(true);
    effect->SetBaseRewardCount(baseAmount);
    effect->SetScale(scale);
    effect->PlayEffect();
}

void UIMissionCompleteRewardItem::ForceFinishEffect() {
    // An effect that was never started has an inactive object and is passed over.
    for (const auto& effect : {scaleEffectForChip, scaleEffectForGem}) {
        if (effect && effect->object().active()) effect->ForceFinishEffect();
    }
}

// ---- The window

Task<void> UIMissionComplete::CreateUIAsync(SlotMissionClearReport report, std::string limit) {
    const auto window =
        UICommonWindow::CreateUI<UIMissionComplete>(WINDOW_NAME, {.parentDirectory = "Slot/"});
    if (!window) {
        ReleaseReward();
        co_return;
    }
    window->clearReport_ = report;
    window->SetMission(limit);
    window->SetRewards();
    co_await window->WaitUntilClosed();
    ReleaseReward();  // if the window was removed without a tap
}

void UIMissionComplete::SECall() {
    SoundManager::Play(BGMName::MissionComplete);
    SoundManager::Play(SEName::MissionComplete01);
}

void UIMissionComplete::SetMission(const std::string& limit) {
    const auto& stage = Work::slotStageInfo();
    txtMission->SetText(stage->txtMission());
    txtRemain->SetText(limit);
    sprMsnIcn->SetSprite(stage->missionIconSpriteName());
    sprGauge->SetFill(1);
}

void UIMissionComplete::SetRewards() {
    const SlotMissionClearRewardReport reward = clearReport_.Reward();
    // Without a reward in the report the grid stays empty, but the window can still be tapped
    // away.
    if (!reward) return;
    AddReward(ItemCategory::ID::GEM, reward.GetBaseGems(), reward.TotalBonusScale());
    AddReward(ItemCategory::ID::CHIP, reward.GetBaseChips(), reward.TotalBonusScale());
    grid->Reposition();
}

void UIMissionComplete::AddReward(ItemCategory::ID type, std::int64_t amount, std::int64_t scale) {
    // A kind that pays nothing gets no item: with 0 gems and 500 chips the grid holds one item.
    if (amount <= 0) return;
    const ObjectRef copy = ShowCopy(*rewardItemForm, &grid->object());
    rewardItemList_.push_back(copy->GetComponent<UIMissionCompleteRewardItem>());
    rewardItemList_.back()->InitContent(type, amount, scale);
}

// ---- Collecting

std::int64_t UIMissionComplete::ReleaseReward() {
    // Read before the release, since the caller needs the sum that was held back.
    const std::int64_t won = Work::chip()->GetActingBuffer(WINDOW_NAME);
    Work::chip()->ReleaseActingBuffer(WINDOW_NAME);
    Work::gem()->ReleaseActingBuffer(WINDOW_NAME);
    return won;
}

void UIMissionComplete::OnClickFullScreenButtonAsync() {
    // The flag is set by the first tap, so further taps during the flight do not collect again.
    if (!std::exchange(isCollected_, true)) CollectAsync();
}

Task<void> UIMissionComplete::CollectAsync() {
    constexpr float FLIGHT = 1.5F;
    constexpr double UNTIL_IT_CLOSES = 2.4;
    const std::int64_t won = ReleaseReward();
    Work::slot()->NotifyChipWarning();
    // This is the sum that ReleaseReward has just returned; gems have no part in it.
    Work::slot()->AddBufferToFreeSpinningChip(won);
    SoundManager::Play(SEName::Collect01, {.fadeTime = 0.1F, .isForcePlay = true});
    for (const auto& reward : rewardItemList_) {
        reward->PlayCollectEffect(WINDOW_NAME, headerChipIconTransform, headerGemIconTransform, FLIGHT);
        reward->ForceFinishEffect();
    }
    co_await RealSeconds(UNTIL_IT_CLOSES);
    // The window may have been removed during the wait, so it is asked before it is closed.
    if (alive()) Close();
}

}  // namespace Kd521
