// What was given on the way into the lobby or at the end of a play, where a window tells of it. A game that
// is closed before has shown nothing: the next start hears of it again, though it is given once.
#pragma once

#include "server/Operation.h"

namespace server {

// To be called for everything that such a window tells of. Kept until the player has seen the lobby.
void KeepUntold(Call& call, std::string_view kind, const JsonValue& record);
// The same at the end of a play. Kept until the client has asked for the next stage.
void KeepUntoldAfterPlay(Call& call, std::string_view kind, const JsonValue& record);
// What an earlier start has missed, the oldest first. Each start hears of it once.
std::vector<JsonValue> TellAgain(Call& call, std::string_view kind);
// Its window is open.
void ForgetUntold(Call& call, std::string_view kind);

}  // namespace server
