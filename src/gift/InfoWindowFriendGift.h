// Gifts from friends, and for them, when the player comes into the lobby.
#pragma once

#include "ui/dialog/info/InfoWindowBase.h"

namespace Kd521 {

class InfoWindowFriendGift : public InfoWindowBase {
public:
    using InfoWindowBase::InfoWindowBase;

    static bool IsValid(const InfoParamData& row);

private:
    void UpdateInit() override;
};

}  // namespace Kd521
