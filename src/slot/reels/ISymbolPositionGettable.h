// Where the cells of the machine on the screen are. Cells that it does not have count as the nearest ones.
#pragma once

#include <cstdint>

#include "core/Names.h"
#include "engine/Geometry.h"

namespace Kd521 {

class ISymbolPositionGettable {
public:
    virtual ~ISymbolPositionGettable() = default;

    virtual Vec3 GetSymbolPosition(std::int32_t column, std::int32_t row) const = 0;  // in the world
    virtual Vec3 GetSymbolLocalPosition(std::int32_t column, std::int32_t row) const = 0;
};

}  // namespace Kd521
