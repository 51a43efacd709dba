// What friends can give each other.
#pragma once

#include "data/MsgManager.h"
#include "data/ParamDataManagerBase.h"

namespace Kd521 {

// One gift of the table, identified by its id; a record with an empty id counts as null.
class GiftParamData : public ParamDataBase {
public:
    using ParamDataBase::ParamDataBase;

    // The id is stored under "name" in the JSON, so the key must be given explicitly.
    JSON_FIELD(std::string, id, "name")
    JSON_FIELD(std::string, itemID)
    JSON_LOOSE(std::int64_t, num)
    // The texts of the request that the social network shows.
    std::string fbTitle() const { return Message("title"); }
    std::string fbText() const { return Message("message"); }

    const std::string& GetKey() const { return id(); }
    bool IsNull() const { return id().empty(); }

private:
    // The JSON field holds the key of a text, not the text itself; MsgManager looks it up at each
    // call.
    std::string Message(const JsonKey& key) const { return MsgManager::GetText(Get<std::string>(key)); }
};

class GiftDataManager : public ParamDataManagerBase<GiftDataManager> {
public:
    static constexpr const char* CHIPS_FOR_FRIENDS = "GIFT_CHIP_FRIEND";

    static GiftParamData GetGiftParam(const std::string& id) { return GetRow(&GiftDataManager::dic_, id); }

private:
    std::vector<std::string> GetURL() const override { return {"Json/gift/giftData"}; }
    void ClearAllDic() override { dic_.clear(); }
    // The index can be ignored because GetURL names a single file.
    void CreateDic(std::int32_t idx, const JsonValue& json) override { CreateParamData(dic_, json); }

    Dictionary<std::string, GiftParamData> dic_;
};

}  // namespace Kd521
