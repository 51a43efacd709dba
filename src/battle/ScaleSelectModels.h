// How much more a spin attacks or collects, for gems. The server hears of a change before the next spin, and
// each spin pays for the level that it is played at.
#pragma once

#include <algorithm>
#include <vector>

#include "data/battle/ScaleDataParam.h"
#include "net/RequestCallback.h"

namespace Kd521 {

// The levels that can be chosen. The first one costs nothing.
template <class Row>
class ScaleSelectModel {
public:
    const Row& current() const { return rows_[static_cast<std::size_t>(curIndex_)]; }
    // The level that the server knows. The last spin is played at it, whatever has been chosen since.
    const Row& played() const { return rows_[static_cast<std::size_t>(std::max(lastIndex_, 0))]; }
    std::int32_t maxScale() const { return rows_.back().scale(); }

    bool CanIncrease() const { return curIndex_ < last(); }
    bool CanDecrease() const { return curIndex_ > 0; }
    void IncreaseIndex() { curIndex_ = std::min(curIndex_ + 1, last()); }
    void DecreaseIndex() { curIndex_ = std::max(curIndex_ - 1, 0); }
    void SetLowestIndex() { curIndex_ = 0; }
    void SetHighestIndex() { curIndex_ = last(); }

    void UpdateLastIndex() { lastIndex_ = curIndex_; }

protected:
    // In the tutorial only the first and the last level can be chosen.
    ScaleSelectModel(Row free, std::vector<Row> levels, bool isTutorial, std::int32_t lastIndex)
        : rows_{std::move(free)}, lastIndex_(lastIndex) {
        if (isTutorial && !levels.empty()) levels.erase(levels.begin(), levels.end() - 1);
        rows_.insert(rows_.end(), levels.begin(), levels.end());
    }

    // The level that the server knows from an interrupted play.
    void InitID(const std::string& id) {
        if (id.empty()) return SetLowestIndex();
        const auto row = std::ranges::find(rows_, id, &Row::GetKey);
        if (row != rows_.end()) curIndex_ = lastIndex_ = static_cast<std::int32_t>(row - rows_.begin());
    }
    void Replace(Row row) { rows_[static_cast<std::size_t>(curIndex_)] = std::move(row); }

    std::int32_t last() const { return static_cast<std::int32_t>(rows_.size()) - 1; }

    std::vector<Row> rows_;
    std::int32_t curIndex_ = 0;
    std::int32_t lastIndex_;  // of the level that the server was told
};

class ScaleAttackSelectModel : public ScaleSelectModel<ScaleAttackDataParam> {
public:
    explicit ScaleAttackSelectModel(bool isTutorial = false);

    const ScaleAttackDataParam& curScaleAttackDataParam() const { return current(); }
    void set_curScaleAttackDataParam(ScaleAttackDataParam row) { Replace(std::move(row)); }
    void SetMinIndex() { SetLowestIndex(); }
    void SetMaxIndex() { SetHighestIndex(); }
    void SetScaleAttackID(const std::string& scaleAttackID);
    std::int64_t GetConsumedGem() const;  // with the next spin

    // --- the server ---
    void InitScaleAttackID(const std::string& scaleAttackID) { InitID(scaleAttackID); }
    // False when the gems of the next spin are paid with the answer.
    bool PostChangeToServer(const std::string& playID);

private:
    void OnPostChange(const GameResponseParam& response, const std::string& wanted, std::int32_t before);
    void OnConnect(const UpdateScaleAttackResponseParam& answer);
};

class ScaleCollectSelectModel : public ScaleSelectModel<ScaleCollectDataParam> {
public:
    explicit ScaleCollectSelectModel(bool isTutorial = false);

    const ScaleCollectDataParam& curScaleCollectDataParam() const { return current(); }
    void set_curScaleCollectDataParam(ScaleCollectDataParam row) { Replace(std::move(row)); }
    std::int64_t GetConsumedGem() const;

    // --- the server ---
    void InitScaleCollectID(const std::string& scaleCollectID) { InitID(scaleCollectID); }
    // Also sent before the first spin, whatever the level.
    void PostChangeToServer(const std::string& playID);

private:
    void GoBack(std::int32_t before);
};

}  // namespace Kd521
