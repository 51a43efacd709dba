// Fills a message with what belongs to the stage event of these days.
#pragma once

#include "core/MsgSetterForUILabel.h"

namespace Kd521 {

class MsgSetterForEventLabel : public MsgSetterForUILabel {
protected:
    void SetMessage(const std::string& text) override;
};

}  // namespace Kd521
