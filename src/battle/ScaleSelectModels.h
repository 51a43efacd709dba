// How much more a spin attacks or collects, for gems. So far there is nothing to choose.
#pragma once

#include "core/JsonConverter.h"

namespace Kd521 {

using PjSystem::JsonConverter;

class ScaleAttackDataParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, scaleAttackID)
    JSON_FIELD_OR(std::int32_t, scale, 1)
};

class ScaleAttackSelectModel {
public:
    void InitScaleAttackID(const std::string& scaleAttackID) {}
    void SetLowestIndex() {}                           // which costs nothing
    std::int64_t GetConsumedGem() const { return 0; }  // with every spin

    // False when the gems of the next spin are paid with the answer.
    bool PostChangeToServer(const std::string& playID) { return true; }
    void UpdateLastIndex() {}
    const ScaleAttackDataParam& curScaleAttackDataParam() const { return current_; }
    void set_curScaleAttackDataParam(ScaleAttackDataParam row) { current_ = std::move(row); }

private:
    ScaleAttackDataParam current_;
};

class ScaleCollectDataParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, scaleCollectID)
    JSON_FIELD_OR(std::int32_t, scale, 1)
};

class ScaleCollectSelectModel {
public:
    void InitScaleCollectID(const std::string& scaleCollectID) {}
    void SetLowestIndex() {}
    std::int64_t GetConsumedGem() const { return 0; }
    void PostChangeToServer(const std::string& playID) {}
    void UpdateLastIndex() {}
    const ScaleCollectDataParam& curScaleCollectDataParam() const { return current_; }
    void set_curScaleCollectDataParam(ScaleCollectDataParam row) { current_ = std::move(row); }

private:
    ScaleCollectDataParam current_;
};

}  // namespace Kd521
