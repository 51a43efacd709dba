// The first thing that a player sees on a new device: how to play, as a guest, with the social network, or
// with Apple. The login waits for the choice. It comes again only when a guest is to log in anew.
#pragma once

#include "core/SceneObjectBase.h"
#include "engine/Fields.h"
#include "engine/device/SignIn.h"
#include "engine/ui/Canvas.h"

namespace Kd521 {

class ConnectToFacebookWindow : public SceneObjectBase {
protected:
    void OnCreate() override;

private:
    void OnClickFacebookButton();
    void OnClickGuestButton();
    void OnClickSignInWithAppleButton();
    void OnClickDebugGuestButton();  // for scenes of developers

    void OnFailedLogin();
    void OnSignInWithApple(const SignIn::Answer& answer);
    void SelectApple(const SignIn::Answer& answer);
    void SetWaiting(bool isWaiting);
    void Select();
    void Leave();

    Ref<SceneObject> all_;  // none once the player has chosen
    Ref<SceneObject> defaultWindow_;
    Ref<SceneObject> iOS13Window_;  // for devices on which Apple has to come first; can be left out
    Ref<CanvasButton> facebookButton_;
    Ref<CanvasButton> guestButton_;
    Ref<CanvasButton> signInWithAppleButton_;
    Ref<SceneObject> mask_;  // behind the window, or in front of it while an answer is awaited
    Ref<SceneObject> loading_;

    TEMPLATE_FIELDS(ConnectToFacebookWindow, all_, defaultWindow_, iOS13Window_, facebookButton_,
                    guestButton_, signInWithAppleButton_, mask_, loading_)
    TEMPLATE_OPERATIONS(ConnectToFacebookWindow, OnClickFacebookButton, OnClickGuestButton,
                        OnClickSignInWithAppleButton, OnClickDebugGuestButton)
};

}  // namespace Kd521
