/*
 * Compares the addresses that AddressUtility builds with literal strings, without starting a game.
 * The tests fill parameter objects for a slot, an event, a sound or a boss, by setters or from
 * JSON text, and pass them on. The rows mainly vary isAddressable, which switches from a built-in
 * path to the address of a downloadable asset, and the fields that pick a folder.
 */
#include <gtest/gtest.h>

#include "app/remote/AddressUtility.h"

using namespace Kd521;

namespace {

// The long and the short name differ, so a row shows which one went into an address: folders carry
// Dragon, the symbol change ends in drg_symbolchange.
SlotBasicParam Machine(bool isBattleSlot, bool isAddressable) {
    SlotBasicParam basic;
    basic.set_slotName("Dragon");
    basic.set_slotShortName("drg");
    basic.set_isBattleSlot(isBattleSlot);
    basic.set_isAddressable(isAddressable);
    return basic;
}

TEST(Address, LeadsToWhereAMachineKeepsItsArt) {
    StageEventClientConfigParam look;
    look.set_theme("Halloween");
    const struct {
        bool isBattleSlot, isAddressable;
        const char *symbols, *change, *animation;
    } rows[] = {
        {false, false, "Scene/Casino000/Prefab/.prefab", "",
         "Scene/Casino2DDragon/Prefab/Slot/$SYMBOL_NAME$.prefab"},
        {false, true, "SlotAssets/Dragon/SymbolAllAtlas/gm_Dragon_symbolAllAtlas",
         "SlotAssets/Dragon/Effect/drg_symbolchange", "SlotAssets/Dragon/SymbolAnimation/$$_NAME_$$"},
        {true, true, "/Common/Slot/SymbolAllAtlas", "", "Halloween/Common/Slot/SymbolAnimation/$$_NAME_$$"},
    };
    for (const auto& row : rows) {
        const auto basic = Machine(row.isBattleSlot, row.isAddressable);
        // This function and the next are not given the look of the event, so the battle row
        // expects a bare slash before Common where the animation has Halloween.
        EXPECT_EQ(AddressUtility::GetSymbolAllAtlasAddress(basic), row.symbols);
        EXPECT_EQ(AddressUtility::GetSymbolChangeFormAddress(basic), row.change);
        EXPECT_EQ(AddressUtility::GetSymbolAnimationAddress(basic, look), row.animation);
    }
}

TEST(Address, LeadsToBuiltInOrDownloadedArtOfAnEvent) {
    StageEventClientConfigParam look;
    look.set_eventID("E1");
    look.set_theme("Halloween");
    look.set_year("2026");
    look.set_itemAtlas("Pumpkin");
    look.set_bossIconAtlas("Bosses");
    EXPECT_EQ(AddressUtility::GetBossIconAtlasAddress(look),
              "Scene/Casino000/Prefab/Atlas/E1/BossIconAtlas/Bosses.prefab");
    EXPECT_EQ(AddressUtility::GetCurrentEventItemAtlasIconAddress(look),
              "Scene/Casino000/Prefab/Atlas/E1/EventItem/Pumpkin.prefab");
    // From here the theme replaces the event ID. The boss icons take theme and year and drop the
    // name Bosses; the items keep Pumpkin and go without the year.
    look.Add("isAddressable", 1);
    EXPECT_EQ(AddressUtility::GetBossIconAtlasAddress(look),
              "Halloween/2026/BossIconAtlas/HalloweenBossIconAtlas");
    EXPECT_EQ(AddressUtility::GetCurrentEventItemAtlasIconAddress(look),
              "Halloween/Common/ItemAtlas/Pumpkin");
}

TEST(Address, LeadsToASoundOrABoss) {
    // Type 0 leads to BGM and type 1 to SE. An addressable name is cut at its first dot, so
    // lobby.intro.ogg becomes lobby, while a built-in one stays whole.
    const struct {
        const char *row, *address;
    } sounds[] = {
        {"{}", ""},
        {R"({"name": "X", "type": 0, "filename": "lobby.intro.ogg"})", "Sound/BGM/lobby.intro.ogg"},
        {R"({"name": "X", "type": 1, "filename": "lobby.intro.ogg", "isAddressable": true})",
         "Sound/SE/lobby"},
        {R"({"name": "X", "type": 0, "filename": "win.wav", "isAddressable": true, "isEvent": true})",
         "/Common/Sound/BGM/win"},
    };
    for (const auto& sound : sounds) {
        EXPECT_EQ(AddressUtility::GetSoundAddress(SoundParamData(sound.row)), sound.address);
    }

    // Grades 5 and 7 lead to different built-in folders; the addressable row of grade 7 has
    // neither folder nor ending.
    const struct {
        const char *row, *address;
    } bosses[] = {
        {R"({"spriteName": "orc", "grade": 5})", "Scene/Casino2D/Prefab/Atlas/Boss/Boss_orcAtlas.prefab"},
        {R"({"spriteName": "orc", "grade": 7})",
         "Scene/Casino000/Prefab/Atlas/BattleEventCommon/Boss_orcAtlas.prefab"},
        {R"({"spriteName": "orc", "grade": 7, "isAddressable": 1})", "//BossAtlas/Boss_orcAtlas"},
    };
    for (const auto& boss : bosses) {
        EXPECT_EQ(AddressUtility::GetBossAtlasAddress(BossDataParam(boss.row)), boss.address);
    }
}

}  // namespace
