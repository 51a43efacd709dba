// What widgets and particles draw with: it knows where on the canvas their object stands, and how faded it is.
#pragma once

#include <span>
#include <vector>

#include "engine/art/Display.h"
#include "engine/art/Picture.h"
#include "engine/art/Renderer.h"
#include "engine/ui/Material.h"

namespace engine {

// From a plane with y upwards to the canvas, where y grows downwards.
struct Placement {
    Vec2 x{1, 0};  // one unit to the right
    Vec2 y{0, -1};  // one unit up
    Vec2 origin{0, 0};

    Vec2 operator()(Vec2 point) const { return origin + x * point.x + y * point.y; }
};

class Painter {
public:
    explicit Painter(Display& display);

    // Of what is being drawn.
    const Placement& placement() const { return placement_; }
    float alpha() const { return alpha_; }

    // A picture whose top left corner stands at a point of the object, tinted.
    void Draw(const Picture& picture, Vec2 topLeft, const Color& color);

    // Many copies of a picture at once, such as particles. Corners are points of the object, from the top left one
    // clockwise, texture coordinates go from 0 to 1 across the picture, y downwards. `scale` says how large the picture
    // mostly appears.
    void Draw(const Picture& picture, std::span<const Quad> quads, Blend blend = Blend::Normal, float scale = 1);

    // Areas of plain colour.
    void Fill(std::span<const Quad> quads, Blend blend = Blend::Normal);

private:
    friend class Screen;

    Display& display_;
    Placement placement_;
    float alpha_ = 1;
    std::vector<Quad> quads_;
};

}  // namespace engine
