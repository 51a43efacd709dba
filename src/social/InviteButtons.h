// Three ways to bring others into the game.
#pragma once

#include "ui/widget/UICommonButton.h"

namespace Kd521 {

// Opens the window with the friends of the social network.
class UI_InviteButton : public SceneObjectBase {
protected:
    void OnStart() override;

private:
    void OnClick();

    TEMPLATE_FIELDS(UI_InviteButton)
};

// Opens the network's own dialog.
class UI_FriendsButton : public UICommonButton {
protected:
    void OnClickButton() override;

private:
    TEMPLATE_FIELDS(UI_FriendsButton)
};

// Passes a text on to another app.
class UI_MobileInviteButton : public UICommonButton {
protected:
    void OnClickButton() override;

private:
    TEMPLATE_FIELDS(UI_MobileInviteButton)
};

}  // namespace Kd521
