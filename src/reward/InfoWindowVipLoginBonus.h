// What the player's VIP rank brings with each login.
#pragma once

#include "ui/dialog/info/InfoWindowBase.h"

namespace Kd521 {

class InfoWindowVipLoginBonus : public InfoWindowBase {
public:
    using InfoWindowBase::InfoWindowBase;

    static bool IsValid(const InfoParamData& row) { return false; }  // nothing yet
};

}  // namespace Kd521
