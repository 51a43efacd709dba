// Leads to the game's page on the social network.
#pragma once

#include "ui/dialog/info/InfoWindowBase.h"

namespace Kd521 {

class InfoWindow_LikeFanPage : public InfoWindowBase {
public:
    using InfoWindowBase::InfoWindowBase;

    static bool IsValid(const InfoParamData& row) { return false; }  // there is no such window yet
};

}  // namespace Kd521
