// Names the stage that opens what is closed to new players.
#pragma once

#include "core/MsgSetterForUILabel.h"

namespace Kd521 {

class MsgSetterForTutorialEndLabel : public MsgSetterForUILabel {
protected:
    void OnStart() override;
};

}  // namespace Kd521
