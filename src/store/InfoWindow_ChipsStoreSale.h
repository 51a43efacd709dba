// Opens the store for chips while they are on sale.
#pragma once

#include "ui/dialog/info/InfoWindowBase.h"

namespace Kd521 {

class InfoWindow_ChipsStoreSale : public InfoWindowBase {
public:
    using InfoWindowBase::InfoWindowBase;

    static bool IsValid(const InfoParamData& row) { return false; }  // there is no store yet
};

}  // namespace Kd521
