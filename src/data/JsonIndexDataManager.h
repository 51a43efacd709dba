// Which version of each master-data file the bucket has. Loaded before all tables, and again at every start.
#pragma once

#include "data/ParamDataManagerBase.h"
#include "data/player/LocalDataManager.h"

namespace Kd521 {

class JsonIndexDataManager : public ParamDataManagerBase<JsonIndexDataManager> {
public:
    // By table path; an empty record for a file that the bucket does not list.
    static JsonIndexParam GetJsonIndexParamFromBucket(const std::string& name);

private:
    Task<void> CreateAllDicAsync() override;

    LocalDataManager::JsonIndexes serverIndexData_;
};

}  // namespace Kd521
