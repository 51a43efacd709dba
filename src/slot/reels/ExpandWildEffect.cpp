#include "slot/reels/ExpandWildEffect.h"

#include "app/sound/SoundManager.h"
#include "app/sound/SoundNames.h"
#include "engine/FieldReader.h"
#include "engine/motion/Animator.h"

namespace Kd521 {

REGISTER_COMPONENT(ExpandWildEffect)

engine::Task<void> ExpandWildEffect::CreateExpandWildEffectAsync(std::int32_t rowIndex, std::string expandWildSpriteName,
                                                                 std::string animBaseName) {
    const auto symbol = std::ranges::find_if(
        symbolLocatorList, [&](const auto& sprite) { return sprite && sprite->sprite() == expandWildSpriteName; });
    if (symbol == symbolLocatorList.end()) {
        engine::LogError("no symbol shows " + expandWildSpriteName);
        co_return;
    }
    createdExpandWildSymbol = World::current().Copy(*expandWildForm, effectLocator.get());
    createdExpandWildSymbol->SetWorldPosition((*symbol)->object().worldPosition());
    const auto animator = createdExpandWildSymbol->GetComponentInChildren<Animator>();
    animator->Play(fmt::format("{}{}", animBaseName, rowIndex));
    SoundManager::Play(SEName::SymbolExpand01);
    co_await engine::GameSeconds(animator->length());
}

void ExpandWildEffect::ClearExpandWildEffect() {
    SafeDestroy(createdExpandWildSymbol);
    createdExpandWildSymbol = nullptr;
    isStartSymbolAnimation = false;
}

void ExpandWildEffect::SymbolAnimationIfNeeded() {
    if (!createdExpandWildSymbol || std::exchange(isStartSymbolAnimation, true)) return;
    const auto animator = createdExpandWildSymbol->GetComponentInChildren<Animator>(true);
    if (!animator) return;
    animator->SetEnabled(true);
    animator->SetTrigger("hit");
}

}  // namespace Kd521
