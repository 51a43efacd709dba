// The kinds of shops, and what goes on in them.
#pragma once

#include "core/EnumUtil.h"

namespace Kd521 {

// Which shop a row of the shops' table serves. Banners that lead to a store name it too.
class ShopType : public EnumHolder<ShopType> {
public:
    MEMBER_ENUM(ID, NULL_, CHIPS, GEMS, CHIPS_SALE, GEMS_SALE, SP_ONCE_CHIPS, SP_ONCE_GEMS,
                SP_OFFER_CHIPS_001, SP_OFFER_CHIPS_002, SP_OFFER_CHIPS_003, SP_OFFER_GEMS_001,
                SP_OFFER_GEMS_002, SP_OFFER_GEMS_003, SP_OFFER_GEMS_004, SP_OFFER_GEMS_005, SP_OFFER_GEMS_006,
                GEMS_3RD_SALE)
};

// The label on a product.
class ShopPopType : public EnumHolder<ShopPopType> {
public:
    MEMBER_ENUM(ID, NULL_, POPULAR, BEST_VALUE, LIMITED, FREE)
};

// The kind of sale with which a store opens. Given Unknown, the store finds out for itself.
ENUM(ShopSaleStatus, Unknown, Normal, Sale, AnniversarySale)

}  // namespace Kd521
