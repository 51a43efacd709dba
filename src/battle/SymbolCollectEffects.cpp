/*
 * Sends items along curves to their goal and reacts to their arrival. Each OnStart lets Prepare
 * choose a first angle and the number of items, and then hands its member functions to the curve
 * effect, which calls them back during the flight. The kinds differ in the events they listen to:
 * item flights raise the counter at the first arrival, attacks act on every arrival, and the
 * reward flights leave single arrivals alone.
 */
#include "battle/SymbolCollectEffects.h"

#include <numbers>

#include "app/resource/ResourceManager.h"
#include "app/sound/SoundManager.h"
#include "core/SoundNames.h"
#include "data/Work.h"
#include "data/slot/WorkSlot.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "engine/FieldReader.h"
#include "engine/Game.h"
#include "engine/motion/Tween.h"
#include "store/UITotalItem.h"

namespace Kd521 {

REGISTER_COMPONENT(ItemSymbolCollectEffectBasicParam)
REGISTER_COMPONENT(CurveMoveItemSymbolCollectEffect)
REGISTER_COMPONENT(CurveMoveAttackSymbolCollectEffect)
REGISTER_COMPONENT(CurveMoveAttackRewardCollectEffect)
REGISTER_COMPONENT(CurveMoveBossRewardsCollectEffect)

using Items = CurveMoveItemSymbolCollectEffect;

namespace {

constexpr float FULL_TURN = 360;

float Random(float low, float high) {
    return Game::current().devices().random->Range(low, high);
}

}  // namespace

std::int64_t Items::itemSymbolCount() const {
    // A parameter object that was set goes before the component beside this one. Without either
    // the count is 0, and Prepare refuses to start.
    const auto param = effectParam_ ? effectParam_ : GetComponent<ItemSymbolCollectEffectBasicParam>();
    return param ? param->itemSymbolCount : 0;
}

bool Items::Prepare(std::int64_t count, std::int32_t most) {
    angleZ_ = Random(0, FULL_TURN);
    if (!curveMoveEffect_) curveMoveEffect_ = GetComponent<UICurveMoveEffect>();
    if (!curveMoveEffect_ || !curveMoveEffect_->spawner() || count < 1) return false;
    // The smaller value is taken in 64 bits, so that a huge count can't wrap in the cast. A count
    // of 500 with a limit of 80 spawns 80 items.
    curveMoveEffect_->spawner()->SetCount(static_cast<std::int32_t>(std::min<std::int64_t>(count, most)));
    return true;
}

void Items::OnStart() {
    if (!Prepare(itemSymbolCount(), spawnMaxCount_)) return;
    curveMoveEffect_->StartEffect({this, &Items::OnSpawnItem}, {}, {this, &Items::OnFirstReachItem}, {},
                                  {this, &Items::OnLastReach});
}

void Items::OnSpawnItem(ObjectRef item) {
    constexpr float GOLDEN_ANGLE = 137.50777F;  // so that neighbours never take the same way
    const float distance = Random(minDistToControlPos_, maxDistToControlPos_);
    // Maps the full turn onto the allowed sector and then to radians. With angleZ_ at 90 and
    // limits of 30 and 150 degrees, the direction is 60 degrees.
    const float angle = (minAngleZ_ + angleZ_ / FULL_TURN * (maxAngleZ_ - minAngleZ_)) * 2 *
                        std::numbers::pi_v<float> / FULL_TURN;
    const auto mover = item->GetComponent<CurveMover>();
    if (mover) {
        mover->set_ControlPos(Vec2(item->worldPosition()) +
                              distance * Vec2(std::cos(angle), std::sin(angle)));
    }
    Vec3 scale = item->scale() * Random(minStartScale_, maxStartScale_);
    scale.z = 1;
    item->SetScale(scale);
    if (const auto tween = item->GetComponent<ScaleTween>()) {
        tween->SetEnabled(true);
        // The tween begins at the random size just set, or the item would jump, and it lasts as
        // long as the flight.
        tween->SetFrom(scale);
        if (mover) tween->SetDuration(mover->duration());
        tween->PlayForward();
    }
    if (const auto tween = item->GetComponent<RotationTween>()) {
        // Items on wide curves turn one way and those on narrow curves the other. With distances
        // from 1 to 3 the border is 2.
        const bool isFar = distance > (minDistToControlPos_ + maxDistToControlPos_) / 2;
        tween->SetTo(isFar ? FULL_TURN : -FULL_TURN);
    }
    // From 300 the next angle is about 77.5, after a full turn is taken off.
    angleZ_ = std::fmod(angleZ_ + GOLDEN_ANGLE, FULL_TURN);
}

void Items::OnFirstReachItem(ObjectRef) {
    // The whole count is added at once, so the limit on spawned items doesn't change the sum.
    if (totalItemSymbol_) totalItemSymbol_->AddItemCount(itemSymbolCount());
}
void Items::OnReachItem(ObjectRef) {
    // A flight should listen either here or to the first arrival, as both together would count
    // items twice.
    if (totalItemSymbol_) totalItemSymbol_->AddItemCount(1);
}

// ---- Attacks

void CurveMoveAttackSymbolCollectEffect::OnStart() {
    if (!Work::instance()) return;
    // The attack scale sets how many weapons fly, not the symbol's count. When none can fly, the
    // end is still reported, so that the machine hears of the attack.
    if (!Prepare(Work::slotStageInfo()->GetAttackScaleWithFreeSpin(), spawnMaxCount_))
        return OnLastReach(nullptr);
    using Self = CurveMoveAttackSymbolCollectEffect;
    curveMoveEffect_->StartEffectRandomSprite({this, &Self::OnSpawnItem}, {}, {}, {this, &Self::OnReachItem},
                                              {this, &Self::OnLastReach});
}

void CurveMoveAttackSymbolCollectEffect::OnSpawnItem(ObjectRef item) {
    CurveMoveItemSymbolCollectEffect::OnSpawnItem(item);
    SoundManager::Play(SEName::Swish01);
}

void CurveMoveAttackSymbolCollectEffect::OnReachItem(ObjectRef) {
    if (!endPosTransform_) return;
    // The generator sets this for one symbol of a spin. The copy further down is made for every
    // weapon that arrives.
    if (canPlayEffect) {
        SoundManager::Play(SEName::Swish02);
        if (const ObjectRef hit = ResourceManager::CreateObject(HitParticlePath, &object()))
            hit->SetWorldPosition(endPosTransform_->worldPosition());
    }
    if (!itemForm_) return;
    const ObjectRef item = World::current().Copy(*itemForm_, &object());
    if (const auto mover = item->GetComponentInChildren<CurveMover>(true))
        mover->set_StartPos(Vec2(endPosTransform_->worldPosition()));
    // Switched on only after its start position is set, so that it leaves from the goal.
    item->SetActive(true);
}

void CurveMoveAttackSymbolCollectEffect::OnLastReach(ObjectRef item) {
    CurveMoveItemSymbolCollectEffect::OnLastReach(item);
    // Every symbol has a flight of its own, so this is called once for each of them.
    if (Work::slot()->HasSlotHandler()) Work::slot()->slotHandler()->OnBossBattleAttack();
}

// ---- Rewards

void CurveMoveAttackRewardCollectEffect::OnStart() {
    if (!Prepare(itemSymbolCount(), spawnMaxCount_)) return;
    using Self = CurveMoveAttackRewardCollectEffect;
    curveMoveEffect_->StartEffect({this, &Self::OnSpawnItem}, {}, {}, {}, {this, &Self::OnLastReach});
}

void CurveMoveBossRewardsCollectEffect::OnStart() {
    // A fixed limit takes the place of spawnMaxCount_ here.
    constexpr std::int32_t MOST = 80;
    if (!Prepare(itemSymbolCount(), MOST)) return;
    using Self = CurveMoveBossRewardsCollectEffect;
    curveMoveEffect_->StartEffect({this, &Self::OnSpawnItem}, {}, {}, {}, {this, &Self::OnLastReach});
}

}  // namespace Kd521
