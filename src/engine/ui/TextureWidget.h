// A loaded image, such as a player's portrait, or a plain area of one colour.
#pragma once

#include <memory>

#include "engine/ui/Widget.h"

namespace engine {

class Bitmap;

class TextureWidget : public Widget {
public:
    // Without an image nothing is drawn, unless the widget is plain.
    const std::shared_ptr<const Bitmap>& image() const { return image_.bitmap; }
    void SetImage(std::shared_ptr<const Bitmap> image) { image_.bitmap = std::move(image); }

    // A plain area shows its colour all over.
    bool plain() const { return plain_; }
    void SetPlain(bool plain) { plain_ = plain; }

    void Draw(Painter& painter) override;

private:
    // A template's text gives the address of a PNG file below the asset root, with its ending.
    struct Image {
        std::shared_ptr<const Bitmap> bitmap;
        void ReadFrom(FieldReader& reader);
    };

    Image image_;
    bool plain_ = false;

    // What was drawn last, and from what it was made.
    std::shared_ptr<const Picture> picture_;
    std::shared_ptr<const Bitmap> shownImage_;
    Vec2 shownSize_{0, 0};

    TEMPLATE_FIELDS(TextureWidget, image_, plain_)
};

}  // namespace engine
