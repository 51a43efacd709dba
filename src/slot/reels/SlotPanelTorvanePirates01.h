// A machine whose wilds stop under other symbols, until all of them turn up.
#pragma once

#include "slot/reels/SlotPanel.h"

namespace Kd521 {

class SlotPanelTorvanePirates01 : public SlotPanel {
protected:
    std::string GetSymbolName(std::int32_t reelNumber, ReelState state) override;
};

}  // namespace Kd521
