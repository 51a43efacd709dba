/*
 * Connects three buttons with three ways to invite: the game's own friend window, the social
 * network's dialog, and a text handed to another app. Two of them derive from the common button
 * and only override its click. UI_InviteButton is a plain scene object instead, which looks for a
 * Button below itself and hooks its own handler to it.
 */
#include "social/InviteButtons.h"

#include "core/CommonMessageID.h"
#include "core/MobileShare.h"
#include "data/GameDataManager.h"
#include "data/MsgManager.h"
#include "data/social/FacebookManager.h"
#include "engine/FieldReader.h"
#include "social/UIFriendInviteWindow.h"
#include "ui/window/ControlManager.h"

namespace Kd521 {

REGISTER_COMPONENT(UI_InviteButton)
REGISTER_COMPONENT(UI_FriendsButton)
REGISTER_COMPONENT(UI_MobileInviteButton)

void UI_InviteButton::OnStart() {
    const auto button = GetComponentInChildren<Button>(true);
    if (!button) return;
    button->AddDeleTriggerEvent({this, &UI_InviteButton::OnClick});
    // The click is hooked up before this, so it does not depend on a ControlManager being there.
    if (ControlManager::instance()) ControlManager::instance()->AddButton(button);
}
void UI_InviteButton::OnClick() {
    UIFriendInviteWindow::CreateUI();
}

void UI_FriendsButton::OnClickButton() {
    const auto bonus = GameDataManager::GetParam(GameParamType::ID::WELCOME_BONUS, std::int64_t{0});
    const std::string text = MsgManager::GetText("MSG_ID_GAME_INV_MESSAGE");
    // The bonus is put into the text with separators: 1000000 goes in as 1,000,000.
    FacebookManager::InviteGame(MsgManager::ReplaceName(text, MsgManager::ToCommaSeparatedStr(bonus)));
}

void UI_MobileInviteButton::OnClickButton() {
    const auto text = [](std::string_view id) { return MsgManager::GetText(id); };
    MobileShare::OpenShareApp(text(CommonMessageID::MobileInviteSubject),
                              text(CommonMessageID::MobileInviteMessage),
                              text(CommonMessageID::MobileInviteTitle));
}

}  // namespace Kd521
