/*
 * Puts an event's own look on the battle's sprites, and a machine's look on its reels. DressAsync
 * loads two sheets in turn, first the weapon's, then the items'; each can fail alone, and what
 * fails keeps the look it had. Dress gets a sheet that is already loaded and waits for nothing.
 */
#include "battle/UIBattleDress.h"

#include "app/remote/AddressUtility.h"
#include "app/remote/AddressableAssetsLoader.h"
#include "data/event/StageEventClientConfigDataManager.h"
#include "engine/FieldReader.h"
#include "engine/art/Atlas.h"

namespace Kd521 {

REGISTER_COMPONENT(UIBattleWeapons)
REGISTER_COMPONENT(UIBattleReels)

Task<void> UIBattleWeapons::DressAsync() {
    const auto look = StageEventClientConfigDataManager::GetValidStageEventClientConfigParam();
    if (!look.isAddressable()) co_return;
    const auto weapons = co_await AddressableAssetsLoader::LoadForAsync<Atlas>(
        &object(), AddressUtility::GetEventWeaponsAddress(look));
    if (weapons && weapon_ && !weapons->sprites().empty()) {
        weapon_->SetAtlas(weapons);
        weapon_->SetSprite(weapons->sprites().front().name);
    }
    // The object can go while the first sheet loads, and the next load asks for object().
    if (!alive()) co_return;
    const auto items = co_await AddressableAssetsLoader::LoadForAsync<Atlas>(
        &object(), AddressUtility::GetCurrentEventItemAtlasIconAddress(look));
    if (!items) co_return;
    for (const auto& item : items_) {
        if (!item) continue;
        item->SetAtlas(items);
        item->SetSprite(look.itemSprite());
    }
}

void UIBattleReels::Dress(const Ref<Atlas>& symbols, const std::string& machine) {
    const auto dress = [&](const Ref<Sprite>& sprite, const std::string& name) {
        // Looked up before anything is set: a sheet without the name leaves both atlas and sprite
        // as they were.
        if (!sprite || !symbols || !symbols->Find(name)) return;
        sprite->SetAtlas(symbols);
        sprite->SetSprite(name);
    };
    dress(ground_, machine + "_ground");
    dress(frame_, machine + "_frame");
}

}  // namespace Kd521
