#include "ui/widget/pictures/UIWidgetMaterialBridge.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(UIWidgetMaterialPropertyEditorBase)
REGISTER_COMPONENT(UIWidgetMaterialPropertyEditorFloat1)
REGISTER_COMPONENT(UIWidgetMaterialBridge)

void UIWidgetMaterialBridge::set_Widget(const Ref<engine::Widget>& widget) {
    widget_ = widget;
    Hook();
}

void UIWidgetMaterialBridge::set_Properties(const Ref<UIWidgetMaterialPropertyEditorBase>& editor) {
    props_ = editor;
    Hook();
}

void UIWidgetMaterialBridge::Hook() {
    if (widget_ && props_) widget_->SetRenderCallback(Own());
}

void UIWidgetMaterialBridge::OnDeactivate() {
    if (widget_ && props_ && widget_->renderCallback() == Own()) widget_->SetRenderCallback({});
}

}  // namespace Kd521
