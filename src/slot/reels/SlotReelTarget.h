// A reel of the battle machine. Its symbols stand in "SymRoot0", "SymRoot1" and so on.
#pragma once

#include "slot/reels/SlotReel.h"
#include "slot/reels/SlotSymbolTarget.h"

namespace Kd521 {

class SlotReelTarget : public SlotReel {
public:
    SlotReelTarget(Setting setting, const Ref<Sprite>& dummyTargetSprite, const Ref<Atlas>& commonAtlas);

    // Whether symbols that come in now show whom the player fights.
    bool CanDisplayFacebookIcon(const std::string& symbolName) const;

protected:
    void RefreshSymbol(SlotSymbol& symbol) override;
};

}  // namespace Kd521
