/*
 * Turns pictures and quads from an object's own plane into quads on the canvas and hands them to
 * the renderer. The screen sets placement, visible rectangle and alpha before each object draws,
 * and the drawing methods apply them to what they are given. Pictures become textures at the scale
 * at which they appear, except plain upright ones, which are filled directly. `Place` writes into
 * one shared buffer, so its result lasts only until the next call.
 */
#include "engine/ui/Painter.h"

#include "engine/art/Display.h"
#include "engine/art/Renderer.h"
#include "engine/art/TextureCache.h"

namespace engine {

// All four corners count, because a turned or mirrored placement can make any of them the
// outermost.
Rect Placement::Cover(const Rect& box) const {
    const Vec2 corners[] = {(*this)(box.min()), (*this)(Vec2(box.x + box.width, box.y)), (*this)(box.max()),
                            (*this)(Vec2(box.x, box.y + box.height))};
    return Rect::Around(corners);
}

// Solves the two equations of the placement by determinants. With the default axes the area is -1,
// and the canvas point (3, -5) gives (-3, -5) / -1, which is (3, 5).
std::optional<Vec2> Placement::Back(Vec2 canvas) const {
    const float area = x.x * y.y - x.y * y.x;
    if (std::abs(area) < 1e-9F) return std::nullopt;
    const Vec2 way = canvas - origin;
    return Vec2(way.x * y.y - way.y * y.x, way.y * x.x - way.x * x.y) / area;
}

// How much larger than a unit of the canvas a unit of the object appears. Tiny differences come from
// rounding, and must not let a picture be drawn twice.
float Painter::Scale() const {
    constexpr float STEPS = 1024;
    const float scale =
        std::sqrt(std::max(glm::dot(placement_.x, placement_.x), glm::dot(placement_.y, placement_.y)));
    // 1.0004 becomes 1024 / 1024, so it asks for the same texture as 1. Below 4 / 1024 a rounding
    // step would be a large part of the scale, or make it 0, so it stays exact.
    return scale > 4 / STEPS ? std::round(scale * STEPS) / STEPS : scale;
}

bool Painter::Draw(const Picture& picture, Vec2 topLeft, const Color& color) {
    const Rect bounds = picture.bounds();
    // Nothing to see counts as drawn, and no texture is asked for. Bounds run downwards from the
    // top left corner: with a top of 100, a bounds.y of 10 and a height of 20, the box spans 70 to
    // 90.
    if (color.a * alpha_ <= 0 || bounds.empty() ||
        !IsVisible({topLeft.x + bounds.x, topLeft.y - bounds.y - bounds.height, bounds.width, bounds.height}))
        return true;
    const Color tint = color.WithAlpha(color.a * alpha_);
    if (const auto plain = picture.onlyColor(); plain && IsUpright()) {
        const float scale = Scale() * display_.renderer().scale();
        const Vec2 size = Vec2(PixelSize(bounds, scale)) / scale;  // as large as its texture would be
        const Rect box{topLeft.x + bounds.x, topLeft.y - bounds.y - size.y, size.x, size.y};
        // Takes `color` and not `tint`, since `Place` multiplies the alpha in itself.
        display_.renderer().Fill(Place(MakeQuad(box, {0, 0, 1, 1}, *plain * color)));
        return true;
    }
    const auto pieces = display_.textures().Get(picture, Scale());
    for (const Piece& piece : pieces) {
        Quad quad = MakeQuad(piece.place, {0, 0, 1, 1}, tint);
        for (Vertex& corner : quad) {
            // Pieces measure y downwards and the placement upwards, hence the minus.
            corner.position = placement_({topLeft.x + corner.position.x, topLeft.y - corner.position.y});
        }
        display_.renderer().Draw(*piece.texture, quad);
    }
    return !pieces.empty();
}

const std::vector<Quad>& Painter::Place(std::span<const Quad> quads) {
    quads_.assign(quads.begin(), quads.end());
    for (Quad& quad : quads_) {
        for (Vertex& corner : quad) {
            corner.position = placement_(corner.position);
            corner.color.a *= alpha_;
        }
    }
    return quads_;
}

bool Painter::Draw(const Picture& picture, std::span<const Quad> quads, Blend blend, float enlarged) {
    const auto isSeen = [](const Quad& quad) {
        return std::ranges::any_of(quad, [](const Vertex& corner) { return corner.color.a > 0; });
    };
    if (alpha_ <= 0 || picture.bounds().empty() || std::ranges::none_of(quads, isSeen)) return true;
    const auto pieces = display_.textures().Get(picture, Scale() * enlarged);
    if (pieces.empty()) return false;
    // A texture has whole pixels and can reach a little beyond its picture. A corner that rounding moves
    // outside the texture would keep all quads from being drawn.
    const Vec2 share = picture.bounds().size() / pieces[0].place.size();
    Place(quads);
    for (Quad& quad : quads_) {
        for (Vertex& corner : quad) {
            // For a picture 10 wide in a piece 10.5 wide the share is about 0.95, so a u of 1
            // lands on the picture's edge and not on the texture's.
            corner.uv = {std::clamp(corner.uv.x * share.x, 0.F, 1.F),
                         std::clamp(corner.uv.y * share.y, 0.F, 1.F)};
        }
    }
    display_.renderer().Draw(*pieces[0].texture, quads_, blend);
    return true;
}

void Painter::Fill(const Rect& box, const Color& color) {
    if (color.a * alpha_ <= 0 || !IsVisible(box)) return;
    // `Cover` is exact only for an upright box; a turned one would grow to the rectangle around
    // it, so it goes as a quad.
    if (IsUpright()) {
        display_.renderer().Fill(placement_.Cover(box), color.WithAlpha(color.a * alpha_));
    } else {
        display_.renderer().Fill(Place(MakeQuad(box, {0, 0, 1, 1}, color)));
    }
}

}  // namespace engine
