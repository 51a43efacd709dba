// Opens the store for chips while they are on sale, once for each sale.
#pragma once

#include "ui/dialog/info/InfoWindowBase.h"

namespace Kd521 {

class InfoWindow_ChipsStoreSale : public InfoWindowBase {
public:
    using InfoWindowBase::InfoWindowBase;

    static bool IsValid(const InfoParamData& row);

protected:
    void UpdateInit() override;
    void UpdateRun() override;
};

}  // namespace Kd521
