// What a widget shows: a sprite, a text or a loaded image. It can be drawn at any size.
#pragma once

#include <chrono>
#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <vector>

#include "engine/Geometry.h"
#include "engine/art/Bitmap.h"

namespace engine {

class Picture;

// One picture as a part of another, moved by `at`.
struct PicturePart {
    std::shared_ptr<const Picture> picture;
    Vec2 at{0, 0};
};

// Lengths are canvas units, from the top left corner of the widget's box, y downwards.
class Picture {
public:
    Picture() = default;
    virtual ~Picture();  // its textures go, too
    Picture(const Picture&) = delete;
    Picture& operator=(const Picture&) = delete;

    // Textures are found by this number, which is never used twice. A picture that is never shown has none:
    // other threads may make and drop such ones.
    std::uint64_t id() const;

    // What is drawn. It can reach beyond the box, as outlines and shadows do.
    virtual Rect bounds() const = 0;

    // The bounds at `scale` pixels a unit, rounded up to whole pixels.
    virtual Bitmap Draw(float scale) const = 0;

    // `Draw` as work for another thread, which needs nothing of the picture. None if it is drawn at once.
    virtual std::function<Bitmap()> DrawBehind(float scale) const { return {}; }

    // Its pixels at this scale where they lie in memory already, so that nothing need be drawn.
    virtual std::shared_ptr<const Bitmap> Kept(float scale) const { return nullptr; }
    // The colour of a picture that is the same everywhere: however large, it needs no texture.
    virtual std::optional<Color> onlyColor() const { return std::nullopt; }

    // Not empty for a picture that is put together from others, such as a number from its digits: then the
    // parts are drawn in this order, and the picture itself is not.
    virtual const std::vector<PicturePart>& parts() const;

private:
    mutable std::uint64_t id_ = 0;  // 0 until somebody asks for it
};

// The whole pixels that hold `bounds` at this scale, at least one each way.
glm::ivec2 PixelSize(const Rect& bounds, float scale);

// Whether a picture of so many pixels takes longer than several others.
constexpr bool IsLarge(glm::ivec2 pixels) {
    return pixels.x * pixels.y >= 1 << 17;
}

// A picture that is being drawn, by another thread where that can be.
class Drawing {
public:
    Drawing(const Picture& picture, float scale);

    float scale() const { return scale_; }
    // False when nothing is done before `Take`, which then does all of it.
    bool isBehind() const { return work_ != nullptr; }
    bool isReady() const { return WaitUntil({}); }
    // Whether it is ready by then.
    bool WaitUntil(std::chrono::steady_clock::time_point end) const;
    // Waits until it is ready.
    Bitmap Take(const Picture& picture);

private:
    struct Work;  // of the other thread

    float scale_;
    std::shared_ptr<Work> work_;
};

Bitmap Stretched(const Bitmap& image, glm::ivec2 pixels);

// A loaded image, stretched to a size.
class ImagePicture : public Picture {
public:
    ImagePicture(std::shared_ptr<const Bitmap> image, Vec2 size) : image_(std::move(image)), size_(size) {}

    Rect bounds() const override { return {0, 0, size_.x, size_.y}; }
    Bitmap Draw(float scale) const override { return Stretched(*image_, PixelSize(bounds(), scale)); }
    std::function<Bitmap()> DrawBehind(float scale) const override;
    std::shared_ptr<const Bitmap> Kept(float scale) const override;

private:
    std::shared_ptr<const Bitmap> image_;
    Vec2 size_;
};

}  // namespace engine
