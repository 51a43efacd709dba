// The machines.
#pragma once

#include <cstdint>
#include <string>
#include "core/Names.h"

namespace Kd521 {

// Knows no machine yet.
class RododiviDataManager {
public:
    static bool IsOpen(const std::string& slotID, std::int32_t playerLevel) { return false; }
};

}  // namespace Kd521
