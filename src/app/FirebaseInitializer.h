// Messages that the server pushes to the device.
#pragma once

#include <string>

#include "core/Names.h"

namespace Kestrune {

class FirebaseInitializer {
public:
    // By which the server reaches this device; empty when it cannot.
    static std::string GetToken() { return {}; }
};

}  // namespace Kestrune
