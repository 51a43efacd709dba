/*
 * Loads a template's PNG into a shared bitmap and draws it, or a plain colour, over the widget's
 * box; the picture made from the bitmap is kept between drawings.
 */
#include "engine/ui/TextureWidget.h"

#include "engine/FieldReader.h"
#include "engine/Templates.h"
#include "engine/art/Picture.h"
#include "engine/device/ResourcePath.h"
#include "engine/ui/Painter.h"

namespace engine {

REGISTER_COMPONENT(TextureWidget)

void TextureWidget::Image::ReadFrom(FieldReader& reader) {
    const auto file = FindResource(Templates::current().root(), reader.Scalar());
    auto image = file ? Bitmap::ReadPng(*file) : std::nullopt;
    if (!image) reader.Fail("no such image: " + reader.Scalar());
    bitmap = std::make_shared<Bitmap>(std::move(*image));
}

void TextureWidget::Draw(Painter& painter) {
    if (plain_) return painter.Fill(box(), color_);
    if (!image() || size_.x <= 0 || size_.y <= 0) return;
    // Only another image or size needs a new picture; colour and pivot take effect in the call
    // below.
    if (!picture_ || shownImage_ != image() || shownSize_ != size_) {
        shownImage_ = image();
        shownSize_ = size_;
        picture_ = std::make_shared<ImagePicture>(shownImage_, size_);
    }
    // The box begins at its bottom and DrawWhole wants the top: a centred 100 by 100 box gives
    // (-50, 50).
    const Rect place = box();
    DrawWhole(painter, picture_, {place.x, place.y + place.height}, color_);
}

}  // namespace engine
