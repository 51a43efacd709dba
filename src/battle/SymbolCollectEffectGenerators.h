// Let what the reels have collected fly away: items to their counter, attacks at the boss, and what a fallen
// boss leaves to the player. Each makes an object for every symbol, whose flights stand in
// SymbolCollectEffects.h. Which symbols count, and for how much, is known before.
#pragma once

#include "battle/CollectedSymbolHandler.h"
#include "data/battle/ItemSymbolDataManager.h"
#include "engine/Callback.h"
#include "engine/Geometry.h"

namespace Kd521 {

class UISpecialCardBase;
class UITotalItem;

class ItemSymbolCollectEffectGenerator : public SceneObjectBase {
public:
    using CollectedSymbols = CollectedSymbolHandler::CollectedSymbols;

    void SetFreeSpinState(bool isFreeSpin) { isFreeSpin_ = isFreeSpin; }
    // The counter stands beside the reels, so no template of theirs can name it.
    void SetTotalItem(const Ref<UITotalItem>& counter);
    virtual void Generate(const CollectedSymbols& symbols);  // with their places in the world

protected:
    using CardViews = std::vector<Ref<UISpecialCardBase>>;

    // How the player's cards of the event show that they add something, by how much is collected.
    struct CardLook {
        std::int32_t smallUpperLimit_ = 1, middleUpperLimit_ = 10;
        Color smallEffectColor_, middleEffectColor_, bigEffectColor_;

        const char* GetGenerateAnimationName(std::int32_t scale) const;
        const Color& GetGenerateEffectColor(std::int32_t scale) const;

        TEMPLATE_FIELDS(CardLook, smallUpperLimit_, middleUpperLimit_, smallEffectColor_, middleEffectColor_,
                        bigEffectColor_)
    };

    virtual void GenerateEffect(Vec3 position, const SlotSymbolExtendParam& symbol);
    virtual ItemSymbolDataParam GetObtainedItemSymbol(const SlotSymbolExtendParam& symbol) const;
    virtual std::int64_t GetCountPerSymbol(const SlotSymbolExtendParam& symbol) const;
    // Destroys old effects; those of the last two spins stay.
    virtual void DestroyEffects();

    ObjectRef CreateEffect(Vec3 position, std::int64_t count);
    // The sum for all symbols that are worth something, without the player's cards.
    std::int64_t SumOfCounts(const CollectedSymbols& symbols) const;
    // Lets each card that the player has send its share of what the cards add.
    void GenerateSpecialEffect(const CardViews& cards, std::int64_t extra, std::int64_t scale,
                               const CardLook& look);

    bool isFreeSpin_ = false;
    ObjectRef effTemplate_;
    RefList<SceneObject> effects, lastSpinEffects_, twoBeforeSpinEffects_;
    Ref<UITotalItem> totalItemSymbol_;

private:
    void GenerateOneSpecialEffect(const UISpecialCardBase& card, std::int64_t count, std::int32_t scale,
                                  const CardLook& look);

    TEMPLATE_FIELDS(ItemSymbolCollectEffectGenerator, effTemplate_, totalItemSymbol_)
};

// The player's cards of the event add items, too.
class ItemSymbolCollectEffectWithSpecialEffectGenerator : public ItemSymbolCollectEffectGenerator {
public:
    void Generate(const CollectedSymbols& symbols) override;

private:
    // A place for each way to get such a card.
    Ref<UISpecialCardBase> specialEffectLocator1_, specialEffectLocator2_, specialEffectLocator3_;
    CardLook look_;

    TEMPLATE_FIELDS(ItemSymbolCollectEffectWithSpecialEffectGenerator, specialEffectLocator1_,
                    specialEffectLocator2_, specialEffectLocator3_, look_)
};

class AttackSymbolCollectEffectGenerator : public ItemSymbolCollectEffectGenerator {
public:
    void Generate(const CollectedSymbols& symbols) override;

protected:
    using ItemSymbolCollectEffectGenerator::GenerateEffect;
    // Only one symbol of a spin shows how its weapons strike.
    void GenerateEffect(Vec3 position, const SlotSymbolExtendParam& symbol, bool canPlayEffect);
    ItemSymbolDataParam GetObtainedItemSymbol(const SlotSymbolExtendParam& symbol) const override;
    std::int64_t GetCountPerSymbol(const SlotSymbolExtendParam& symbol) const override;
};

// The player's cards of the event attack, too.
class AttackSymbolCollectEffectWithSpecialEffectGenerator : public AttackSymbolCollectEffectGenerator {
public:
    using AttackSymbolCollectEffectGenerator::Generate;
    void Generate(const CollectedSymbols& symbols, std::int64_t allDamage);

private:
    Routine ReflectDamageAndItemCoroutine(std::int32_t damage);
    void AddItemCount(std::int64_t count);

    RefList<UISpecialCardBase> specialEffectLocators_;
    CardLook look_;

    TEMPLATE_FIELDS(AttackSymbolCollectEffectWithSpecialEffectGenerator, specialEffectLocators_, look_)
};

class BattleRewardsCollectEffectGenerator : public ItemSymbolCollectEffectGenerator {
public:
    using ItemSymbolCollectEffectGenerator::Generate;
    void Generate(std::int64_t rewardNum, const Callback<>& onRewardLastReach);

protected:
    ItemSymbolDataParam GetObtainedItemSymbol(const SlotSymbolExtendParam& symbol) const override;
    void DestroyEffects() override;

private:
    Task<void> AddItemCoroutine(std::int64_t rewardNum, Callback<> onRewardLastReach);

    ObjectRef startTransform_;

    TEMPLATE_FIELDS(BattleRewardsCollectEffectGenerator, startTransform_)
};

}  // namespace Kd521
