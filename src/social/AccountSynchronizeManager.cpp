/*
 * Links a guest with the social network in a chain of callbacks: log in, ask the server whether
 * that login already has an account, then link. If there is none, the guest's account is kept
 * without a question; otherwise a window shows the other account. Success saves the new account
 * type and restarts the game, while failures in the chain end in OnFailed, which shows a message
 * and hands the caller's action to it.
 */
#include "social/AccountSynchronizeManager.h"

#include "app/SystemMain.h"
#include "data/Work.h"
#include "data/player/UserAccountWork.h"
#include "data/player/WorkUserInfo.h"
#include "data/social/FacebookLoginManager.h"
#include "net/GameConnectionManager.h"
#include "net/GameResponseParam.h"
#include "social/UISynchronizationWindow.h"
#include "ui/dialog/UISimpleMessageWindow.h"
#include "ui/dialog/UIWaitForOrderWindow.h"

namespace Kd521 {

void AccountSynchronizeManager::StartSynchronizeFlow(Callback<> onFailureSynchronize) {
    // The overlay covers both the login and the server call. A failed login never reaches that
    // call, so its own handler must close the overlay.
    UIWaitForOrderWindow::CreateUI();
    const auto onLogin = [onFailureSynchronize] {  // the call goes on under the same overlay, and closes it
        GameConnectionManager::GetFacebookAccountData(
            UserAccountWork::GetFacebookInfo(),
            [=](GameResponseParam answer) { OnGetAccountData(answer, onFailureSynchronize); }, {});
    };
    FacebookLoginManager::Login(onLogin, [onFailureSynchronize] {
        UIWaitForOrderWindow::CloseUI();
        OnFailed(onFailureSynchronize);
    });
}

void AccountSynchronizeManager::OnGetAccountData(const GameResponseParam& answer,
                                                 const Callback<>& onFailure) {
    const JsonConverter data = answer.result();
    // No result, or one without the key, counts as a failure and not as "no account", which would
    // start linking.
    if (!data || !data.ContainsKey("isExist")) return OnFailed(onFailure);
    if (!data.Get<bool>("isExist")) {
        // There is no other account to name, so the guest's token goes in as the target.
        return SynchronizeAccount(true, LocalDataManager::GetLocalDataParam().guestUserToken(), onFailure);
    }
    const auto account = data.Get<UserDataParam>("info");
    // The window takes the failure action along. OnFailed runs here only if the record is missing
    // or the window could not be made.
    if (!account || !UISynchronizationWindow::CreateUI(account, onFailure)) OnFailed(onFailure);
}

void AccountSynchronizeManager::SynchronizeAccount(bool isGuest, const std::string& targetSearchID,
                                                   Callback<> onFailureSynchronize) {
    SynchronizeAccountRequestParam param;
    param.set_fbInfo(UserAccountWork::GetFacebookInfo());
    param.set_targetSearchID(targetSearchID);
    // The token is sent only when the guest's account stays; the guest's search ID goes along in
    // both cases.
    if (isGuest) param.set_guestUserToken(LocalDataManager::GetLocalDataParam().guestUserToken());
    param.set_guestSearchID(Work::userInfo()->searchID());
    const auto onAnswer = [onFailureSynchronize](const GameResponseParam& answer) {
        // An empty answer is a failure just like one that reports an error.
        if (answer && !answer.isError())
            OnSynchronized();
        else
            OnFailed(onFailureSynchronize);
    };
    GameConnectionManager::SynchrinizeAccount(param, onAnswer, {});
}

void AccountSynchronizeManager::OnSynchronized() {
    // From now on the network says who plays. The server would take the word of an earlier sign-in first, and
    // open the account that was not chosen.
    SystemMain::set_signInWithAppleArgs({});
    SystemMain::set_isSignInWithApple(false);
    LocalDataManager::GetLocalDataParam().set_accountType(UserAccountType::ID::FB_ACCOUNT);
    // Saved before the message opens, since the restart waits until the player closes it.
    LocalDataManager::SaveLocalData();
    const auto restart = [] { SystemMain::ReStart(true, UserAccountType::ID::FB_ACCOUNT, false); };
    UISimpleMessageWindow::CreateUIFromMsgID(
        {.text = "MSG_ID_GAME_SYNCHRONIZATION_SUCCESS", .onClose = restart});
}

void AccountSynchronizeManager::OnFailed(const Callback<>& onFailure) {
    UISimpleMessageWindow::CreateUIFromMsgID(
        {.text = "MSG_ID_GAME_SYNCHRONIZATION_FAILURE", .onClose = onFailure});
}

}  // namespace Kd521
