// Every screen of the game: its file, under which its resources are found, and the scene that is opened for
// it.
#pragma once

#include "core/EnumUtil.h"

namespace Kd521 {

// Ties each screen's ID to two strings by position: the ID's number is the index into a table of
// files and into a table of scenes. The file is particular to a screen, while many screens share a
// scene, so the scene alone doesn't tell which machine or bonus game is meant. SLOT_FAFNIR_01, for
// example, is number 6 and leads to the file Casino2DFafnir01 and the scene SlotScene. A new
// screen therefore needs a name and an entry in both tables, all at the same position, or the
// screens after it get each other's files and scenes.
class Rododivi_Name_Type : public EnumHolder<Rododivi_Name_Type> {
public:
    // The order is part of the data, since a name's position is its index in both tables. Names of
    // a kind don't form one unbroken range: machines stand at 5 to 43 and again at 65 to 67, bonus
    // games at 44 to 60, at 63 and 64, and at 68, with START_UP and RESTART between them at 61 and
    // 62. A test such as "from the first machine to the last" would thus take in bonus games as
    // well. NONE is 0 and COUNT, the last, is 69; neither is a screen, and both have empty strings
    // in the tables. A name put before COUNT leaves the numbers of the others as they are.
    MEMBER_ENUM(ID, NONE, TITLE, LOBBY, LOBBY_QUEST, LOBBY_EVENT, SLOT_000, SLOT_FAFNIR_01, SLOT_LEVIATHAN_01,
                SLOT_BEHEMOTH_01, SLOT_RIZOZAZ_01, SLOT_TDRAGON_01, SLOT_HUNTER_01, SLOT_TPIRATES_01,
                SLOT_ZIZORIV_01, SLOT_LORDSEA_01, SLOT_LORDSKY_01, SLOT_LORDNETHER_01, SLOT_LORDSUN_01,
                SLOT_TNINJA_01, SLOT_WRUNNERS_01, SLOT_HSTRIKE_01, SLOT_MFOUNTAIN_01, SLOT_ROREVIRIZE_01,
                SLOT_FAFNIR_02, SLOT_LEVIATHAN_02, SLOT_BEHEMOTH_02, SLOT_RIZOZAZ_02, SLOT_TDRAGON_02,
                SLOT_HUNTER_02, SLOT_TPIRATES_02, SLOT_ZIZORIV_02, SLOT_LORDSEA_02, SLOT_LORDSKY_02,
                SLOT_LORDNETHER_02, SLOT_LORDSUN_02, SLOT_TNINJA_02, SLOT_WRUNNERS_02, SLOT_HSTRIKE_02,
                SLOT_MFOUNTAIN_02, SLOT_ROREVIRIZE_02, SLOT_DDESERT_02, SLOT_GFERTILITY_02, SLOT_BEND_02,
                SLOT_ABATTLE_02, BONUS_GAME_SLOT_FAFNIR_01, BONUS_GAME_SLOT_LEVIATHAN_01,
                BONUS_GAME_SLOT_BEHEMOTH_01, BONUS_GAME_SLOT_RIZOZAZ_01, BONUS_GAME_SLOT_TDRAGON_01,
                BONUS_GAME_SLOT_HUNTER_01, BONUS_GAME_SLOT_TPIRATES_01, BONUS_GAME_SLOT_ZIZORIV_01,
                BONUS_GAME_SLOT_LORDSEA_01, BONUS_GAME_SLOT_LORDSKY_01, BONUS_GAME_SLOT_LORDNETHER_01,
                BONUS_GAME_SLOT_LORDSUN_01, BONUS_GAME_SLOT_TNINJA_01, BONUS_GAME_SLOT_WRUNNERS_01,
                BONUS_GAME_SLOT_HSTRIKE_01, BONUS_GAME_SLOT_MFOUNTAIN_01, BONUS_GAME_SLOT_MFOUNTAIN_02,
                START_UP, RESTART, BONUS_GAME_SLOT_RIZOZAZ_02, BONUS_GAME_SLOT_LORDSKY_02, SLOT_PBATTLE_01,
                SLOT_OBATTLE_01, SLOT_HBATTLE_01, BONUS_GAME_SLOT_HBATTLE_01, COUNT)

