// A loaded image, such as a player's portrait, or a plain area of one colour.
#pragma once

#include <memory>

#include "engine/art/Picture.h"
#include "engine/ui/Widget.h"

namespace engine {

class TextureWidget : public Widget {
public:
    // Without an image nothing is drawn, unless the widget is plain.
    const std::shared_ptr<const Bitmap>& image() const { return image_; }
    void SetImage(std::shared_ptr<const Bitmap> image);

    // A plain area shows its colour all over.
    bool plain() const { return plain_; }
    void SetPlain(bool plain);

    void Draw(Painter& painter) override;

protected:
    void OnFieldsWritten() override;
    void Changed() override { picture_.reset(); }

private:
    std::string file_;  // a PNG file's address below the asset root
    bool plain_ = false;
    std::shared_ptr<const Bitmap> image_;
    std::shared_ptr<const Picture> picture_;

    TEMPLATE_FIELDS(TextureWidget, file_, plain_)
};

}  // namespace engine
