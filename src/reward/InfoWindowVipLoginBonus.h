// What each day brings, and more with a higher VIP rank.
#pragma once

#include "ui/dialog/info/InfoWindowBase.h"

namespace Kd521 {

class InfoWindowVipLoginBonus : public InfoWindowBase {
public:
    using InfoWindowBase::InfoWindowBase;

    static bool IsValid(const InfoParamData& row);

private:
    void UpdateInit() override;
};

}  // namespace Kd521
