// What an event is called in the player's language.
#pragma once

#include <string>

#include "data/MsgManager.h"

namespace Kd521 {

// Events come with a title of their own, which is shown where there is no message for them.
inline std::string EventTitle(const std::string& eventID, const std::string& otherwise) {
    return MsgManager::SafeGetText("MSG_ID_GAME_EVENT_NAME_" + eventID, otherwise);
}

}  // namespace Kd521
