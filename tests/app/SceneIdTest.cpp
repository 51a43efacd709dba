/*
 * Checks the tables that tie a scene's id to its name, file and scene, the lookups in both
 * directions, and the questions about a scene's kind. The first test walks all indices and derives
 * what the tables must agree on from the names themselves; the others compare single cases.
 */
#include <gtest/gtest.h>

#include "app/scene/SceneUtil.h"

using Kd521::Rododivi_Name_Type;
using Kd521::SceneUtil;
using ID = Rododivi_Name_Type::ID;

// The three tables are written side by side; a slip in one of them would send a player to another machine.
TEST(SceneId, TablesAgree) {
    std::map<std::string, std::string> words;  // of each machine's key, such as "Torvane Dragon" of TDRAGON
    for (std::int32_t i = 0; i <= static_cast<std::int32_t>(ID::COUNT); ++i) {
        const std::string name(Rododivi_Name_Type::IDX_TO_NAME(i));
        const std::string file(Rododivi_Name_Type::IDX_TO_FILE(i));
        const std::string_view scene = Rododivi_Name_Type::IDX_TO_SCENE(i);
        const bool isBonusGame = name.starts_with("BONUS_GAME_");
        // Where the machine's key begins: after SLOT_ (5 letters) or after BONUS_GAME_SLOT_ (16).
        const std::size_t begin = isBonusGame ? 16 : 5;
        // A machine needs at least one letter of key and three for the number, such as _01.
        // SLOT_000 has 8 letters, less than 5 + 4, and so is treated with the scenes that are no
        // machines.
        if (name.size() < begin + 4 || !name.substr(begin - 5).starts_with("SLOT_")) {
            EXPECT_EQ(scene, name == "SLOT_000" ? "CasinoGame" : std::string_view(file)) << name;
            continue;
        }
        const std::string prefix = isBonusGame ? "BonusGame" : "Casino2D";
        // SLOT_BEND_02 gives the key BEND, and Casino2DBringeroftheEnd02 the word BringeroftheEnd.
        const std::string key = name.substr(begin, name.size() - begin - 3);
        const std::string word = file.substr(prefix.size(), file.size() - prefix.size() - 2);
        EXPECT_TRUE(file.starts_with(prefix) && file.substr(file.size() - 2) == name.substr(name.size() - 2))
            << name;
        // The first entry of a key stores its word and later ones get the stored word back, so all
        // numbers and bonus games of a machine must share it.
        EXPECT_EQ(words.try_emplace(key, word).first->second, word) << name;
        EXPECT_EQ(scene, isBonusGame ? "BonusGame" : "SlotScene") << name;
    }
    EXPECT_EQ(words.size(), 24U);
    // Comes after the count, because the brackets would add a missing key.
    EXPECT_EQ(words["WRUNNERS"], "ViduZazador");
}

TEST(SceneId, IsFoundByAnyOfItsTexts) {
    EXPECT_EQ(Rododivi_Name_Type::NAME_TO_ID("SLOT_000"), ID::SLOT_000);
    EXPECT_EQ(Rododivi_Name_Type::NAME_TO_ID("slot_000"), ID::NONE);
    EXPECT_EQ(Rododivi_Name_Type::FILE_TO_ID("Casino2DBringeroftheEnd02"), ID::SLOT_BEND_02);
    EXPECT_EQ(Rododivi_Name_Type::FILE_TO_ID(""), ID::NONE);
    // Many machines share this scene, so the way back from it yields just one of them.
    EXPECT_EQ(Rododivi_Name_Type::SCENE_TO_ID("SlotScene"), ID::SLOT_FAFNIR_01);
    EXPECT_EQ(Rododivi_Name_Type::SCENE_TO_NAME("CasinoGame"), "SLOT_000");
    EXPECT_EQ(Rododivi_Name_Type::IDX_TO_ID(-1), ID::NONE);
    // An id outside the table turns into its number.
    EXPECT_EQ(Rododivi_Name_Type::ID_TO_NAME(static_cast<ID>(99)), "99");
    EXPECT_EQ(static_cast<std::int32_t>(ID::BONUS_GAME_SLOT_MFOUNTAIN_02), 60);
}

TEST(SceneId, TellsItsKind) {
    const struct {
        ID id;
        bool isSlot, isLobby, isBonusGame;
    } rows[] = {
        {ID::SLOT_000, false, false, false},
        {ID::SLOT_ABATTLE_02, true, false, false},
        {ID::LOBBY_QUEST, false, true, false},
        {ID::BONUS_GAME_SLOT_MFOUNTAIN_02, false, false, true},
    };
    // The number of the id is printed on failure to show which row is wrong. The header belongs to
    // slots and lobbies, not to bonus games or SLOT_000.
    for (const auto& row : rows) {
        EXPECT_EQ(SceneUtil::IsSlotScene(row.id), row.isSlot) << static_cast<std::int32_t>(row.id);
        EXPECT_EQ(SceneUtil::IsLobbyScene(row.id), row.isLobby) << static_cast<std::int32_t>(row.id);
        EXPECT_EQ(SceneUtil::IsBonusGameScene(row.id), row.isBonusGame) << static_cast<std::int32_t>(row.id);
        EXPECT_EQ(SceneUtil::IsHeaderNeeded(row.id), row.isSlot || row.isLobby)
            << static_cast<std::int32_t>(row.id);
    }
}
