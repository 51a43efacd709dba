#include "mission/UIMissionComplete.h"

#include "app/sound/SoundManager.h"
#include "core/MsgText.h"
#include "core/Numbers.h"
#include "data/Work.h"
#include "data/slot/WorkSlot.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "data/store/WorkChip.h"
#include "data/store/WorkGem.h"
#include "engine/FieldReader.h"
#include "ui/widget/UICoinFactoryEffect.h"

namespace Kd521 {

REGISTER_COMPONENT(UIMissionComplete)

namespace {

std::string Short(std::int64_t amount) { return MsgText::ToSIPrefixStr(amount, 4, 0, false, true); }

}  // namespace

Task<void> UIMissionComplete::CreateUIAsync(SlotMissionClearReport report) {
    const auto window = UICommonWindow::CreateUI<UIMissionComplete>(WINDOW_NAME, {.parentDirectory = "Slot/"});
    if (!window) {
        ReleaseReward();
        co_return;
    }
    window->clearReport_ = report;
    window->SetMission();
    SoundManager::Play("BGM_MISSION_COMP");
    SoundManager::Play("SD_COMPLETE01");
    co_await window->WaitUntilClosed();
    ReleaseReward();  // if it has gone without a tap
}

void UIMissionComplete::SetMission() {
    const auto& stage = Work::slotStageInfo();
    txtMission->SetText(stage->txtMission());
    txtRemain->SetText(stage->GetLimitText());
    sprMsnIcn->SetSprite(stage->missionIconSpriteName());
    sprGauge->SetFill(stage->CurProgressPercent() / 100);

    const SlotMissionClearRewardReport reward = clearReport_.Reward();
    if (!reward) return;
    SetReward(gems, reward.GetBaseGems(), reward.TotalBonusScale());
    SetReward(chips, reward.GetBaseChips(), reward.TotalBonusScale());
    // A single one stands in the middle.
    for (const auto& [one, other] : {std::pair(gems, chips), {chips, gems}}) {
        if (one->active() && !other->active()) one->SetPosition({0, one->position().y, 0});
    }
}

// A multiplier shows the sum before it for a moment.
void UIMissionComplete::SetReward(const ObjectRef& reward, std::int64_t amount, std::int64_t scale) {
    constexpr double SECONDS_BEFORE = 1;
    reward->SetActive(amount > 0);
    if (amount <= 0) return;
    const auto label = SafeGetComponentInChildren<Label>(reward, "amount");
    label->SetText(Short(amount));
    const ObjectRef sign = SafeFindChildren(reward, "scale");
    sign->SetActive(scale >= 2);
    if (scale < 2) return;
    SafeGetComponentInChildren<Label>(sign, "text")->SetText(fmt::format("x{}", scale));
    StartRoutine([](Ref<Label> label, std::int64_t sum) -> engine::Routine {
        co_await engine::RealSeconds(SECONDS_BEFORE);
        label->SetText(Short(sum));
    }(label, amount * scale));
}

// ---- Collecting

std::int64_t UIMissionComplete::ReleaseReward() {
    const std::int64_t won = Work::chip()->GetActingBuffer(WINDOW_NAME);
    Work::chip()->ReleaseActingBuffer(WINDOW_NAME);
    Work::gem()->ReleaseActingBuffer(WINDOW_NAME);
    return won;
}

void UIMissionComplete::Collect() {
    if (!std::exchange(isCollected_, true)) CollectAsync();
}

Task<void> UIMissionComplete::CollectAsync() {
    constexpr float FLIGHT = 1.5F;
    constexpr double UNTIL_IT_CLOSES = 2.4;
    const std::int64_t won = ReleaseReward();
    Work::slot()->NotifyChipWarning();
    Work::slot()->AddBufferToFreeSpinningChip(won);
    SoundManager::Play("SE_COLLECT01", {.fadeTime = 0.1F, .isForcePlay = true});
    if (chips->active()) {
        const Vec3 start = SafeFindChildren(chips, "icon")->worldPosition();
        UICoinFactoryEffect::CreateUI({.bufferName = WINDOW_NAME,
                                       .sPos = {start.x, start.y},
                                       .cPos = {start.x, start.y},
                                       .coinIcon = headerChipIcon,
                                       .createInterval = 0.1F,
                                       .moveDuration = 0.5F,
                                       .effectDuration = FLIGHT},
                                      {}, WIDGETLAYER::UI);
    }
    co_await engine::RealSeconds(UNTIL_IT_CLOSES);
    if (alive()) Close();
}

}  // namespace Kd521
