// What more spins in a mission cost. The price depends on how often the player has bought some.
#pragma once

#include "data/slot/ExtensionTable.h"

namespace Kd521 {

class SpinsLeftExtensionParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::int32_t, extensionCount)
    JSON_FIELD(std::int32_t, obtainedSpin)
    JSON_FIELD(std::int32_t, requireGemWhenEnoughSpinsLeft)
    JSON_FIELD(std::int32_t, requireGemWhenNoSpinsLeft)
};

class SpinsLeftExtensionDataManager : public ParamDataManagerBase<SpinsLeftExtensionDataManager> {
public:
    static SpinsLeftExtensionParam GetSpinsLeftExtensionParam(std::int32_t extensionCount) {
        return instance() ? instance()->rows_.Get(extensionCount) : SpinsLeftExtensionParam();
    }

    void CreateDic(std::int32_t idx, const JsonValue& json) override {
        rows_.Add(CastJsonList<SpinsLeftExtensionParam>(json));
    }

private:
    std::vector<std::string> GetURL() const override { return {"Json/stage/spinsLeftExtensionParam_001"}; }

    ExtensionTable<SpinsLeftExtensionParam> rows_;
};

}  // namespace Kd521
