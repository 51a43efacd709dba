// Lets a component write into a widget's material at each drawing.
#pragma once

#include "core/SceneObjectBase.h"
#include "engine/Fields.h"
#include "engine/ui/Material.h"
#include "engine/ui/Widget.h"

namespace Kd521 {

class UIWidgetMaterialPropertyEditorBase : public SceneObjectBase {
public:
    // Called by the widget through the callback that UIWidgetMaterialBridge sets. It writes
    // straight into the material that it is given.
    virtual void OnRender(Material& material) = 0;
};

// Writes one number.
class UIWidgetMaterialPropertyEditorFloat1 : public UIWidgetMaterialPropertyEditorBase {
public:
    std::string propName;
    float value = 0;

    void OnRender(Material& material) override { material.SetNumber(propName, value); }

private:
    TEMPLATE_FIELDS(UIWidgetMaterialPropertyEditorFloat1, propName, value)
};

class UIWidgetMaterialBridge : public SceneObjectBase {
public:
    const Ref<engine::Widget>& Widget() const { return widget_; }
    void set_Widget(const Ref<engine::Widget>& widget);
    const Ref<UIWidgetMaterialPropertyEditorBase>& Properties() const { return props_; }
    void set_Properties(const Ref<UIWidgetMaterialPropertyEditorBase>& editor);

protected:
    void OnActivate() override { Hook(); }
    void OnDeactivate() override;

private:
    // Made afresh from props_ each time. OnDeactivate compares it with the widget's callback and
    // so removes only its own, not one that somebody else has set since.
    engine::Widget::RenderCallback Own() const {
        return {props_, &UIWidgetMaterialPropertyEditorBase::OnRender};
    }
    // Does nothing until both widget and editor are there, so the two setters may be called in
    // either order.
    void Hook();

    Ref<engine::Widget> widget_;
    Ref<UIWidgetMaterialPropertyEditorBase> props_;

    TEMPLATE_FIELDS(UIWidgetMaterialBridge, widget_, props_)
};

}  // namespace Kd521
