/*
 * Opens the settings window, presses the buttons of its rows and looks at the configuration and at
 * the requests that the server gets. Most settings take effect at once, but they are sent together
 * when the window goes, and nothing is sent if nothing was changed. The language waits until the
 * window closes, because its texts have to be loaded again. Rows must be loaded and the scene
 * chosen before Open. The last test takes single select boxes without the window.
 */
#include "config/UIConfigWindow.h"
#include "data/GameDataManager.h"
#include "data/config/ConfigDataManager.h"
#include "data/config/WorkConfig.h"
#include "data/lobby/WorkSceneLobby.h"
#include "tests/ui/dialog/DialogTest.h"

namespace Kd521 {
namespace {

using enum GameRequestCode::ID;
using testing::ElementsAre;
using testing::IsEmpty;

class Config : public DialogTest {
protected:
    Config() {
        // The windows and both languages are there beforehand; the tests switch from English to
        // Spanish.
        Preload({"Config", "WaitForOrder", "SimpleConfirmWindow"});
        LoadMessages({"eng", "esp"});
        Load<GameDataManager>();
        GoTo(Rododivi_Name_Type::ID::LOBBY);
    }
    void LoadRows(const std::string& rows = Shipped("config/configData")) {
        tables["config/configData"] = rows;
        Load<ConfigDataManager>();
    }
    static void GoTo(Rododivi_Name_Type::ID scene) { GlobalValueManager::instance()->set_rododiviID(scene); }
    void Open() {
        UIConfigWindow::CreateUI();
        Frames(12);
    }
    void Close() {
        Tap("CloseButton");
        EXPECT_TRUE(Until([] { return !IsOpen("Config"); }));
    }
    // The reference is unset when the window does not show the row, and tests use that to ask
    // whether it is there. Click needs a row that is shown.
    static ObjectRef Row(const std::string& title) {
        return World::current().Find("MSG_ID_GAME_SETTING_" + title);
    }
    static void Click(const std::string& title, const char* button = "btn") {
        Row(title)->FindBelow(button)->GetComponent<Button>()->Release();
    }
};

TEST_F(Config, SavesWhatHasChanged) {
    LoadRows();
    Open();
    Close();
    // A visit without a change costs no request.
    EXPECT_THAT(Codes(), IsEmpty());

    Open();
    Click("VOLUME", "LButton");
    Click("BGM");
    Click("AUTO_BONUS");
    Click("NOTICE_TRAP_BREAK");
    const auto& config = Work::config();
    EXPECT_EQ(config->masterVolume(), 90);
    EXPECT_FALSE(config->isEnableBGM());
    EXPECT_TRUE(config->isAutoSkipBonusGame);
    Close();
    // Four changes make one request, sent on closing.
    ASSERT_THAT(Codes(), ElementsAre(SAVE_CONFIG));
    const auto saved = calls[0].param.As<UserConfigParam>();
    EXPECT_EQ(saved.masterVolume(), 90);
    EXPECT_FALSE(saved.isBGM());
    EXPECT_FALSE(saved.enableTrapBreakNoticeServerValue());
    EXPECT_EQ(timeScale(), 1);

    Open();
    Click("BGM");
    // The window is destroyed without its close button, and the change must be saved all the same.
    World::current().Find("Config")->Destroy();  // with its scene
    Frames(5);
    ASSERT_THAT(Codes(), ElementsAre(SAVE_CONFIG, SAVE_CONFIG));
    EXPECT_TRUE(calls[1].param.As<UserConfigParam>().isBGM());
}

// The texts are loaded again, and then the lobby.
TEST_F(Config, ChangesTheLanguageWhenItCloses) {
    LoadRows();
    Open();
    Click("LANGUAGE", "RButton");
    EXPECT_TRUE(Work::config()->IsSameLangType(LangType::ID::MSG_LANG_TYPE_ENG));
    Close();
    EXPECT_TRUE(Work::config()->IsSameLangType(LangType::ID::MSG_LANG_TYPE_ESP));
    EXPECT_EQ(MsgManager::GetText("MSG_ID_GAME_SETTING_LANGUAGE"), "Idioma");
}

TEST_F(Config, ChangesTheLanguageAndTheGraphicsAlsoWhenTheServerRefusesThem) {
    LoadRows();
    // Every request is refused. What the player chose is asked for once and then holds on this
    // device regardless.
    script = [](const Call&) { return R"({"error": {"code": 7, "reaction": 4}})"; };
    Open();
    Click("LANGUAGE", "RButton");
    Click("GRAPHIC");
    Close();
    ASSERT_THAT(Codes(), ElementsAre(SAVE_CONFIG));
    const auto asked = calls[0].param.As<UserConfigParam>();
    EXPECT_EQ(asked.lang(), static_cast<std::int32_t>(LangType::ID::MSG_LANG_TYPE_ESP));
    EXPECT_TRUE(asked.graphicLow());
    EXPECT_TRUE(Work::config()->IsSameLangType(LangType::ID::MSG_LANG_TYPE_ESP));
    EXPECT_TRUE(Work::config()->isGraphicLow);
    EXPECT_EQ(MsgManager::GetText("MSG_ID_GAME_SETTING_LANGUAGE"), "Idioma");
}

TEST_F(Config, ShowsTheRowsThatThePlayerCanUse) {
    LoadRows();
    // On a machine some rows are missing, while others are shown but do nothing.
    GoTo(Rododivi_Name_Type::ID::SLOT_FAFNIR_01);
    Open();
    EXPECT_TRUE(Row("SYNCHRONIZE_ACCOUNT") && Row("NOTICE_TITLE"));
    EXPECT_FALSE(Row("SCREEN") || Row("ACTIVE_FRIENDS") || Row("AUTO_STEAL"));
    Click("GRAPHIC");
    Click("LANGUAGE", "RButton");
    Click("CLEAR_JSON_CACHE");
    // No change was noted, and the question that comes before the cache is cleared has not been
    // put.
    EXPECT_FALSE(Work::config()->canSaveConfig);
    EXPECT_FALSE(IsOpen("SimpleConfirmWindow"));
}

TEST_F(Config, ClearsTheCachedTables) {
    LoadRows();
    LocalDataManager::SetJsonTextParam("Json/a", JsonTextParam(R"({"text": "[]"})"));
    Open();
    Click("LANGUAGE", "RButton");
    Click("CLEAR_JSON_CACHE");
    // Answers the confirmation. The window closes with the language changed but not yet saved.
    Press("button");
    EXPECT_FALSE(IsOpen("Config"));
    EXPECT_TRUE(LocalDataManager::GetJsonTextsCache().isEmpty());
    // The game that starts anew asks the server which language it is.
    ASSERT_THAT(Codes(), ElementsAre(SAVE_CONFIG));
    EXPECT_EQ(calls[0].param.As<UserConfigParam>().lang(),
              static_cast<std::int32_t>(LangType::ID::MSG_LANG_TYPE_ESP));
}

TEST_F(Config, SelectBoxesStopAtTheirEndsOrGoRound) {
    const auto box = [](const char* type, const char* limits) {
        return ConfigDataParam(fmt::format(R"({{"name": "CONFIG_ID_VOL", "type": "{}", {}}})", type, limits));
    };
    // From 5 to at most 16 in steps of 5; 20 would be too much. A step of 0 gives an empty list
    // instead of going on for ever.
    EXPECT_THAT(box("SELECTBOX_NUM", R"("param01": "5", "param02": "16", "param03": "5")").GetListNumParam(),
                ElementsAre(5, 10, 15));
    EXPECT_THAT(box("SELECTBOX_NUM", R"("param01": "0", "param02": "9", "param03": "0")").GetListNumParam(),
                IsEmpty());
    // The texts are read up to the first gap: param03 is missing, so param04 is not reached.
    EXPECT_THAT(box("SELECTBOX_STR", R"("param01": "a", "param02": "b", "param04": "c")").GetListStrParam(),
                ElementsAre("a", "b"));

    for (const bool loops : {false, true}) {
        const auto row =
            box("SELECTBOX_STR", fmt::format(R"("param01": "a", "param02": "b", "loop": {})", loops).c_str());
        const ObjectRef object =
            Game::current().templates().Create("Scene/Casino000/Prefab/Message/Config/SelectBox.prefab");
        std::string heard;
        object->GetComponent<UIConfigSelectBox>()->Init(row, "b",
                                                        [&](const std::string& value) { heard += value; });
        for (const char* const button : {"RButton", "LButton", "LButton"})
            object->FindBelow(button)->GetComponent<Button>()->Release();
        // The box starts at b. Without a loop, right stays at b, left goes to a and stays there:
        // baa. With a loop, right goes round to a, left back round to b and then to a: aba. The
        // callback is called even when the value stays the same.
        EXPECT_EQ(heard, loops ? "aba" : "baa");
    }
}

}  // namespace
}  // namespace Kd521
