// Which bit of a flag set belongs to a flag's name.
#pragma once

#include "data/ParamDataManagerBase.h"
#include "data/player/FlagID.h"

namespace Kd521 {

class FlagParamData : public ParamDataBase {
public:
    using ParamDataBase::ParamDataBase;

    JSON_FIELD(std::string, flagID, "name")
    JSON_FIELD(std::int32_t, bit)  // 0 for none

    const std::string& GetKey() const { return flagID(); }
};

// User flags and local flags have separate dictionaries, so the same name can stand for a
// different bit in each.
class FlagDataManager : public ParamDataManagerBase<FlagDataManager> {
public:
    // The enum's type picks the overload and with it the table; the rows are found by the name of
    // the id, not by its number.
    static FlagParamData GetFlagParam(UserFlagID::ID id) {
        return GetUserFlagParam(UserFlagID::ID_TO_NAME(id));
    }
    static FlagParamData GetFlagParam(LocalFlagID::ID id) {
        return GetLocalFlagParam(LocalFlagID::ID_TO_NAME(id));
    }
    static FlagParamData GetUserFlagParam(const std::string& name) {
        return GetRow(&FlagDataManager::dicUserFlagParam_, name);
    }
    static FlagParamData GetLocalFlagParam(const std::string& name) {
        return GetRow(&FlagDataManager::dicLocalFlagParam_, name);
    }

    // Takes either enum, as the call to GetFlagParam is resolved by the type of id.
    static std::int32_t GetFlagBit(auto id) { return GetFlagParam(id).bit(); }

private:
    std::vector<std::string> GetURL() const override {
        // The order matters: CreateDic gets the position in this list, 0 for local flags and 1 for
        // user flags.
        return {"Json/flag/localFlagParam", "Json/flag/userFlagParam"};
    }
    void ClearAllDic() override {
        dicLocalFlagParam_.clear();
        dicUserFlagParam_.clear();
    }
    void CreateDic(std::int32_t idx, const JsonValue& json) override {
        // Has to follow the order of GetURL, or the two tables would be swapped.
        CreateParamData(idx == 0 ? dicLocalFlagParam_ : dicUserFlagParam_, json);
    }

    Dictionary<std::string, FlagParamData> dicLocalFlagParam_;
    Dictionary<std::string, FlagParamData> dicUserFlagParam_;
};

}  // namespace Kd521
