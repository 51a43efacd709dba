// Four corners of what is drawn. Positions are canvas units from the top left corner, y downwards.
#pragma once

#include <array>

#include "engine/Geometry.h"

namespace engine {

enum class Blend { Normal, Additive };

struct Vertex {
    Vec2 position{0, 0};
    Vec2 uv{0, 0};  // 0 to 1 across the texture
    Color color;    // multiplied with the texture's

    friend bool operator==(const Vertex&, const Vertex&) = default;
};

// Four corners in order around the middle, beginning with the top left one.
using Quad = std::array<Vertex, 4>;

Quad MakeQuad(const Rect& place, const Rect& part = {0, 0, 1, 1}, const Color& color = WHITE);

}  // namespace engine
