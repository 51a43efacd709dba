// Not used by the game so far. Divide a widget's picture into small pieces that its material can move one by
// one.
#pragma once

#include "core/SceneObjectBase.h"
#include "engine/Fields.h"
#include "engine/ui/Widget.h"

namespace Kd521 {

class UIWidgetTessellatorBase : public PjSystem::SceneObjectBase {
public:
    void SetWidget(const engine::Ref<engine::Widget>& widget);
    std::int32_t DivLevel() const { return divLevel_; }  // pieces along each side
    void set_DivLevel(std::int32_t level);

    // Gets all corners of the widget, see Widget.h, and puts others in their place.
    virtual void Tessellate(engine::Widget& widget, std::int32_t bufferOffset,
                            std::vector<engine::Vec3>& verts, std::vector<engine::Vec2>& uvs,
                            std::vector<engine::Color>& cols) = 0;

protected:
    void OnActivate() override { Hook(); }
    void OnDeactivate() override;

    std::int32_t divLevel_ = 1;

private:
    engine::Widget::FillCallback Own() { return {this, &UIWidgetTessellatorBase::Tessellate}; }
    void Hook();

    engine::Ref<engine::Widget> widget_;

    TEMPLATE_FIELDS(UIWidgetTessellatorBase, divLevel_, widget_)
};

// Squares that lose the widget's own colour: the material has one.
class UIWidgetGridTessellatorForSimpleCollapseEffect : public UIWidgetTessellatorBase {
public:
    void Tessellate(engine::Widget& widget, std::int32_t bufferOffset, std::vector<engine::Vec3>& verts,
                    std::vector<engine::Vec2>& uvs, std::vector<engine::Color>& cols) override;

private:
    TEMPLATE_FIELDS(UIWidgetGridTessellatorForSimpleCollapseEffect)
};

}  // namespace Kd521
