/*
 * Shows the old and the new VIP rank side by side, with the bonuses of both. The two "IfNeeded"
 * entries read the rise from Work::expVip() and clear its flag before opening the window, one
 * reporting the end through a callback and the other as a task. CreateUI then fills both halves
 * through InitVipBonus, which also starts the wait for the sound of the breaking emblem.
 */
#include "store/UIVipRankUp.h"

#include "app/sound/SoundManager.h"
#include "core/SoundNames.h"
#include "data/Work.h"
#include "data/store/VIPDataManager.h"
#include "data/store/WorkExpVip.h"
#include "engine/FieldReader.h"
#include "ui/widget/pictures/UISpriteUtil.h"

namespace Kd521 {

REGISTER_COMPONENT(UIVipRankUp)

void UIVipRankUp::CreateUIIfNeeded(const Callback<>& onClose) {
    const auto& vip = Work::expVip();
    if (!vip || !vip->isLevelUp()) return onClose();
    // Cleared before the window is made, so a second caller finds no rise and does not open the
    // same window again.
    vip->set_isLevelUp(false);
    CreateUI(vip->level(), vip->prevlevel(), onClose);
}

Task<void> UIVipRankUp::CreateUIIfNeededAsync() {
    const auto& vip = Work::expVip();
    if (!vip || !vip->isLevelUp()) co_return;
    vip->set_isLevelUp(false);
    // If no window comes about, there is nothing to wait for and the task simply ends.
    if (const auto window = CreateUI(vip->level(), vip->prevlevel())) co_await window->WaitUntilClosed();
}

Ref<UIVipRankUp> UIVipRankUp::CreateUI(std::int32_t vipRank, std::int32_t prevVIPRank,
                                       const Callback<>& onClose) {
    const auto window = UICommonWindow::CreateUI<UIVipRankUp>(
        WINDOW_NAME, {.foregroundParticle = true, .nestingPanelNo = 1}, onClose);
    if (window) window->InitVipBonus(vipRank, prevVIPRank);
    return window;
}

void UIVipRankUp::Reset() {
    UICommonWindow::Reset();
    closeButtonType_ = CloseButtonType::ID::CUSTOM;
    // The type of the field decides which component is looked for, so one helper serves sprites
    // and labels alike.
    const auto find = [this](const char* name, auto& widget) {
        using Widget = std::remove_reference_t<decltype(*widget)>;
        widget = SafeGetComponent<Widget>(object().FindBelow(name));
    };
    find("vipIconBefore", beforeVipIcon);
    find("vipIconAfter", afterVipIcon);
    find("l_numeber00_00", beforeRoulettePercentLabel);
    find("l_numeber00_01", afterRoulettePercentLabel);
    find("l_numeber01_00", beforeGiftPercentLabel);
    find("l_numeber01_01", afterGiftPercentLabel);
}

void UIVipRankUp::InitVipBonus(std::int32_t vipRank, std::int32_t prevVIPRank) {
    const auto show = [](const VIPRankParamData& rank, const auto& icon, const auto& roulette,
                         const auto& gift) {
        const auto percent = [](float bonus) {
            // The cast drops the fraction: a bonus of 12.5 reads "12%".
            return std::to_string(static_cast<std::int32_t>(bonus)) + "%";
        };
        UISpriteUtil::ChangeSprite(icon, rank.iconName(),
                                   UISpriteUtil::CHG_ATLAS_SPRITE_MODE::CHG_ORIGINAL_SIZE_WITH_PADDING);
        roulette->SetText(percent(rank.loginBonus()));
        gift->SetText(percent(rank.giftBonus()));
    };
    show(VIPDataManager::GetRankParam(prevVIPRank), beforeVipIcon, beforeRoulettePercentLabel,
         beforeGiftPercentLabel);
    show(VIPDataManager::GetRankParam(vipRank), afterVipIcon, afterRoulettePercentLabel,
         afterGiftPercentLabel);
    // Not awaited: the task runs on beside the window until the animation reports its event.
    PlaySoundEventAsync();
}

void UIVipRankUp::SECall() {
    SoundManager::Play(SEName::VipRankUp01);
}

Task<void> UIVipRankUp::PlaySoundEventAsync() {
    if (!animationEventHandler) co_return;
    // The wait is tied to this window, so it does not outlast it.
    co_await FirstOf(animationEventHandler->AnimationEventCalledAsObservable("BreakVipIconSoundEvent"))
        .With(this);
    SoundManager::Play(SEName::SmallAtari01);
}

void UIVipRankUp::OnClickCustomCloseButton() {
    constexpr const char* OUT_MOTION = "ui_000_071_02_rankUpOut";
    // Disabled first, so that a second click cannot start the closing animation again.
    if (closeButton()) closeButton()->Disable(false);
    DelayCloseForOutAnimAsync(animator, OUT_MOTION, OUT_MOTION);
}

}  // namespace Kd521
