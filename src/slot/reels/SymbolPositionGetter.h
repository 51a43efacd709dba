// Finds cells by marks in the scene: one for each column, and one for each row.
#pragma once

#include <vector>

#include "core/SceneObjectBase.h"
#include "core/SceneObjects.h"
#include "engine/Fields.h"
#include "slot/reels/ISymbolPositionGettable.h"

namespace Kd521 {

using MarkList = RefList<SceneObject>;

class SymbolPositionGetterNormalShape : public SceneObjectBase, public ISymbolPositionGettable {
public:
    Vec3 GetSymbolPosition(std::int32_t column, std::int32_t row) const override;
    Vec3 GetSymbolLocalPosition(std::int32_t column, std::int32_t row) const override;

private:
    MarkList columns;
    MarkList rows;

    TEMPLATE_FIELDS(SymbolPositionGetterNormalShape, columns, rows)
};

// For reels of 3, 4, 5, 4 and 3 rows.
class SymbolPositionGetter3_4_5_4_3 : public SceneObjectBase, public ISymbolPositionGettable {
public:
    Vec3 GetSymbolPosition(std::int32_t column, std::int32_t row) const override;
    Vec3 GetSymbolLocalPosition(std::int32_t column, std::int32_t row) const override;

private:
    const SceneObject& RowMark(std::int32_t column, std::int32_t row) const;

    MarkList columns;
    MarkList rows3, rows4, rows5;

    TEMPLATE_FIELDS(SymbolPositionGetter3_4_5_4_3, columns, rows3, rows4, rows5)
};

}  // namespace Kd521
