/*
 * Places the counters at x -95 on creation if there is a slot handler, and otherwise leaves them
 * where they are.
 */
#include "reward/UIHeaderCounters.h"

#include "data/Work.h"
#include "data/slot/WorkSlot.h"
#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(UIHeaderCounters)

void UIHeaderCounters::OnCreate() {
    constexpr Vec3 BESIDE_THE_REELS{-95, 0, 0};
    if (Work::slot() && Work::slot()->HasSlotHandler()) object().SetPosition(BESIDE_THE_REELS);
}

}  // namespace Kd521
