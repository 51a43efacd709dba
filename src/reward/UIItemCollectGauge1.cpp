/*
 * Tracks how far a player's stock of an event item has come between two prizes and shows it as a
 * bar, a percentage and the prize ahead. The quest handler owns the list of prizes and feeds it
 * the counter's value each frame, while the gauge component holds the begin, current and end
 * counts of the present step. The gauge widget polls the stock, and a rise or fall starts a
 * routine that moves the bar, celebrates and shifts the step. Without an item mission, the bar
 * widget and the prize widget switch themselves off at the start.
 */
#include "reward/UIItemCollectGauge1.h"

#include "core/MathUtil.h"
#include "core/Step.h"
#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/event/WorkStageEvent.h"
#include "data/lobby/WorkSceneLobby.h"
#include "data/reward/CardDataManager.h"
#include "data/reward/ExchangePrizeDataManager.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "data/store/WorkItem.h"
#include "engine/FieldReader.h"
#include "engine/motion/ParticleSystem.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "store/UIRewardObtainNotificate.h"
#include "store/UITotalItem.h"
#include "ui/widget/numbers/UIAffixNumber.h"
#include "ui/widget/pictures/UISpriteUtil.h"

namespace Kd521 {

REGISTER_COMPONENT(ExchangePrizeOrderdCompleteQuestHandler)
REGISTER_COMPONENT(ItemCollectGauge)
REGISTER_COMPONENT(UIItemCollectReward)
REGISTER_COMPONENT(UIItemCollectGauge1)
REGISTER_COMPONENT(UIPrizeCompleteProgress)

namespace {

bool HasItemMission() {
    return Work::instance() && (Work::slotStageInfo()->IsItemSymbolCollectMission() ||
                                Work::slotStageInfo()->IsDestroyBossMission());
}

}  // namespace

// ---- The prizes

ExchangePrizeOrderedCompleteQuest& ExchangePrizeOrderdCompleteQuestHandler::quest() const {
    // Built on first use, so the map is read once and a later change of map does not rebuild the
    // list. The field is mutable because isComplete(), which is const, may be the first to ask.
    if (!quest_) quest_.emplace(ExchangePrizeDataManager::GetPrizeList(Work::lobby()->lobbyMapID()));
    return *quest_;
}

void ExchangePrizeOrderdCompleteQuestHandler::FrameUpdate() {
    if (totalItem_ && Work::instance()) quest().UpdateQuestProgress(totalItem_->GetItemCount());
}

float ItemCollectGauge::GetMomentRatio(float itemCount, std::int64_t beginItemCount,
                                       std::int64_t endItemCount) {
    // Guards the division below, and counts an empty step as full.
    if (beginItemCount == endItemCount) return 1;
    // In a step from 100 to 300, a count of 150 gives 50 / 200 = 0.25; a count of 350 gives 1.25
    // and is cut to 1.
    const float ratio =
        (itemCount - static_cast<float>(beginItemCount)) / static_cast<float>(endItemCount - beginItemCount);
    return std::clamp(ratio, 0.F, 1.F);
}

// ---- The next prize

void UIItemCollectReward::OnStart() {
    if (!HasItemMission()) return SetEnabled(false);
    curPrize_ = questHandler_->quest().CurTargetPrize().Copy<ExchangePrizeDataParam>();
    UpdateReward();
}

void UIItemCollectReward::UpdateReward() {
    using enum ItemCategory::ID;
    const bool isComplete = questHandler_->isComplete();
    const ItemCategory::ID category = curPrize_.category();
    // Until all is complete, a prize of some other category leaves the icons as they were.
    if (!isComplete && category != CHIP && category != GEM && category != CARD) return;
    chipIcon_->SetActive(!isComplete && category == CHIP);
    gemIcon_->SetActive(!isComplete && category == GEM);
    cardIcon_->SetActive(!isComplete && category == CARD);
    if (isComplete) {
        SafeSetActive(SafeFindChildren(&object(), "reward_shadow"), false);
    } else if (category == CARD) {
        SetCardImage(curPrize_.itemID());
    } else {
        // Only chips and gems get here: cards were handled above, and the early return has dropped
        // the rest.
        SetRewardCount(category == CHIP ? chipIcon_ : gemIcon_);
    }
}

void UIItemCollectReward::SetRewardCount(const ObjectRef& reward) const {
    const auto label = SafeGetComponentInChildren<Label>(reward, true);
    if (label) label->SetText(MsgManager::ToSIPrefixStr(curPrize_.num(), 3, 0, true, true));
}

void UIItemCollectReward::SetCardImage(const std::string& cardID) const {
    const CardDataParam card = CardDataManager::GetCard(cardID);
    const auto picture = SafeGetComponent<Sprite>(SafeFindChildren(cardIcon_, "Card"));
    if (!card.IsNull()) UISpriteUtil::ChangeCardImageAsync(picture, nullptr, card);
}

void UIItemCollectReward::SetNextReward() {
    // Goes on from the prize on show and not from the quest's current target, so that prizes
    // passed in one rise appear one after the other.
    curPrize_ = questHandler_->quest().GetNextPrize(curPrize_.prizeID()).Copy<ExchangePrizeDataParam>();
    UpdateReward();
}

void UIItemCollectReward::PlayRewardObtainEffect() {
    ShowCopy(*effectForm_, &object());
}

// ---- The gauge

std::int64_t UIItemCollectGauge1::CurItemCount() const {
    const StageEventParam event = Work::stageEvent()->GetStageEventParam(Work::lobby()->lobbyMapID());
    return event.isEmpty() ? 0 : Work::item()->Get(event.itemID()).count();
}

float UIItemCollectGauge1::CurGaugeRatio() const {
    const std::int64_t begin = gauge_->BeginItemCount, end = gauge_->EndItemCount;
    // An empty step counts as full unless it ends at 0, as it does before the counts are set. The
    // ratio is not clamped here; SetPercentLabel does that.
    if (begin == end) return end != 0 ? 1 : 0;
    return static_cast<float>(curGaugeItemCount_ - begin) / static_cast<float>(end - begin);
}

void UIItemCollectGauge1::OnStart() {
    if (!HasItemMission()) {
        SetEnabled(false);
        if (tab_) tab_->SetActive(false);
        return;
    }
    // The counts have to be set first, since the label reads its ratio from them.
    InitGauge();
    InitPercentLabel();
}

void UIItemCollectGauge1::InitGauge() {
    // Both counts start at the stock, so items that the player already holds set off no animation
    // in the first frame.
    curGaugeItemCount_ = gauge_->CurItemCount = CurItemCount();
    gauge_->BeginItemCount = questHandler_->quest().CurMinItemCount();
    gauge_->EndItemCount = questHandler_->quest().CurMaxItemCount();
    ShowBar(gauge_->CollectRatio());
}

void UIItemCollectGauge1::InitPercentLabel() {
    percentNumber_->SetSIPrefix(false, 3, 2, false, true);
    percentNumber_->InitText(gauge_->CollectPercent());
    SetPercentLabel(gauge_->CollectRatio());
}

void UIItemCollectGauge1::FrameUpdate() {
    if (!questHandler_->isComplete()) UpdateBar();
}

void UIItemCollectGauge1::UpdateBar() {
    // Stores the new count and yields the old one, so each change starts one routine. If the stock
    // goes from 10 to 15 and then to 18, the routines cover 10 to 15 and 15 to 18, and the second
    // receives the handle of the first to wait for.
    const std::int64_t before = std::exchange(gauge_->CurItemCount, CurItemCount());
    if (before != gauge_->CurItemCount)
        gaugeProgressCoroutine_ = StartRoutine(
            GaugeProgressCoroutine(before, gauge_->CurItemCount, smoothTime_, gaugeProgressCoroutine_));
    else if (!gaugeProgressCoroutine_.running())
        SetPercentLabel(CurGaugeRatio());
}

void UIItemCollectGauge1::ShowBar(float ratio) {
    // Cuts the width to a whole number: from 20 to 320, a ratio of 0.255 gives 96.5 and so 96.
    barWidget_->SetWidth(std::trunc(std::lerp(beginBarLength_, endBarLength_, ratio)));
    SetBarParticle(ratio);
}

void UIItemCollectGauge1::SetPercentLabel(float ratio) {
    if (!questHandler_->isComplete()) return percentNumber_->SetText(100 * std::clamp(ratio, 0.F, 1.F), 0);
    // The number is disabled when the closing text is set, so later calls stop here and do not set
    // it again.
    if (!percentNumber_->enabled()) return;
    percentNumber_->SetEnabled(false);
    percentLabel_->SetText(MsgManager::GetText("MSG_ID_GAME_EVENT_ALL_DONE"));
}

void UIItemCollectGauge1::SetBarParticle(float ratio) {
    if (!barParticle_) return;
    ratio = std::clamp(ratio, 0.F, 1.F);
    barParticle_->object().SetPosition(glm::mix(beginParticleLocalPos_, endParticleLocalPos_, ratio));
    barParticle_->SetRate(std::lerp(beginParticleEmissionRate_, endParticleEmissionRate_, ratio));
    barParticle_->SetArea(
        Vec2(glm::mix(beginParticleEmissionRange_, endParticleEmissionRange_, gauge_->CollectRatio())));
}

// Waits until the items have arrived at the counter, and for the routine before: two at once would pull the
// bar to and fro. Prizes that the bar passes are celebrated on the way.
Routine UIItemCollectGauge1::GaugeProgressCoroutine(std::int64_t corStartItemCount,
                                                    std::int64_t corEndItemCount, float smoothTime,
                                                    RoutineHandle before) {
    const std::int64_t shown = totalItemSrc_->GetItemCount();
    while (totalItemSrc_->GetItemCount() == shown) co_await NextFrame();
    co_await before;

    // Reads the gauge anew at each call, so after EndAchieve it tests against the next prize. An
    // empty step is never reached, which keeps it from being celebrated again and again.
    const auto isReached = [this](float count) {
        return gauge_->BeginItemCount != gauge_->EndItemCount &&
               count >= static_cast<float>(gauge_->EndItemCount);
    };
    // Time starts one frame in. With a smoothTime of 1 and frames of 0.25 the shares are 0.25,
    // 0.5, 0.75 and 1; a frame longer than smoothTime skips the loop and leaves the work to the
    // lines after it.
    for (float time = FrameDeltaTime(); time <= smoothTime; time += FrameDeltaTime()) {
        const float count = MathUtil::SinLerp(corStartItemCount, corEndItemCount, time / smoothTime);
        const float ratio =
            ItemCollectGauge::GetMomentRatio(count, gauge_->BeginItemCount, gauge_->EndItemCount);
        curGaugeItemCount_ = static_cast<std::int64_t>(count);
        ShowBar(ratio);
        SetPercentLabel(ratio);
        if (isReached(count)) {
            StartAchieve();
            // Leaves the full bar on screen for a frame before EndAchieve empties it. One pass
            // handles one prize, and the next pass measures against the new step.
            co_await NextFrame();
            EndAchieve();
        }
        co_await NextFrame();
    }
    // The loop seldom ends exactly on smoothTime, so the final count is set here and tested once
    // more for a prize.
    curGaugeItemCount_ = corEndItemCount;
    ShowBar(ItemCollectGauge::GetMomentRatio(static_cast<float>(corEndItemCount), gauge_->BeginItemCount,
                                             gauge_->EndItemCount));
    SetPercentLabel(CurGaugeRatio());
    if (!isReached(static_cast<float>(corEndItemCount))) co_return;
    StartAchieve();
    co_await NextFrame();
    EndAchieve();
}

void UIItemCollectGauge1::StartAchieve() {
    obtainNotificator_->PlayObtainEffect(0);
    reward_->PlayRewardObtainEffect();
}

void UIItemCollectGauge1::EndAchieve() {
    // The old end becomes the new begin, so this must come before the end is replaced. With a next
    // requirement of 600, a step from 100 to 300 becomes 300 to 600.
    gauge_->BeginItemCount = gauge_->EndItemCount;
    gauge_->EndItemCount = questHandler_->quest().GetNextRequireCount(gauge_->EndItemCount);
    if (!questHandler_->isComplete()) ShowBar(0);
    reward_->SetNextReward();
}

}  // namespace Kd521
