/*
 * Gives a sprite another picture from its atlas, or another atlas. ChangeSprite looks the name up
 * first, because the entry also holds the size that two of the modes need. ChangeAddressAtlasAsync
 * takes the old atlas off before the download and keeps it at hand in case the new one cannot be
 * loaded.
 */
#include "ui/widget/UISpriteUtil.h"

#include "app/remote/AddressableAssetsLoader.h"
#include "app/remote/AddressableAssetsUnloader.h"

namespace Kd521 {

void UISpriteUtil::ChangeSprite(const Ref<Sprite>& sprite, const std::string& spriteName, CHG_ATLAS_SPRITE_MODE mode) {
    if (!sprite || spriteName.empty()) return;
    const SpriteInfo* info = sprite->atlas() ? sprite->atlas()->Find(spriteName) : nullptr;
    if (!info) return;
    sprite->SetSprite(spriteName);
    switch (mode) {
        case CHG_ATLAS_SPRITE_MODE::NOP: break;
        case CHG_ATLAS_SPRITE_MODE::CHG_ORIGINAL_SIZE: sprite->SetSize(info->size); break;
        case CHG_ATLAS_SPRITE_MODE::FIX_ASPECT_RATE:
            // Keeps the sprite's height and fits the width to the picture, cut to a whole number:
            // a 200 by 100 picture at height 50.25 gives 100.5, so 100.
            sprite->SetWidth(std::trunc(info->size.x / info->size.y * sprite->size().y));
            break;
        case CHG_ATLAS_SPRITE_MODE::CHG_ORIGINAL_SIZE_WITH_PADDING: sprite->SetNativeSize(); break;
    }
}

void UISpriteUtil::ChangeAtlas(const Ref<Sprite>& sprite, const Ref<Atlas>& atlas, bool replacement) {
    if (!sprite || !atlas) return;
    if (!replacement) sprite->SetAtlas(atlas);
    else if (sprite->atlas()) sprite->atlas()->ReplaceBy(*atlas);
}

Task<Ref<Atlas>> UISpriteUtil::ChangeAddressAtlasAsync(Ref<Sprite> sprite, std::string address, bool replacement) {
    if (!sprite || address.empty()) co_return nullptr;
    const Ref<Atlas> before = sprite->atlas();
    sprite->SetAtlas(nullptr);
    const Ref<Atlas> atlas = co_await AddressableAssetsLoader::LoadAssetAsync<Atlas>(address);
    // The sprite may be gone after the download. The caller then gets none and could not release
    // the atlas, so that is done here.
    if (!sprite) {
        AddressableAssetsUnloader::ReleaseAsset(atlas);
        co_return nullptr;
    }
    if (atlas) ChangeAtlas(sprite, atlas, replacement);
    else sprite->SetAtlas(before);
    co_return atlas;
}

}  // namespace Kd521
