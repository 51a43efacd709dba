// Fills a message with the time of the next maintenance. While none is planned the label is empty.
#pragma once

#include "core/MsgSetterForUILabel.h"

namespace Kd521 {

class MsgSetterForMaintenanceTimeLabel : public MsgSetterForUILabel {
public:
    static constexpr std::string_view MAINTENANCE_START = "$$_MAINTENANCE_START_$$";
    static constexpr std::string_view MAINTENANCE_END = "$$_MAINTENANCE_END_$$";

protected:
    void SetMessage(const std::string& text) override;
};

}  // namespace Kd521
