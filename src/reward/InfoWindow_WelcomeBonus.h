// Chips for a new player.
#pragma once

#include "ui/dialog/info/InfoWindowBase.h"

namespace Kd521 {

class InfoWindow_WelcomeBonus : public InfoWindowBase {
public:
    using InfoWindowBase::InfoWindowBase;

    static bool IsValid(const InfoParamData& row);

private:
    void UpdateInit() override;
};

}  // namespace Kd521
