// Lays out the children of its object in rows or columns, in their order and hidden ones included, at its
// start and when it is told to.
#pragma once

#include "engine/ui/Widget.h"

namespace engine {

ENUM(GridArrangement,
     Horizontal,  // fills rows, one below the other
     Vertical)    // fills columns, one beside the other

class Grid : public Component {
public:
    GridArrangement arrangement() const { return arrangement_; }
    void SetArrangement(GridArrangement arrangement) { arrangement_ = arrangement; }
    Vec2 cellSize() const { return cellSize_; }
    void SetCellSize(Vec2 size) { cellSize_ = size; }
    // Cells in a row or column; 0: all of them.
    std::int32_t cellsPerLine() const { return cellsPerLine_; }
    void SetCellsPerLine(std::int32_t count) { cellsPerLine_ = count; }
    // The point of the whole that stands at the place of the grid's object. Each cell stands around the place
    // of its child.
    Pivot pivot() const { return pivot_; }
    void SetPivot(Pivot pivot) { pivot_ = pivot; }

    // Whether a last line that is not full stands in the middle.
    void SetCentersRest(bool centers) { centersRest_ = centers; }

    // Lays out at once.
    void Reposition();
    // Lays out at the end of the frame.
    void RepositionLater();

protected:
    void OnStart() override { Reposition(); }

private:
    GridArrangement arrangement_ = GridArrangement::Horizontal;
    Vec2 cellSize_{200, 200};
    std::int32_t cellsPerLine_ = 0;
    Pivot pivot_ = Pivot::TopLeft;
    bool centersRest_ = false;

    TEMPLATE_FIELDS(Grid, arrangement_, cellSize_, cellsPerLine_, pivot_, centersRest_)
    TEMPLATE_OPERATIONS(Grid, Reposition)
};

}  // namespace engine
