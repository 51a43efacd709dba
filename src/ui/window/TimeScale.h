// Stops game time for a reason, and lets it go on. One reason is remembered: the last one.
#pragma once

#include "core/Names.h"
#include "core/SoundNames.h"
#include "engine/Enum.h"

namespace Kd384varn {

class TimeScale {
public:
    MEMBER_ENUM(TIME_SCALE_FLAG, NONE, TUTORIAL, CAMERA_MODE, TO_EXTRA, BIGWIN, WINDOW, LEVEL, TOLOBBY,
                DATA_RESET, TIMECOUNT, FEED, CONTINUE, PERFORMANCE)

    static constexpr const char* TAMA_SOUND_NAME = SEName::Tama02;  // its pitch follows the time

    static void SetTimeScale(float scale, TIME_SCALE_FLAG flag);
    // While another reason holds, the scale from before that reason comes back, and the reason stays.
    static void TimeScaleReset(float scale, TIME_SCALE_FLAG flag);

private:
    static void Apply(float scale);

    inline static TIME_SCALE_FLAG flag_ = TIME_SCALE_FLAG::NONE;
    inline static float saveScale_ = 0;
};

}  // namespace Kd384varn
