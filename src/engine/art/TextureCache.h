// Keeps every picture on screen as a texture of the size in which it appears.
#pragma once

#include <chrono>
#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <unordered_map>
#include <vector>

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
        // Bytes where a unit is a pixel, more in a larger window; the least recently used textures go first.
        std::size_t budget = std::size_t{96} << 20;

        // A picture whose scale changes from frame to frame is not drawn anew each time: its texture is
        // stretched until the scale has stayed the same for this many frames. 0 draws each scale at once.
        std::uint64_t settleFrames = 3;

        // How long a frame after the first may take before it has done enough for new pictures: what is not
        // ready by then is shown a little later, as what moves must not stop. 0 draws all at once, and leaves
        // none to other threads.
        std::chrono::milliseconds patience{12};
    };

    TextureCache(Renderer& renderer, Settings settings);
    ~TextureCache();
    TextureCache(const TextureCache&) = delete;
    TextureCache& operator=(const TextureCache&) = delete;

    // To be called before each drawing, with the time when the frame began: textures can go here.
    void BeginFrame(std::chrono::steady_clock::time_point begin = std::chrono::steady_clock::now());

    // To be called after each drawing: other threads have begun to draw what is new. Waits a little for them,
    // or in the first frame until they are done. True when something has come, so that the frame is to be
    // drawn once more.
    bool AwaitNew();

    // Whether the last drawing has left nothing out that is still to come.
    bool isComplete() const { return isComplete_; }

    // The pieces of a picture, rearmost first, that appears enlarged by `scale` on the canvas (1 for a widget
    // that is not scaled); none while it is not ready. The list is good until the next call, its textures
    // until the next frame.
    std::span<const Piece> Get(const Picture& picture, float scale = 1);

    std::size_t bytes() const { return bytes_; }
    void Clear();

    // For pictures that go: their textures leave every cache with the next frame.
    static void Forget(std::uint64_t picture);

private:
    struct Drawn {
        float scale;  // pixels a unit
        std::shared_ptr<const Texture> texture;
        std::uint64_t used;  // the last frame
    };
    struct Wanted {
        float scale;
        std::uint64_t since, last;  // frames, without a gap
    };
    struct Entry {
        std::vector<Drawn> drawn;
        std::vector<Wanted> wanted;
        std::optional<Drawing> drawing;
    };

    // The texture that was found for a picture at a scale.
    struct Known {
        std::uint64_t picture;
        float scale;
        Piece piece;          // as if it were at 0, 0
        std::uint64_t* used;  // of its texture
    };

    bool Add(const Picture& picture, Vec2 at, float scale);  // whether nothing is missing
    const Known* Recall(std::uint64_t picture, float scale);
    void ForgetKnown();
    Drawn* Find(const Picture& picture, const Rect& bounds, float scale);
    std::optional<Bitmap> Draw(Entry& entry, const Picture& picture, float& scale);
    bool HasSettled(Entry& entry, float scale) const;

    Renderer& renderer_;
    Settings settings_;
    std::unordered_map<std::uint64_t, Entry> entries_;  // by the picture's id
    std::vector<Piece> pieces_;
    // Frames mostly show the same pictures in the same order, so each is looked for where it was in the last
    // one.
    std::vector<Known> lastFrame_, thisFrame_;
    std::size_t next_ = 0;  // where to go on looking in `lastFrame_`
    std::size_t bytes_ = 0;
    std::uint64_t frame_ = 1;
    std::chrono::steady_clock::time_point end_;  // of this frame's patience
    bool isComplete_ = true;
    bool hasDrawn_ = false;       // something new in this frame
    std::vector<Drawing> begun_;  // by this frame
    std::vector<std::uint64_t> gone_;
};

}  // namespace engine
