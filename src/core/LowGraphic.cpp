/*
 * Hides objects or removes sprite materials by a setting that is read through one replaceable
 * function. Each component reads it only in its own hook, so a later change shows when that hook
 * next runs. Without a source or an answer, nothing is touched.
 */
#include "core/LowGraphic.h"

#include "engine/FieldReader.h"

namespace Kd521 {
namespace {

// The static inside the function exists from its first use, so the order in which files are
// initialised does not matter.
std::function<std::optional<bool>()>& Source() {
    static std::function<std::optional<bool>()> source;
    return source;
}

}  // namespace

REGISTER_COMPONENT(InactiveIfLowGraphicSetting)
REGISTER_COMPONENT(InactiveObjectsIfLowGraphicSetting)
REGISTER_COMPONENT(DefaultMaterialSetterForLowGraphic)

std::optional<bool> IsGraphicLow() {
    return Source() ? Source()() : std::nullopt;
}
void SetGraphicLowSource(std::function<std::optional<bool>()> source) {
    Source() = std::move(source);
}

void InactiveIfLowGraphicSetting::OnActivate() {
    if (const auto low = IsGraphicLow()) object().SetActive(!*low);
}

void InactiveObjectsIfLowGraphicSetting::OnActivate() {
    const auto low = IsGraphicLow();
    if (!low) return;
    for (const auto& object : objects_) {
        if (object) object->SetActive(!*low);
    }
}

void DefaultMaterialSetterForLowGraphic::OnCreate() {
    if (!IsGraphicLow().value_or(false)) return;
    for (const auto& sprite : uiSpriteList) sprite->SetMaterial(nullptr);
}

}  // namespace Kd521
