// The sheet of the bingo game: a square of numbers, some of its cells free from the beginning.
//
// In the template "Cell00Locator" and so on are the places of the cells, and "CellForm" is the cell that is
// copied to them. "VerticalLine00", "HorizontalLine00", "DiagonalLine00" (to the right and up) and
// "DiagonalLine01" mark lines.
#pragma once

#include "core/SceneObjectBase.h"
#include "core/SceneObjects.h"
#include "engine/Fields.h"

namespace Kd521 {

class BingoCell : public SceneObjectBase {
public:
    std::int32_t row = 0;
    std::int32_t column = 0;
    std::int32_t value = 0;  // 0 for a free cell
    bool isFree = false;
    bool isHit_ = false;

    bool isHit() const { return isFree || isHit_; }
    void UpdateContent();
};

class BingoSheet : public SceneObjectBase {
public:
    using Values = std::vector<std::int32_t>;
    using HitSheet = std::vector<std::vector<bool>>;  // by row and column

    bool isComplete() const override { return isInitialised_; }

    // Deals new numbers, from a band of its own for each column, and free cells, which alone make no line.
    void InitCells(std::int32_t freeCellCount, std::int32_t min, std::int32_t max);
    void UpdateCells();
    void SetSheetSize(std::int32_t cellCount);
    std::int32_t size() const { return size_; }

    // --- a ball ---
    void ApplyValue(std::int32_t value);
    Ref<BingoCell> GetHitCell(std::int32_t value) const;
    const Values& hitValueList();                                   // all numbers on the sheet
    const Values& pickValueList() const { return pickValueList_; }  // every ball so far
    const RefList<SceneObject>& curBingoLineEffectList() const { return curBingoLineEffectList_; }

    // --- lines ---
    std::int32_t GetBingoCount() const { return GetBingoCount(GetHitSheet()); }
    std::int32_t GetBingoCount(const Values& withValues) const;  // if these numbers were hit, too
    std::int32_t GetBingoCount(const HitSheet& hits) const;
    HitSheet GetHitSheet() const;
    // Draws `ballCount` balls that make the wanted number of lines, or as near to it as this sheet allows, in
    // random order.
    Values CreateScoreValueList(std::int32_t wantedLines, std::int32_t ballCount, std::int32_t min,
                                std::int32_t max);

    void PlayBingoEffect();       // lights the lines of the last hit
    void PlayGameEndAnimation();  // the cells leave

protected:
    void OnStart() override { Init(); }
    void Init();

private:
    const Ref<BingoCell>& At(std::int32_t row, std::int32_t column) const {
        return grid_[static_cast<std::size_t>(row)][static_cast<std::size_t>(column)];
    }
    bool IsLine(const std::function<Ref<BingoCell>(std::int32_t)>& cell) const;
    RefList<SceneObject> GetCurBingoLineEffectList(const Ref<BingoCell>& cell) const;

    std::vector<RefList<BingoCell>> grid_;
    std::int32_t size_ = 0;
    Values hitValueList_;
    Values pickValueList_;
    RefList<SceneObject> curBingoLineEffectList_;
    bool isInitialised_ = false;
};

}  // namespace Kd521
