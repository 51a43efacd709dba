// What was given on the way into the lobby or at the end of a play, where a window tells of it. A game that
// is closed before has shown nothing: the next start hears of it again, though it is given once.
#pragma once

#include "server/Operation.h"

namespace server {

// Keeps what such a window is to tell, until the player has seen the lobby.
void KeepUntold(Call& call, std::string_view kind, const JsonValue& record);
// Keeps what a window is to tell at the end of a play, until the client has asked for the next stage.
void KeepUntoldAfterPlay(Call& call, std::string_view kind, const JsonValue& record);
// What an earlier start has missed, the oldest first. Each start hears of it once.
std::vector<JsonValue> TellAgain(Call& call, std::string_view kind);
// To be called when the window that tells of this kind has opened.
void ForgetUntold(Call& call, std::string_view kind);

}  // namespace server
