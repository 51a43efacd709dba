// Asks a guest now and then to link the account with the social network.
#pragma once

#include "ui/dialog/info/InfoWindowBase.h"

namespace Kd521 {

class InfoWindowConnectToFacebook : public InfoWindowBase {
public:
    using InfoWindowBase::InfoWindowBase;

    static bool IsValid(const InfoParamData& row);

private:
    void UpdateInit() override;
};

}  // namespace Kd521
