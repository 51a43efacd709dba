/*
 * Lets the player write a name, checks its length here and has the server decide on it. NameLabel
 * holds the candidate and UserData the last accepted name. A status property switches the save
 * button: it becomes available when the candidate has a fitting length and differs from UserData.
 * After a result from the server, OnAnswer takes over the server's name or puts the old one back
 * into the label.
 */
#include "social/UIEditNameWindow.h"

#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/player/WorkUserInfo.h"
#include "engine/FieldReader.h"
#include "engine/Game.h"
#include "engine/ui/Screen.h"
#include "engine/ui/TextInput.h"
#include "net/GameConnectionManager.h"
#include "net/GameResponseParam.h"
#include "ui/dialog/UISimpleMessageWindow.h"
#include "ui/dialog/UIWaitForOrderWindow.h"
#include "ui/dialog/info/NoticeGameManager.h"
#include "ui/widget/buttons/TouchInput.h"

namespace Kd521 {

REGISTER_COMPONENT(UIEditNameWindow)

void UIEditNameWindow::CreateUI(const UserProfileParam& userData, Callback<> onClose) {
    const auto window = UICommonWindow::CreateUI<UIEditNameWindow>(WINDOW_NAME, {}, std::move(onClose));
    if (!window) return;
    // Has to come before Initialize, which puts the name from UserData into the label.
    if (userData) window->UserData = userData;
    window->Initialize();
}

void UIEditNameWindow::Initialize() {
    EditNameButton->AddDeleTriggerEvent({this, &UIEditNameWindow::OnClickEditNameButton});
    UpdateNameButton->AddDeleTriggerEvent({this, &UIEditNameWindow::OnClickUpdateNameButton});
    NameLabel->SetText(UserData.name());
    // The other methods set the property and leave it to this subscriber to free or prohibit the
    // button. None leaves the button as it is.
    UpdateNameButtonStatusReactiveProperty.Subscribe([this](ButtonStatus status) {
        if (status == ButtonStatus::None) return;
        if (status == ButtonStatus::Available)
            UpdateNameButton->SetStateToNormal();
        else
            UpdateNameButton->SetStateToProhibit(true, ButtonProhibitSource::ID::CONTROL_MANAGER);
    });
}

// ---- Writing

void UIEditNameWindow::OnClickEditNameButton() {
    EditAsync();
}

Task<void> UIEditNameWindow::EditAsync() {
    // Saving is off while the player writes; the end of this method decides anew.
    UpdateNameButtonStatusReactiveProperty = ButtonStatus::Disabled;
    const auto [result, name] = co_await NameEditAsync(NameLabel->text());
    // The window may have closed during the writing, and then its label must be left alone.
    if (!alive()) co_return;
    // A name of the wrong length is shown too, so the player can go on from it. "Al" has 2
    // characters and leaves the button off; "Alice" has 5 and turns it on, unless that is the
    // present name.
    NameLabel->SetText(name);
    const bool isNew = result == ResultStatus::Succeeded && name != UserData.name();
    UpdateNameButtonStatusReactiveProperty = isNew ? ButtonStatus::Available : ButtonStatus::Disabled;
}

Task<std::pair<UIEditNameWindow::ResultStatus, std::string>> UIEditNameWindow::NameEditAsync(
    std::string labelName) {
    const auto entry = Game::current().devices().keyboard->Open(
        {.text = labelName,
         .placeholder = MsgManager::GetText("MSG_ID_GAME_PROFILE_NAME_HINT"),
         .limit = LONGEST});
    co_await FirstOf(OnTouchScreenKeyboardClosed(*this, entry)).With(this);
    // The limits are in characters, while size() of a std::string counts bytes, of which an é
    // takes two in UTF-8. Both limits are allowed: 3 and 20 pass, 2 and 21 fail.
    const std::int32_t length = TextInput::LengthOf(entry->text);
    const bool canBeName = SHORTEST <= length && length <= LONGEST;
    co_return std::pair(canBeName ? ResultStatus::Succeeded : ResultStatus::Failed, entry->text);
}

// ---- Sending

// On a computer the return key that has ended the writing saves the name when it is pressed again.
void UIEditNameWindow::UpdateStay() {
    UICommonWindow::UpdateStay();
    const auto& keys = Screen::current().input().state();
    const bool isReturn = keys.WentDown("Return") || keys.WentDown("Keypad Enter");
    // The key obeys the state of the button, so it cannot send a name that the button would
    // refuse.
    if (!isReturn || !UpdateNameButton->isActiveBoard() || UpdateNameButton->IsProhibited()) return;
    UpdateNameButton->Trigger();
    UpdateNameButton->Release();
}

void UIEditNameWindow::OnClickUpdateNameButton() {
    if (NameLabel->text() == UserData.name()) return;
    EditUserNameParam param;
    param.set_newUserName(NameLabel->text());
    // Notices are off from here until the answer. The callback turns them on before it looks at
    // the result, so a failed request does not leave them off.
    NoticeGameManager::set_isEnabled(false);
    UIWaitForOrderWindow::CreateUI();
    const auto onAnswer = [self = Ref(this)](const GameResponseParam& answer) {
        NoticeGameManager::set_isEnabled(true);
        UIWaitForOrderWindow::CloseUI();
        // Without a result the label and the button stay as they are, and the same name can be
        // sent again.
        if (const auto result = answer.result<EditUserNameResponse>()) self->OnAnswer(result);
    };
    GameConnectionManager::EditUserName(JsonConverter(param), onAnswer);
}

void UIEditNameWindow::OnAnswer(const EditUserNameResponse& answer) {
    if (answer.success()) {
        // The name comes from the answer, not from the label. It is stored before the alive()
        // check, so an accepted name is kept even when the window has gone.
        UserData.set_name(answer.newUserName());
        Work::userInfo()->set_UserName(answer.newUserName());  // for pins and posts
    }
    if (!alive()) return;
    if (answer.success()) {
        Close();
    } else {
        const auto text = [](std::string_view id) { return MsgManager::GetText(id); };
        UISimpleMessageWindow::CreateUI(
            {.text = text(answer.faildReasonMessageID()), .btnText = text("MSG_ID_GAME_COMMON_BTN_OK")});
    }
    // After a refusal UserData still has the old name, so this takes the candidate back. Label and
    // UserData are now equal, and there is nothing to save.
    NameLabel->SetText(UserData.name());
    UpdateNameButtonStatusReactiveProperty = ButtonStatus::Disabled;
}

}  // namespace Kd521
