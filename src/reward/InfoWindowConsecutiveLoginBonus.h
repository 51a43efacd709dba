// What the player gets for coming day after day.
#pragma once

#include "ui/dialog/info/InfoWindowBase.h"

namespace Kd521 {

class InfoWindowConsecutiveLoginBonus : public InfoWindowBase {
public:
    using InfoWindowBase::InfoWindowBase;

    static bool IsValid(const InfoParamData& row);

private:
    void UpdateInit() override;
};

}  // namespace Kd521
