/*
 * Copies the form of the grown wild onto the symbol it grows from, plays its growth with a sound,
 * and later its win animation. The created copy and the flag for the win animation are shared:
 * creation sets the copy, SymbolAnimationIfNeeded uses it once, and ClearExpandWildEffect resets
 * both. Clear before the next creation, which overwrites the reference without destroying the
 * earlier copy.
 */
#include "slot/reels/ExpandWildEffect.h"

#include "app/sound/SoundManager.h"
#include "core/SoundNames.h"
#include "engine/FieldReader.h"
#include "ui/widget/motion/AnimatorExtension.h"

namespace Kd521 {

REGISTER_COMPONENT(ExpandWildEffect)

Task<void> ExpandWildEffect::CreateExpandWildEffectAsync(std::int32_t rowIndex,
                                                         std::string expandWildSpriteName,
                                                         std::string animBaseName) {
    const auto symbol = std::ranges::find_if(symbolLocatorList, [&](const auto& sprite) {
        return sprite && sprite->sprite() == expandWildSpriteName;
    });
    if (symbol == symbolLocatorList.end()) {
        LogError("no symbol shows " + expandWildSpriteName);
        co_return;
    }
    createdExpandWildSymbol = World::current().Copy(*expandWildForm, effectLocator.get());
    createdExpandWildSymbol->SetWorldPosition((*symbol)->object().worldPosition());
    const auto animator = GetAnimator(createdExpandWildSymbol);
    animator->Play(fmt::format("{}{}", animBaseName, rowIndex));
    SoundManager::Play(SEName::SymbolExpand01);
    co_await GameSeconds(animator->length());
}

void ExpandWildEffect::ClearExpandWildEffect() {
    SafeDestroy(createdExpandWildSymbol);
    createdExpandWildSymbol = nullptr;
    isStartSymbolAnimation = false;
}

void ExpandWildEffect::SymbolAnimationIfNeeded() {
    // The flag is set only when there is a wild, so a call that comes too early does not use up
    // the one animation.
    if (!createdExpandWildSymbol || std::exchange(isStartSymbolAnimation, true)) return;
    EnableWithSetTrigger(GetAnimator(createdExpandWildSymbol), "hit");
}

}  // namespace Kd521
