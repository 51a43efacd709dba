/*
 * Hands the parameters of the collapse effect to the material and moves its clock. OnRender copies
 * each template field under a name made from the field's own, then adds the centre and axis of the
 * blast from this object's place in the world. UpdateTime changes elapsedTime, forwards or
 * backwards.
 */
#include "ui/widget/pictures/SimpleCollapseEffectController.h"

#include "engine/FieldReader.h"
#include "ui/widget/motion/WidgetTime.h"

namespace Kd521 {

REGISTER_COMPONENT(SimpleCollapseParameters)
REGISTER_COMPONENT(SimpleCollapseEffectController)

namespace {

// "blastExpandSpeed" becomes "_BlastExpandSpeed". uiRootScale is the exception, as more than its
// first letter is a capital in the property.
std::string PropertyName(std::string_view field) {
    if (field == "uiRootScale") return "_UIRootScale";
    std::string name = "_" + std::string(field);
    name[1] = static_cast<char>(std::toupper(name[1]));
    return name;
}

// In the order of the fields.
const std::vector<std::string>& PropertyNames() {
    static const std::vector<std::string> names = [] {
        std::vector<std::string> all;
        TemplateAccess::VisitFields<SimpleCollapseParameters>(
            [&](const char* field, auto) { all.push_back(PropertyName(field)); });
        return all;
    }();
    return names;
}

}  // namespace

void SimpleCollapseParameters::OnRender(Material& material) {
    if (!alive()) return;
    if (material.shader().empty()) material.SetShader(SHADER);
    // Names and fields are visited in the same order, so each branch has to move the iterator on
    // by exactly one.
    auto name = PropertyNames().begin();
    TemplateAccess::VisitFields<SimpleCollapseParameters>([&](const char*, auto member) {
        const auto& value = this->*member;
        if constexpr (std::is_same_v<decltype(value), const Vec4&>)
            material.SetVector(*name++, value);
        else
            material.SetNumber(*name++, static_cast<float>(value));
    });
    // Divided by the same scale as the shader's matrix, so that distances between pieces and
    // centre are in one unit.
    material.SetVector("_BlastCenter", Vec4(object().worldPosition() / uiRootScale, 0));
    material.SetVector("_BlastAxis", glm::normalize(object().worldMatrix()[1]));
}

void SimpleCollapseEffectController::RestartAutoPlay() {
    elapsedTime = 0;
    autoPlay = true;
}

void SimpleCollapseEffectController::UpdateTime() {
    if (!autoPlay) return;
    const float sign = reversePlay ? -1 : 1;
    elapsedTime += sign * (ignoreSceneTimeScale ? UnscaledDeltaTime() * timeScale : GetElapsedTime(false));
    if (!useDuration) return;
    const float end = startTime + sign * duration;
    // The sign lets one comparison serve both directions: in reverse from 2 with a duration of 2
    // the end is 0, and -0.1 counts as past it.
    if (sign * (elapsedTime - end) >= 0) elapsedTime = enableLoop ? startTime : end;
}

}  // namespace Kd521
