// Puts a message into the label of its object, with its placeholders filled.
#pragma once

#include "core/LangType.h"
#include "core/SceneObjectBase.h"
#include "engine/ui/Label.h"

namespace Kd521 {

class MsgSetterForUILabel : public SceneObjectBase {
public:
    // While there is no such message, the label keeps its own text.
    void SetMessageToUILabel();
    void SetMessageToUILabel(std::string msgID, MsgType::ID msgType);

    void SetNumParams(std::vector<std::int32_t> numbers);
    void SetNameParams(std::vector<std::string> names);

    // Whether the template's own text in the player's language, if it has one, is shown instead of the
    // message.
    void EnableDirectInput(bool enable) { enableDirectInput_ = enable; }
    bool IsDirectInputEnabled() const { return enableDirectInput_; }

protected:
    void OnCreate() override;
    void OnStart() override { SetMessageToUILabel(); }
    // An animator can name another message.
    void OnFieldsWritten() override {
        if (uiLabel_) SetMessageToUILabel();
    }

    // What the label is to show.
    virtual void SetMessage(const std::string& text);

private:
    std::string TypedText() const;

    std::string msgID_;
    MsgType::ID msgType_ = MsgType::ID::MSG_TYPE_GAME;
    bool enableDirectInput_ = false;
    std::string engMsg_, espMsg_, freMsg_, gerMsg_, itaMsg_, prtMsg_, rusMsg_, dutMsg_, hinMsg_, indMsg_,
        dnkMsg_, finMsg_, norMsg_, sweMsg_;
    std::vector<std::int32_t> numParams_;
    std::vector<std::string> nameParams_;
    Ref<Label> uiLabel_;

    TEMPLATE_FIELDS(MsgSetterForUILabel, msgID_, msgType_, enableDirectInput_, engMsg_, espMsg_, freMsg_,
                    gerMsg_, itaMsg_, prtMsg_, rusMsg_, dutMsg_, hinMsg_, indMsg_, dnkMsg_, finMsg_, norMsg_,
                    sweMsg_, numParams_, nameParams_)
};

}  // namespace Kd521
