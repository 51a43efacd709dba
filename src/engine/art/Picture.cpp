#include "engine/art/Picture.h"

#include "engine/WorkQueue.h"
#include "engine/art/Cairo.h"
#include "engine/art/TextureCache.h"

namespace engine {

Picture::~Picture() {
    if (id_ != 0) TextureCache::Forget(id_);
}

std::uint64_t Picture::id() const {
    static std::uint64_t last = 0;
    if (id_ == 0) id_ = ++last;
    return id_;
}

const std::vector<PicturePart>& Picture::parts() const {
    static const std::vector<PicturePart> none;
    return none;
}

glm::ivec2 PixelSize(const Rect& bounds, float scale) {
    // A hundredth beyond a whole pixel comes from rounding and needs no pixel of its own.
    const auto pixels = [&](float length) {
        return std::max(1, static_cast<std::int32_t>(std::ceil(length * scale - 0.01F)));
    };
    return {pixels(bounds.width), pixels(bounds.height)};
}

struct Drawing::Work {
    std::future<Bitmap> bitmap;
};

// Small pictures are drawn one after another; a large one, which would keep them waiting, has a thread of its
// own.
Drawing::Drawing(const Picture& picture, float scale) : scale_(scale) {
    static WorkQueue queue;
    auto work = picture.DrawBehind(scale);
    if (!work) return;
    const bool isLarge = IsLarge(PixelSize(picture.bounds(), scale));
    work_ = std::make_shared<Work>(isLarge ? std::async(std::launch::async, std::move(work))
                                           : queue.Do(std::move(work)));
}

bool Drawing::WaitUntil(std::chrono::steady_clock::time_point end) const {
    const bool isWorking = work_ && work_->bitmap.valid();  // else it has been taken
    return !isWorking || work_->bitmap.wait_until(end) == std::future_status::ready;
}

Bitmap Drawing::Take(const Picture& picture) {
    return work_ ? work_->bitmap.get() : picture.Draw(scale_);
}

Bitmap Stretched(const Bitmap& image, glm::ivec2 pixels) {
    Bitmap bitmap(pixels.x, pixels.y);
    DrawBitmap(CairoCanvas(bitmap), image, Rect::Between({0, 0}, {image.width(), image.height()}),
               Rect::Between({0, 0}, pixels));
    return bitmap;
}

std::function<Bitmap()> ImagePicture::DrawBehind(float scale) const {
    return [image = image_, pixels = PixelSize(bounds(), scale)] { return Stretched(*image, pixels); };
}

std::shared_ptr<const Bitmap> ImagePicture::Kept(float scale) const {
    return PixelSize(bounds(), scale) == glm::ivec2(image_->width(), image_->height()) ? image_ : nullptr;
}

}  // namespace engine
