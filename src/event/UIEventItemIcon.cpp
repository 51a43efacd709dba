/*
 * Replaces template sprites with pictures of the current stage event, taken from its client
 * config. At start the item icons collect their sprites and look for an event; setting the config
 * then leads to SetClientConfigContent, which picks the atlas and loads it. Loads run as
 * coroutines, so an item icon can be destroyed or given another config before its atlas arrives,
 * and ShowAsync checks for both. Boss icons change only the atlas and keep their sprite names. The
 * last class hides its object outside the event's item and boss missions.
 */
#include "event/UIEventItemIcon.h"

#include "app/remote/AddressUtility.h"
#include "app/remote/AddressableAssetsLoader.h"
#include "app/scene/SceneTransitionManager.h"
#include "core/Collections.h"
#include "data/Work.h"
#include "data/lobby/WorkSceneLobby.h"
#include "data/slot/WorkSlot.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "engine/FieldReader.h"
#include "engine/art/Atlas.h"
#include "ui/widget/pictures/UISpriteUtil.h"

namespace Kd521 {

REGISTER_COMPONENT(AbstractUIEventItemIcon)
REGISTER_COMPONENT(UIEventItemIcon)
REGISTER_COMPONENT(UIEventItemIcons)
REGISTER_COMPONENT(UIEventBossIcons)
REGISTER_COMPONENT(DieIfNotRelatedEventItemMission)

// ---- Items

void AbstractUIEventItemIcon::OnStart() {
    ResetIcon();
    if (!icons_.empty()) InitClientConfig();
}

void AbstractUIEventItemIcon::InitClientConfig() {
    // A config that was set from elsewhere before the start is kept, not replaced by that of the
    // current event.
    if (clientConfigParam_ || !Work::stageEvent()) return;
    const StageEventParam event = Work::stageEvent()->GetValidParam(eventTermType_);
    if (event.isEmpty()) return;
    const bool isAtMachine = SceneTransitionManager::IsSlotScene();
    if (isAtMachine && !Work::slotStageInfo()->machine().basic().isBattleSlot()) return;
    SetClientConfig(StageEventClientConfigDataManager::GetStageEventClientConfigParam(event.eventID()));
}

void AbstractUIEventItemIcon::SetClientConfigContent() {
    // The config may be set before OnStart has collected the sprites, so they are looked up here
    // if need be.
    if (icons_.empty()) ResetIcon();
    useSmallIconAtlas_ ? SetSmallEventItemIcon() : SetEventItemIcon();
}

void AbstractUIEventItemIcon::SetEventItemIcon() {
    if (!clientConfigParam_.isAddressable()) return;  // the template has the right icon
    ShowAsync(AddressUtility::GetCurrentEventItemAtlasIconAddress(clientConfigParam_),
              clientConfigParam_.itemSprite());
}
void AbstractUIEventItemIcon::SetSmallEventItemIcon() {
    ShowAsync(AddressUtility::GetCommonEventItemIconAtlasAddress(), clientConfigParam_.iconSprite());
}

// The picture of the template is that of no event: it is seen only when the right one cannot be had.
Task<void> AbstractUIEventItemIcon::ShowAsync(std::string address, std::string spriteName) {
    // Each call takes the next number. If load 2 begins while load 1 waits, load 1 finds load_ at
    // 2 when it resumes and leaves the sprites to load 2.
    const std::int32_t load = ++load_;
    // The coroutine works on its own copy of the list, since ResetIcon may refill icons_ during
    // the wait. Single sprites may vanish meanwhile, hence the check of each one in show.
    const Sprites icons(icons_.begin(), icons_.end());
    const auto show = [icons](bool isShown) {
        for (const auto& icon : icons) {
            if (icon) icon->SetEnabled(isShown);
        }
    };
    show(false);
    const auto atlas = co_await UISpriteUtil::GetAddressableAtlasAsync(address);
    // The sprites come back before the atlas is checked, so a failed load shows the template's
    // picture rather than nothing. An outdated load leaves them hidden for the newer one.
    if (alive() && load == load_) show(true);
    if (!atlas) co_return;
    if (!alive() || load != load_) {
        // An outdated load has still obtained its atlas and must give it back, because it never
        // reaches the releaser below.
        AddressableAssetsUnloader::ReleaseAsset(atlas);
        co_return;
    }
    LoadedAddressableAssetsReleaser(object()).AddOrUpdateAssetCount(address, atlas);
    UISpriteUtil::ChangeAtlases(icons, atlas, false);
    UISpriteUtil::ChangeSprites(icons, spriteName, UISpriteUtil::CHG_ATLAS_SPRITE_MODE::NOP);
}

void UIEventItemIcon::ResetIcon() {
    icons_.clear();
    if (const auto icon = GetComponent<Sprite>()) icons_.push_back(icon);
}
void UIEventItemIcons::ResetIcon() {
    icons_ = object().GetComponentsInChildren<Sprite>(true);
}

// ---- Bosses

void UIEventBossIcons::OnStart() {
    if (clientConfigParam_ || !Work::stageEvent() || !GetComponentInChildren<Sprite>(true)) return;
    SetClientConfig(StageEventClientConfigDataManager::GetValidStageEventClientConfigParam());
}

void UIEventBossIcons::SetClientConfigContent() {
    const std::string address = AddressUtility::GetBossIconAtlasAddress(clientConfigParam_);
    // An addressable atlas has to be loaded first; any other is passed on by its address at once.
    if (clientConfigParam_.isAddressable())
        ShowAsync(address);
    else
        UISpriteUtil::ChangeAtlases(object().GetComponentsInChildren<Sprite>(true), address, false);
}

Task<void> UIEventBossIcons::ShowAsync(std::string address) {
    const auto atlas = co_await AddressableAssetsLoader::LoadForAsync<Atlas>(&object(), address);
    // The sprites are collected after the wait, so those added in the meantime are changed too. If
    // the load fails, they keep the template's atlas.
    if (atlas) UISpriteUtil::ChangeAtlases(object().GetComponentsInChildren<Sprite>(true), atlas, false);
}

// ---- Decorations

void DieIfNotRelatedEventItemMission::FrameUpdate() {
    // Until the slot has its handler nothing is decided, and the object stays as it is.
    if (!Work::slot() || !Work::slot()->HasSlotHandler()) return;
    const auto& stage = Work::slotStageInfo();
    object().SetActive(Work::lobby()->isEventMap() &&
                       (stage->IsDestroyBossMission() || stage->IsItemSymbolCollectMission()));
}

}  // namespace Kd521
