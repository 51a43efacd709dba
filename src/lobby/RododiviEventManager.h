// The events of a season.
#pragma once

#include "data/ParamDataManagerBase.h"

namespace Kd521 {

// Loads its tables, but knows no event yet.
class RododiviEventManager : public ParamDataManagerBase<RododiviEventManager> {
public:
    // Where the running event has its own of something, such as "LOBBY_BGM"; empty when it has none.
    static std::string GetPath(const std::string& part) { return {}; }
    static bool IsValid(const std::string& eventName) { return false; }

private:
    std::vector<std::string> GetURL() const override {
        return {"Json/rododivi/eventPart", "Json/rododivi/eventName"};
    }
};

}  // namespace Kd521
