// Sells more free spins while some are left.
#pragma once

#include "data/slot/FreeSpinExtensionDataManager.h"
#include "slot/reels/hud/GemExtensionButton.h"

namespace Kd521 {

class UIExtendFreeSpinWithGemButton : public GemExtensionButton {
public:
    // Looked up on each call by the number of extensions so far, so labels, availability and price
    // move on to the next row together, with nothing cached to refresh.
    FreeSpinExtensionParam extensionSetting() const;  // of the next purchase
    std::int32_t obtainedSpin() const { return extensionSetting().obtainedSpin(); }
    std::int64_t requireGem() const { return extensionSetting().requireGem(); }

    void UpdateLabel();
    void OnClick() override;

protected:
    void OnStart() override;
    void FrameUpdate() override;

private:
    // Shared by the frame update and the click, which keeps what is shown and what is accepted
    // alike.
    bool HasFreeSpins() const;

    Ref<Label> extendedFreeSpinCountLabel_;
    Ref<Label> requireGemCountLabel_;
    Ref<Button_Box> extendFreeSpinButton_;

    TEMPLATE_FIELDS(UIExtendFreeSpinWithGemButton, extendedFreeSpinCountLabel_, requireGemCountLabel_,
                    extendFreeSpinButton_)
};

}  // namespace Kd521
