// More mission progress for a gem with every spin.
#pragma once

#include <cstdint>

#include "core/Names.h"

namespace Kd521 {

// So far it only knows what it is worth.
class ScaleMissionProgressWithGemEverySpinSwitch {
public:
    bool CanUse() const { return false; }  // only in missions, of which there are none yet
    void TurnOn() { isOn_ = true; }
    void TurnOff() { isOn_ = false; }
    bool IsOn() const { return isOn_; }
    std::int64_t GetAppliedScale() const;

private:
    bool isOn_ = false;
};

}  // namespace Kd521
