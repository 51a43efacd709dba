// An offer that is open to the player for a while.
#pragma once

#include "ui/dialog/info/InfoWindowBase.h"

namespace Kd521 {

class InfoWindow_SpecialOffer : public InfoWindowBase {
public:
    using InfoWindowBase::InfoWindowBase;

    static bool IsValid(const InfoParamData& row) { return false; }  // there are no offers yet
};

}  // namespace Kd521
