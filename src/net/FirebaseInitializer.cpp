/*
 * Starts the device's push messages and keeps the token they deliver, replacing any earlier one.
 */
#include "net/FirebaseInitializer.h"

#include "engine/Game.h"
#include "engine/device/PushMessages.h"

namespace Kestrune {

void FirebaseInitializer::Initialize() {
    Game::current().devices().push->Start({.onToken = [](const std::string& token) { Token = token; }});
}

}  // namespace Kestrune
