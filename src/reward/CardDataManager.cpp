/*
 * Builds the path of a card's atlas: the card decides between the addressable and the built-in
 * address, and its atlas name is filled in. Without a manager the path is empty.
 */
#include "reward/CardDataManager.h"

#include "app/remote/AddressableResourceAddress.h"
#include "app/resource/ResourcesAddress.h"
#include "data/MsgManager.h"

namespace Kd521 {

std::string CardDataManager::GetCardAtlasPath(const std::string& cardID) {
    if (!instance()) return {};
    const CardDataParam card = GetCard(cardID);
    const char* address =
        card.isAddressable() ? AddressableResourceAddress::CardAtlas : ResourcesAddress::CardAtlasAddress;
    return MsgManager::ReplaceName(address, card.atlas());
}

}  // namespace Kd521
