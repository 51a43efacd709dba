// What widgets and particles draw with: it knows where on the canvas their object stands, and how faded it
// is.
#pragma once

#include <optional>
#include <span>
#include <vector>

#include "engine/art/Quad.h"

namespace engine {

class Display;
class Picture;

// From a plane with y upwards to the canvas, where y grows downwards.
struct Placement {
    Vec2 x{1, 0};   // one unit to the right
    Vec2 y{0, -1};  // one unit up
    Vec2 origin{0, 0};

    Vec2 operator()(Vec2 point) const { return origin + x * point.x + y * point.y; }
    // The rectangle around the corners of another one.
    Rect Cover(const Rect& box) const;
    // The way back; there is none when the plane has been squeezed to a line.
    std::optional<Vec2> Back(Vec2 canvas) const;
};

class Painter {
public:
    explicit Painter(Display& display) : display_(display) {}

    // Where the object that is being drawn stands, and how faded it is.
    const Placement& placement() const { return placement_; }
    float alpha() const { return alpha_; }
    // From now on points are those of the world instead of the object's own, until the next object is drawn.
    void UseWorldPoints() { placement_ = world_; }

    // A picture whose top left corner stands at a point, tinted. False while it is not ready to be shown.
    bool Draw(const Picture& picture, Vec2 topLeft, const Color& color);

    // A picture in one piece on any number of quads, such as particles or a part of it. Corners go from the
    // top left one clockwise; texture coordinates from 0 to 1 across the picture, y downwards. `enlarged`
    // says how large the picture mostly appears.
    bool Draw(const Picture& picture, std::span<const Quad> quads, Blend blend = Blend::Normal,
              float enlarged = 1);

    // An area of plain colour; points as above.
    void Fill(const Rect& box, const Color& color);

private:
    friend class Screen;

    float Scale() const;
    bool IsVisible(const Rect& box) const { return placement_.Cover(box).Overlaps(visible_); }
    bool IsUpright() const { return placement_.x.y == 0 && placement_.y.x == 0; }
    const std::vector<Quad>& Place(std::span<const Quad> quads);
    const std::vector<Quad>& Place(const Quad& quad) { return Place(std::span(&quad, 1)); }

    Display& display_;
    Placement placement_;
    Placement world_;
    Rect visible_;
    float alpha_ = 1;
    std::vector<Quad> quads_;
};

}  // namespace engine
