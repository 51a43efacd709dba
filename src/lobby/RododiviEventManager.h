// The events of a season.
#pragma once

#include <string>
#include "core/Names.h"

namespace Kd521 {

// Knows no event yet.
class RododiviEventManager {
public:
    // Where the running event has its own of something, such as "LOBBY_BGM"; empty when it has none.
    static std::string GetPath(const std::string& part) { return {}; }
    static bool IsValid(const std::string& eventName) { return false; }
};

}  // namespace Kd521
