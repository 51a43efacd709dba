// What more free spins cost. The price depends on how often the player has bought some since they began.
#pragma once

#include "data/slot/ExtensionTable.h"

namespace Kd521 {

class FreeSpinExtensionParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::int32_t, extensionCount)
    JSON_FIELD(std::int64_t, requireGem)
    JSON_FIELD(std::int32_t, obtainedSpin)
};

class FreeSpinExtensionDataManager : public ParamDataManagerBase<FreeSpinExtensionDataManager> {
public:
    static FreeSpinExtensionParam GetFreeSpinExtensionParam(std::int32_t extensionCount) {
        return instance() ? instance()->rows_.Get(extensionCount) : FreeSpinExtensionParam();
    }

    void CreateDic(std::int32_t idx, const JsonValue& json) override {
        rows_.Add(CastJsonList<FreeSpinExtensionParam>(json));
    }

private:
    std::vector<std::string> GetURL() const override { return {"Json/stage/freeSpinExtensionParam_001"}; }

    ExtensionTable<FreeSpinExtensionParam> rows_;
};

}  // namespace Kd521
