// Keeps every picture on screen as a texture of the size in which it appears.
#pragma once

#include <cstdint>
#include <memory>
#include <span>

#include "engine/art/Picture.h"
#include "engine/art/Renderer.h"

namespace engine {

// A texture and where it belongs, in the units of the picture.
struct Piece {
    const Texture* texture = nullptr;
    Rect place;
};

class TextureCache {
public:
    struct Settings {
        std::size_t budget = std::size_t{96} << 20;  // bytes; the least recently used textures go first

        // A picture whose scale changes from frame to frame is not drawn anew each time: its texture is
        // stretched until the scale has stayed the same for this many frames. 0 draws each scale at once.
        std::int32_t settleFrames = 3;
    };

    TextureCache(Renderer& renderer, Settings settings);
    explicit TextureCache(Renderer& renderer) : TextureCache(renderer, Settings{}) {}
    ~TextureCache();

    // The pieces of a picture, rearmost first, that appears enlarged by `scale` on the canvas (1 for a widget
    // that is not scaled). They are good until the next call.
    std::span<const Piece> Get(const Picture& picture, float scale = 1);

    // To be called before each drawing.
    void BeginFrame();

    std::size_t bytes() const;
    void Clear();

private:
    struct Content;
    std::unique_ptr<Content> content_;
};

}  // namespace engine
