#include "engine/art/Picture.h"

#include "engine/art/Cairo.h"

namespace engine {
namespace {

std::uint64_t NextId() {
    static std::uint64_t last = 0;
    return ++last;
}

}  // namespace

Picture::Picture() : id_(NextId()) {}

const std::vector<PicturePart>& Picture::parts() const {
    static const std::vector<PicturePart> none;
    return none;
}

glm::ivec2 PixelSize(const Rect& bounds, float scale) {
    // A hair's breadth beyond a whole pixel comes from rounding and needs no pixel of its own.
    const auto pixels = [&](float length) {
        return std::max(1, static_cast<std::int32_t>(std::ceil(length * scale - 0.01F)));
    };
    return {pixels(bounds.width), pixels(bounds.height)};
}

Bitmap ImagePicture::Draw(float scale) const {
    const glm::ivec2 pixels = PixelSize(bounds(), scale);
    Bitmap bitmap(pixels.x, pixels.y);
    const Rect whole{0, 0, static_cast<float>(image_->width()), static_cast<float>(image_->height())};
    DrawBitmap(CairoCanvas(bitmap), *image_, whole,
               {0, 0, static_cast<float>(pixels.x), static_cast<float>(pixels.y)});
    return bitmap;
}

}  // namespace engine
