// The first thing that a player sees on a new device: how to play, as a guest, with the social network, or
// with Apple. The login waits for the choice. It is asked again only when a guest is to log in anew.
#pragma once

#include "core/SceneObjectBase.h"
#include "engine/Fields.h"
#include "engine/device/SignIn.h"
#include "engine/ui/Canvas.h"

namespace Kd521 {

class ConnectToFacebookWindow : public PjSystem::SceneObjectBase {
protected:
    void OnCreate() override;

private:
    void OnClickFacebookButton();
    void OnClickGuestButton();
    void OnClickSignInWithAppleButton();
    void OnClickDebugGuestButton();  // for scenes of developers

    void OnFailedLogin();
    void OnSignInWithApple(const engine::SignIn::Answer& answer);
    void SetWaiting(bool isWaiting);
    void Select();

    engine::Ref<engine::SceneObject> all_;
    engine::Ref<engine::SceneObject> defaultWindow_;
    engine::Ref<engine::SceneObject>
        iOS13Window_;  // for devices on which Apple has to come first; can be left out
    engine::Ref<engine::CanvasButton> facebookButton_;
    engine::Ref<engine::CanvasButton> guestButton_;
    engine::Ref<engine::CanvasButton> signInWithAppleButton_;
    engine::Ref<engine::SceneObject>
        mask_;  // behind the window, or in front of it while an answer is awaited
    engine::Ref<engine::SceneObject> loading_;

    TEMPLATE_FIELDS(ConnectToFacebookWindow, all_, defaultWindow_, iOS13Window_, facebookButton_,
                    guestButton_, signInWithAppleButton_, mask_, loading_)
    TEMPLATE_OPERATIONS(ConnectToFacebookWindow, OnClickFacebookButton, OnClickGuestButton,
                        OnClickSignInWithAppleButton, OnClickDebugGuestButton)
};

}  // namespace Kd521
