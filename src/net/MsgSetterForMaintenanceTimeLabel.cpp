#include "net/MsgSetterForMaintenanceTimeLabel.h"

#include "engine/FieldReader.h"
#include "net/GameHooks.h"

namespace Kd521 {

REGISTER_COMPONENT(MsgSetterForMaintenanceTimeLabel)

void MsgSetterForMaintenanceTimeLabel::SetMessage(const std::string& text) {
    constexpr std::string_view FORMAT = "MMM. dd, hh:mm tt";
    const MiliTermParam term = gameHooks.maintenanceTerm();
    std::string message;
    if (term && !term.isEmpty()) {
        message = text;
        ReplaceAll(message, MAINTENANCE_START, PjSystem::DateTime(term.start100Nano()).ToString(FORMAT));
        ReplaceAll(message, MAINTENANCE_END, PjSystem::DateTime(term.end100Nano()).ToString(FORMAT));
    }
    MsgSetterForUILabel::SetMessage(message);
}

}  // namespace Kd521
