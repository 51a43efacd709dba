/*
 * Works out how much each collected symbol is worth and copies a template object to its place,
 * which then flies off with that count. The variants replace the lookups of item and count but
 * share CreateEffect. Where cards take part, the symbols send their own counts first, and what is
 * left of the total is divided among the cards by weight. Damage, and the counter for attacks and
 * boss rewards, follow after fixed waits in real seconds, not when a flight reports its end.
 */
#include "battle/SymbolCollectEffectGenerators.h"

#include "app/sound/SoundManager.h"
#include "battle/BossBattleHandler.h"
#include "battle/SymbolCollectEffects.h"
#include "core/SoundNames.h"
#include "data/Work.h"
#include "data/slot/SlotMachineParam.h"
#include "data/slot/WorkSlot.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "engine/FieldReader.h"
#include "engine/motion/Animator.h"
#include "engine/ui/Sprite.h"
#include "reward/UISpecialCardBase.h"
#include "store/UITotalItem.h"
#include "ui/widget/motion/AnimatorExtension.h"

namespace Kd521 {

REGISTER_COMPONENT(ItemSymbolCollectEffectGenerator)
REGISTER_COMPONENT(ItemSymbolCollectEffectWithSpecialEffectGenerator)
REGISTER_COMPONENT(AttackSymbolCollectEffectGenerator)
REGISTER_COMPONENT(AttackSymbolCollectEffectWithSpecialEffectGenerator)
REGISTER_COMPONENT(BattleRewardsCollectEffectGenerator)

using Base = ItemSymbolCollectEffectGenerator;

namespace {

constexpr const char* ATTACK_ITEM = "SYMBOL_CITEM_0010";
constexpr const char* REWARD_ITEM = "SYMBOL_CITEM_0008";

// In single precision, without a fused step: other devices show the same numbers.
std::int64_t ShareOf(std::int32_t weight, std::int32_t sum, std::int64_t extra) {
#pragma clang fp contract(off)
    // The cast cuts the fraction off: weight 1 of 3 with an extra of 10 gives 3. The caller makes
    // up for what is lost.
    const float part = static_cast<float>(weight) / static_cast<float>(sum);
    return static_cast<std::int64_t>(part * static_cast<float>(extra));
}

}  // namespace

// ---- One object for each symbol

void Base::SetTotalItem(const Ref<UITotalItem>& counter) {
    // A counter that is already set, by the template or by an earlier call, is not replaced.
    if (!totalItemSymbol_) totalItemSymbol_ = counter;
}

void Base::Generate(const CollectedSymbols& symbols) {
    DestroyEffects();
    for (const auto& [position, symbol] : symbols) GenerateEffect(position, symbol);
}

void Base::DestroyEffects() {
    // The oldest list goes first, because the next line overwrites it. An effect made in one call
    // is thus destroyed at the start of the third call after it.
    for (const auto& effect : twoBeforeSpinEffects_) SafeDestroy(effect);
    // The inner exchange runs first: the current effects become those of the last spin, whose old
    // list moves on in turn, and effects is left empty for the new ones.
    twoBeforeSpinEffects_ = std::exchange(lastSpinEffects_, std::exchange(effects, {}));
    for (const auto& effect : twoBeforeSpinEffects_) effect->SetName("before 2");
    for (const auto& effect : lastSpinEffects_) effect->SetName("before 1");
}

void Base::GenerateEffect(Vec3 position, const SlotSymbolExtendParam& symbol) {
    if (const ObjectRef effect = CreateEffect(position, GetCountPerSymbol(symbol)))
        effect->SetName("current");
}

ObjectRef Base::CreateEffect(Vec3 position, std::int64_t count) {
    // Without a template there is no effect, so callers have to expect null.
    if (!effTemplate_) return nullptr;
    const ObjectRef effect = World::current().Copy(*effTemplate_, &object());
    effects.push_back(effect);
    effect->SetActive(true);
    effect->SetWorldPosition(position);
    // The flight takes its number of items from here when it starts. The component is added if the
    // template has none.
    effect->GetOrAddComponent<ItemSymbolCollectEffectBasicParam>()->itemSymbolCount = count;
    if (const auto flight = effect->GetComponent<CurveMoveItemSymbolCollectEffect>())
        flight->SetTotalItem(totalItemSymbol_);
    return effect;
}

ItemSymbolDataParam Base::GetObtainedItemSymbol(const SlotSymbolExtendParam& symbol) const {
    return ItemSymbolDataManager::GetParam(symbol.define());
}

std::int64_t Base::GetCountPerSymbol(const SlotSymbolExtendParam& symbol) const {
    const ItemSymbolDataParam item = GetObtainedItemSymbol(symbol);
    // A symbol without item data counts 0. It still gets an object, but an item flight with a
    // count of 0 doesn't start.
    if (item.IsNull()) return 0;
    return item.CalcItemCountPerSymbol(isFreeSpin_) * Work::slotStageInfo()->GetLastSpinProgressScale();
}

std::int64_t Base::SumOfCounts(const CollectedSymbols& symbols) const {
    std::int64_t sum = 0;
    for (const auto& [position, symbol] : symbols) sum += GetCountPerSymbol(symbol);
    return sum;
}

// ---- The player's cards

const char* Base::CardLook::GetGenerateAnimationName(std::int32_t scale) const {
    // With the default limits, 1 is small, 2 to 10 are middle and 11 is big. The colour below uses
    // the same limits, so both have to change together.
    if (scale <= smallUpperLimit_) return "small";
    return scale <= middleUpperLimit_ ? "middle" : "big";
}
const Color& Base::CardLook::GetGenerateEffectColor(std::int32_t scale) const {
    if (scale <= smallUpperLimit_) return smallEffectColor_;
    return scale <= middleUpperLimit_ ? middleEffectColor_ : bigEffectColor_;
}

void Base::GenerateSpecialEffect(const CardViews& cards, std::int64_t extra, std::int64_t scale,
                                 const CardLook& look) {
    // A card that is missing, empty or not owned weighs nothing and takes no part.
    const auto weight = [](const UISpecialCardBase& card) {
        const SpecialCardDataParam& special = card.specialCardParam();
        return special && !special.isEmpty() && special.IsOwned() ? special.num() : 0;
    };
    std::int32_t sum = 0;
    Ref<UISpecialCardBase> last;  // of the player's cards: it takes what rounding leaves
    for (const auto& card : cards) {
        // A single empty reference in the list calls off the effect for all cards. Nothing has
        // been created at this point.
        if (!card) return;
        sum += weight(*card);
        if (weight(*card) > 0) last = card;
    }
    // Also keeps ShareOf from dividing by 0.
    if (sum == 0) return;
    // This only picks the animation and the colour, not the amount. A scale of 6 looks like 12 in
    // a free spin, which is big with the default limits.
    const std::int32_t shown = static_cast<std::int32_t>(scale) * (isFreeSpin_ ? 2 : 1);
    std::int64_t left = extra;
    for (const auto& card : cards) {
        if (weight(*card) <= 0) continue;
        // Three cards of weight 1 share an extra of 10 as 3, 3 and 4. The last one takes the rest,
        // so the shares add up to extra exactly.
        const std::int64_t share = card == last ? left : ShareOf(weight(*card), sum, extra);
        left -= share;
        GenerateOneSpecialEffect(*card, share, shown, look);
    }
}

void Base::GenerateOneSpecialEffect(const UISpecialCardBase& card, std::int64_t count, std::int32_t scale,
                                    const CardLook& look) {
    // A share below 1 sends nothing off, but the card still plays its animation.
    const ObjectRef effect = count > 0 ? CreateEffect(card.object().worldPosition(), count) : nullptr;
    // The card has a light of its own.
    SafeSetActive(SafeFindChildren(effect, "symbolLight"), false);
    const ObjectRef view = &const_cast<SceneObject&>(card.object());
    if (const auto animator = GetAnimator(view)) animator->Play(look.GetGenerateAnimationName(scale));
    if (const auto glow = SafeGetComponentInChildren<Sprite>(view, "ScaleEffect"))
        glow->SetColor(look.GetGenerateEffectColor(scale));
}

void ItemSymbolCollectEffectWithSpecialEffectGenerator::Generate(const CollectedSymbols& symbols) {
    ItemSymbolCollectEffectGenerator::Generate(symbols);
    const auto& stage = Work::slotStageInfo();
    std::int64_t items = 0;
    for (const auto& [position, symbol] : symbols) {
        // Summed without the progress scale, which is multiplied in once below, after the cards
        // have had their effect on the plain number.
        items += GetObtainedItemSymbol(symbol).CalcItemCountPerSymbol(isFreeSpin_);
    }
    const std::int64_t scale = stage->GetLastSpinProgressScale();
    // If the symbols bring 6 items, the cards raise that to 9 and the scale is 2, then 18 less the
    // 12 that the symbols send leaves 6 for the cards.
    const std::int64_t extra = stage->GetSymbolCountCalcSpecialEffect(items) * scale - SumOfCounts(symbols);
    GenerateSpecialEffect({specialEffectLocator1_, specialEffectLocator2_, specialEffectLocator3_}, extra,
                          scale, look_);
}

// ---- Attacks

void AttackSymbolCollectEffectGenerator::Generate(const CollectedSymbols& symbols) {
    DestroyEffects();
    // The exchange below hands out true once, for the first symbol, and false for the rest.
    bool isFirst = true;
    for (const auto& [position, symbol] : symbols)
        GenerateEffect(position, symbol, std::exchange(isFirst, false));
}

void AttackSymbolCollectEffectGenerator::GenerateEffect(Vec3 position, const SlotSymbolExtendParam& symbol,
                                                        bool canPlayEffect) {
    const ObjectRef effect = CreateEffect(position, GetCountPerSymbol(symbol));
    if (const auto flight = SafeGetComponent<CurveMoveAttackSymbolCollectEffect>(effect))
        flight->canPlayEffect = canPlayEffect;
}

ItemSymbolDataParam AttackSymbolCollectEffectGenerator::GetObtainedItemSymbol(
    const SlotSymbolExtendParam&) const {
    // The symbol itself doesn't matter here: each one counts as the same attack item.
    return ItemSymbolDataManager::GetParam(ATTACK_ITEM);
}

std::int64_t AttackSymbolCollectEffectGenerator::GetCountPerSymbol(
    const SlotSymbolExtendParam& symbol) const {
    const ItemSymbolDataParam item = GetObtainedItemSymbol(symbol);
    // Attacks grow with the attack scale, not with the progress scale that the base class uses.
    return item.IsNull() ? 0
                         : item.CalcItemCountPerSymbol(isFreeSpin_) * Work::slotStageInfo()->GetAttackScale();
}

void AttackSymbolCollectEffectWithSpecialEffectGenerator::Generate(const CollectedSymbols& symbols,
                                                                   std::int64_t allDamage) {
    // Has to come before the cards: it calls DestroyEffects, which would file their new effects
    // under the last spin.
    Generate(symbols);
    // With 100 damage in all and 80 from the symbols, the cards show 20.
    const std::int64_t ofCards = allDamage - SumOfCounts(symbols);
    if (ofCards != 0) {
        GenerateSpecialEffect(CardViews(specialEffectLocators_.begin(), specialEffectLocators_.end()),
                              ofCards, Work::slotStageInfo()->GetAttackScale(), look_);
    }
    StartRoutine(ReflectDamageAndItemCoroutine(static_cast<std::int32_t>(allDamage)));
}

// The boss has lost its hit points already; this is when the player sees it.
Routine AttackSymbolCollectEffectWithSpecialEffectGenerator::ReflectDamageAndItemCoroutine(
    std::int32_t damage) {
    constexpr double FLIGHT = 0.8, WAY_OF_ITEMS = 1;
    co_await RealSeconds(FLIGHT);
    // The machine may have been left during the wait. Then neither the damage nor the items are
    // shown.
    if (!Work::slot()->HasSlotHandler()) co_return;
    if (const auto boss = Work::slotStageInfo()->bossBattleHandler()) {
        boss->DamageDisplayHP(damage);
        boss->PlayDamageAnim(damage);
    }
    // The counter thus rises 1.8 seconds after the start, even when there is no boss handler.
    co_await RealSeconds(WAY_OF_ITEMS);
    AddItemCount(damage);
}

void AttackSymbolCollectEffectWithSpecialEffectGenerator::AddItemCount(std::int64_t count) {
    if (totalItemSymbol_) totalItemSymbol_->AddItemCount(count);
}

// ---- What a fallen boss leaves

void BattleRewardsCollectEffectGenerator::Generate(std::int64_t rewardNum,
                                                   const Callback<>& onRewardLastReach) {
    DestroyEffects();
    // Without a start object the reward leaves from the generator's own place.
    CreateEffect((startTransform_ ? *startTransform_ : object()).worldPosition(), rewardNum);
    SoundManager::Play(SEName::BattleRewardCollect);
    // Not awaited: Generate returns while the task waits.
    AddItemCoroutine(rewardNum, onRewardLastReach);
}

// Whatever becomes of the counter: the machine waits for the callback.
Task<void> BattleRewardsCollectEffectGenerator::AddItemCoroutine(std::int64_t rewardNum,
                                                                 Callback<> onRewardLastReach) {
    // The callback is a parameter by value, because the caller's reference may be gone after the
    // wait.
    constexpr double FLIGHT = 2.2;
    co_await RealSeconds(FLIGHT);
    if (totalItemSymbol_) totalItemSymbol_->AddItemCount(rewardNum);
    onRewardLastReach();
}

ItemSymbolDataParam BattleRewardsCollectEffectGenerator::GetObtainedItemSymbol(
    const SlotSymbolExtendParam&) const {
    // A reward brings its own number, so this serves only the inherited Generate for symbols.
    return ItemSymbolDataManager::GetParam(REWARD_ITEM);
}

void BattleRewardsCollectEffectGenerator::DestroyEffects() {
    // Unlike the base class this keeps no earlier effects: the previous reward's objects go as
    // soon as the next one starts.
    for (const auto& effect : std::exchange(effects, {})) SafeDestroy(effect);
}

}  // namespace Kd521
