// Hands over chips that the wallet has already.
#pragma once

#include "store/UIChipsLabel.h"
#include "ui/window/UICommonWindow.h"

namespace Kd521 {

class UISimpleChipCollectWindow : public UICommonWindow {
public:
    static constexpr const char* WINDOW_NAME = "SimpleChipCollect";  // also names the held-back chips

    // Credits nothing: the count is only held back and shown, so the chips must be in the wallet
    // before the call. If the window fails to open, nothing is held back.
    static void CreateUI(std::int64_t count);

    std::string windowName() const override { return WINDOW_NAME; }

protected:
    void UpdateInit() override;
    void OnRemove() override;

private:
    void OnClickCollect();
    // Static because the wait may outlast the window: it touches no member, and looks for the chip
    // data again afterwards.
    static Task<void> ReleaseLater();

    Ref<Button_Box> collectBtn_;
    Ref<Kd384varn::Number> rewardChipsNumber_;
    Ref<UIChipsLabel> playerTotalChipsLabel_;
    ObjectRef effectStartPoint_, effectMidPoint, effectEndPoint_;
    // Set by CreateUI, and the start value of the reward number in UpdateInit.
    std::int64_t itemCnt_ = 0;

    TEMPLATE_FIELDS(UISimpleChipCollectWindow, collectBtn_, rewardChipsNumber_, playerTotalChipsLabel_,
                    effectStartPoint_, effectMidPoint, effectEndPoint_)
};

}  // namespace Kd521
