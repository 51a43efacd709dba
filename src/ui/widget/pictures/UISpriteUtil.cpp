/*
 * Changes what sprites draw: a picture of their atlas, the atlas itself, or an atlas that has to
 * be downloaded first. Built-in atlases are set at once, while the download coroutines take the
 * old atlas off, wait, and then go on only with sprites that still live. Card pictures pass
 * through ShowAddressableAsync, which counts the requests in a component on the sprite, so that of
 * overlapping downloads the newest one wins. It leaves the atlas to a releaser on the sprite's
 * object, while the other coroutines return it to their caller.
 */
#include "ui/widget/pictures/UISpriteUtil.h"

#include "app/remote/AddressableAssetsLoader.h"
#include "app/remote/LoadedAddressableAssetsReleaser.h"
#include "app/resource/AtlasExtension.h"
#include "app/resource/ResourceManager.h"
#include "core/Collections.h"
#include "data/AddressableResourceAddress.h"
#include "data/reward/CardDataManager.h"
#include "engine/FieldReader.h"
#include "engine/art/Atlas.h"

namespace Kd521 {

// ---- Pictures

void UISpriteUtil::ChangeSprite(const SpriteRef& sprite, const std::string& spriteName,
                                CHG_ATLAS_SPRITE_MODE mode) {
    if (!sprite || spriteName.empty()) return;
    // The name is looked up before anything is set, so an unknown one leaves both picture and size
    // as they were.
    const SpriteInfo* info = sprite->atlas() ? sprite->atlas()->Find(spriteName) : nullptr;
    if (!info) return;
    sprite->SetSprite(spriteName);
    switch (mode) {
        case CHG_ATLAS_SPRITE_MODE::NOP:
            break;
        case CHG_ATLAS_SPRITE_MODE::CHG_ORIGINAL_SIZE:
            sprite->SetSize(info->size);
            break;
        case CHG_ATLAS_SPRITE_MODE::FIX_ASPECT_RATE:
            // The width follows from the picture's proportions and the present height, without the
            // fraction: a picture of 100 x 30 on a sprite 50 high gives 166.67, so 166.
            sprite->SetWidth(std::trunc(info->size.x / info->size.y * sprite->size().y));
            break;
        case CHG_ATLAS_SPRITE_MODE::CHG_ORIGINAL_SIZE_WITH_PADDING:
            sprite->SetNativeSize();
            break;
    }
}

void UISpriteUtil::ChangeSprites(const SpriteList& sprites, const std::string& spriteName,
                                 CHG_ATLAS_SPRITE_MODE mode) {
    // Each sprite looks the name up in its own atlas, so in a mixed list some may change and
    // others not.
    for (const SpriteRef& sprite : sprites) ChangeSprite(sprite, spriteName, mode);
}

std::string UISpriteUtil::GetRandomSpriteName(const SpriteRef& sprite, bool canOverlap) {
    if (!sprite || !sprite->atlas()) return {};
    constexpr std::int32_t MOST_DRAWS = 200;
    std::string name;
    // Draws again while the present picture comes up. The limit ends the search in an atlas with a
    // single picture, whose name is then returned after the warning.
    for (std::int32_t i = 0; i < MOST_DRAWS; ++i) {
        name = AtlasExtension::GetRandomSprite(*sprite->atlas(), "");
        if (canOverlap || name != sprite->sprite()) return name;
    }
    LogWarning(fmt::format("the atlas {} has no other picture than {}", sprite->atlas()->name(), name));
    return name;
}

void UISpriteUtil::SetRandomSpriteName(const SpriteRef& sprite, bool canOverlap) {
    if (sprite) sprite->SetSprite(GetRandomSpriteName(sprite, canOverlap));
}

// ---- Atlases

void UISpriteUtil::ChangeAtlas(const SpriteRef& sprite, const AtlasRef& atlas, bool replacement) {
    // A null atlas changes nothing. The overloads with a path rely on this when GetAtlas finds
    // none.
    if (!sprite || !atlas) return;
    // Without `replacement` only this sprite gets another atlas. With it the sprite keeps its
    // atlas object and that object is changed, which reaches the other sprites that share it.
    if (!replacement)
        sprite->SetAtlas(atlas);
    else if (sprite->atlas())
        sprite->atlas()->ReplaceBy(*atlas);
}

void UISpriteUtil::ChangeAtlases(const SpriteList& sprites, const AtlasRef& atlas, bool replacement) {
    for (const SpriteRef& sprite : sprites) ChangeAtlas(sprite, atlas, replacement);
}

UISpriteUtil::AtlasRef UISpriteUtil::GetAtlas(const std::string& path) {
    return path.empty() ? nullptr : ResourceManager::GetRes<Atlas>(path);
}
void UISpriteUtil::ChangeAtlas(const SpriteRef& sprite, const std::string& path, bool replacement) {
    ChangeAtlas(sprite, GetAtlas(path), replacement);
}
void UISpriteUtil::ChangeAtlases(const SpriteList& sprites, const std::string& path, bool replacement) {
    ChangeAtlases(sprites, GetAtlas(path), replacement);
}

// ---- Downloaded atlases

Task<UISpriteUtil::AtlasRef> UISpriteUtil::ChangeAddressAtlasAsync(SpriteRef sprite, std::string address,
                                                                   bool replacement) {
    if (!sprite || address.empty()) co_return nullptr;
    // Kept for the case of a failed download, as the next line takes it off the sprite.
    const AtlasRef before = sprite->atlas();
    sprite->SetAtlas(nullptr);
    const AtlasRef atlas = co_await AddressableAssetsLoader::LoadAssetAsync<Atlas>(address);
    // The sprite may have been destroyed during the wait. The caller then gets null and could not
    // release the atlas, so it is released here.
    if (!sprite) {
        AddressableAssetsUnloader::ReleaseAsset(atlas);
        co_return nullptr;
    }
    if (atlas)
        ChangeAtlas(sprite, atlas, replacement);
    else
        sprite->SetAtlas(before);
    co_return atlas;
}

Task<UISpriteUtil::AtlasRef> UISpriteUtil::ChangeAddressAtlasesAsync(SpriteList sprites, std::string address,
                                                                     bool replacement) {
    if (sprites.empty() || address.empty()) co_return nullptr;
    for (const SpriteRef& sprite : sprites) {
        if (sprite) sprite->SetAtlas(nullptr);
    }
    const AtlasRef atlas = co_await AddressableAssetsLoader::LoadAssetAsync<Atlas>(address);
    // Copes with what happened during the wait: sprites that are gone are passed over, and a null
    // atlas changes none of them.
    ChangeAtlases(sprites, atlas, replacement);
    co_return atlas;
}

Task<UISpriteUtil::AtlasRef> UISpriteUtil::GetAddressableAtlasAsync(std::string address) {
    if (address.empty()) co_return nullptr;
    co_return co_await AddressableAssetsLoader::LoadAssetAsync<Atlas>(address);
}

// ---- Cards

namespace {

// Stands on a sprite whose picture is downloaded: of several that were asked for only the last one may show,
// whichever arrives last.
class AwaitedPicture : public SceneObjectBase {
public:
    // Number of the newest request. A download keeps the number it began with and may show its
    // picture only while the two are equal.
    std::int64_t request = 0;
    UISpriteUtil::AtlasRef before;  // to which the sprite returns when nothing can be had
};

REGISTER_COMPONENT(AwaitedPicture)

// Shows a picture of a downloaded atlas, which is released with the sprite. False when it has come too late.
Task<bool> ShowAddressableAsync(UISpriteUtil::SpriteRef sprite, std::string address, std::string spriteName) {
    const auto awaited = sprite->object().GetOrAddComponent<AwaitedPicture>();
    // If A takes 1 and B then takes 2, A finds 2 on its arrival and gives its atlas back, whether
    // it comes before or after B.
    const std::int64_t request = ++awaited->request;
    // A second request during a download finds the sprite without an atlas. Without this test it
    // would overwrite the remembered one with null.
    if (sprite->atlas()) awaited->before = sprite->atlas();
    sprite->SetAtlas(nullptr);
    const auto atlas = co_await AddressableAssetsLoader::LoadAssetAsync<Atlas>(address);
    // The sprite is tested first, because the component stands on its object and must not be read
    // once that is gone.
    if (!sprite || awaited->request != request) {
        AddressableAssetsUnloader::ReleaseAsset(atlas);
        co_return false;
    }
    sprite->SetAtlas(atlas ? UISpriteUtil::AtlasRef(atlas) : awaited->before);
    awaited->before = nullptr;
    if (atlas) LoadedAddressableAssetsReleaser(sprite->object()).AddOrUpdateAssetCount(address, atlas);
    sprite->SetSprite(spriteName);
    // True after a failed download as well: the request was still the newest one, and the old
    // atlas is back.
    co_return true;
}

}  // namespace

void UISpriteUtil::ForgetCardImage(const SpriteRef& sprite) {
    const auto awaited = sprite ? sprite->GetComponent<AwaitedPicture>() : nullptr;
    // Makes the downloads that are under way for this sprite outdated. Without the component none
    // was ever started, so there is nothing to do.
    if (awaited) ++awaited->request;
}

Task<void> UISpriteUtil::ChangeCardImageAsync(SpriteRef card, SpriteRef specialIcon, CardDataParam param) {
    if (!card || IsNullOrEmpty(param)) co_return;
    // The branch with a built-in atlas raises no number itself, so without this an older download
    // could replace its picture later. The icon is included, or that of the previous card could
    // still appear.
    ForgetCardImage(card);
    ForgetCardImage(specialIcon);
    const std::string address = CardDataManager::GetCardAtlasPath(param.cardID());
    if (param.isAddressable()) {
        // A newer request has taken over the card, or the card is gone, so the icon is no longer
        // this call's business.
        if (!co_await ShowAddressableAsync(card, address, param.sprite())) co_return;
    } else {
        ChangeAtlas(card, address, false);
        card->SetSprite(param.sprite());
    }
    co_await ChangeCardSpecialIconImageAsync(specialIcon, param);
}

Task<void> UISpriteUtil::ChangeCardSpecialIconImageAsync(SpriteRef specialIcon, CardDataParam param) {
    if (!specialIcon || IsNullOrEmpty(param)) co_return;
    const std::string spriteName = param.specialIcon();
    // Set on each call, so an icon hidden for one card comes back for the next card that has one.
    specialIcon->object().SetActive(!spriteName.empty());
    if (spriteName.empty()) co_return;
    co_await ShowAddressableAsync(specialIcon, AddressableResourceAddress::CommonEventItemIconAtlas,
                                  spriteName);
}

}  // namespace Kd521
