// Whether the player has come to the lobby for the first time today.
#pragma once

#include "core/WorkBase.h"

namespace Kd521 {

class WorkSystem : public WorkBase {
public:
    // Also true after a new account.
    bool isDailyFirstLogin() const { return isDailyFirstLogin_; }
    void set_isDailyFirstLogin(bool isFirst) { isDailyFirstLogin_ = isFirst; }

    // To be asked on the way to the lobby. True when the day's first visit came after the last restart.
    bool CheckFirstLogin();

private:
    bool isDailyFirstLogin_ = false;
};

}  // namespace Kd521
