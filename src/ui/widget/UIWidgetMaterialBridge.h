// Lets a component write into a widget's material at each drawing.
#pragma once

#include "core/SceneObjectBase.h"
#include "engine/Fields.h"
#include "engine/ui/Widget.h"

namespace Kd521 {

// What a bridge calls to write into the material. Each kind of value gets a class of its own,
// which overrides OnRender.
class UIWidgetMaterialPropertyEditorBase : public PjSystem::SceneObjectBase {
public:
    virtual void OnRender(engine::Material& material) = 0;

private:
    TEMPLATE_FIELDS(UIWidgetMaterialPropertyEditorBase)
};

// Writes one number.
class UIWidgetMaterialPropertyEditorFloat1 : public UIWidgetMaterialPropertyEditorBase {
public:
    std::string propName;
    float value = 0;

    // Reads both fields at each call, so a changed `value` shows at the next drawing without a new
    // hook.
    void OnRender(engine::Material& material) override { material.SetNumber(propName, value); }

private:
    TEMPLATE_FIELDS(UIWidgetMaterialPropertyEditorFloat1, propName, value)
};

// Ties one editor to one widget, with the editor's OnRender as the widget's render callback. The
// hook is set when the component becomes active.
class UIWidgetMaterialBridge : public PjSystem::SceneObjectBase {
public:
    const engine::Ref<engine::Widget>& Widget() const { return widget_; }
    void set_Widget(const engine::Ref<engine::Widget>& widget);
    const engine::Ref<UIWidgetMaterialPropertyEditorBase>& Properties() const { return props_; }
    void set_Properties(const engine::Ref<UIWidgetMaterialPropertyEditorBase>& editor);

protected:
    void OnActivate() override { Hook(); }
    void OnDeactivate() override;

private:
    // Built from the editor that `props_` holds at this moment. Once `props_` has changed, this no
    // longer gives the callback of the former editor.
    engine::Widget::RenderCallback Own() const {
        return {props_, &UIWidgetMaterialPropertyEditorBase::OnRender};
    }
    void Hook();

    engine::Ref<engine::Widget> widget_;
    engine::Ref<UIWidgetMaterialPropertyEditorBase> props_;

    TEMPLATE_FIELDS(UIWidgetMaterialBridge, widget_, props_)
};

}  // namespace Kd521
