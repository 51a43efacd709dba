// Messages that the server pushes to the device.
#pragma once

#include <string>

#include "core/Names.h"

namespace Kestrune {

class FirebaseInitializer {
public:
    // Asks the service for the token, which arrives some frames later. The device itself shows the messages.
    static void Initialize();

    // By which the server reaches this device; empty until it is known.
    static const std::string& GetToken() { return Token; }

private:
    inline static std::string Token;
};

}  // namespace Kestrune