    static constexpr std::string_view IDX_TO_FILE_TBL[] = {"",
                                                           "Title",
                                                           "CasinoLobby",
                                                           "QuestLobby",
                                                           "EventLobby",
                                                           "Casino000",
                                                           "Casino2DFafnir01",
                                                           "Casino2DLeviathan01",
                                                           "Casino2DBehemoth01",
                                                           "Casino2DRizozaz01",
                                                           "Casino2DTorvaneDragon01",
                                                           "Casino2DHunter01",
                                                           "Casino2DTorvanePirates01",
                                                           "Casino2DZizoRiv01",
                                                           "Casino2DLordSea01",
                                                           "Casino2DLordSky01",
                                                           "Casino2DLordNether01",
                                                           "Casino2DLordSun01",
                                                           "Casino2DTorvaneNinja01",
                                                           "Casino2DViduZazador01",
                                                           "Casino2DZiriZeroda01",
                                                           "Casino2DDeziridaDoroveva01",
                                                           "Casino2DROrevirIze01",
                                                           "Casino2DFafnir02",
                                                           "Casino2DLeviathan02",
                                                           "Casino2DBehemoth02",
                                                           "Casino2DRizozaz02",
                                                           "Casino2DTorvaneDragon02",
                                                           "Casino2DHunter02",
                                                           "Casino2DTorvanePirates02",
                                                           "Casino2DZizoRiv02",
                                                           "Casino2DLordSea02",
                                                           "Casino2DLordSky02",
                                                           "Casino2DLordNether02",
                                                           "Casino2DLordSun02",
                                                           "Casino2DTorvaneNinja02",
                                                           "Casino2DViduZazador02",
                                                           "Casino2DZiriZeroda02",
                                                           "Casino2DDeziridaDoroveva02",
                                                           "Casino2DROrevirIze02",
                                                           "Casino2DDeathDesert02",
                                                           "Casino2DGoddessFertility02",
                                                           "Casino2DBringeroftheEnd02",
                                                           "Casino2DAssassinBattle02",
                                                           "BonusGameFafnir01",
                                                           "BonusGameLeviathan01",
                                                           "BonusGameBehemoth01",
                                                           "BonusGameRizozaz01",
                                                           "BonusGameTorvaneDragon01",
                                                           "BonusGameHunter01",
                                                           "BonusGameTorvanePirates01",
                                                           "BonusGameZizoRiv01",
                                                           "BonusGameLordSea01",
                                                           "BonusGameLordSky01",
                                                           "BonusGameLordNether01",
                                                           "BonusGameLordSun01",
                                                           "BonusGameTorvaneNinja01",
                                                           "BonusGameViduZazador01",
                                                           "BonusGameZiriZeroda01",
                                                           "BonusGameDeziridaDoroveva01",
                                                           "BonusGameDeziridaDoroveva02",
                                                           "StartUp",
                                                           "Restart",
                                                           "BonusGameRizozaz02",
                                                           "BonusGameLordSky02",
                                                           "Casino2DPiratesBattle01",
                                                           "Casino2DOceanBattle01",
                                                           "Casino2DHunterBattle01",
                                                           "BonusGameHunterBattle01",
                                                           ""};

    // All machines share a scene, and so do all bonus games.
    static constexpr std::string_view IDX_TO_SCENE_TBL[] = {
        "",          "Title",     "CasinoLobby", "QuestLobby", "EventLobby", "CasinoGame", "SlotScene",
        "SlotScene", "SlotScene", "SlotScene",   "SlotScene",  "SlotScene",  "SlotScene",  "SlotScene",
        "SlotScene", "SlotScene", "SlotScene",   "SlotScene",  "SlotScene",  "SlotScene",  "SlotScene",
        "SlotScene", "SlotScene", "SlotScene",   "SlotScene",  "SlotScene",  "SlotScene",  "SlotScene",
        "SlotScene", "SlotScene", "SlotScene",   "SlotScene",  "SlotScene",  "SlotScene",  "SlotScene",
        "SlotScene", "SlotScene", "SlotScene",   "SlotScene",  "SlotScene",  "SlotScene",  "SlotScene",
        "SlotScene", "SlotScene", "BonusGame",   "BonusGame",  "BonusGame",  "BonusGame",  "BonusGame",
        "BonusGame", "BonusGame", "BonusGame",   "BonusGame",  "BonusGame",  "BonusGame",  "BonusGame",
        "BonusGame", "BonusGame", "BonusGame",   "BonusGame",  "BonusGame",  "StartUp",    "Restart",
        "BonusGame", "BonusGame", "SlotScene",   "SlotScene",  "SlotScene",  "BonusGame",  ""};

    // Both tables go by position: one entry for each name, COUNT included.
    static_assert(std::size(IDX_TO_FILE_TBL) == static_cast<std::size_t>(ID::COUNT) + 1);
    // With COUNT at 69 each table must have 70 entries, the last one being the empty string for
    // COUNT itself. The checks compare lengths only: a forgotten entry stops the build, but two
    // swapped entries, or one added at the wrong position, still compile and send a screen to
    // another's file or scene. When a name is added in the middle, both tables have to be compared
    // with the list by eye. The scene table is the harder one, as long runs of equal strings hide
    // a shift until the run ends.
    static_assert(std::size(IDX_TO_SCENE_TBL) == static_cast<std::size_t>(ID::COUNT) + 1);
    // The argument is the middle part of the table's name, FILE for IDX_TO_FILE_TBL and SCENE for
    // IDX_TO_SCENE_TBL, so the two have to be renamed together. Going from a string back to an ID
    // makes sense for files only: apart from the empty string, which NONE and COUNT share, each
    // file stands in its table once. In the scene table SlotScene stands 41 times and BonusGame 20
    // times, so either could lead back to many screens. SLOT_000 is the one machine with a scene
    // of its own, CasinoGame.
    ENUM_TABLE(FILE)
    ENUM_TABLE(SCENE)
};

}  // namespace Kd521
