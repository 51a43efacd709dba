// How much more a spin attacks or collects, for gems.
#pragma once

#include "data/battle/ScaleDataParam.h"

namespace Kd521 {

// Not open yet: there is only the level that costs nothing.
class ScaleAttackSelectModel {
public:
    // In the tutorial only the first and the last level can be chosen.
    explicit ScaleAttackSelectModel(bool isTutorial = false) {}

    // --- the level ---
    const ScaleAttackDataParam& curScaleAttackDataParam() const { return current_; }
    void set_curScaleAttackDataParam(ScaleAttackDataParam row) { current_ = std::move(row); }
    std::int32_t maxScale() const { return current_.scale(); }
    bool CanIncrease() const { return false; }
    bool CanDecrease() const { return false; }
    void IncreaseIndex() {}
    void DecreaseIndex() {}
    void SetLowestIndex() {}  // which costs nothing
    void SetHighestIndex() {}
    void SetMinIndex() { SetLowestIndex(); }
    void SetMaxIndex() { SetHighestIndex(); }
    void SetScaleAttackID(const std::string& scaleAttackID) {}
    std::int64_t GetConsumedGem() const { return 0; }  // with the next spin

    // --- the server ---
    void InitScaleAttackID(const std::string& scaleAttackID) {}  // that it knows from an interrupted play
    // False when the gems of the next spin are paid with the answer.
    bool PostChangeToServer(const std::string& playID) { return true; }
    void UpdateLastIndex() {}

private:
    ScaleAttackDataParam current_;
};

// Not open yet, like the one above.
class ScaleCollectSelectModel {
public:
    explicit ScaleCollectSelectModel(bool isTutorial = false) {}

    // --- the level ---
    const ScaleCollectDataParam& curScaleCollectDataParam() const { return current_; }
    void set_curScaleCollectDataParam(ScaleCollectDataParam row) { current_ = std::move(row); }
    std::int32_t maxScale() const { return current_.scale(); }
    bool CanIncrease() const { return false; }
    bool CanDecrease() const { return false; }
    void IncreaseIndex() {}
    void DecreaseIndex() {}
    void SetLowestIndex() {}
    void SetHighestIndex() {}
    std::int64_t GetConsumedGem() const { return 0; }

    // --- the server ---
    void InitScaleCollectID(const std::string& scaleCollectID) {}
    void PostChangeToServer(const std::string& playID) {}
    void UpdateLastIndex() {}

private:
    ScaleCollectDataParam current_;
};

}  // namespace Kd521
