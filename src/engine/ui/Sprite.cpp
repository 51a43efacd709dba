#include "engine/ui/Sprite.h"

#include "engine/FieldReader.h"
#include "engine/World.h"
#include "engine/art/Atlas.h"
#include "engine/ui/Painter.h"

namespace engine {

REGISTER_COMPONENT(Sprite)

namespace {

constexpr double FADE_SECONDS = 0.3;

SpriteFit FitOf(SpriteKind kind) {
    return kind == SpriteKind::Simple ? SpriteFit::Stretched : SpriteFit::Sliced;
}

// A part of a box with the same part of the picture that covers the box, both counted from the lower left
// corner.
Quad PartOf(const Rect& box, const Rect& part, const Color& color) {
    const Vec2 min = (part.min() - box.min()) / box.size(), max = (part.max() - box.min()) / box.size();
    return {Vertex{{part.x, part.y + part.height}, {min.x, 1 - max.y}, color},
            Vertex{part.max(), {max.x, 1 - max.y}, color},
            Vertex{{part.x + part.width, part.y}, {max.x, 1 - min.y}, color},
            Vertex{part.min(), {min.x, 1 - min.y}, color}};
}

}  // namespace

Rect ShareOf(const Rect& box, FillDirection direction, float share) {
    share = std::clamp(share, 0.F, 1.F);
    Rect part = box;
    switch (direction) {
        case FillDirection::LeftToRight:
        case FillDirection::RightToLeft:
            part.width *= share;
            if (direction == FillDirection::RightToLeft) part.x += box.width - part.width;
            break;
        case FillDirection::BottomToTop:
        case FillDirection::TopToBottom:
            part.height *= share;
            if (direction == FillDirection::TopToBottom) part.y += box.height - part.height;
            break;
    }
    return part;
}

void Sprite::SetSprite(std::string name) {
    if (name == sprite_) return;
    sprite_ = std::move(name);
    // Takes the place of one that nobody has seen yet, and comes as softly.
    if (!before_.empty() && fadesSince_ != World::current().clock().unscaledTime()) before_.clear();
}

void Sprite::FadeTo(std::string name) {
    if (name == sprite_) return;
    if (!isSeen()) return SetSprite(std::move(name));
    const double now = World::current().clock().unscaledTime();
    const double left = before_.empty() ? 0 : std::max(fadesSince_ + FADE_SECONDS - now, 0.0);
    // Whoever turns round on the way goes back from there. Others begin at the sprite that is mostly seen.
    const bool isWayBack = name == before_;
    fadesSince_ = isWayBack ? now - left : now;
    if (isWayBack || left < FADE_SECONDS / 2) before_ = sprite_;
    sprite_ = std::move(name);
}

const SpriteInfo* Sprite::info() const {
    return atlas_.wasSet() ? atlas_->Find(sprite_) : nullptr;
}

void Sprite::SetNativeSize() {
    const SpriteInfo* info = this->info();
    if (!info) return;
    const Borders& padding = info->padding;
    SetSize(info->size + Vec2(padding.left + padding.right, padding.top + padding.bottom));
}

void Sprite::SetFlip(bool horizontally, bool vertically) {
    flipX_ = horizontally;
    flipY_ = vertically;
}

Rect Sprite::PictureBox() const {
    const Rect box = this->box();
    const Borders& padding = shown_->padding;
    if (padding.none()) return box;
    const Vec2 whole = shown_->size + Vec2(padding.left + padding.right, padding.top + padding.bottom);
    const Vec2 scale = box.size() / whole;
    return {box.x + padding.left * scale.x, box.y + padding.bottom * scale.y, shown_->size.x * scale.x,
            shown_->size.y * scale.y};
}

// The last picture is kept until one of the things that made it has changed, whoever has changed it.
bool Sprite::FindPicture() {
    if (!atlas_.wasSet()) return false;
    if (picture_ && shownAtlas_ == atlas_.key() && shownVersion_ == atlas_->version() &&
        shownSize_ == size_ && shownKind_ == kind_ && shown_->name == sprite_) {
        return true;
    }
    // Held until the atlas has answered, which may give the same picture again.
    const std::shared_ptr<const Picture> before = std::exchange(picture_, nullptr);
    shownAtlas_ = atlas_.key();
    shownVersion_ = atlas_->version();
    shownSize_ = size_;
    shownKind_ = kind_;
    shown_ = info();
    if (!shown_) return false;
    const Vec2 size = PictureBox().size();
    if (size.x <= 0 || size.y <= 0) return false;
    picture_ = atlas_->Get(sprite_, size, FitOf(kind_));
    return picture_ != nullptr;
}

void Sprite::Draw(Painter& painter) {
    if (!FindPicture()) return;
    if (before_.empty()) return DrawPicture(painter, picture_, color_);

    const double passed = World::current().clock().unscaledTime() - fadesSince_;
    const auto share = static_cast<float>(glm::smoothstep(0.0, FADE_SECONDS, passed));
    const auto before = share < 1 ? atlas_->Get(before_, PictureBox().size(), FitOf(kind_)) : nullptr;
    if (!before) {
        before_.clear();
        return DrawPicture(painter, picture_, color_);
    }
    // Both together cover what is behind them as one alone does: half of it, when the sprite is half faded.
    constexpr float OPAQUE = 0.95F;  // a little less than all, so that soft shadows settle, too
    const float rest = (1 - share) / (1 - share * OPAQUE * color_.a * painter.alpha());
    DrawPicture(painter, before, color_.WithAlpha(color_.a * rest));
    DrawPicture(painter, picture_, color_.WithAlpha(color_.a * share));
}

void Sprite::DrawPicture(Painter& painter, const std::shared_ptr<const Picture>& picture, const Color& tint) {
    const Rect place = PictureBox();
    const bool isFilled = kind_ == SpriteKind::Filled;
    if (!isFilled && !flipX_ && !flipY_) {
        return DrawWhole(painter, picture, {place.x, place.y + place.height}, tint);
    }
    const Rect part = isFilled ? ShareOf(place, direction_, fill_) : place;
    if (part.empty()) return;
    Quad quad = PartOf(place, part, tint);
    for (Vertex& corner : quad) {
        if (flipX_) corner.uv.x = 1 - corner.uv.x;
        if (flipY_) corner.uv.y = 1 - corner.uv.y;
    }
    DrawParts(painter, picture, {&quad, 1});
}

}  // namespace engine
