// A picture out of an atlas.
#pragma once

#include <string>

#include "engine/ui/Widget.h"

namespace engine {

class Atlas;
struct SpriteInfo;

ENUM(SpriteKind,
     Sliced,  // fills its box; borders, if it has any, keep their width
     Simple,  // fills its box, stretched as a whole
     Filled)  // like a sliced one, but only a share of it is shown, as a gauge does

// From where a filled sprite, a slider or a bar fills.
ENUM(FillDirection, LeftToRight, RightToLeft, BottomToTop, TopToBottom)

class Sprite : public Widget {
public:
    // Without an atlas, as while one is loading, nothing is drawn.
    const Ref<Atlas>& atlas() const { return atlas_; }
    void SetAtlas(Ref<Atlas> atlas) { atlas_ = std::move(atlas); }

    const std::string& sprite() const { return sprite_; }
    void SetSprite(std::string name);
    // The new picture comes softly over the one that is seen.
    void FadeTo(std::string name);

    // What the atlas knows of the picture; null when it has none of that name.
    const SpriteInfo* info() const;
    // Takes the size at which the picture was drawn, its padding included.
    void SetNativeSize();

    SpriteKind kind() const { return kind_; }
    void SetKind(SpriteKind kind) { kind_ = kind; }

    // The share that a filled sprite shows, 0 to 1.
    float fill() const { return fill_; }
    void SetFill(float share) { fill_ = share; }
    FillDirection direction() const { return direction_; }
    void SetDirection(FillDirection direction) { direction_ = direction; }

    bool flipX() const { return flipX_; }
    bool flipY() const { return flipY_; }
    void SetFlip(bool horizontally, bool vertically);

    void Draw(Painter& painter) override;

private:
    // The widget's box without the padding.
    Rect PictureBox() const;
    bool FindPicture();
    void DrawPicture(Painter& painter, const std::shared_ptr<const Picture>& picture, const Color& tint);

    Ref<Atlas> atlas_;
    std::string sprite_;
    SpriteKind kind_ = SpriteKind::Sliced;
    FillDirection direction_ = FillDirection::LeftToRight;
    float fill_ = 1;
    bool flipX_ = false;
    bool flipY_ = false;

    // What was drawn last, and from what it was made.
    std::shared_ptr<const Picture> picture_;
    const SpriteInfo* shown_ = nullptr;
    std::int64_t shownAtlas_ = 0;
    std::uint32_t shownVersion_ = 0;
    Vec2 shownSize_{0, 0};
    SpriteKind shownKind_ = SpriteKind::Sliced;

    // The sprite over which the present one comes, and since when in real time.
    std::string before_;
    double fadesSince_ = 0;

    TEMPLATE_FIELDS(Sprite, atlas_, sprite_, kind_, direction_, fill_, flipX_, flipY_)
};

// A box of which only a share is left, counted from where it fills.
Rect ShareOf(const Rect& box, FillDirection direction, float share);

}  // namespace engine
