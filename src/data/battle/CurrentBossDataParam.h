// A boss that fights: its row in the tables, and how the server counts it.
#pragma once

#include "data/battle/BossDataParam.h"
#include "data/battle/CurrentBossStatusParam.h"

namespace Kd521 {

class CurrentBossDataParam {
public:
    CurrentBossDataParam() = default;
    CurrentBossDataParam(BossDataParam boss, CurrentBossStatusResponseParam response)
        : commonData(std::move(boss)), currentData(std::move(response)) {}

    BossDataParam commonData;
    CurrentBossStatusResponseParam currentData;
};

}  // namespace Kd521
