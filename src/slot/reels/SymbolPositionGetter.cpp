/*
 * Computes where a cell lies by crossing two marks: x comes from the column's mark, y from the
 * row's mark, and z is 0. Both shapes use the same helpers and differ in how they find the row
 * mark. The second shape first picks a list of row marks by the reel's height.
 */
#include "slot/reels/SymbolPositionGetter.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(SymbolPositionGetterNormalShape)
REGISTER_COMPONENT(SymbolPositionGetter3_4_5_4_3)

namespace {

// An index outside the list takes the closest end: with 5 marks, 7 gives mark 4 and -1 gives mark
// 0. An empty list throws, since there is nothing to return a reference to.
const SceneObject& Nearest(const MarkList& marks, std::int32_t index) {
    const auto last = static_cast<std::int32_t>(marks.size()) - 1;
    if (last < 0) throw StateError("there are no marks for the cells of this shape");
    return *marks[static_cast<std::size_t>(std::clamp(index, 0, last))];
}

Vec3 WorldCrossing(const SceneObject& column, const SceneObject& row) {
    return {column.worldPosition().x, row.worldPosition().y, 0};
}
Vec3 LocalCrossing(const SceneObject& column, const SceneObject& row) {
    return {column.position().x, row.position().y, 0};
}

}  // namespace

Vec3 SymbolPositionGetterNormalShape::GetSymbolPosition(std::int32_t column, std::int32_t row) const {
    return WorldCrossing(Nearest(columns, column), Nearest(rows, row));
}
Vec3 SymbolPositionGetterNormalShape::GetSymbolLocalPosition(std::int32_t column, std::int32_t row) const {
    return LocalCrossing(Nearest(columns, column), Nearest(rows, row));
}

const SceneObject& SymbolPositionGetter3_4_5_4_3::RowMark(std::int32_t column, std::int32_t row) const {
    // Clamped as Nearest does for the column mark, so x and y speak of the same reel: with 5
    // columns, column 6 counts as reel 4. The inner max keeps the upper bound from being -1 when
    // there are no columns, which std::clamp does not allow.
    const std::int32_t reel =
        std::clamp(column, 0, std::max(static_cast<std::int32_t>(columns.size()) - 1, 0));
    if (reel == 0 || reel == 4) return Nearest(rows3, row);
    return Nearest(reel == 1 || reel == 3 ? rows4 : rows5, row);
}
Vec3 SymbolPositionGetter3_4_5_4_3::GetSymbolPosition(std::int32_t column, std::int32_t row) const {
    return WorldCrossing(Nearest(columns, column), RowMark(column, row));
}
Vec3 SymbolPositionGetter3_4_5_4_3::GetSymbolLocalPosition(std::int32_t column, std::int32_t row) const {
    return LocalCrossing(Nearest(columns, column), RowMark(column, row));
}

}  // namespace Kd521
