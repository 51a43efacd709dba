// Two accounts of one player side by side. The one that is chosen is kept.
#pragma once

#include "data/player/UserRecords.h"
#include "engine/ui/Label.h"
#include "social/UIFacebookIcon.h"
#include "ui/widget/numbers/Number.h"
#include "ui/window/UICommonWindow.h"

namespace Kd521 {

class UISynchronizationAccountContent : public SceneObjectBase {
public:
    void SetContent(const std::string& facebookID, const std::string& searchID, std::int64_t chip,
                    std::int64_t gem, std::int64_t stage, std::int64_t createDate);  // in Unix milliseconds

private:
    Ref<TextureWidget> texture_;
    Ref<UIFacebookIcon> userIcon_;
    Ref<Label> searchIDLabel_;
    Ref<Number> chipNumber_, gemNumber_, stageNumber_;
    Ref<Label> lastLoginLabel_;  // shows when the account was made

    TEMPLATE_FIELDS(UISynchronizationAccountContent, texture_, userIcon_, searchIDLabel_, chipNumber_,
                    gemNumber_, stageNumber_, lastLoginLabel_)
};

class UISynchronizationWindow : public UICommonWindow {
public:
    static constexpr const char* WINDOW_NAME = "Synchronization";

    // False when the window cannot be opened.
    static bool CreateUI(const UserDataParam& param, const Callback<>& onFailureSynchronize,
                         const Callback<>& onClose = {});

    std::string windowName() const override { return WINDOW_NAME; }

protected:
    void OnRemove() override;

private:
    void Fill();
    void Ask(bool isGuest);

    Ref<Button> facebookButton_;
    Ref<Button> guestButton_;
    Ref<UISynchronizationAccountContent> facebookContent_;
    Ref<UISynchronizationAccountContent> guestContent_;
    UserDataParam facebookUserParam_{nullptr};
    Callback<> onFailureSynchronize_;

    TEMPLATE_FIELDS(UISynchronizationWindow, facebookButton_, guestButton_, facebookContent_, guestContent_)
};

}  // namespace Kd521
