// Not used by the game so far. Buttons that every screen can have, without any code of its own.
#pragma once

#include "ui/widget/buttons/UICommonButton.h"

namespace Kd521 {

// Opens a window: - UIOpenWindowButton: { windowName: RankingHelp }
class UIOpenWindowButton : public UICommonButton {
protected:
    void OnClickButton() override;

private:
    std::string parentDirectory_ = "Message/";
    std::string windowName_;

    TEMPLATE_FIELDS(UIOpenWindowButton, parentDirectory_, windowName_)
};

// Leads to the game's page in the store.
class UIGooglePlayButton : public UICommonButton {
protected:
    void OnClickButton() override;
};

// Lets the game have the whole screen, and gives it back. Phones have no use for it: there it hides itself.
class UIWebGLFullScreenChangeButton : public UICommonButton {
public:
    // Lets the icon follow the screen.
    void InitObservable();

protected:
    void OnCreate() override { object().SetActive(false); }
    void OnClickButton() override;

private:
    static constexpr const char* OnIconName = "FullScreenOnIcon";
    static constexpr const char* OffIconName = "FullScreenOffIcon";

    void SetFullScreenButtonIcon(bool isFullScreen) {
        icon->SetSprite(isFullScreen ? OffIconName : OnIconName);
    }

    Ref<Sprite> icon;

    TEMPLATE_FIELDS(UIWebGLFullScreenChangeButton, icon)
};

}  // namespace Kd521
