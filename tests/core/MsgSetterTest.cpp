/*
 * Checks how a label gets its text from a message name, parameters and whichever texts are at
 * hand. A Texts object is the current Spanish table for as long as it lives, while the texts that
 * come with the game and the device culture are global and are set by the test itself. The setter
 * remembers its message and parameters, so they may come in any order and the message can be
 * looked up again.
 */
#include "core/MsgSetterForUILabel.h"

#include "core/Culture.h"
#include "core/JsonList.h"
#include "core/MsgText.h"
#include "tests/engine/TestWorld.h"

using namespace Kd521;

namespace {

class Texts : public MsgText {
public:
    Texts() {
        // The table is filled before it becomes current, so no lookup meets it empty.
        CreateDic(0, JsonList<MsgData>(R"([{"name": "MSG_WON", "esp": "$$_NAME_$$ gana $$_NUM_$$"}])"));
        BecomeCurrent();
    }
    ~Texts() override { EndCurrent(); }
    LangType::ID langType() const override { return LangType::ID::MSG_LANG_TYPE_ESP; }
};

class MsgSetter : public TestWorld {
protected:
    Ref<SceneObject> object_ = world_.Create("label");
    Ref<Label> label_ = object_->AddComponent<Label>();
    Ref<MsgSetterForUILabel> setter_ = object_->AddComponent<MsgSetterForUILabel>();
};

TEST_F(MsgSetter, KeepsTheLabelsOwnTextUntilThereIsAMessage) {
    label_->SetText("...");
    setter_->SetNumParams({7});
    Frame();
    EXPECT_EQ(label_->text(), "...");

    const Texts texts;
    // An unknown name leaves the label as it was.
    setter_->SetMessageToUILabel("MSG_UNKNOWN", MsgType::ID::MSG_TYPE_GAME);
    EXPECT_EQ(label_->text(), "...");
    setter_->SetMessageToUILabel("MSG_WON", MsgType::ID::MSG_TYPE_GAME);
    // The number was set before the message and the name comes after it; both are in the text
    // without another frame.
    setter_->SetNameParams({"Ana"});
    EXPECT_EQ(label_->text(), "Ana gana 7");
}

// On a new device the player reads before any table is there.
TEST_F(MsgSetter, ShowsWhatCameWithTheGameUntilATableHasIt) {
    MsgText::SetOwnTexts(JsonList<MsgData>(
        R"([{"name": "MSG_WON", "eng": "You win", "ger": "Gewonnen"}, {"name": "MSG_LOST", "eng": "Lost", "esp": "Nada"}])"));
    SetDeviceCulture("de_DE");
    setter_->SetMessageToUILabel("MSG_WON", MsgType::ID::MSG_TYPE_GAME);
    EXPECT_EQ(label_->text(), "Gewonnen");
    // The entry has no text for either language, so English is shown.
    for (const char* const untranslated : {"zh_CN", "fr_FR"}) {
        SetDeviceCulture(untranslated);
        // Emptied so that the text below must come from the new lookup, which repeats the last
        // message.
        label_->SetText("");
        setter_->SetMessageToUILabel();
        EXPECT_EQ(label_->text(), "You win") << untranslated;
    }

    const Texts texts;
    // The table lacks this name, so the game's own entry is used, in the language of the table.
    setter_->SetMessageToUILabel("MSG_LOST", MsgType::ID::MSG_TYPE_GAME);
    EXPECT_EQ(label_->text(), "Nada");
    setter_->SetMessageToUILabel("MSG_WON", MsgType::ID::MSG_TYPE_GAME);
    // The table goes before the game's own text. No parameters were given to this setter, so the
    // placeholders stay.
    EXPECT_EQ(label_->text(), "$$_NAME_$$ gana $$_NUM_$$");
    // Both settings are global and would reach the tests that follow.
    SetDeviceCulture("");
    MsgText::SetOwnTexts({});
}

}  // namespace
