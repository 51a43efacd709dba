// Ranks, flags, sounds, texts, and what a scene loads.
#include "data/AtlasTypeDataManager.h"
#include "data/MsgManager.h"
#include "data/PreloadDataManager.h"
#include "data/SoundDataManager.h"
#include "data/config/WorkConfig.h"
#include "data/lobby/WorkSceneLobby.h"
#include "data/player/FlagDataManager.h"
#include "data/player/RankDataManager.h"
#include "data/player/WorkFlag.h"
#include "tests/data/DataTest.h"

namespace Kd521 {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class SystemTable : public DataTest {};

TEST_F(SystemTable, RanksGoByTheirThresholds) {
    // Rank 1 is the highest known before the table arrives.
    EXPECT_EQ(RankDataManager::GetRankMax(), 1);
    tables["player/rankTable"] =
        R"([{"rank": 1, "exp": 0}, {"rank": 2, "exp": 100}, {"rank": 3, "exp": 300}])";
    Load<RankDataManager>();
    // A threshold belongs to the rank it opens: 99 is still rank 1 and 100 is rank 2. Values below
    // the first threshold stay at rank 1, and those beyond the last stay at rank 3.
    const struct {
        std::int64_t exp;
        int rank;
    } rows[] = {{-1, 1}, {0, 1}, {99, 1}, {100, 2}, {299, 2}, {300, 3}, {9999, 3}};
    for (const auto& row : rows) EXPECT_EQ(RankDataManager::GetRank(row.exp), row.rank) << row.exp;
    EXPECT_EQ(RankDataManager::GetRankNeedExp(0), 0);
    // A rank past the table needs as much as the last one, 300, whereas its record, asked for
    // below, is empty.
    EXPECT_EQ(RankDataManager::GetRankNeedExp(9), 300);
    EXPECT_TRUE(RankDataManager::GetRankParam(9).IsNull());
}

TEST_F(SystemTable, SoundsKnowTheirScenes) {
    // The second SE_B must not replace the first, and a scene column set to false counts like a
    // missing one.
    tables["Sound/SoundParam"] = R"([
        {"name": "SE_B", "type": 1, "vol": 80, "filename": "b.x.ogg", "scnCasinoLobby": true, "scnTitle": false, "scn": true},
        {"name": "BGM_A", "type": 0, "filename": "a.ogg", "scnCasinoLobby": true},
        {"name": "SE_B", "type": 0, "filename": "second.ogg"}])";
    Load<SoundDataManager>();
    const SoundParamData sound = SoundDataManager::GetSoundParam("SE_B");
    // The table has volumes in percent, so 80 becomes 0.8.
    EXPECT_FLOAT_EQ(sound.volume(), 0.8F);
    // The name is cut at the first dot, not the last.
    EXPECT_EQ(sound.GetFileNameWithoutExtension(), "b");
    // Type 0 lies in the BGM folder and type 1 in SE. The music comes first here although its row
    // stands second.
    EXPECT_THAT(SoundDataManager::CreateSceneFileList("CasinoLobby"),
                ElementsAre("Sound/BGM/a.ogg", "Sound/SE/b.x.ogg"));
    EXPECT_THAT(SoundDataManager::CreateSceneFileList("Title"), IsEmpty());
    EXPECT_EQ(SoundDataManager::GetSoundParam("SE_C").url(), "");
}

TEST_F(SystemTable, ScenesLoadTheirAtlases) {
    tables["preload/preloadAtlasData"] =
        R"([{"name": "A", "sceneType": "LOBBY"}, {"name": "B", "sceneType": "TITLE"}])";
    // A row with an empty name continues the list above it. "Goes" thus belongs to A, while "Lost
    // too" follows a list for the unknown X and is dropped with it.
    tables["preload/preloadAtlasListData"] = R"([
        {"name": "1", "paramID": "A", "fileName": "Stays", "isNeverUnload": true}, {"name": "", "fileName": "Goes"},
        {"name": "2", "paramID": "X", "fileName": "Lost"}, {"name": "", "fileName": "Lost too"}])";
    Load<PreloadDataManager>();
    EXPECT_THAT(PreloadDataManager::GetPreloadAtlas("CasinoLobby", false), ElementsAre("Stays", "Goes"));
    // The flag leaves out the atlases marked as never unloaded.
    EXPECT_THAT(PreloadDataManager::GetPreloadAtlas("CasinoLobby", true), ElementsAre("Goes"));
    EXPECT_THAT(PreloadDataManager::GetPreloadAtlas("Title", false), IsEmpty());
}

