// Congratulates the player on a new level.
#pragma once

#include "data/Work.h"
#include "data/store/WorkPlayerLevel.h"
#include "engine/Task.h"

namespace Kd521 {

// There is no such window yet: the header shows the new level at once.
class UIPlayerLevelUpWindow {
public:
    static engine::Task<void> CreateUIAsync() {
        Work::PlayerLevel()->ReleaseExpActingBuffer();
        Work::PlayerLevel()->ReleaseLevelActingBuffer();
        return {};
    }
};

}  // namespace Kd521
