/*
 * Shows the player's level and a gauge of the experience gained within it. OnStart draws the
 * present state without movement and then follows the local experience and level. New experience
 * moves the gauge from its last ratio to the next, and a full gauge plays an effect when the move
 * ends. A new level empties the gauge and fills it again from the start of that level. At the
 * highest level the gauge is simply full.
 */
#include "store/UIPlayerLevelGauge.h"

#include <algorithm>

#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/store/PlayerLevelDataManager.h"
#include "data/store/WorkPlayerLevel.h"
#include "engine/FieldReader.h"
#include "engine/motion/Tween.h"

namespace Kd521 {

REGISTER_COMPONENT(UIPlayerLevelGauge)
REGISTER_COMPONENT(UIHeaderPlayerLevel)

namespace {

std::int64_t ExpOf(std::int64_t level) {
    return PlayerLevelDataManager::GetPlayerLevelDataParam(level).exp();
}

// The gauge of a level that has begun is never quite empty.
float Visible(float ratio, std::int64_t exp) {
    constexpr float LEAST = 0.01F;
    return exp > 0 ? std::max(ratio, LEAST) : ratio;
}

}  // namespace

void UIPlayerLevelGauge::OnStart() {
    const auto& level = Work::PlayerLevel();
    object().SetActive(level && WorkPlayerLevel::IsEnablePlayerLevel());
    if (!curGaugeSprite || !object().active()) return;
    // At the highest level nothing is observed, as there is no further progress to show.
    if (level->IsMaxLevel()) return ShowMaxLevel();

    const std::int64_t exp = level->ExpNum();
    // Experience and level are stored before subscribing, so a notice that repeats the same values
    // moves nothing.
    SetGaugeParamNoEffect(exp, GetNextFillRatio(exp), GetNextFillRatio(exp));
    currentLevel_ = level->LevelNum();
    levelLabel->SetText(MsgManager::ToCommaSeparatedStr(currentLevel_));
    level->localExpReactiveProperty()
        .Subscribe([this](std::int64_t exp) { OnLocalExp(exp); })
        .EndWith(object());
    level->localLevelReactiveProperty()
        .Subscribe([this](std::int64_t level) { OnLocalLevel(level); })
        .EndWith(object());
}

float UIPlayerLevelGauge::GetNextFillRatio(std::int64_t exp) const {
    const std::int64_t level = Work::PlayerLevel()->LevelNum();
    const std::int64_t from = ExpOf(level), to = ExpOf(level + 1);
    // Without a higher threshold for the next level there is no span to divide by.
    if (to <= from) return 0;
    // With thresholds of 100 and 300, 150 experience is a share of 0.25. A minFill of 0.1 and a
    // maxFill of 0.9 turn that into 0.3. Experience outside the level is held at either end.
    const float share = static_cast<float>(exp - from) / static_cast<float>(to - from);
    return minFill + (maxFill - minFill) * std::clamp(share, 0.0F, 1.0F);
}

// ---- What happens

void UIPlayerLevelGauge::OnLocalExp(std::int64_t exp) {
    SetRatio(GetNextFillRatio(exp), exp, true);
}

void UIPlayerLevelGauge::OnLocalLevel(std::int64_t level) {
    // The new level is stored in the same step, so a repeated notice does not empty the gauge
    // again.
    if (std::exchange(currentLevel_, level) == level) return;
    if (Work::PlayerLevel()->IsMaxLevel()) return ShowMaxLevel();
    levelLabel->SetText(MsgManager::ToCommaSeparatedStr(level));
    // The start of the new level becomes the last known state, so the following move begins at 0
    // and not at the old ratio.
    SetGaugeParamNoEffect(ExpOf(level), 0, 0);
    const std::int64_t exp = Work::PlayerLevel()->ExpNum();
    SetRatio(GetNextFillRatio(exp), exp, true);
}

void UIPlayerLevelGauge::ShowMaxLevel() {
    const std::int64_t level = WorkPlayerLevel::GetMaxLevel();
    const std::string text = MsgManager::ToCommaSeparatedStr(level) + " [MAX]";
    levelLabel->SetText(text);
    // A layout may have a separate label for the highest level, which then replaces the usual
    // label and caption.
    if (lastLevelLabel_) {
        if (caption_) caption_->SetActive(false);
        levelLabel->object().SetActive(false);
        lastLevelLabel_->object().SetActive(true);
        lastLevelLabel_->SetText(text);
    }
    // Makes OnMoved return early if a move is still under way, so it plays no effect.
    isMoving_ = false;
    SetGaugeParamNoEffect(ExpOf(level), 1, 1);
}

// ---- The gauge

void UIPlayerLevelGauge::SetRatio(float nextRatio, std::int64_t nextExp, bool playAnim) {
    const float ratio = Visible(nextRatio, nextExp);
    // The old values are swapped out here, because SetGauge needs them as the start of the move
    // and to see whether the experience has changed.
    const float preRatio = std::exchange(currentRatio_, ratio);
    const std::int64_t preExp = std::exchange(currentExp_, nextExp);
    SetGauge(preRatio, ratio, preExp, nextExp, playAnim);
}

void UIPlayerLevelGauge::SetGauge(float preRatio, float nextRatio, std::int64_t preExp, std::int64_t nextExp,
                                  bool playAnim) {
    if (preExp == nextExp || !curGaugeSprite) return;
    if (playAnim)
        PlayGaugeMoveEffect(preRatio, nextRatio);
    else
        curGaugeSprite->SetFill(nextRatio);
}

void UIPlayerLevelGauge::SetGaugeParamNoEffect(std::int64_t exp, float ratio, float fillAmount) {
    currentExp_ = exp;
    currentRatio_ = ratio;
    curGaugeSprite->SetFill(fillAmount);
}

void UIPlayerLevelGauge::PlayGaugeMoveEffect(float preRatio, float nextRatio) {
    // Starts from the last target, even if an earlier move had not yet reached it.
    curGaugeSprite->SetFill(preRatio);
    const auto tween = StartTween<FillTween>(curGaugeSprite->object(), nextRatio, effectDuration);
    // OnMoved is added only when no move is under way, so a move that follows during another does
    // not add it twice.
    if (!std::exchange(isMoving_, true)) tween->onFinish().AddOnce({this, &UIPlayerLevelGauge::OnMoved});
}

void UIPlayerLevelGauge::OnMoved() {
    if (!std::exchange(isMoving_, false)) return;
    const std::int64_t next = ExpOf(Work::PlayerLevel()->LevelNum() + 1);
    // If the next level begins at 300, 320 experience plays the effect while the level is still
    // the old one. Once the level has risen, the next threshold is higher and the check is made
    // against that.
    if (next > 0 && currentExp_ >= next) PlayGaugeMaxEffect();
}

Task<void> UIPlayerLevelGauge::PlayGaugeMaxEffect() {
    constexpr double SECONDS = 2;
    if (!gaugeMaxEffectForm || !effectLocator) co_return;
    const ObjectRef effect = ShowCopy(*gaugeMaxEffectForm, effectLocator);
    co_await GameSeconds(SECONDS);
    // The effect may have been destroyed during the wait. Only this local reference is used
    // afterwards, not the gauge.
    if (effect) effect->Destroy();
}

// ---- Around the gauge

void UIHeaderPlayerLevel::OnStart() {
    // Without a Work the mask is shown, and the level setting is not asked for.
    if (disableMask) disableMask->SetActive(!Work::instance() || !WorkPlayerLevel::IsEnablePlayerLevel());
    if (boostInfo) boostInfo->SetActive(false);
}

}  // namespace Kd521
