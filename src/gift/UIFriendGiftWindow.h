// Chips for friends, and from them: first the player collects what has come, then everybody can be given some
// at once.
#pragma once

#include "ui/widget/lists/UIViewHandler.h"
#include "ui/widget/numbers/Number.h"
#include "ui/window/UICommonWindow.h"

namespace Kd521 {

class UIFriendGiftWindow : public UICommonWindow {
public:
    static constexpr const char* WINDOW_NAME = "FriendGift";

    // A window that cannot be opened counts as closed.
    static void CreateUI(bool isSendOnly, std::int32_t nestingPanelNo, const Callback<>& onClose);
    std::string windowName() const override { return WINDOW_NAME; }

protected:
    void UpdateInit() override;

private:
    static constexpr float COLLECT_TIME = 0.6F;  // seconds

    void OpenCollectView();
    void OnCollect();
    void GoOnToSending(bool withSound);
    Task<void> OpenSendViewAsync(bool withSound);
    void ShowSendView(bool withSound);
    void OnSend();
    void OnSent();
    void OnCancel() { CloseWithMessage("MSG_ID_GAME_GIFT_SEND_CANCEL"); }
    void CloseWithMessage(const char* messageID);
    void FollowMessage();

    ObjectRef view() const;  // the one that is shown
    void ShowAmounts(std::int64_t base);
    void ShowCloseButton(const Callback<>& onClick);
    void HideCloseButton();
    Task<void> LetChipsFlyAsync(std::vector<std::string> buffers, Callback<> onEnd);

    bool isCollectMode_ = true;
    bool isSendOnly_ = false;
    Ref<UIViewHandler> viewHandler_;
    Ref<Button> collectButton_, sendButton_, closeBtn_;
    ObjectRef windowLocator_, counter_, counterIcon_;

    TEMPLATE_FIELDS(UIFriendGiftWindow, viewHandler_, collectButton_, sendButton_, closeBtn_, windowLocator_,
                    counter_, counterIcon_)
};

}  // namespace Kd521
