// Changes the pictures that sprites show. Nothing happens to a sprite that is missing.
#pragma once

#include "app/resource/Asset.h"
#include "engine/Task.h"
#include "engine/ui/Sprite.h"

namespace Kd521 {

class UISpriteUtil {
public:
    // What becomes of the size with a new picture.
    MEMBER_ENUM(CHG_ATLAS_SPRITE_MODE, NOP, CHG_ORIGINAL_SIZE, FIX_ASPECT_RATE, CHG_ORIGINAL_SIZE_WITH_PADDING)

    // A name that the atlas lacks changes nothing.
    static void ChangeSprite(const engine::Ref<engine::Sprite>& sprite, const std::string& spriteName,
                             CHG_ATLAS_SPRITE_MODE mode);

    // With `replacement` every sprite that draws from the old atlas draws from the new one.
    static void ChangeAtlas(const engine::Ref<engine::Sprite>& sprite, const engine::Ref<engine::Atlas>& atlas,
                            bool replacement);

    // From a downloaded atlas, which the caller is to release. Until it is there the sprite shows nothing; when it
    // cannot be had, the sprite gets its old atlas back and the result is none.
    static engine::Task<engine::Ref<engine::Atlas>> ChangeAddressAtlasAsync(engine::Ref<engine::Sprite> sprite,
                                                                            std::string address, bool replacement);
};

}  // namespace Kd521
