// Three ways to bring others into the game.
#pragma once

#include "ui/widget/buttons/UICommonButton.h"

namespace Kd521 {

// Opens the window with the friends of the social network.
class UI_InviteButton : public SceneObjectBase {
protected:
    void OnStart() override;

private:
    void OnClick();
};

// Opens the network's own dialog.
class UI_FriendsButton : public UICommonButton {
protected:
    void OnClickButton() override;
};

// Passes a text on to another app.
class UI_MobileInviteButton : public UICommonButton {
protected:
    void OnClickButton() override;
};

}  // namespace Kd521
