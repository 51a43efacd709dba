/*
 * Places the children of an object by their index, at once or through the screen's later layout.
 */
#include "engine/ui/Grid.h"

#include "engine/FieldReader.h"
#include "engine/ui/Screen.h"

namespace engine {

REGISTER_COMPONENT(Grid)

void Grid::Reposition() {
    const auto cells = object().children();
    if (cells.empty()) return;
    const bool rows = arrangement_ == GridArrangement::Horizontal;
    const std::size_t perLine = cellsPerLine_ > 0 ? static_cast<std::size_t>(cellsPerLine_) : cells.size();
    const std::size_t longest = std::min(perLine, cells.size()),
                      lines = (cells.size() + perLine - 1) / perLine;
    const Vec2 whole = cellSize_ * (rows ? Vec2(longest, lines) : Vec2(lines, longest));
    const Vec2 pivot = ShareOf(pivot_);
    // Local y points up, so the top lies above the pivot and each line below the first is
    // subtracted.
    const Vec2 topLeft{-pivot.x * whole.x, (1 - pivot.y) * whole.y};
    for (std::size_t i = 0; i < cells.size(); ++i) {
        const std::size_t line = i / perLine, place = i % perLine;
        // Only the last line can have gaps. Seven cells at three per line make 3 lines and 3 * 3 -
        // 7 = 2 gaps; half of them moves the lone cell by 1, into the middle column.
        const std::size_t missing = line + 1 == lines ? lines * longest - cells.size() : 0;
        const float along = static_cast<float>(place) + (centersRest_ ? static_cast<float>(missing) / 2 : 0);
        const auto across = static_cast<float>(line);
        const Vec2 cell = (Vec2(rows ? along : across, rows ? across : along) + 0.5F) * cellSize_;
        cells[i]->SetPosition({topLeft.x + cell.x, topLeft.y - cell.y, cells[i]->position().z});
    }
}

void Grid::RepositionLater() {
    if (!Screen::exists()) return Reposition();
    Screen::current().LayOutLater(Callback<>(this, &Grid::Reposition).BoundTo(*this));
}

}  // namespace engine
