// Asks before gems are spent, and follows the player's gems: with too few it leads to the store, and goes on
// when they are there. Windows that ask for more than a price derive from it, and set both numbers before
// they show anything.
#pragma once

#include "ui/window/UICommonWindow.h"

namespace engine {
class Label;
}

namespace Kd521 {

class MsgSetterForUILabel;
class UIView;
class UIViewHandler;

class UIGemUseConfirmWindow : public UICommonWindow {
public:
    static constexpr const char* WINDOW_NAME = "GemUseConfirmWindow";
    static constexpr const char* COMMON_MESSAGE_ID = "MSG_ID_GAME_GEM_MODAL_WINDOW";

    // The action runs when the player agrees and has the gems, and spends them itself. Otherwise nobody hears
    // anything. Nothing happens while such a window is open.
    static Task<void> CreateUI(std::int64_t requireGem, Callback<> onAllowUseGem, std::string messageID = {},
                               SE_TYPE seType = SE_TYPE::DEFAULT);

    void UpdateLabel();
    void UpdateView();
    bool CanSummon() const { return beforeGem_ >= requireGem_; }
    void OnClickOKButton(const Callback<>& onAllowUseGem);
    virtual void OnClickFailureButton();  // tells that it has failed, and closes

    std::string windowName() const override { return WINDOW_NAME; }

protected:
    void UpdateStay() override;

    std::int64_t requireGem_ = 0;
    std::int64_t beforeGem_ = 0;  // that the player is shown

    Ref<Button> okButton_;
    Ref<MsgSetterForUILabel> explainMsgSetter_;

private:
    Ref<Label> beforeGemLabel_, afterGemLabel_, disableGemLabel_;
    Ref<UIViewHandler> viewHandler_;
    Ref<UIView> enableView_, disableView_;

    TEMPLATE_FIELDS(UIGemUseConfirmWindow, okButton_, explainMsgSetter_, beforeGemLabel_, afterGemLabel_,
                    disableGemLabel_, viewHandler_, enableView_, disableView_)
};

}  // namespace Kd521
