// The controls that call a boss. So far they only keep the player's choice.
#pragma once

#include "core/SceneObjectBase.h"
#include "data/Work.h"
#include "data/slot/WorkSlot.h"

namespace Kd521 {

class UISummonConfirmWindow {
public:
    static constexpr const char* WINDOW_NAME = "SummonConfirmWindow";
};

// Calls one.
class UISummonConfirmWindowButton : public PjSystem::SceneObjectBase {
public:
    void UpdateButtonState() {}
};

// Calls one after another.
class UISummonOn : public PjSystem::SceneObjectBase {
public:
    void ForceTurnOn() { Work::slot()->set_isAutoSummon(true); }
    void ForceTurnOff() { Work::slot()->set_isAutoSummon(false); }
};

}  // namespace Kd521
