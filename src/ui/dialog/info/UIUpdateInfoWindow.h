// The window of an announcement. Its template stands below Message/ under the name that its row gives, and
// has an OK button, with which the player says that it has been read.
#pragma once

#include "data/info/UpdateInfoDataManager.h"
#include "data/player/UserRecords.h"
#include "net/ApiRequestBase.h"
#include "ui/dialog/UIDialogBase.h"
#include "ui/window/Button.h"

namespace Kd521 {

class UIUpdateInfoWindow : public UIDialogBase {
public:
    // None when it cannot be opened; then `onClose` has run. With `isUpdateInfo` off the announcement is not
    // remembered as seen.
    static Ref<UIUpdateInfoWindow> CreateUI(const UpdateInfoParam& param, Callback<> onClose = {},
                                            bool isUpdateInfo = true);

protected:
    void UpdateInit() override;
    void UpdateClose() override;
    virtual void OnClickOK();
    bool isUpdateInfo() const { return IsUpdateInfo; }
    void SendOpenedUpdateInfoID() const;  // tells the server that the player has read it

    UpdateInfoParam infoParam_;

private:
    bool IsUpdateInfo = true;
    Ref<Button> okBtn_;

    TEMPLATE_FIELDS(UIUpdateInfoWindow, okBtn_)
};

// Tells the server that the player has read an announcement.
class ApiMarkAsReadUpdateInfoRequest
    : public ApiRequest<GameRequestCode::ID::MARK_AS_READ_UPDATE_INFO, UserDataParam> {
public:
    explicit ApiMarkAsReadUpdateInfoRequest(std::int32_t id, Completion onComplete = {});
};

}  // namespace Kd521
