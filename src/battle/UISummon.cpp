#include "battle/UISummon.h"

#include "data/Work.h"
#include "data/slot/WorkSlot.h"
#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(UISummonConfirmWindowButton)
REGISTER_COMPONENT(UISummonOn)

void UISummonOn::ForceTurnOn() {
    Work::slot()->set_isAutoSummon(true);
}
void UISummonOn::ForceTurnOff() {
    Work::slot()->set_isAutoSummon(false);
}

}  // namespace Kd521
