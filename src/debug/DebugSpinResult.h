// The next spin that the server has dealt. Its grid can be exchanged before it is shown; the server is not
// told and pays what it has dealt.
#pragma once

#include <string>
#include <vector>

#include "data/slot/SpinResultParam.h"

namespace Kd521::DebugTools {

class DebugSpinResult {
public:
    static SlotSpinResultParam GetCurrentSpinResult();  // the record itself, no copy; none outside a machine
    static std::int32_t RowCount();                     // of the machine's usual reels
    // Rows are written "1,2,3,4,5"; what is no number is left out. False when they do not fill the grid.
    static bool SetGrid(SlotSpinResultParam result, const std::vector<std::string>& rows);
};

}  // namespace Kd521::DebugTools
