// What every widget has: a box around its pivot, a depth in its panel, a colour and an alpha.
#pragma once

#include <memory>
#include <vector>

#include "engine/Callback.h"
#include "engine/Enum.h"
#include "engine/Fields.h"
#include "engine/Geometry.h"
#include "engine/ui/Material.h"

namespace engine {

class Painter;

// The point of a widget's box that stands at the place of its object.
ENUM(Pivot, TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight)

// Where the pivot lies in a box: from 0 at the left and the bottom to 1 at the right and the top.
Vec2 ShareOf(Pivot pivot);

// A widget or a panel. Its alpha fades everything on and below its object.
class Visual : public Component {
public:
    virtual float alpha() const = 0;
    virtual void SetAlpha(float alpha) = 0;
};

// A plain widget draws nothing, but takes up its place.
class Widget : public Visual {
public:
    Widget();

    // Width and height in units of the scene; the canvas is 960 high.
    Vec2 size() const { return size_; }
    virtual void SetSize(Vec2 size);
    void SetWidth(float width) { SetSize({width, size().y}); }
    void SetHeight(float height) { SetSize({size().x, height}); }

    Pivot pivot() const { return pivot_; }
    void SetPivot(Pivot pivot);

    // The box as the widget's object sees it, y upwards.
    Rect box() const;

    // Among the widgets of a panel the one with the greater depth is in front.
    std::int32_t depth() const { return depth_; }
    void SetDepth(std::int32_t depth);

    // The colour tints this widget only; its alpha is that of the widget.
    const Color& color() const { return color_; }
    void SetColor(const Color& color);
    float alpha() const final { return color_.a; }
    void SetAlpha(float alpha) final;

    // Called each time the widget has worked out its corners: local positions, y upwards, the texture coordinates and
    // the colours of quads whose corners follow each other from the bottom left one upwards. It may change and replace
    // them. The number says where this widget's begin, which is always 0.
    using FillCallback =
        Callback<Widget&, std::int32_t, std::vector<Vec3>&, std::vector<Vec2>&, std::vector<Color>&>;
    const FillCallback& fillCallback() const;
    void SetFillCallback(FillCallback callback);

    // Called at each drawing with the material of this widget alone, which it may change.
    using RenderCallback = Callback<Material&>;
    const RenderCallback& renderCallback() const;
    void SetRenderCallback(RenderCallback callback);

    // None until one is set: then it is drawn plainly.
    std::shared_ptr<Material> material() const;
    void SetMaterial(std::shared_ptr<Material> material);

    // Lets the widget work out its corners again at the next drawing.
    void MarkChanged();

    // The local box of what it draws; a label's can reach beyond its box.
    virtual void Draw(Painter& painter);

protected:
    void OnFieldsWritten() override;

    // The size, pivot, colour or something that a subclass draws has changed.
    virtual void Changed() {}

    Vec2 size_{100, 100};
    Color color_;
    Pivot pivot_ = Pivot::Center;
    std::int32_t depth_ = 0;

private:
    friend class DrawList;

    // What few widgets have.
    struct Extras {
        FillCallback fill;
        RenderCallback render;
        std::shared_ptr<Material> material;
    };
    std::unique_ptr<Extras> extras_;

    TEMPLATE_FIELDS(Widget, size_, color_, pivot_, depth_)
};

}  // namespace engine
