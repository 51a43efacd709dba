/*
 * Finds what a part needs on first use and passes depth changes on to the widget or panel of its
 * object.
 */
#include "ui/window/UIPart.h"

#include "core/SortingLayerName.h"
#include "core/WidgetExtension.h"
#include "engine/FieldReader.h"
#include "ui/window/ControlManager.h"

namespace Kd384varn {

REGISTER_COMPONENT(UIPart)

const Ref<Animator>& UIPart::animator() {
    // Only an animator that was found is kept; without one, each call searches again.
    if (!animator_) animator_ = GetComponent<Animator>();
    return animator_;
}

const Ref<ControlManager>& UIPart::control() {
    if (!control_) control_ = ControlManager::instance();
    return control_;
}

Vec3 UIPart::Get2DToWidgetPos() {
    // A part that moves after the first call still reports its earlier place.
    if (!widgetPos_) widgetPos_ = TransformChange2DToWidget(&object());
    return *widgetPos_;
}

void UIPart::SetDepth(std::int32_t depth) {
    if (const auto widget = GetComponent<Widget>()) widget->SetDepth(depth);
}

void UIPart::SetDepthToFront() {
    object().GetOrAddComponent<Panel>()->SetSortingLayer(std::string(SortingLayerName::Front3D));
}

void UIPart::SetDepthToDefault() {
    DestroyComponent<Panel>(&object());
}

}  // namespace Kd384varn
