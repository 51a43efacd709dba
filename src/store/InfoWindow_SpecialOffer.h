// The lobby window with a special offer.
#pragma once

#include "ui/window/InfoDataManager.h"

namespace Kd521 {

// There are no offers yet.
class InfoWindow_SpecialOffer {
public:
    static bool IsValid(const InfoParamData& info) { return false; }
};

}  // namespace Kd521
