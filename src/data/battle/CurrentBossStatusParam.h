// The boss on the screen, as the server counts it.
#pragma once

#include "data/battle/HPDataParam.h"

namespace Kd521 {

class CurrentBossStatusResponseParam : public HPDataParam {
public:
    using HPDataParam::HPDataParam;

    JSON_FIELD(std::string, bossID)
    JSON_FIELD(std::int32_t, spinLimit)
    JSON_FIELD(std::int32_t, spinCount)
    JSON_FIELD(std::string, targetUserfacebookID, "facebookID")  // of the player whom the boss stands for
    JSON_FIELD(std::string, targetUserName, "name")
    JSON_FIELD(std::string, dummySpriteName)
};

}  // namespace Kd521
