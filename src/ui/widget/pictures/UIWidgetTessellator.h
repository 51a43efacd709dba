// Divide a widget's picture into small pieces that its material can move one by one.
#pragma once

#include "core/SceneObjectBase.h"
#include "engine/Fields.h"
#include "engine/ui/Widget.h"

namespace Kd521 {

class UIWidgetTessellatorBase : public SceneObjectBase {
public:
    void SetWidget(const Ref<Widget>& widget);
    std::int32_t DivLevel() const { return divLevel_; }  // pieces along each side
    void set_DivLevel(std::int32_t level);

    // Gets all corners of the widget, see Widget.h, and puts others in their place.
    virtual void Tessellate(Widget& widget, std::int32_t bufferOffset, std::vector<Vec3>& verts,
                            std::vector<Vec2>& uvs, std::vector<Color>& cols) = 0;

protected:
    void OnActivate() override { Hook(); }
    void OnDeactivate() override;

    std::int32_t divLevel_ = 1;

private:
    Widget::FillCallback Own() { return {this, &UIWidgetTessellatorBase::Tessellate}; }
    void Hook();

    Ref<Widget> widget_;

    TEMPLATE_FIELDS(UIWidgetTessellatorBase, divLevel_, widget_)
};

// Equal pieces, which lose the widget's own colour: the material has one.
class UIWidgetGridTessellatorForSimpleCollapseEffect : public UIWidgetTessellatorBase {
public:
    void Tessellate(Widget& widget, std::int32_t bufferOffset, std::vector<Vec3>& verts,
                    std::vector<Vec2>& uvs, std::vector<Color>& cols) override;
};

}  // namespace Kd521
