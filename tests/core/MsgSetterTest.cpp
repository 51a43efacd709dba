#include "core/MsgSetterForUILabel.h"
#include "tests/engine/TestWorld.h"

using namespace Kd521;

namespace {

class Texts : public MsgText {
public:
    Texts() {
        CreateDic(0, PjSystem::JsonList<MsgData>(R"([{"name": "MSG_WON", "esp": "$$_NAME_$$ gana $$_NUM_$$"}])"));
        BecomeCurrent();
    }
    ~Texts() override { EndCurrent(); }
    LangType::ID langType() const override { return LangType::ID::MSG_LANG_TYPE_ESP; }
};

class MsgSetter : public TestWorld {
protected:
    engine::Ref<SceneObject> object_ = world_.Create("label");
    engine::Ref<Label> label_ = object_->AddComponent<Label>();
    engine::Ref<MsgSetterForUILabel> setter_ = object_->AddComponent<MsgSetterForUILabel>();
};

TEST_F(MsgSetter, KeepsTheLabelsOwnTextUntilThereIsAMessage) {
    label_->SetText("...");
    setter_->SetNumParams({7});
    Frame();
    EXPECT_EQ(label_->text(), "...");

    const Texts texts;
    setter_->SetMessageToUILabel("MSG_UNKNOWN", MsgType::ID::MSG_TYPE_GAME);
    EXPECT_EQ(label_->text(), "...");
    setter_->SetMessageToUILabel("MSG_WON", MsgType::ID::MSG_TYPE_GAME);
    setter_->SetNameParams({"Ana"});
    EXPECT_EQ(label_->text(), "Ana gana 7");
}

}  // namespace
