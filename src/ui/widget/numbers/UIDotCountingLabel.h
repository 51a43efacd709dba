// Not used by the game so far. A message with dots that come one after another, for texts that ask the player
// to wait.
#pragma once

#include "core/LangType.h"
#include "core/SceneObjectBase.h"
#include "engine/Fields.h"

namespace Kd521 {

class UIDotCountingLabel : public SceneObjectBase {
public:
    // The text is looked up once, when the first dots come.
    void set_messageID(std::string id) { messageID_ = std::move(id); }

    // Starts as soon as there is a message. After the label was hidden, the dots go on where they were.
    void StartDotCount();
    void UpdateDotCount() { StartDotCount(); }

protected:
    void OnCreate() override { enumerator_ = CountDots(); }
    void OnActivate() override { UpdateDotCount(); }
    void FrameUpdate() override { StartDotCount(); }

private:
    Routine CountDots();

    std::string messageID_;
    MsgType::ID messageType_ = MsgType::ID::MSG_TYPE_GAME;
    Routine enumerator_;
    RoutineHandle coroutine_;

    TEMPLATE_FIELDS(UIDotCountingLabel, messageID_, messageType_)
};

}  // namespace Kd521
