/*
 * Gives a sprite the picture of a machine, switching it first to the downloaded atlas if the
 * machine is addressable.
 */
#include "lobby/SlotIcon.h"

#include "app/remote/LoadedAddressableAssetsReleaser.h"
#include "data/AddressableResourceAddress.h"
#include "ui/widget/pictures/UISpriteUtil.h"

namespace Kd521 {

Task<void> SetSlotIconAsync(Ref<Sprite> icon, SlotBasicParam machine) {
    if (machine.isAddressable()) {
        LoadedAddressableAssetsReleaser releaser(icon->object());
        const char* const address = AddressableResourceAddress::CommonSlotIconAtlas;
        const auto atlas = co_await UISpriteUtil::ChangeAddressAtlasAsync(icon, address, false);
        if (atlas) releaser.AddOrUpdateAssetCount(address, atlas);
        // The sprite can vanish while the atlas loads, so it is tested again before use.
        if (!icon) co_return;
    }
    icon->SetSprite(machine.sprite());
}

}  // namespace Kd521
