/*
 * Fills the player's own profile and lets the favourite card, the favourite slot and a guest's
 * name be changed. InitContent decides which edit buttons are shown and connects them. Each click
 * locks the edit buttons, opens a window and, once that window reports back, updates what is shown
 * and unlocks them. Chosen favourites go both into the profile data shown here and into
 * Work::userInfo(). The friend counts depend on whether in-game friends are enabled.
 */
#include "social/UIMyProfileContent.h"

#include "app/SystemMain.h"
#include "data/GameDataManager.h"
#include "data/Work.h"
#include "data/lobby/RododiviDataManager.h"
#include "data/player/WorkUserInfo.h"
#include "data/slot/SlotMachineDataManager.h"
#include "data/social/WorkFacebookAPIFriendList.h"
#include "data/social/WorkFriendList.h"
#include "engine/FieldReader.h"
#include "engine/Game.h"
#include "engine/device/Keyboard.h"
#include "reward/UISingleCardSelectWindow.h"
#include "social/UIEditNameWindow.h"
#include "social/UISingleSlotSelectWindow.h"

namespace Kd521 {

REGISTER_COMPONENT(UIMyProfileContent)

namespace {

bool HasIngameFriends() {
    return GameDataManager::IsEnableGameFlag(GameParamType::ID::ENABLE_INGAME_FRIEND);
}

}  // namespace

void UIMyProfileContent::Reset() {
    AbstractUIProfileContent::Reset();
    Find(favoriteCardSelectBtn, "FavoriteCardChangeButton");
    Find(favoriteSlotSelectBtn, "FavoriteSlotChangeButton");
    // Object and button are looked up under the same name: the object is switched on or off, and
    // the button takes the click handler.
    Find(renameObject, "RenameButton");
    Find(renameButton, "RenameButton");
}

void UIMyProfileContent::InitContent(const UserProfileParam& data, bool allowEdit, bool isInFriendRequest) {
    AbstractUIProfileContent::InitContent(data, allowEdit, isInFriendRequest);
    // The two favourites need both the caller's permission and the own profile. The buttons get
    // their handlers either way, but are hidden if one condition fails.
    const bool canEdit = allowEdit && IsOwnProfile();
    if (favoriteSlotSelectBtn) {
        favoriteSlotSelectBtn->object().SetActive(canEdit);
        favoriteSlotSelectBtn->SetDeleTriggerEvent({this, &UIMyProfileContent::OnClickFavoriteSlot});
    }
    if (favoriteCardSelectBtn) {
        favoriteCardSelectBtn->object().SetActive(canEdit);
        favoriteCardSelectBtn->SetDeleTriggerEvent(
            Callback<>(this, [](UIMyProfileContent& self) { self.OnClickFavoriteCard(); }));
    }
    SafeSetActive(friendRequestRoot, HasIngameFriends());
    InitRenameButton(allowEdit);
}

void UIMyProfileContent::InitRenameButton(bool allowEdit) {
    if (!renameObject) return;
    // All conditions must hold at once: the button exists, editing is allowed, the player is a
    // guest, the device has a keyboard to type with, and the name may be edited. If one fails, the
    // rename object is hidden and the name label moves to x = 0 at its old height.
    const bool canRename = renameButton && allowEdit && SystemMain::IsGuestPlay() &&
                           Game::current().devices().keyboard->isSupported() && IsNameEditable();
    renameObject->SetActive(canRename);
    if (!canRename && userNameLabel_) {  // the name takes the middle
        userNameLabel_->object().SetPosition({0, userNameLabel_->object().position().y, 0});
    }
    if (canRename) renameButton->SetDeleTriggerEvent({this, &UIMyProfileContent::OnClickRename});
}

// ---- Friends

void UIMyProfileContent::InitFacebookFriendsCount() {
    if (!HasIngameFriends()) return RemoveFacebookFriendsCount();
    Write(facebookFriendCountLabel_, Work::facebookFriends()->Count());
}

void UIMyProfileContent::InitIngameFriendsCount() {
    // Without in-game friends the total from the profile is written once, with no limit beside it
    // and nothing watched.
    if (!HasIngameFriends()) return Write(ingameFriendCountLabel_, Data().allFriendCount());
    // Starts with the count from the profile data. Later changes come from the live friend list,
    // so adding or deleting a friend updates the label while the profile is open.
    WriteIngameFriends(Data().allFriendCount());
    Watch(
        *this, [] { return Work::friends() ? Work::friends()->Count() : 0; }, true)
        .Subscribe([this](std::int32_t count) { WriteIngameFriends(count); });
}

void UIMyProfileContent::WriteIngameFriends(std::int64_t allFriends) {
    const std::int64_t most = GameDataManager::GetParam(GameParamType::ID::INGAME_FRIEND_COUNT_MAX, 50);
    // The count passed in includes Facebook friends, but the limit is for in-game friends, so the
    // former are subtracted. With 30 friends, 12 of them from Facebook, and a limit of 50, the
    // label reads "18 / 50".
    Write(ingameFriendCountLabel_,
          fmt::format("{} / {}", allFriends - Work::facebookFriends()->Count(), most));
}

// ---- Changes. Meanwhile nothing else can be changed

void UIMyProfileContent::SetButtonsTouchable(bool isTouchable) {
    const auto set = [&](const ButtonRef& button) {
        // Switches the collider instead of the button, so the button keeps its look and its own
        // state and merely gets no touches. Missing buttons or colliders are skipped.
        const auto collider = button ? button->object().GetComponent<BoxCollider>() : nullptr;
        if (collider) collider->SetEnabled(isTouchable);
    };
    set(favoriteCardSelectBtn);
    set(favoriteSlotSelectBtn);
    if (SystemMain::IsGuestPlay()) set(renameButton);
}

void UIMyProfileContent::OnClickFavoriteSlot() {
    std::vector<std::string> open;
    for (const std::string& id : SlotMachineDataManager::GetAllEnableFreePlaySlotIDs()) {
        // Offers only slots that allow free play and are also open at the player's stage.
        if (RododiviDataManager::IsOpen(id, Work::userInfo()->stage())) open.push_back(id);
    }
    SetButtonsTouchable(false);
    UISingleSlotSelectWindow::CreateUI(open, "SelectFavoriteSlotWindow",
                                       Data().editableProps().favoriteSlotID(),
                                       [self = Ref(this)](const std::string& slotID) {
                                           // The profile may be closed before the choice arrives.
                                           // The reference is then empty, and nothing of the old
                                           // object is touched.
                                           if (!self) return;
                                           self->SetFavoriteSlot(slotID);
                                           self->Data().editableProps().set_favoriteSlotID(slotID);
                                           Work::userInfo()->set_favoriteSlotID(slotID);
                                           self->SetButtonsTouchable(true);
                                       });
}

Task<void> UIMyProfileContent::OnClickFavoriteCard() {
    SetButtonsTouchable(false);
    // Resumes when the card window hands back an ID. The edit buttons stay locked until then, as
    // they do for the slot, which reports through a callback instead.
    const std::string cardID =
        co_await UISingleCardSelectWindow::CreateUIAsync(Data().editableProps().favoriteCardID());
    Data().editableProps().set_favoriteCardID(cardID);
    Work::userInfo()->set_favoriteCardID(cardID);
    if (!alive()) co_return;
    SetFavoriteCard(cardID);
    SetButtonsTouchable(true);
}

void UIMyProfileContent::OnClickRename() {
    SetButtonsTouchable(false);
    UIEditNameWindow::CreateUI(Data(), [self = Ref(this)] {
        if (!self) return;
        // The new name is shown before the buttons are released. The window was given the profile
        // data itself, so no name is passed back.
        self->SetUserName();
        self->SetButtonsTouchable(true);
    });
}

}  // namespace Kd521
