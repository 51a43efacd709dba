/*
 * Opens the board that an announcement's row names and gives the row to the window on it. OK
 * reports the announcement to the server and closes the window without waiting. A good answer goes
 * into the local user data together with the id, which keeps a later OK from reporting it again.
 */
#include "ui/dialog/info/UIUpdateInfoWindow.h"

#include "core/Collections.h"
#include "data/Work.h"
#include "data/info/WorkLobbyInfoWindow.h"
#include "data/player/WorkUserInfo.h"
#include "engine/FieldReader.h"
#include "net/GameConnectionManager.h"
#include "net/GameResponseParam.h"
#include "ui/window/BoardManager.h"

namespace Kd521 {

REGISTER_COMPONENT(UIUpdateInfoWindow)

Ref<UIUpdateInfoWindow> UIUpdateInfoWindow::CreateUI(const UpdateInfoParam& param, Callback<> onClose,
                                                     bool isUpdateInfo) {
    const std::string name = param && !param.isEmpty() ? param.windowPrefab() : "";
    Ref<UIUpdateInfoWindow> window;
    // A missing row, a board that cannot be created and a window of another kind all leave
    // `window` empty and meet in the one exit below.
    if (!name.empty() && BoardManager::CreateBoard(name, {.foregroundParticle = true, .nestingPanelNo = 1})) {
        window = BoardManager::GetMessageParam(name)->obj->GetComponent<UIUpdateInfoWindow>();
        if (!window) BoardManager::CloseBoard(name);  // the row names a window of another kind
    }
    if (!window) {
        onClose();
        return nullptr;
    }
    window->infoParam_ = param;
    window->IsUpdateInfo = isUpdateInfo;
    if (isUpdateInfo) Work::lobbyInfo()->SetViewd(std::to_string(param.id()));
    // Handed over only on success, since the exit above has already run it otherwise.
    window->onClose.AddOnce(std::move(onClose));
    return window;
}

void UIUpdateInfoWindow::UpdateInit() {
    okBtn_->SetDeleTemproaryTriggerEvent({this, &UIUpdateInfoWindow::OnClickOK});
    UIDialogBase::UpdateInit();
}

void UIUpdateInfoWindow::UpdateClose() {
    BoardManager::ReplaceMask(&object());
    LeavePicture();
    object().Destroy();
    UIBoardBase::UpdateClose();
}

void UIUpdateInfoWindow::OnClickOK() {
    SendOpenedUpdateInfoID();
    Close();
}

namespace {

// Leaves out the wallets of the answer: reading pays nothing, and a late answer would bring back old amounts.
void ApplyRead(std::int32_t id, UserDataParam user) {
    // The answer comes later, when there may be no user data left to write to.
    if (!Work::userInfo()) return;
    if (user) user.Remove("core");
    Work::userInfo()->SetUserInfo(user);
    Work::userInfo()->ReadUpdateInfo(id);
}

}  // namespace

void UIUpdateInfoWindow::SendOpenedUpdateInfoID() const {
    const std::int32_t id = infoParam_.id();
    // Nothing is sent for a window opened with `isUpdateInfo` off, or for an id already listed as
    // opened.
    if (!IsUpdateInfo || Contains(Work::userInfo()->openedUpdateInfoIDs(), id)) return;
    // Captures the id and not the window, because OnClickOK closes the window right after sending.
    GameConnectionManager::MarkAsReadUpdateInfo(id, [id](GameResponseParam answer) {
        if (!answer.isError()) ApplyRead(id, answer.result<UserDataParam>());
    });
}

// The local data is brought up to date before `onComplete` runs, so the caller already finds the
// announcement read.
ApiMarkAsReadUpdateInfoRequest::ApiMarkAsReadUpdateInfoRequest(std::int32_t id, Completion onComplete)
    : ApiRequest([id, onComplete](UserDataParam user) {
          ApplyRead(id, user);
          onComplete(user);
      }) {
    RequestParam.Add("updateInfoID", id);
}

}  // namespace Kd521
