// Tells that something is no longer sold.
#pragma once

#include "core/Names.h"
#include "engine/Callback.h"
#include "engine/Enum.h"

namespace Kd521 {

class UIDisabledPurchase {
public:
    MEMBER_ENUM(MSG_TYPE, SHOP, PIGGY)

    static void CreateUI(MSG_TYPE type, Callback<> callback = {});
};

}  // namespace Kd521
