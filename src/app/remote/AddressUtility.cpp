/*
 * Fills address templates with names from the master data. The methods that have a choice look at
 * the flags of the given machine, boss, event or sound, pick a downloaded or a built-in template,
 * and replace its marks. Some take the event from their caller, others ask for the one that is
 * valid now, so the same template can give another address once the event changes. Nothing is
 * loaded or checked here.
 */
#include "app/remote/AddressUtility.h"

#include "core/SoundNames.h"
#include "data/AddressableResourceAddress.h"
#include "data/AtlasTypeDataManager.h"
#include "data/MsgManager.h"
#include "data/ResourcesAddress.h"
#include "data/Work.h"
#include "data/reward/CardDataManager.h"
#include "data/slot/WorkSlotStageInfo.h"

namespace Kd521 {
namespace {

using Remote = AddressableResourceAddress;
using BuiltIn = ResourcesAddress;
// Replaces one mark that is given by name, for templates that hold several different marks.
constexpr auto Replace = &MsgManager::Replace;

// Stands in where the caller gives no event: for bosses, the symbols of battle slots and event
// sounds.
StageEventClientConfigParam RunningEvent() {
    return StageEventClientConfigDataManager::GetValidStageEventClientConfigParam();
}

}  // namespace

std::string AddressUtility::GetPuzzlePieceAtlasAddress(const std::string& spriteName,
                                                       const std::string& eventID) {
    // The look is taken from the event that the caller names, not from the running one, so the
    // pieces of another event keep their own theme and year.
    const auto look = StageEventClientConfigDataManager::GetStageEventClientConfigParam(eventID);
    return MsgManager::ReplaceName(Remote::EventPuzzlePieceAtlas, look.theme(), look.year(), spriteName);
}

std::string AddressUtility::GetCardAtlasAddress(const std::string& spriteName) {
    // The sprite's name does not go into the address. It leads to the card, and the card names the
    // atlas.
    return MsgManager::ReplaceName(Remote::CardAtlas, CardDataManager::GetCardFromSprite(spriteName).atlas());
}

std::string AddressUtility::GetCommonEventItemIconAtlasAddress() {
    return Remote::CommonEventItemIconAtlas;
}
std::string AddressUtility::GetCommonEventBannerAtlasAddress() {
    return Remote::CommonEventBannerAtlas;
}
std::string AddressUtility::GetCommonSlotIconAtlasAddress() {
    return Remote::CommonSlotIconAtlas;
}

std::string AddressUtility::GetEventWeaponsAddress(const StageEventClientConfigParam& configParam) {
    return MsgManager::ReplaceName(Remote::EventWeapons, configParam.theme());
}

std::string AddressUtility::GetSymbolChangeFormAddress(const SlotBasicParam& basic) {
    // An empty result tells the caller that there is no such animation to load.
    if (!basic.isAddressable() || basic.isBattleSlot()) return {};
    // The template has two marks of its own, so the long name and the short name are filled in one
    // after the other.
    const std::string address = Replace(Remote::NormalSlotSymbolChange, "$$_SLOT_$$", basic.slotName());
    return Replace(address, "$$_SHORT_$$", basic.slotShortName());
}

std::string AddressUtility::GetBossIconAtlasAddress(const StageEventClientConfigParam& configParam) {
    if (!configParam.isAddressable()) {
        return MsgManager::ReplaceName(BuiltIn::BossIconAtlas, configParam.eventID(),
                                       configParam.bossIconAtlas());
    }
    // The theme is passed twice, before and after the year, because the values are given in the
    // order of the template's places.
    return MsgManager::ReplaceName(Remote::EventBossIconAtlas, configParam.theme(), configParam.year(),
                                   configParam.theme());
}

std::string AddressUtility::GetCurrentEventItemAtlasIconAddress(
    const StageEventClientConfigParam& configParam) {
    if (!configParam.isAddressable()) {
        return MsgManager::ReplaceName(BuiltIn::ItemIconAtlas, configParam.eventID(),
                                       configParam.itemAtlas());
    }
    // Unlike the boss icons, these take no year: the theme and the atlas name are enough.
    return MsgManager::ReplaceName(Remote::CurrentEventItemIconAtlas, configParam.theme(),
                                   configParam.itemAtlas());
}

std::string AddressUtility::GetBossAtlasAddress(const BossDataParam& bossParam) {
    if (bossParam.isAddressable()) {
        // The boss is taken to belong to the running event, whose theme and year lead to its
        // atlas.
        const auto look = RunningEvent();
        return MsgManager::ReplaceName(Remote::EventBossAtlas, look.theme(), look.year(),
                                       bossParam.spriteName());
    }
    // Built-in bosses of these three grades have a common place that does not depend on the
    // machine. The other grades are looked up under the machine that is being played.
    switch (bossParam.GetGradeType()) {
        case BossGradeType::ID::RARE:
        case BossGradeType::ID::TARGET:
        case BossGradeType::ID::TRAP:
            return MsgManager::ReplaceName(BuiltIn::CommonBossPathBase, bossParam.spriteName());
        default:
            break;
    }
    const auto& play = Work::slotStageInfo();
    // Outside a stage there is no machine, and the slot name is then filled with an empty text.
    const SlotBasicParam machine = play ? play->machine().basic() : nullptr;
    return MsgManager::ReplaceName(BuiltIn::BossPathBase, machine ? machine.slotName() : "",
                                   bossParam.spriteName());
}

std::string AddressUtility::GetSymbolAllAtlasAddress(const SlotBasicParam& basic) {
    const std::string file = AtlasTypeDataManager::GetAtlasTypeParam(basic.symbolAtlas()).file();
    // The battle slot is tested first, so it gets the event's atlas whatever its own isAddressable
    // says. Swapping the two tests would send an addressable battle slot to the atlas of a normal
    // one.
    if (basic.isBattleSlot()) {
        const std::string address =
            Replace(Remote::EventSymbolAllAtlas, "$$_THEME_$$", RunningEvent().theme());
        // The theme has been filled in by its own mark before, so the file is the one name left to
        // give.
        return MsgManager::ReplaceName(address, file);
    }
    if (basic.isAddressable()) return MsgManager::ReplaceName(Remote::NormalSymbolAllAtlas, basic.slotName());
    return MsgManager::ReplaceName(BuiltIn::SymbolAllAtlas, file);
}

std::string AddressUtility::GetSymbolAnimationAddress(const SlotBasicParam& basic,
                                                      const StageEventClientConfigParam& configParam) {
    // Here the theme comes from the caller's event, whereas GetSymbolAllAtlasAddress asks for the
    // running one.
    if (basic.isBattleSlot())
        return Replace(Remote::EventSymbolAnimation, "$$_THEME_$$", configParam.theme());
    if (basic.isAddressable()) return Replace(Remote::NormalSymbolAnimation, "$$_SLOT_$$", basic.slotName());
    // The slot name follows "Casino2D" directly: "Abc" gives
    // "Scene/Casino2DAbc/Prefab/Slot/$SYMBOL_NAME$.prefab".
    return Replace("Scene/Casino2D$PATH$/Prefab/Slot/$SYMBOL_NAME$.prefab", "$PATH$", basic.slotName());
}

std::string AddressUtility::GetSoundAddress(const SoundParamData& sound) {
    // A null sound or a built-in one is answered with its url as it stands, before a template is
    // chosen.
    if (sound.IsNull() || !sound.isAddressable()) return sound.url();
    const std::string_view kind = sound.isBGM() ? BGMName::BGM : SEName::SE;
    const std::string name = sound.GetFileNameWithoutExtension();
    if (!sound.isEvent()) return MsgManager::ReplaceName(Remote::NormalSound, kind, name);
    return MsgManager::ReplaceName(Remote::EventSound, RunningEvent().theme(), kind, name);
}

}  // namespace Kd521
