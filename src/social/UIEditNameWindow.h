// Lets guests choose their name. The server has the last word about it.
#pragma once

#include "data/social/UserProfileParam.h"
#include "engine/Reactive.h"
#include "engine/ui/Label.h"
#include "ui/window/UICommonWindow.h"

namespace Kd521 {

class UIEditNameWindow : public UICommonWindow {
public:
    static constexpr const char* WINDOW_NAME = "EditNameWindow";
    static constexpr std::int32_t SHORTEST = 3;  // characters
    static constexpr std::int32_t LONGEST = 20;

    MEMBER_ENUM(ButtonStatus, None = -1, Available = 1, Disabled = 2)
    MEMBER_ENUM(ResultStatus, None = -1, Succeeded = 1, Failed = 2)

    // A new name is written into `userData`.
    static void CreateUI(const UserProfileParam& userData, Callback<> onClose);

    void OnClickEditNameButton();
    void OnClickUpdateNameButton();
    // What the player writes, and whether it can be a name.
    Task<std::pair<ResultStatus, std::string>> NameEditAsync(std::string labelName);

    std::string windowName() const override { return WINDOW_NAME; }

protected:
    void UpdateStay() override;

private:
    void Initialize();
    Task<void> EditAsync();
    void OnAnswer(const EditUserNameResponse& answer);

    Ref<Button> EditNameButton;
    Ref<Button> UpdateNameButton;
    Ref<Label> NameLabel;
    Reactive<ButtonStatus> UpdateNameButtonStatusReactiveProperty{ButtonStatus::Disabled};
    UserProfileParam UserData;

    TEMPLATE_FIELDS(UIEditNameWindow, EditNameButton, UpdateNameButton, NameLabel)
};

}  // namespace Kd521
