/*
 * Shows one reward as an icon with an amount, and sends it to the header when it is collected. The
 * InitContent overloads meet in the one with three arguments, which stores the kind that
 * PlayCollectEffect later goes by, so the content has to be set before the effect is played. Parts
 * that a template lacks are skipped.
 */
#include "store/UIRewardItem.h"

#include "data/MsgManager.h"
#include "engine/FieldReader.h"
#include "engine/ui/Drawable.h"
#include "engine/ui/Label.h"
#include "ui/widget/motion/UICoinFactoryEffect.h"
#include "ui/widget/motion/UICurveMoveEffect.h"

namespace Kd521 {

REGISTER_COMPONENT(UIRewardItem)

void UIRewardItem::Reset() {
    // Finds the parts by their names below this object. `particles` is not looked up here and
    // comes from the template alone.
    chipObject = object().FindBelow("Chip");
    gemObject = object().FindBelow("Gem");
    vipObject = object().FindBelow("VIPPoint");
    amountLabel = SafeGetComponent<Label>(object().FindBelow("Amount"));
    gemMoveEffect = SafeGetComponent<UICurveMoveEffect>(object().FindBelow("gem_collect_effect"));
}

// ---- What it shows

void UIRewardItem::InitContent(ItemCategory::ID type, std::int64_t amount, const std::string& prefix) {
    using enum ItemCategory::ID;
    itemType_ = type;
    // At most one icon stays visible. With an amount of zero or less all three are hidden, though
    // the text is still written.
    for (const auto& [icon, category] : {std::pair(chipObject, CHIP), {gemObject, GEM}, {vipObject, VIP_EXP}})
        SafeSetActive(icon, amount > 0 && type == category);
    SetAmount(GetAmountMessage(amount, prefix, true));
    ForceSetupParticleSortingOrder();
}

void UIRewardItem::InitContent(ItemCategory::ID type, std::int64_t amount, const std::string& prefix,
                               bool isShortMessage) {
    // This writes the short text first; the next line replaces it with the form that was asked
    // for.
    InitContent(type, amount, prefix);
    SetAmount(GetAmountMessage(amount, prefix, isShortMessage));
}

void UIRewardItem::SetAmount(const std::string& text) {
    if (amountLabel) amountLabel->SetText(text);
    // All three icons get the text, not just the visible one, so it does not matter which of them
    // is showing.
    for (const auto& icon : {chipObject, gemObject, vipObject}) {
        if (const auto own = SafeGetComponentInChildren<Label>(icon, true)) own->SetText(text);
    }
}

// UIPlayerLevelUpRewardItem overrides this overload to put a plus sign before the amount.
void UIRewardItem::InitContent(ItemCategory::ID type, std::int64_t amount) {
    InitContent(type, amount, "");
}

// With the prefix "+", 12345 becomes "+12,345" in the long form.
std::string UIRewardItem::GetAmountMessage(std::int64_t amount, const std::string& prefix,
                                           bool isShortMessage) {
    return prefix + (isShortMessage ? MsgManager::ToSIPrefixStr(amount, 4, 0, false, true)
                                    : MsgManager::ToCommaSeparatedStr(amount));
}

// ---- How the item leaves

void UIRewardItem::PlayCollectEffect(const std::string& bufferName, const ObjectRef& headerChipIcon,
                                     const ObjectRef& headerGemIcon, float effectDuration) {
    // Only chips and gems fly; for other kinds nothing happens. The buffer name and the duration
    // matter to chips alone, as the gem's flight is given just its two ends.
    if (itemType_ == ItemCategory::ID::CHIP)
        UICoinFactoryEffect::CreateUIWorldPos(bufferName, effectDuration, chipObject, headerChipIcon, {});
    if (itemType_ == ItemCategory::ID::GEM) PlayGemEffect(headerGemIcon);
}

void UIRewardItem::PlayGemEffect(const ObjectRef& headerGemIcon) {
    if (!gemMoveEffect || !gemObject || !headerGemIcon) return;
    ForceSetupParticleSortingOrder();
    gemMoveEffect->Fly(gemObject->worldPosition(), headerGemIcon->worldPosition());
}

void UIRewardItem::ForceSetupParticleSortingOrder() {
    // Set when the content is shown and again before a gem flies, so that the particles are drawn
    // above the windows.
    constexpr std::int32_t IN_FRONT_OF_ALL_WINDOWS = 20000;
    for (const auto& system : particles) {
        if (!system) continue;
        system->SetSortingLayer("window");
        system->SetSortingOrder(IN_FRONT_OF_ALL_WINDOWS);
    }
}

}  // namespace Kd521
