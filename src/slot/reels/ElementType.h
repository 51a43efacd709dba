// The elements of machines, and the sprites with which they colour the frame around the reels.
#pragma once

#include "core/EnumUtil.h"

namespace Kd521 {

class ElementType : public EnumHolder<ElementType> {
public:
    MEMBER_ENUM(ID, FIRE, WATER, WOOD, LIGHT, DARK)

    static constexpr std::string_view IDX_TO_CENTERFRAMESPRITE_TBL[] = {
        "s_SlotCenter_Red", "s_SlotCenter_Blue", "s_SlotCenter_Green", "s_SlotCenter_Yellow",
        "s_SlotCenter_Dark"};
    ENUM_TABLE(CENTERFRAMESPRITE)
};

}  // namespace Kd521
