// Let what the reels have collected fly away: items to their counter, attacks at the boss.
#pragma once

#include "battle/CollectedSymbolHandler.h"

namespace Kd521 {

// Not open yet: nothing flies.
class ItemSymbolCollectEffectGenerator : public SceneObjectBase {
public:
    using CollectedSymbols = CollectedSymbolHandler::CollectedSymbols;

    void SetFreeSpinState(bool isFreeSpin) { isFreeSpin_ = isFreeSpin; }
    virtual void Generate(const CollectedSymbols& symbols) {}  // with their places in the world

protected:
    bool isFreeSpin_ = false;

    TEMPLATE_FIELDS(ItemSymbolCollectEffectGenerator)
};

class AttackSymbolCollectEffectGenerator : public ItemSymbolCollectEffectGenerator {
    TEMPLATE_FIELDS(AttackSymbolCollectEffectGenerator)
};

// The player's cards of the event attack, too.
class AttackSymbolCollectEffectWithSpecialEffectGenerator : public AttackSymbolCollectEffectGenerator {
public:
    using AttackSymbolCollectEffectGenerator::Generate;
    void Generate(const CollectedSymbols& symbols, std::int64_t allDamage) {}

    TEMPLATE_FIELDS(AttackSymbolCollectEffectWithSpecialEffectGenerator)
};

}  // namespace Kd521
