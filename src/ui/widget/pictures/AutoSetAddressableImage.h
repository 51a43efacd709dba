// Not used by the game so far. Gives a sprite its picture out of a downloaded atlas: a card's face, a boss or
// a piece of a puzzle. A template names only the picture:
//
//     - Sprite: { size: [200, 300] }
//     - AutoSetAddressableImage: { spriteName: card_dragon }
#pragma once

#include <optional>

#include "app/remote/LoadedAddressableAssetsReleaser.h"
#include "engine/Fields.h"
#include "engine/ui/Sprite.h"

namespace Kd521 {

ENUM(AddressableImageType, Card, NormalBoss, PuzzleBoss, PuzzlePiece)

class AutoSetAddressableImage : public Component {
public:
    // The address of the atlas that has the picture.
    std::string GetAddressableAdress() const;
    // Takes the type from the sprite's name. A name that tells nothing leaves the type as it is.
    void ResetImageType();
    AddressableImageType imageType() const { return imageType_.value_or(AddressableImageType::Card); }

protected:
    void Reset() override { sprite_ = GetComponent<Sprite>(); }
    void OnFieldsWritten() override;
    void OnStart() override;

private:
    Task<void> SetImageAsync();

    Ref<Sprite> sprite_;
    std::string spriteName_;
    std::optional<AddressableImageType> imageType_;
    std::optional<LoadedAddressableAssetsReleaser> loadedAssetsReleaser_;

    TEMPLATE_FIELDS(AutoSetAddressableImage, sprite_, spriteName_, imageType_)
};

}  // namespace Kd521
