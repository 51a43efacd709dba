// Puts textures on the canvas. Positions are canvas units from the top left corner, y downwards.
#pragma once

#include <memory>
#include <optional>
#include <span>
#include <vector>

#include "engine/art/Bitmap.h"
#include "engine/art/Quad.h"

struct SDL_Window;

namespace engine {

// Whole pixels, from the first ones to behind the last ones.
struct PixelRect {
    std::int32_t left = 0, top = 0, right = 0, bottom = 0;

    // Every pixel that the rectangle touches.
    static PixelRect Around(const Rect& rect);

    std::int32_t width() const { return right - left; }
    std::int32_t height() const { return bottom - top; }
    bool empty() const { return right <= left || bottom <= top; }
    std::int64_t area() const { return empty() ? 0 : std::int64_t{width()} * height(); }
    friend bool operator==(const PixelRect&, const PixelRect&) = default;
};

PixelRect Intersection(const PixelRect& a, const PixelRect& b);
PixelRect Union(const PixelRect& a, const PixelRect& b);  // around both; an empty one adds nothing

// A bitmap as the renderer keeps it. It may outlive its renderer, but not be drawn by another.
class Texture {
public:
    glm::ivec2 size() const { return size_; }

private:
    friend class Renderer;
    Texture(std::shared_ptr<const void> data, glm::ivec2 size, PixelRect opaque)
        : data_(std::move(data)), size_(size), opaque_(opaque) {}

    std::shared_ptr<const void> data_;  // of the surface
    glm::ivec2 size_;
    PixelRect opaque_;  // a large part that hides what is behind it
};

class Surface;

// Everything waits to be drawn until it is looked at: a frame that equals the last one costs nothing, and of
// another one only what differs is drawn, unless by a graphics card.
class Renderer {
public:
    // Draws into memory, `pixels` large. Needs no window and no video system.
    static std::unique_ptr<Renderer> OffScreen(glm::ivec2 pixels);
    // Draws into a window, which stays open as long as the renderer and its textures.
    static std::unique_ptr<Renderer> Of(const std::shared_ptr<SDL_Window>& window);
    ~Renderer();

    glm::ivec2 pixels() const;  // of the window or the memory

    // The canvas covers `place`, in pixels, with `scale` of them a unit; what lies beside it stays black. All
    // that was shown before is drawn anew.
    void SetCanvas(const Rect& place, float scale);
    float scale() const { return scale_; }

    std::shared_ptr<const Texture> MakeTexture(Bitmap bitmap);
    // The same for a bitmap that others hold, too.
    std::shared_ptr<const Texture> ShareTexture(std::shared_ptr<const Bitmap> bitmap);

    // Fills the canvas and ends the clip.
    void Clear(const Color& color);

    // An upright quad of one colour whose texture has the size in which it appears is copied pixel for
    // pixel, to the nearest whole pixel. That is by far the fastest way, and the sharpest.
    void Draw(const Texture& texture, std::span<const Quad> quads, Blend blend = Blend::Normal);
    void Draw(const Texture& texture, const Quad& quad, Blend blend = Blend::Normal);
    void Fill(std::span<const Quad> quads, Blend blend = Blend::Normal);  // colours only
    void Fill(const Rect& rect, const Color& color, Blend blend = Blend::Normal);

    // Nothing outside is touched until the next call; none is the whole canvas. Clips are upright: for a
    // panel that is rotated, give the rectangle around its corners, so that it cuts too little rather than
    // too much.
    void SetClip(const std::optional<Rect>& clip);

    // What has been drawn since the last Present, every pixel of the target.
    Bitmap Read();
    void Present();

private:
    struct Frames;
    explicit Renderer(std::unique_ptr<Surface> surface);

    Rect ToPixels(const Rect& rect) const;
    PixelRect Whole() const;
    void Add(const Texture* texture, std::span<const Quad> quads, Blend blend);
    void DrawCommands(std::size_t first, std::size_t end, const PixelRect& area);
    void DrawArea(std::size_t first, std::size_t end, const PixelRect& area);
    void DrawGround(std::span<const PixelRect> areas);
    void ThinkAboutGround(std::size_t firstLarge, std::int64_t drawn, std::int64_t drawnOnIt);
    void DrawRest();

    std::unique_ptr<Surface> surface_;
    std::unique_ptr<Frames> frames_;
    Rect canvas_;  // in pixels
    float scale_ = 1;
    PixelRect clip_;
};

}  // namespace engine
