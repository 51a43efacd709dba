/*
 * Joins the cells of a symbol change with lines, one after another, while the inherited effect
 * plays. SymbolChangeEffect orders the cells and starts a routine that copies lineForm_ for each
 * pair of neighbours. The copies gather in lines_ until the effect is stopped, ended or begun
 * anew.
 */
#include "slot/reels/SlotPanelLordSky02.h"

#include <cmath>
#include <numbers>

#include "engine/FieldReader.h"
#include "engine/ui/Sprite.h"

namespace Kd521 {

REGISTER_COMPONENT(SlotPanelLordSky02)

void SlotPanelLordSky02::SymbolChangeEffect(const CellList& cells) {
    SlotPanelMostCollectedSpriteChange::SymbolChangeEffect(cells);
    RemoveLines();
    CellList path = cells;
    // Orders the path from left to right: with 5 columns, cells 2, 5 and 11 become 5, 11, 2.
    std::ranges::stable_sort(path, {}, [this](std::int32_t cell) { return cell % column_; });
    joining_ = StartRoutine(JoinStarsCoroutine(std::move(path)));
}

void SlotPanelLordSky02::StopSymbolChangeEffect() {
    SlotPanelMostCollectedSpriteChange::StopSymbolChangeEffect();
    RemoveLines();
}

void SlotPanelLordSky02::EndSymbolChangeEffect() {
    SlotPanelMostCollectedSpriteChange::EndSymbolChangeEffect();
    RemoveLines();
}

// The last line is there when the symbols change.
Routine SlotPanelLordSky02::JoinStarsCoroutine(CellList cells) {
    // Four cells need three lines, drawn at 0, 1/4 and 1/2 of joinTime_. The maximum avoids a
    // division by zero for an empty list.
    const double pause = joinTime_ / static_cast<double>(std::max<std::size_t>(cells.size(), 1));
    for (std::size_t i = 1; i < cells.size(); ++i) {
        AddLine(StarPosition(cells[i - 1]), StarPosition(cells[i]));
        co_await GameSeconds(pause);
    }
}

void SlotPanelLordSky02::AddLine(Vec3 from, Vec3 to) {
    if (!lineForm_) return;
    const ObjectRef line = AddCopy(*lineForm_, lineForm_->parent());
    const Vec3 way = to - from;
    line->SetPosition(from);
    line->SetRotation(std::atan2(way.y, way.x) * 180 / std::numbers::pi_v<float>);
    if (const auto ray = SafeGetComponentInChildren<Sprite>(line, "ray")) ray->SetWidth(glm::length(way));
    line->SetActive(true);
    lines_.push_back(line);
}

void SlotPanelLordSky02::RemoveLines() {
    // Stopped first, or the routine would add lines after the list is cleared.
    StopRoutine(joining_);
    joining_ = nullptr;
    for (const auto& line : lines_) SafeDestroy(line);
    lines_.clear();
}

Vec3 SlotPanelLordSky02::StarPosition(std::int32_t cell) {
    const std::int32_t column = cell % column_;
    const SlotReel& reel = *reels().at(static_cast<std::size_t>(column));
    const auto symbol = static_cast<std::size_t>(reel.ConvertCellIndexToSymbolIndex(cell / column_));
    return SafeFindChildren(&object(), fmt::format("{}{}", REEL_TRANS, column + 1))->position() +
           reel.symbols().at(symbol)->localPosition();
}

}  // namespace Kd521
