// Puts textures on the canvas. Positions are canvas units from the top left corner, y downwards.
#pragma once

#include <array>
#include <memory>
#include <optional>
#include <span>
#include <vector>

#include "engine/art/Bitmap.h"

struct SDL_Renderer;
struct SDL_Texture;
struct SDL_Vertex;
struct SDL_Window;

namespace engine {

enum class Blend { Normal, Additive };

struct Vertex {
    Vec2 position{0, 0};
    Vec2 uv{0, 0};  // 0 to 1 across the texture
    Color color;    // multiplied with the texture's
};

// Four corners in order around the middle, beginning with the top left one.
using Quad = std::array<Vertex, 4>;

Quad MakeQuad(const Rect& place, const Rect& part = {0, 0, 1, 1}, const Color& color = WHITE);

// A bitmap as the renderer keeps it. It may outlive its renderer, but not be drawn by another.
class Texture {
public:
    glm::ivec2 size() const { return size_; }

private:
    friend class Renderer;
    Texture(std::shared_ptr<SDL_Texture> texture, glm::ivec2 size, bool opaque)
        : texture_(std::move(texture)), size_(size), opaque_(opaque) {}

    std::shared_ptr<SDL_Texture> texture_;
    glm::ivec2 size_;
    bool opaque_;
};

class Renderer {
public:
    // Draws into memory, `pixels` large. Needs no window and no video system.
    static std::unique_ptr<Renderer> OffScreen(glm::ivec2 pixels);
    // Draws into a window, which stays open as long as the renderer and its textures.
    static std::unique_ptr<Renderer> Of(const std::shared_ptr<SDL_Window>& window);
    ~Renderer();

    glm::ivec2 pixels() const;  // of the window or the memory

    // The canvas covers `place`, in pixels, with `scale` of them a unit; what lies beside it stays black.
    void SetCanvas(const Rect& place, float scale);
    float scale() const { return scale_; }

    std::shared_ptr<const Texture> MakeTexture(const Bitmap& bitmap);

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
    explicit Renderer(std::shared_ptr<SDL_Renderer> renderer);

    Rect ToPixels(const Rect& rect) const;
    bool Copy(const Texture& texture, const Quad& quad);
    bool CopyTurned(const Texture& texture, const Quad& quad);
    void SetTint(const Texture& texture, const Color& color);
    void Collect(const Quad& quad);
    void DrawCollected(SDL_Texture* texture);

    std::shared_ptr<SDL_Renderer> renderer_;
    Rect canvas_;  // in pixels
    float scale_ = 1;
    bool clippedAway_ = false;
    bool isSoftware_ = false;
    std::vector<SDL_Vertex> vertices_;  // quads waiting to be drawn together
    std::vector<int> corners_;
};

}  // namespace engine
