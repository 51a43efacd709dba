// Changes the pictures that sprites show. Nothing happens to a sprite that is missing.
#pragma once

#include "app/resource/Asset.h"
#include "data/reward/CardDataParam.h"
#include "engine/Task.h"
#include "engine/ui/Sprite.h"

namespace Kd521 {

class UISpriteUtil {
public:
    using SpriteRef = Ref<Sprite>;
    using SpriteList = std::vector<SpriteRef>;
    using AtlasRef = Ref<Atlas>;

    // What becomes of the size with a new picture.
    MEMBER_ENUM(CHG_ATLAS_SPRITE_MODE, NOP, CHG_ORIGINAL_SIZE,
                FIX_ASPECT_RATE,  // the height stays
                CHG_ORIGINAL_SIZE_WITH_PADDING)

    // --- pictures; a name that the atlas lacks changes nothing ---
    static void ChangeSprite(const SpriteRef& sprite, const std::string& spriteName,
                             CHG_ATLAS_SPRITE_MODE mode);
    static void ChangeSprites(const SpriteList& sprites, const std::string& spriteName,
                              CHG_ATLAS_SPRITE_MODE mode);
    // Any picture of its atlas; without `canOverlap` another one than now, if there is one.
    static std::string GetRandomSpriteName(const SpriteRef& sprite, bool canOverlap);
    static void SetRandomSpriteName(const SpriteRef& sprite, bool canOverlap);

    // --- atlases; with `replacement` every sprite that draws from the old one draws from the new one ---
    static void ChangeAtlas(const SpriteRef& sprite, const AtlasRef& atlas, bool replacement);
    static void ChangeAtlases(const SpriteList& sprites, const AtlasRef& atlas, bool replacement);
    // The same with a built-in atlas, which has to be loaded already.
    static AtlasRef GetAtlas(const std::string& path);
    static void ChangeAtlas(const SpriteRef& sprite, const std::string& path, bool replacement);
    static void ChangeAtlases(const SpriteList& sprites, const std::string& path, bool replacement);

    // --- downloaded atlases, which the caller is to release ---
    // Until the atlas is there, the sprite shows nothing, and with `replacement` it stays so. When it cannot
    // be had, the sprite gets its old atlas back and the result is none.
    static Task<AtlasRef> ChangeAddressAtlasAsync(SpriteRef sprite, std::string address, bool replacement);
    // When the atlas cannot be had, these sprites stay without one.
    static Task<AtlasRef> ChangeAddressAtlasesAsync(SpriteList sprites, std::string address,
                                                    bool replacement);
    static Task<AtlasRef> GetAddressableAtlasAsync(std::string address);

    // --- cards, whose atlases are released with the sprites ---
    static Task<void> ChangeCardImageAsync(SpriteRef card, SpriteRef specialIcon, CardDataParam param);
    // The sprite will not show a picture that is still being downloaded for it.
    static void ForgetCardImage(const SpriteRef& sprite);
    // Hides the icon when the card has none.
    static Task<void> ChangeCardSpecialIconImageAsync(SpriteRef specialIcon, CardDataParam param);
};

}  // namespace Kd521
