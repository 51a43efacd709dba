// What the season changes in the lobby, such as its music: for each part and event an address, and one for
// the rest of the year.
#pragma once

#include "data/ParamDataManagerBase.h"

namespace Kd521 {

class RododiviEventPartParamData : public ParamDataBase {
public:
    using ParamDataBase::ParamDataBase;

    JSON_FIELD(std::string, id)
    JSON_FIELD(std::string, partName)
    JSON_FIELD(std::string, termID)     // for readers of the table; the term of the event's name counts
    JSON_FIELD(std::string, eventName)  // "NONE" for the rest of the year
    JSON_FIELD(std::string, path)

    const std::string& GetKey() const { return id(); }
    bool IsNull() const { return id().empty(); }
};

class RododiviEventNameParamData : public ParamDataBase {
public:
    using ParamDataBase::ParamDataBase;

    JSON_FIELD(std::string, id)
    JSON_FIELD(std::string, eventName)
    JSON_FIELD(std::string, termID)  // while it runs

    const std::string& GetKey() const { return id(); }
    bool IsNull() const { return id().empty(); }
};

class RododiviEventManager : public ParamDataManagerBase<RododiviEventManager> {
public:
    MEMBER_ENUM(JSON_URL_TYPE, EVENT_PATH, EVENT_NAME)

    // The address of a part such as "LOBBY_BGM"; empty for an unknown one.
    static std::string GetPath(const std::string& partName);
    static bool IsValid(const std::string& eventName);  // whether it runs now

private:
    std::string GetPath_Server(const std::string& partName) const;
    std::string GetPath_Local(const std::string& partName, const std::string& eventName) const;
    std::string FindPath(const std::string& partName, const std::string& eventName) const;

    std::vector<std::string> GetURL() const override {
        return {"Json/rododivi/eventPart", "Json/rododivi/eventName"};
    }
    void ClearAllDic() override;
    void CreateDic(std::int32_t idx, const JsonValue& json) override;

    Dictionary<std::string, RododiviEventPartParamData> dicPart_;
    Dictionary<std::string, RododiviEventNameParamData> dicName_;
};

}  // namespace Kd521
