// Lays out the children of its object in rows and columns, in their order and hidden ones included.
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
    Vec2 cellSize() const { return cell_; }
    void SetCellSize(Vec2 size) { cell_ = size; }
    // Cells a row, or a column; 0: any number.
    std::int32_t cellsPerLine() const { return perLine_; }
    void SetCellsPerLine(std::int32_t count) { perLine_ = count; }
    // The point of the whole that stands at the place of the grid's object.
    Pivot pivot() const { return pivot_; }
    void SetPivot(Pivot pivot) { pivot_ = pivot; }

    // Lays out at once.
    void Reposition();
    // Lays out at its next update.
    void RepositionLater() { later_ = true; }

    // What it lays out, in order.
    std::vector<Ref<SceneObject>> cells() const { return object().children(); }

protected:
    void OnStart() override { Reposition(); }
    void AfterUpdate() override;

private:
    GridArrangement arrangement_ = GridArrangement::Horizontal;
    Vec2 cell_{200, 200};
    std::int32_t perLine_ = 0;
    Pivot pivot_ = Pivot::TopLeft;
    bool later_ = false;

    TEMPLATE_FIELDS(Grid, arrangement_, cell_, perLine_, pivot_)
};

}  // namespace engine
