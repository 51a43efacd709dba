/*
 * Puts the start and end of the maintenance term into a label's text in place of the two marks,
 * each as day, comma and time.
 */
#include "net/MsgSetterForMaintenanceTimeLabel.h"

#include "core/MsgText.h"
#include "engine/FieldReader.h"
#include "net/GameHooks.h"

namespace Kd521 {

REGISTER_COMPONENT(MsgSetterForMaintenanceTimeLabel)

void MsgSetterForMaintenanceTimeLabel::SetMessage(const std::string& text) {
    const auto write = [](const DateTime& date) {
        return MsgText::DayText(date) + ", " + MsgText::TimeText(date);
    };
    const MiliTermParam term = gameHooks.maintenanceTerm();
    std::string message;
    // A null or empty term leaves the message blank, and the base class still receives it.
    if (term && !term.isEmpty()) {
        message = text;
        ReplaceAll(message, MAINTENANCE_START, write(DateTime(term.start100Nano())));
        ReplaceAll(message, MAINTENANCE_END, write(DateTime(term.end100Nano())));
    }
    MsgSetterForUILabel::SetMessage(message);
}

}  // namespace Kd521
