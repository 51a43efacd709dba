// Gifts of the game, and those that came with shared posts.
#pragma once

#include "ui/dialog/info/InfoWindowBase.h"

namespace Kd521 {

class InfoWindow_ShareGift : public InfoWindowBase {
public:
    using InfoWindowBase::InfoWindowBase;

    static bool IsValid(const InfoParamData& row);

private:
    void UpdateInit() override;
    void ShowFailure();
    void ShowGifts();
};

}  // namespace Kd521
