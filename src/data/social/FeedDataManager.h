// What players can post on the social network, and what a post gives.
#pragma once

#include "data/ParamDataManagerBase.h"
#include "data/store/ItemRecords.h"

namespace Kd521 {

class FeedParamData : public ParamDataBase {
public:
    using ParamDataBase::ParamDataBase;

    JSON_FIELD(std::string, id, "name")
    JSON_FIELD(std::string, linkTitleMsg, "linkTitle")  // messages about posts, like the next
    JSON_FIELD(std::string, descriptionNameMsg, "linkDescription")
    JSON_FIELD(std::string, pictureURL, "picture")  // below the address of shared pictures
    JSON_FIELD(std::string, useType)
    JSON_FIELD(std::int32_t, limitNum)  // rewards a day

    ItemData itemData() const;
    std::string linkTitle() const;
    std::string descriptionName() const;

    const std::string& GetKey() const { return id(); }
    bool IsNull() const { return id().empty(); }
};

class FeedDataManager : public ParamDataManagerBase<FeedDataManager> {
public:
    static FeedParamData GetFeedParam(const std::string& feedID) {
        return GetRow(&FeedDataManager::dic_, feedID);
    }
    static std::vector<std::string> GetAllFeedID();

private:
    std::vector<std::string> GetURL() const override { return {"Json/feed/feedData"}; }
    void ClearAllDic() override { dic_.clear(); }
    void CreateDic(std::int32_t idx, const JsonValue& json) override { CreateParamData(dic_, json); }

    Dictionary<std::string, FeedParamData> dic_;
};

}  // namespace Kd521
