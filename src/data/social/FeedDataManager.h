// What players can post on the social network.
#pragma once

#include "data/ParamDataManagerBase.h"

namespace Kd521 {

// Loads its table; nothing reads it yet.
class FeedDataManager : public ParamDataManagerBase<FeedDataManager> {
    std::vector<std::string> GetURL() const override { return {"Json/feed/feedData"}; }
};

}  // namespace Kd521
