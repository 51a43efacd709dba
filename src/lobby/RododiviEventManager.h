// The events of a season.
#pragma once

#include <string>
#include "core/Names.h"

namespace Kd521 {

// Knows no event yet.
class RododiviEventManager {
public:
    static bool IsValid(const std::string& eventName) { return false; }
};

}  // namespace Kd521
