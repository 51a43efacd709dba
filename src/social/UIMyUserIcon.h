// The player's own face and name.
#pragma once

#include "social/UI_UserIcon.h"

namespace Kd521 {

class UIMyUserIcon : public UI_UserIcon {
protected:
    void OnStart() override;
    void PartsUpdate() override;

private:
    void Show();

    std::string shownName_;
};

}  // namespace Kd521
