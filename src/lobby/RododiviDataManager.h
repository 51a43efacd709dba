// The machines.
#pragma once

#include "data/ParamDataManagerBase.h"

namespace Kd521 {

// Loads its table, but knows no machine yet.
class RododiviDataManager : public ParamDataManagerBase<RododiviDataManager> {
public:
    static bool IsOpen(const std::string& slotID, std::int32_t playerLevel) { return false; }

private:
    std::vector<std::string> GetURL() const override { return {"Json/rododivi/rododiviData"}; }
};

}  // namespace Kd521
