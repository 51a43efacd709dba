// A picture out of an atlas.
#pragma once

#include <string>

#include "engine/art/Atlas.h"
#include "engine/ui/Widget.h"

namespace engine {

ENUM(SpriteKind,
     Simple,  // stretched as a whole
     Sliced,  // its borders keep their width
     Tiled,   // repeated at its own size
     Filled)  // a part of it, as a gauge shows

// From where a filled sprite, a slider or a bar fills.
ENUM(FillDirection, LeftToRight, RightToLeft, BottomToTop, TopToBottom, Clockwise, CounterClockwise)

class Sprite : public Widget {
public:
    // Without an atlas, as while one is loading, nothing is drawn.
    const Ref<Atlas>& atlas() const { return atlas_; }
    void SetAtlas(Ref<Atlas> atlas);

    const std::string& sprite() const { return sprite_; }
    void SetSprite(std::string name);

    // What the atlas knows of the picture; null when it has none of that name.
    const SpriteInfo* info() const;
    // Takes the size at which the picture was drawn, with its padding.
    void SetNativeSize();

    SpriteKind kind() const { return kind_; }
    void SetKind(SpriteKind kind);

    // The share that a filled sprite shows, 0 to 1.
    float fill() const { return fill_; }
    void SetFill(float share);
    FillDirection fillDirection() const { return direction_; }
    void SetFillDirection(FillDirection direction);

    void SetFlip(bool horizontally, bool vertically);
    bool flippedX() const { return flipX_; }
    bool flippedY() const { return flipY_; }

    void Draw(Painter& painter) override;

protected:
    void Changed() override { picture_.reset(); }

private:
    Ref<Atlas> atlas_;
    std::string sprite_;
    SpriteKind kind_ = SpriteKind::Sliced;
    FillDirection direction_ = FillDirection::LeftToRight;
    float fill_ = 1;
    bool flipX_ = false;
    bool flipY_ = false;
    std::shared_ptr<const Picture> picture_;

    TEMPLATE_FIELDS(Sprite, atlas_, sprite_, kind_, direction_, fill_, flipX_, flipY_)
};

}  // namespace engine
