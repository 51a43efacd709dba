/*
 * Stages a boss in the slot: how it comes, is struck, falls or flees. Init takes in the boss's
 * data and must run before the blows and the endings, which read it or act on what it has shown.
 * Both endings are chains of callbacks hung on states of an animator; where a needed part is
 * missing, the caller's callback runs at once instead of being lost. The gauge follows its model
 * by itself, frame by frame, and two small components show marks while a summoned boss is in play.
 */
#include "battle/UISlotBoss.h"

#include "app/resource/ResourceManager.h"
#include "battle/BossBattleUtil.h"
#include "battle/SymbolCollectEffectGenerators.h"
#include "battle/UIHPGauge.h"
#include "data/Work.h"
#include "data/event/WorkEventGroupRanking.h"
#include "data/lobby/WorkSceneLobby.h"
#include "data/slot/WorkSlot.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "engine/FieldReader.h"
#include "engine/art/Atlas.h"
#include "ui/widget/motion/AnimatorExtension.h"
#include "ui/widget/numbers/UIAffixNumber.h"
#include "ui/window/DeleNotify.h"

namespace Kd521 {

REGISTER_COMPONENT(UIHPGauge)
REGISTER_COMPONENT(UISlotBoss)
REGISTER_COMPONENT(UISummonBossSpinBoard)
REGISTER_COMPONENT(UISlotBossSymbolAnimation)

namespace {

constexpr const char* WHITE_OUT = "Scene/Casino000/Prefab/Slot/BossBattle/WhiteOut.prefab";

}  // namespace

// ---- Hit points

void UIHPGauge::Init(const HPDataParam& data) {
    // Replaces the model of an earlier boss. The gauge then jumps to the new value, as the last
    // argument is false here and true in FrameUpdate.
    model_.emplace(data);
    StopGaugeEffect();
    SetRatio(model_->ratio(), model_->hp(), false);
}

void UIHPGauge::FrameUpdate() {
    if (!model_) return;
    // Takes displayHP, not hp, so that the number agrees with the blows seen so far.
    SetRatio(model_->ratio(), model_->displayHP(), true);
    if (!curValueLabel_ || !maxValueLabel_) return;
    curValueLabel_->SetText(std::to_string(model_->displayHP()));
    maxValueLabel_->SetText(std::to_string(model_->maxHP()));
}

// ---- The boss comes

void UISlotBoss::OnStart() {
    // Init may have run before the start; hiding the parts now would undo what it has shown.
    if (isInited_) return;
    SafeSetActive(sprite_, false);
    SafeSetActive(namePlate_, false);
    SafeSetActive(escapePlate_, false);
    SafeSetActive(gauge_, false);
    SafeSetActive(summon2xItemIcon_, false);
}

void UISlotBoss::Init(CurrentBossDataParam boss, const Ref<Atlas>& atlas) {
    boss_ = std::move(boss);
    // Must be set before UpdateEscapeLabel below, which does nothing without it.
    isInited_ = true;
    if (gauge_) gauge_->Init(boss_.currentData);
    BossBattleUtil::ShowNameAndLevel(boss_, nameLabel, levelLabel);
    SafeSetActive(summon2xItemIcon_, boss_.currentData.isReroll());
    InitParticle();
    BossBattleUtil::SetActivePieceIcon(boss_.commonData, pieceIcon, goldPiece, silverPiece, bronzePiece);
    InitBossSprite(atlas);
    InitHands(atlas);
    UpdateEscapeLabel();
    SafeSetActive(sprite_, true);
    SafeSetActive(escapePlate_, true);
    SafeSetActive(gauge_, true);
    object().SetActive(true);
    EnableWithSetTrigger(animator_, "NT");
}

void UISlotBoss::InitParticle() {
    SafeSetActive(summonBossParticle_, boss_.currentData.isReroll());
    SafeSetActive(normalBossParticle_, !boss_.currentData.isReroll());
}

void UISlotBoss::InitBossSprite(const Ref<Atlas>& atlas) {
    if (!sprite_) return;
    sprite_->SetAtlas(atlas);
    sprite_->SetSprite(boss_.commonData.spriteName());
}

void UISlotBoss::InitHands(const Ref<Atlas>& atlas) {
    constexpr const char* PLAIN = "gauntlet";
    constexpr const char* OWN = "hand";
    // One look at the sheet decides for all hands, so they never mix the boss's own with plain
    // ones.
    const bool hasOwn = atlas && atlas->Find(OWN);
    for (const auto& hand : hands_) {
        if (!hand) continue;
        // Kept before the first change of atlas. Otherwise a boss without hands of its own, coming
        // after one with them, could not get the plain ones back.
        if (!plainHands_) plainHands_ = hand->atlas();
        hand->SetAtlas(hasOwn ? atlas : plainHands_);
        hand->SetSprite(hasOwn ? OWN : PLAIN);
    }
}

void UISlotBoss::UpdateEscapeLabel() {
    if (!isInited_ || !boss_.currentData) return;
    // With a limit of 10 and 12 spins done, left is -2 and the label shows 0. The colour goes by
    // the raw value and is red from WARNING_NUM downwards.
    const std::int32_t left = boss_.currentData.spinLimit() - boss_.currentData.spinCount();
    if (escapeMsgSetter) escapeMsgSetter->SetNumParams({std::max(left, 0)});
    if (escapeLabel) escapeLabel->SetColor(left > WARNING_NUM ? WHITE : Color::Rgb(0xFF0000));
}

// ---- The boss is struck

void UISlotBoss::PlayDamageAnim(std::int32_t damage) {
    constexpr float STRONGEST = 100;
    // Damage of 100 or more counts as the strongest blow. Damage 50 gives a share of 0.5:
    // magnitude 12.5, a shake of 0.55 and a fade of 0.3.
    const float share = std::clamp(static_cast<float>(damage) / STRONGEST, 0.F, 1.F);
    const float magnitude = 5 + 15 * share, shakeTime = 0.3F + 0.5F * share, fadeTime = 0.2F + 0.2F * share;
    if (damageShake_) {
        // The animator rests during the shake, and OnDamageAnim, handed to the shake as its
        // callback, wakes it again.
        if (animator_) animator_->SetEnabled(false);
        damageShake_->StartShake(0, shakeTime, fadeTime, magnitude,
                                 Callback<>(this, &UISlotBoss::OnDamageAnim).BoundTo(*this));
    }
    SpawnDamageFlyText(damage);
    if (!tweenColor_) return;
    tweenColor_->SetDuration(fadeTime);
    // A second blow can come before the colour is back, so the handler of the first is dropped.
    // The new one runs once only; otherwise the end of the way back would start another.
    tweenColor_->onFinish().Clear();
    tweenColor_->onFinish().AddOnce([tween = tweenColor_] { tween->PlayReverse(); });
    tweenColor_->PlayForward();
}

void UISlotBoss::OnDamageAnim() {
    if (animator_) animator_->SetEnabled(true);
}

void UISlotBoss::SpawnDamageFlyText(std::int32_t damage) {
    if (!damageFlyTextForm_) return;
    // Each blow gets its own copy beside the form, so numbers of quick blows can overlap in time.
    // A copy without a number part is removed at once.
    const ObjectRef text = World::current().Copy(*damageFlyTextForm_, damageFlyTextForm_->parent());
    text->SetActive(true);
    const auto number = text->GetComponentInChildren<UIAffixNumber>(true);
    if (!number) return text->Destroy();
    number->InitText(1);
    number->SetText(damage, UIAffixNumber::LAST_TIME);
}

// ---- The boss falls

void UISlotBoss::PlayDestroyAnim(const Callback<>& onEndWhiteOut, const Callback<>& onRewardLastReach) {
    // The caller hears of the end of the white-out before the rewards are counted and sent off.
    const Callback<> finish(this, [onEndWhiteOut, onRewardLastReach](UISlotBoss& self) {
        onEndWhiteOut();
        self.OnEndWhiteOut(onRewardLastReach);
    });
    const ObjectRef light = ResourceManager::CreateObject(WHITE_OUT, whiteOutLocator_);
    const auto animator = GetAnimator(light);
    const auto covered = animator ? animator->Behaviour<DeleNotify2>() : nullptr;
    const auto over = animator ? animator->Behaviour<DeleNotify3>() : nullptr;
    // Without both states nothing would ever call finish, so it runs now.
    if (!covered || !over) return finish();
    // Hides the boss while the light covers it; the rewards wait for the later state.
    covered->SetEnterTemporaryNotify({this, &UISlotBoss::OnEndBossBattle});
    over->SetEnterTemporaryNotify(finish);
    if (const ObjectRef middle = SafeFindChildren(light, "WhiteOut"))
        middle->SetWorldPosition(object().worldPosition());
}

void UISlotBoss::OnEndWhiteOut(const Callback<>& onRewardLastReach) {
    // A boss without data leaves nothing. The count is booked in both places before any picture
    // flies, so the score does not depend on the effect.
    const std::int32_t count = boss_.currentData ? boss_.currentData.rewardNum() : 0;
    Work::eventGroupRanking()->AddPlayerItemCollectScore(Work::lobby()->lobbyMapID(), count);
    Work::slotStageInfo()->AddEventItemAfterAttack(count);
    if (rewardsEffectGenerator_)
        rewardsEffectGenerator_->Generate(count, onRewardLastReach);
    else
        onRewardLastReach();
}

// ---- The boss flees

void UISlotBoss::PlayEscapeAnim(const Callback<>& callback) {
    SafeSetActive(namePlate_, false);
    SafeSetActive(escapePlate_, false);
    SafeSetActive(gauge_, false);
    const auto fade = SafeGetComponent<AlphaTween>(escapeObj);
    const auto notify = animator_ ? animator_->Behaviour<DeleNotify1>() : nullptr;
    // Past this line escapeObj is there, since fade was found on it.
    if (!fade || !notify) return callback();
    fade->onFinish().Clear();
    // The boss flees only when the fade is over. The callback is hung on the state before the
    // trigger that sets it going, so the exit cannot be missed.
    fade->onFinish().AddOnce([animator = animator_, notify, callback] {
        notify->SetExitTemporaryNotify(callback);
        EnableWithSetTrigger(animator, "ESCAPE");
    });
    escapeObj->SetActive(true);
    // Both tweens start from the beginning, since an earlier escape may have left them at their
    // end.
    fade->Rewind();
    fade->PlayForward();
    if (const auto rise = escapeObj->GetComponent<PositionTween>()) {
        rise->Rewind();
        rise->PlayForward();
    }
}

void UISlotBoss::OnEndBossBattle() {
    SafeSetActive(escapeObj, false);
    object().SetActive(false);
}

// ---- Marks of a boss that the player has called

void UISummonBossSpinBoard::FrameUpdate() {
    // Asked anew each frame, so the board follows the mode; without a slot handler it stays as it
    // was.
    if (root_ && Work::instance() && Work::slot()->HasSlotHandler())
        root_->SetActive(Work::slot()->IsSummonBossMode());
}

void UISlotBossSymbolAnimation::Reset() {
    summon2xView_ = SafeFindChildren(&object(), "summon2x");
}

void UISlotBossSymbolAnimation::OnCreate() {
    if (!Work::instance()) return;
    // Decided once, at creation: a symbol that is already there does not follow a later change of
    // mode.
    SafeSetActive(summon2xView_, Work::slot()->IsInComeBossReel() && Work::slot()->IsSummonBossMode());
}

}  // namespace Kd521