TEST_F(SystemTable, ScenesHoldBackPathsUnderConditions) {
    // A named row opens a block, and the unnamed rows below it are its lists; a list id on the
    // opening row is not read. The first row has no block above it and is dropped. An empty scene
    // name fits every scene, and a second block named LOBBY adds nothing.
    tables["preload/manualLoadParam"] = R"([
        {"name": "", "pathListID": "NOBODY'S"},
        {"name": "EVERY", "sceneName": "", "pathListID": "NOT READ"}, {"name": "", "pathListID": "ALWAYS"},
        {"name": "LOBBY", "sceneName": "CasinoLobby"}, {"name": "", "pathListID": "IN_SUB"}, {"name": "", "pathListID": "NEVER"},
        {"name": "", "pathListID": "ONCE_SEEN"}, {"name": "LOBBY"}, {"name": "", "pathListID": "OF THE SECOND"}])";
    // Here a row with a list id opens a list and states its condition, and the paths follow in the
    // rows below, so a path on the opening row is not read. A condition of an unknown type yields
    // no paths.
    tables["preload/manualLoadPathListParam"] = R"([
        {"pathListID": "ALWAYS", "condType": "DEFAULT", "path": "not read"}, {"path": "a1"}, {"path": "a2"},
        {"pathListID": "IN_SUB", "condType": "SUB_SCENE_NAME", "condParam": "Sub"}, {"path": "s"},
        {"pathListID": "ONCE_SEEN", "condType": "USER_FLAG", "condParam": "USER_FLAG_TUT_SLOT"}, {"path": "f"},
        {"pathListID": "NEVER", "condType": "NO SUCH"}, {"path": "n"}])";
    // The flag table has to be loaded as well, since it gives the flag its bit.
    tables["flag/userFlagParam"] = R"([{"name": "USER_FLAG_TUT_SLOT", "bit": 9}])";
    Load<FlagDataManager>();
    Load<PreloadDataManager>();
    const auto paths = [] { return PreloadDataManager::GetManualLoadPathList("CasinoLobby"); };
    // The list is worked out anew at each call. "s" is listed as long as the last scene is not
    // "Sub", and "f" once the flag is set, so the two changes below swap one for the other.
    EXPECT_THAT(paths(), ElementsAre("a1", "a2", "s"));
    Work::lobby()->set_lastSceneName("Sub");
    Work::flag()->SetFlagOnlyClient(UserFlagID::ID::USER_FLAG_TUT_SLOT, true);
    EXPECT_THAT(paths(), ElementsAre("a1", "a2", "f"));
    // Title has no block of its own and gets just the lists of the block for every scene.
    EXPECT_THAT(PreloadDataManager::GetManualLoadPathList("Title"), ElementsAre("a1", "a2"));
    EXPECT_THAT(PreloadDataManager::GetManualLoadPathList("CasinoLobby", {"ALWAYS", "ONCE_SEEN"}),
                ElementsAre("f"));
}

TEST_F(SystemTable, AtlasTypesCanBeAskedForOnceMore) {
    // An empty table still loads to its end, but counts as missing, which is what the second
    // request is for.
    tables["atlas/atlasType"] = "[]";
    Load<AtlasTypeDataManager>();
    EXPECT_TRUE(AtlasTypeDataManager::IsMissingLoadJson());
    // The script answers that request in place of the server, and has to be set before the call
    // below.
    script = [](const Call& call) {
        EXPECT_FALSE(call.param.Get<bool>("isText"));
        return R"({"result": {"data": [{"name": "SYMBOL", "file": "SymbolAtlas"}]}})";
    };
    AtlasTypeDataManager::RecreateDicWithAPIAsync();
    // The answer comes in later frames, so the dictionary is not filled when the call returns.
    EXPECT_TRUE(Until([] { return !AtlasTypeDataManager::IsMissingLoadJson(); }));
    EXPECT_EQ(AtlasTypeDataManager::GetAtlasTypeParam("SYMBOL").file(), "SymbolAtlas");
}

TEST_F(SystemTable, TextsFollowTheLanguage) {
    using enum LangType::ID;
    const auto text = [](const char* id) { return MsgManager::GetText(id); };
    // Seven tables in three languages: each file has to exist, if only as an empty list, for a
    // language to finish loading.
    for (const char* const table : {"game", "feed", "item", "shop", "tutorial", "mission", "card"}) {
        for (const char* const language : {"eng", "esp", "fre"}) {
            tables[fmt::format("Message/MessageData_{}_{}", table, language)] = "[]";
        }
    }
    tables["Message/MessageData_game_eng"] = R"([{"name": "OK", "eng": "OK"}, {"name": "NEW", "eng": "New"},
                                                 {"name": "LOGO", "eng": "Logo", "onlyEng": true}])";
    tables["Message/MessageData_game_esp"] =
        R"([{"name": "OK", "esp": "Vale"}, {"name": "LOGO", "esp": "Logotipo"}])";
    tables["Message/MessageData_game_fre"] = R"([{"name": "OK", "fre": "D'accord"}])";

    // Japanese has no files here, and the texts come out in English.
    Work::config()->set_langType(MSG_LANG_TYPE_JPN);
    Load<MsgManager>();
    EXPECT_EQ(text("OK"), "OK");
    // The index and the seven English files.
    EXPECT_EQ(downloads.size(), 8u);  // nobody needs a second language behind English

    Work::config()->set_langType(MSG_LANG_TYPE_ESP);
    MsgManager::ReloadDic();
    // Between the reload and its end the old texts are already gone, so a caller has to wait for
    // IsComplete().
    EXPECT_EQ(text("OK"), "");
    EXPECT_TRUE(Until([] { return MsgManager::IsComplete(); }));
    EXPECT_EQ(text("OK"), "Vale");
    // A message marked onlyEng keeps its English text even where the other language has one.
    EXPECT_EQ(text("LOGO"), "Logo");
    EXPECT_EQ(text("NEW"), "");  // a language file has every message, or the text is missing
    // Seven Spanish files on top of the eight; neither the index nor English is fetched again.
    EXPECT_EQ(downloads.size(), 15u);

    Work::config()->set_langType(MSG_LANG_TYPE_FRE);
    MsgManager::ReloadDic();
    EXPECT_TRUE(Until([] { return MsgManager::IsComplete(); }));
    EXPECT_EQ(text("OK"), "D'accord");
    // Changing from Spanish to French removes the stored Spanish files, while the English ones
    // stay on the device.
    EXPECT_TRUE(LocalDataManager::GetJsonTextParam("Json/Message/MessageData_game_esp").isEmpty());
    EXPECT_FALSE(LocalDataManager::GetJsonTextParam("Json/Message/MessageData_game_eng").isEmpty());
}

}  // namespace
}  // namespace Kd521
