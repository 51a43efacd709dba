#include "data/reward/CardDataManager.h"

#include "data/AddressableResourceAddress.h"
#include "data/MsgManager.h"
#include "data/ResourcesAddress.h"
#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(CardDataManager)

std::string CardDataManager::GetCardAtlasPath(const std::string& cardID) {
    if (!instance()) return {};
    const CardDataParam card = GetCard(cardID);
    const char* address =
        card.isAddressable() ? AddressableResourceAddress::CardAtlas : ResourcesAddress::CardAtlasAddress;
    return MsgManager::ReplaceName(address, card.atlas());
}

}  // namespace Kd521
