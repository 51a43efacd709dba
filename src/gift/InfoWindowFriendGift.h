// Gifts from friends, and for them.
#pragma once

#include "ui/dialog/info/InfoWindowBase.h"

namespace Kd521 {

class InfoWindowFriendGift : public InfoWindowBase {
public:
    using InfoWindowBase::InfoWindowBase;

    static bool IsValid(const InfoParamData& row) { return false; }  // there are none yet
};

}  // namespace Kd521
