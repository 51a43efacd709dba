// The events of a season.
#pragma once

#include "data/ParamDataManagerBase.h"

namespace Kd521 {

// Loads its tables, but knows no event yet.
class RododiviEventManager : public ParamDataManagerBase<RododiviEventManager> {
public:
    static bool IsValid(const std::string& eventName) { return false; }

private:
    std::vector<std::string> GetURL() const override {
        return {"Json/rododivi/eventPart", "Json/rododivi/eventName"};
    }
};

}  // namespace Kd521
