// Sells more spins in a mission that allows only so many.
#pragma once

#include "data/slot/SpinsLeftExtensionDataManager.h"
#include "slot/reels/hud/GemExtensionButton.h"

namespace Kd521 {

class UIExtendSpinsLeftWithGemButton : public GemExtensionButton {
public:
    SpinsLeftExtensionParam extensionSetting() const;  // of the next purchase
    std::int32_t obtainedSpinsLeft() const { return extensionSetting().obtainedSpin(); }
    std::int64_t requireGem() const;

    bool IsButtonAvailable() const;
    void UpdateLabel();
    void OnClick() override;

protected:
    void OnStart() override { SetUp(extendSpinsLeftButton_); }
    void FrameUpdate() override;

private:
    void Extend(std::int64_t gems, std::int32_t spins);

    Ref<Label> extendedSpinsLeftCountLabel_;
    Ref<Label> requireGemCountLabel_;
    Ref<Button_Box> extendSpinsLeftButton_;
    bool isOneTime_ = false;       // the button goes after a purchase
    bool forNoSpinsLeft_ = false;  // for players without spins left, not for the others

    TEMPLATE_FIELDS(UIExtendSpinsLeftWithGemButton, extendedSpinsLeftCountLabel_, requireGemCountLabel_,
                    extendSpinsLeftButton_, isOneTime_, forNoSpinsLeft_)
};

}  // namespace Kd521
