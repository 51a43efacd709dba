/*
 * Lets the player choose an account and tells the game that the choice is made. OnCreate decides
 * whether the panel is needed and which window it shows. The buttons lead to Select, either
 * directly or through the answer of a sign-in, and Select saves the local data, informs GameMain
 * and calls Leave. Leave empties all_, and the answers of sign-ins test it, so that one that comes
 * late does not choose a second time.
 */
#include "game/ConnectToFacebookWindow.h"

#include "app/SystemMain.h"
#include "core/CommonMessageID.h"
#include "core/SoundNames.h"
#include "core/TimeUtil.h"
#include "data/MsgManager.h"
#include "data/social/FacebookLoginManager.h"
#include "engine/FieldReader.h"
#include "engine/Game.h"
#include "engine/motion/Tween.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundLibrary.h"
#include "engine/ui/BoxCollider.h"
#include "game/GameMain.h"
#include "net/UIErrorWindow.h"

namespace Kd521 {

REGISTER_COMPONENT(ConnectToFacebookWindow)

void ConnectToFacebookWindow::OnCreate() {
    const bool isNeeded = SystemMain::isRestart() ? SystemMain::IsGuestPlay() && SystemMain::needReLogin()
                                                  : LocalDataManager::IsFirstPlay();
    all_->SetActive(isNeeded);
    // When the template has no iOS13Window_ the default window is shown, so there is a window in
    // either case.
    const bool isAppleFirst = iOS13Window_ && SystemMain::IsIOSVersionNeededSignInWithApple();
    defaultWindow_->SetActive(!isAppleFirst);
    if (iOS13Window_) iOS13Window_->SetActive(isAppleFirst);
}

// ---- The choices

namespace {

// The table of sounds is not loaded yet.
void Click() {
    const auto& devices = Game::current().devices();
    devices.sound->Play({.clip = devices.sounds->Load("Sound/SE/SE_CLICK01.ogg"), .group = SEName::SE});
}

}  // namespace

void ConnectToFacebookWindow::OnClickFacebookButton() {
    Click();
    // The buttons stay blocked until the answer. After a failure the button of the error window
    // frees them again; after a success the panel leaves.
    SetWaiting(true);
    const auto onSuccess = [self = Ref(this)] {
        if (!self.get()->all_) return;  // an earlier sign-in has been answered meanwhile
        SystemMain::SetFacebookPlay();
        self.get()->Select();
    };
    FacebookLoginManager::Login(onSuccess, [self = Ref(this)] { self.get()->OnFailedLogin(); });
}

void ConnectToFacebookWindow::OnFailedLogin() {
    // With the choice already made, a late failure no longer concerns the player and opens no
    // window.
    if (!all_) return;
    UIErrorWindow::CreateUIOneButton(true, FacebookLoginManager::FailureTitle(),
                                     FacebookLoginManager::FailureText(),
                                     MsgManager::SafeGetText(CommonMessageID::ButtonOK, "OK"),
                                     [self = Ref(this)] { self.get()->SetWaiting(false); });
}

void ConnectToFacebookWindow::OnClickGuestButton() {
    Click();
    SystemMain::SetGuestPlay();
    Select();
}

void ConnectToFacebookWindow::OnClickSignInWithAppleButton() {
    Click();
    // No waiting state is set here, unlike for Facebook, so the other buttons can still be used
    // before the answer comes.
    Game::current().devices().signIn->LogIn(
        [self = Ref(this)](const SignIn::Answer& answer) { self.get()->OnSignInWithApple(answer); });
}

void ConnectToFacebookWindow::OnSignInWithApple(const SignIn::Answer& answer) {
    // An answer without a user id changes nothing, and the panel stays open for another choice.
    if (answer.userID.empty()) return;
    if (answer.credential != SignIn::Credential::Revoked) return SelectApple(answer);
    // What the phone remembers can be old, so it is asked once more.
    Game::current().devices().signIn->GetCredential(
        answer.userID, [self = Ref(this), latest = answer](SignIn::Credential credential) mutable {
            using enum SignIn::Credential;
            // The copy takes the new state before it is passed on, so that SystemMain does not
            // store the old Revoked. If the second answer is Revoked or NotFound, the panel stays
            // as it is.
            latest.credential = credential;
            if (credential != Revoked && credential != NotFound) self.get()->SelectApple(latest);
        });
}

void ConnectToFacebookWindow::SelectApple(const SignIn::Answer& answer) {
    if (!all_) return;  // the player has chosen something else meanwhile
    SystemMain::set_signInWithAppleArgs(answer);
    SystemMain::set_isSignInWithApple(true);
    SystemMain::set_accountType(UserAccountType::ID::APPLE_ACCOUNT);
    Select();
}

void ConnectToFacebookWindow::OnClickDebugGuestButton() {
    SystemMain::set_accountType(UserAccountType::ID::NEW_GUEST_ACCOUNT);
    Select();
}

// ---- The panel

void ConnectToFacebookWindow::SetWaiting(bool isWaiting) {
    for (const auto& button : {facebookButton_, guestButton_, signInWithAppleButton_}) {
        if (button) button->SetClickable(!isWaiting);
    }
    mask_->SetSiblingIndex(isWaiting ? 1 : 0);
    loading_->SetActive(isWaiting);
}

// The common end of the choices. The account has to be set in SystemMain beforehand, because
// GameMain is told here only that there is a choice, not which one.
void ConnectToFacebookWindow::Select() {
    // So the lobby does not ask at once whether a guest would like to connect.
    LocalDataManager::GetLocalDataParam().set_connectToFacebookInfoLastDisplayTime(TimeUtil::utcTicks());
    LocalDataManager::SaveLocalData();
    GameMain::OnSelectAccount();
    Leave();
}

// Fades away from the loading game, which has begun behind the panel and can be touched at once.
void ConnectToFacebookWindow::Leave() {
    constexpr float SECONDS = 0.2F;
    // Emptying the member marks the choice as made. The local reference keeps the object within
    // reach for the colliders and for the callback that switches it off after the fade.
    const auto all = std::exchange(all_, nullptr);
    for (const auto& collider : all->GetComponentsInChildren<BoxCollider>()) collider->SetEnabled(false);
    StartTween<AlphaTween>(object(), 0, SECONDS)->onFinish().AddOnce([all] { all->SetActive(false); });
}

}  // namespace Kd521
