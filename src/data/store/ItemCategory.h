// The kinds of things that players are given.
#pragma once

#include "core/EnumUtil.h"

namespace Kd521 {

class ItemCategory : public EnumHolder<ItemCategory> {
public:
    MEMBER_ENUM(ID, NULL_, CHIP, RANK_EXP, VIP_EXP, RLT_TICKET, EXP_BST_TICKET, GEM, STAGE2GEM, FRIEND_COUNT,
                CARD, EVENT_COLLECT_ITEM)
};

}  // namespace Kd521
