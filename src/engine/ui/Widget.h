// What every widget has: a box around its pivot, a depth in its panel, a colour and an alpha.
#pragma once

#include <memory>
#include <span>
#include <vector>

#include "engine/Callback.h"
#include "engine/Enum.h"
#include "engine/Fields.h"
#include "engine/Geometry.h"
#include "engine/art/Quad.h"

namespace engine {

class Material;
class Painter;
class Picture;

// The point of a box that stands at the place of its object.
ENUM(Pivot, TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight)

// Where a pivot lies in its box: from 0 at the left and the bottom to 1 at the right and the top.
constexpr Vec2 ShareOf(Pivot pivot) {
    const auto place = static_cast<std::int32_t>(pivot);
    return {static_cast<float>(place % 3) / 2, 1 - static_cast<float>(place / 3) / 2};
}

// A widget or a panel. Its alpha fades everything on and below its object.
class Visual : public Component {
public:
    virtual float alpha() const = 0;
    virtual void SetAlpha(float alpha) = 0;

protected:
    using Component::Component;
};

// A plain widget draws nothing, but takes up its place.
class Widget : public Visual {
public:
    Widget() : Visual(Role::Widget) {}

    // Width and height in units of the scene; the canvas is 960 high. A label can take the size of its text.
    virtual Vec2 size() const { return size_; }
    void SetSize(Vec2 size) { size_ = size; }
    void SetWidth(float width) { SetSize({width, size_.y}); }

    Pivot pivot() const { return pivot_; }
    void SetPivot(Pivot pivot) { pivot_ = pivot; }

    // The box in the coordinates of the widget's object, y upwards.
    Rect box() const;

    // Among the widgets of a panel the one with the greater depth is in front.
    std::int32_t depth() const { return depth_; }
    void SetDepth(std::int32_t depth);

    // The colour tints this widget only; its alpha is that of the widget.
    const Color& color() const { return color_; }
    void SetColor(const Color& color);
    float alpha() const final { return color_.a; }
    void SetAlpha(float alpha) final { SetColor(color_.WithAlpha(alpha)); }

    // Called whenever the widget has worked out its corners anew: points of its object, texture coordinates
    // and colours of quads, each from the bottom left corner upwards and on around its middle. The callback
    // may change, add and remove corners. The number says where this widget's corners begin in the lists,
    // which is at 0.
    using FillCallback =
        Callback<Widget&, std::int32_t, std::vector<Vec3>&, std::vector<Vec2>&, std::vector<Color>&>;
    const FillCallback& fillCallback() const;
    void SetFillCallback(FillCallback callback);
    // Lets the widget work out its corners again at the next drawing.
    void MarkChanged();

    // Called at each drawing with the widget's own material.
    using RenderCallback = Callback<Material&>;
    const RenderCallback& renderCallback() const;
    void SetRenderCallback(RenderCallback callback);

    // None until one is set or a callback needs it; without a material the widget is drawn plainly.
    std::shared_ptr<Material> material() const;
    void SetMaterial(std::shared_ptr<Material> material);

    virtual void Draw(Painter& painter) {}

protected:
    void OnFieldsWritten() override;

    // Whether the last drawn frame showed something of it.
    bool isSeen() const;

    // Draws parts of a picture, the way that the callbacks and the material want it. Corners go from the top
    // left one clockwise, texture coordinates from 0 to 1 across the picture, y downwards.
    void DrawParts(Painter& painter, const std::shared_ptr<const Picture>& picture,
                   std::span<const Quad> quads, float enlarged = 1);
    // The whole picture, with its top left corner at a point.
    void DrawWhole(Painter& painter, const std::shared_ptr<const Picture>& picture, Vec2 topLeft,
                   const Color& tint);

    Vec2 size_{100, 100};
    Color color_;
    std::int32_t depth_ = 0;
    Pivot pivot_ = Pivot::Center;

private:
    friend class AlphaField;

    // What few widgets have.
    struct Extras;
    struct DeleteExtras {
        void operator()(Extras* extras) const;
    };
    Extras& extras();
    // A new picture can be ready only a moment later. Until then the widget keeps what it has shown in the
    // last frame.
    template <class Function>
    void DrawOrKeep(const std::shared_ptr<const Picture>& picture, const Function& draw);

    std::shared_ptr<const Picture> shown_;
    std::int32_t shownIn_ = 0;  // the last drawn frame that showed it
    std::unique_ptr<Extras, DeleteExtras> extras_;

    TEMPLATE_FIELDS(Widget, size_, color_, pivot_, depth_)
};

}  // namespace engine
