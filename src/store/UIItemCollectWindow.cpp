/*
 * Shows a reward made up of a base amount and a VIP bonus, and releases the amount held back under
 * bufferKey. CreateUI copies the options into the window before the Init methods read them.
 * ReleaseBuffer is called when another window is already open, when none can be opened, on
 * collecting, and on removal; a path without it would leave the amount held back.
 */
#include "store/UIItemCollectWindow.h"

#include "app/sound/SoundManager.h"
#include "core/SoundNames.h"
#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/store/VIPDataManager.h"
#include "data/store/WorkChip.h"
#include "data/store/WorkExpVip.h"
#include "data/store/WorkGem.h"
#include "data/store/WorkVipPoint.h"
#include "engine/FieldReader.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "ui/widget/pictures/UISpriteUtil.h"
#include "ui/window/BoardManager.h"

namespace Kd521 {

REGISTER_COMPONENT(UIItemCollectWindow)

namespace {

void ShowEmblem(const Ref<Sprite>& sprite, const VIPRankParamData& rank) {
    UISpriteUtil::ChangeSprite(sprite, rank.iconName(), UISpriteUtil::CHG_ATLAS_SPRITE_MODE::NOP);
}

}  // namespace

Ref<UIItemCollectWindow> UIItemCollectWindow::CreateUI(const ItemCollectOptions& options,
                                                       const Callback<>& onClose) {
    const auto last = BoardManager::GetMessageParam(WINDOW_NAME);
    if (last && !last->isNull() && !last->isDestroyNow) {  // another amount is being collected
        // The open window keeps its own options. The new amount is released without being shown,
        // and the caller hears at once that it is over.
        ReleaseBuffer(options);
        onClose();
        return nullptr;
    }
    const auto window = UICommonWindow::CreateUI<UIItemCollectWindow>(
        WINDOW_NAME, {.nestingPanelNo = options.nestingPanelNo}, onClose);
    if (!window) {
        ReleaseBuffer(options);
        return nullptr;
    }
    window->options_ = options;
    window->message->SetText(options.message);
    window->InitVipLevel(Work::vipPoint()->TotalSubtractedBuffer());
    window->InitNextRankInfo();
    window->InitRewardItem();
    window->collectButton->SetDeleTemproaryTriggerEvent({window, &UIItemCollectWindow::OnClickCollect});
    return window;
}

Task<void> UIItemCollectWindow::CreateUIAsync(ItemCollectOptions options) {
    // Without a window there is nothing to wait for and the task finishes. The options are taken
    // by value, so the coroutine has its own copy.
    if (const auto window = CreateUI(options)) co_await window->WaitUntilClosed();
}

void UIItemCollectWindow::InitVipLevel(std::int64_t vipPoint) {
    ShowEmblem(vipRankIcon, VIPDataManager::GetRankParam(vipPoint));
}

void UIItemCollectWindow::InitNextRankInfo() {
    const auto& vip = Work::expVip();
    // A bonus of 200 now and 300 at the next rank shows the panel; equal bonuses hide it. So does
    // the highest level, which has no next rank to look up.
    const bool isShown = options_.vipBonus < options_.nextRankVipBonus && !vip->isLevelMax();
    nextRankInfo->SetActive(isShown);
    if (!isShown) return;
    ShowEmblem(nextRankIcon, VIPDataManager::GetRankParam(vip->level() + 1));
    nextRankVipBonusLabel->SetText(MsgManager::ToCommaSeparatedStr(options_.nextRankVipBonus));
}

void UIItemCollectWindow::InitRewardItem() {
    // A base of 1,000 and a bonus of 200 give a total of 1,200.
    const std::int64_t total = SaturatedSum(options_.baseAmount, options_.vipBonus);
    baseReward->InitContent(options_.itemCategory, options_.baseAmount, "", false);
    vipBonusReward->InitContent(options_.itemCategory, options_.vipBonus, "", false);
    totalReward->InitContent(options_.itemCategory, total, "", false);
}

// ---- Collecting

void UIItemCollectWindow::ReleaseBuffer(const ItemCollectOptions& options) {
    if (!Work::instance()) return;
    // Only chips and gems have a buffer to release here; for other categories this does nothing.
    if (options.itemCategory == ItemCategory::ID::CHIP) Work::chip()->ReleaseActingBuffer(options.bufferKey);
    if (options.itemCategory == ItemCategory::ID::GEM) Work::gem()->ReleaseActingBuffer(options.bufferKey);
}

void UIItemCollectWindow::OnClickCollect() {
    constexpr float FLIGHT = 0.5F;
    constexpr std::int32_t UNTIL_IT_CLOSES = 1600;
    // Disabled first, so a second press cannot start another effect and another delayed close.
    collectButton->Disable(true);
    // Released before the effect starts, so the balance need not wait for the window to close.
    ReleaseBuffer(options_);
    SoundManager::Play(SEName::Collect01);
    totalReward->PlayCollectEffect(options_.bufferKey, headerChipIconTransform, headerGemIconTransform,
                                   FLIGHT);
    DelayCloseAsync(UNTIL_IT_CLOSES);
}

void UIItemCollectWindow::OnRemove() {
    // This also runs after OnClickCollect, in which case the same key is released a second time.
    ReleaseBuffer(options_);  // if nobody has collected
    UICommonWindow::OnRemove();
}

}  // namespace Kd521
