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

// Frees a destroyed widget, too: its callback would keep the editor in memory for ever.
void UIWidgetMaterialBridge::OnDeactivate() {
    engine::Widget* const widget = widget_.get();
    if (widget && props_.wasSet() && widget->renderCallback() == Own()) widget->SetRenderCallback({});
}

}  // namespace Kd521
