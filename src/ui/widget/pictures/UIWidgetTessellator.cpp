/*
 * Puts a callback into a widget that replaces its corners whenever it is filled. The grid version
 * cuts each quad into divLevel_ x divLevel_ equal quads, dividing positions and texture places
 * alike so that the whole still looks like the undivided picture.
 */
#include "ui/widget/pictures/UIWidgetTessellator.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(UIWidgetTessellatorBase)
REGISTER_COMPONENT(UIWidgetGridTessellatorForSimpleCollapseEffect)

void UIWidgetTessellatorBase::SetWidget(const Ref<Widget>& widget) {
    widget_ = widget;
    Hook();
}

void UIWidgetTessellatorBase::set_DivLevel(std::int32_t level) {
    divLevel_ = level;
    Hook();
}

void UIWidgetTessellatorBase::Hook() {
    if (widget_) widget_->SetFillCallback(Own());
}

// Frees a destroyed widget, too: its callback would keep this component in memory for ever.
void UIWidgetTessellatorBase::OnDeactivate() {
    Widget* const widget = widget_.get();
    // A callback that another component has set in the meantime stays.
    if (widget && widget->fillCallback() == Own()) widget->SetFillCallback({});
}

void UIWidgetGridTessellatorForSimpleCollapseEffect::Tessellate(Widget&, std::int32_t,
                                                                std::vector<Vec3>& verts,
                                                                std::vector<Vec2>& uvs,
                                                                std::vector<Color>& cols) {
    // The old corners are moved out, which leaves the vectors empty for the new ones.
    const std::vector<Vec3> corners = std::exchange(verts, {});
    const std::vector<Vec2> places = std::exchange(uvs, {});
    const std::size_t count = std::min({corners.size(), places.size(), std::exchange(cols, {}).size()});
    const auto pieces = static_cast<float>(divLevel_);
    // Four corners make a quad, and an incomplete rest is dropped: 10 corners give two quads.
    for (std::size_t first = 0; first + 4 <= count; first += 4) {
        // Up to the second corner and across to the fourth one; the third follows from these.
        const auto divide = [&](const auto& all, auto& divided) {
            // Steps of one piece: a quad 120 wide at level 12 has steps of 10 and becomes 144
            // pieces with 576 corners.
            const auto up = (all[first + 1] - all[first]) / pieces,
                       across = (all[first + 3] - all[first]) / pieces;
            for (float row = 0; row < pieces; ++row) {
                for (float column = 0; column < pieces; ++column) {
                    const auto corner = all[first] + across * column + up * row;
                    // The same order of corners as in the source quad.
                    divided.insert(divided.end(),
                                   {corner, corner + up, corner + up + across, corner + across});
                }
            }
        };
        divide(corners, verts);
        divide(places, uvs);
    }
    cols.assign(verts.size(), WHITE);
}

}  // namespace Kd521
