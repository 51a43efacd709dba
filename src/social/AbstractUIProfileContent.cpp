/*
 * Fills the common part of a player's profile from one record. Reset looks up the parts by name,
 * then InitContent stores the record and writes it into whatever parts were found, calling on the
 * derived class for the two friend counts. The setters for name, favorite slot and favorite card
 * can run again later to change one part; they write to the display and leave the stored record
 * alone.
 */
#include "social/AbstractUIProfileContent.h"

#include "core/TimeUtil.h"
#include "data/GameDataManager.h"
#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/player/WorkFlag.h"
#include "data/reward/CardDataManager.h"
#include "data/slot/SlotMachineDataManager.h"
#include "data/store/VIPDataManager.h"
#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(AbstractUIProfileContent)

void AbstractUIProfileContent::Reset() {
    Find(userIcon_, "IconTexture");
    Find(userNameLabel_, "NameLabel");
    Find(userIDLabel_, "UserIDLabel");
    Find(stageNumLabel_, "StageNumLabel");
    Find(vipIcon_, "VipIcon");
    Find(favoriteCardImage_, "card");
    Find(favoriteSlotLabel_, "FavoriteSlotLabel");
    Find(eventWorldRanking1st_, "1st");
    Find(eventWorldRanking2nd_, "2nd");
    Find(eventWorldRanking3rd_, "3rd");
    Find(dailyRanking1stLabel_, "Daily1Label");
    Find(dailyRanking2ndLabel_, "Daily2Label");
    Find(dailyRanking3rdLabel_, "Daily3Label");
    Find(startDateLabel_, "StartDateLabel");
    Find(facebookFriendCountLabel_, "FacebookFriendCountLabel");
    Find(facebookFrinedCountRoot_, "FacebookFriends");
    Find(ingameFriendCountLabel_, "IngameFrinedCountLabel");
    Find(likeProfileRoot_, "LikeProfileButton");
    // Looked up by type rather than by name, unlike the other parts.
    likeProfileButton_ = GetComponentInChildren<UILikeProfileWithProfileDataButton>(true);
    Find(likeCountLabel_, "LikeCountLabel");
    Find(consecuitiveLoginCountLabel_, "ConsecutiveLoginCountLabel");
    Find(totalLoginsLabel_, "TotalLoginCountLabel");
    Find(grid_, "grid_root");
}

void AbstractUIProfileContent::InitContent(const UserProfileParam& data, bool, bool) {
    constexpr const char* HIDDEN_ID = "*********";
    constexpr float SMALLEST = 1;
    // Stored before anything is written: IsOwnProfile, SetUserName, InitLikes and the derived
    // friend counts read data_, not the argument.
    data_ = data;
    if (userIcon_) {
        // A texture no wider than 1 pixel gives no usable size, so the icon is then told to be 64
        // by 64.
        const bool hasSize = userIcon_->Texture()->size().x > SMALLEST;
        hasSize ? userIcon_->Init(data.facebookID()) : userIcon_->Init(data.facebookID(), 64, 64);
    }
    // The search ID is shown to its owner only; on other profiles the mask takes its place.
    Write(userIDLabel_, IsOwnProfile() ? data.searchID() : HIDDEN_ID);
    SetUserName();
    Write(stageNumLabel_, data.stageNum());
    if (vipIcon_) vipIcon_->SetSprite(VIPDataManager::GetRankParam(data.vipLevel()).iconName());
    Write(dailyRanking1stLabel_, data.daily1stCount());
    Write(dailyRanking2ndLabel_, data.daily2ndCount());
    Write(dailyRanking3rdLabel_, data.daily3rdCount());
    InitMedals(eventWorldRanking1st_, data.eventWorld1stCount());
    InitMedals(eventWorldRanking2nd_, data.eventWorld2ndCount());
    InitMedals(eventWorldRanking3rd_, data.eventWorld3rdCount());
    // The record holds the start as a count of 100-nanosecond units, which is converted before
    // only the day is printed.
    Write(startDateLabel_, DateTime(TimeUtil::ToDateTime100Nano(data.startDate())).ToString("yyyy-MM-dd"));
    InitFacebookFriendsCount();
    InitIngameFriendsCount();
    InitLikes();
    Write(consecuitiveLoginCountLabel_, data.consecuitiveLoginDays());
    Write(totalLoginsLabel_, data.totalLoginDays());
    // A record may come without editable properties; the setters then get an empty ID.
    const EditableProps props = data.editableProps();
    SetFavoriteSlot(props ? props.favoriteSlotID() : "");
    SetFavoriteCard(props ? props.favoriteCardID() : "");
}

void AbstractUIProfileContent::InitLikes() {
    const bool canLike = GameDataManager::IsEnableGameFlag(GameParamType::ID::ENABLE_LIKE_PROFILE);
    // With the game flag off the whole like area is hidden, and the count and button are not
    // filled in.
    SafeSetActive(likeProfileRoot_, canLike);
    if (!canLike) return;
    Write(likeCountLabel_, data_.likeCount());
    if (likeProfileButton_) likeProfileButton_->SetProfileData(data_);
}

// Medals are stacked, each a little lower than the one in front of it.
void AbstractUIProfileContent::InitMedals(const ObjectRef& group, std::int32_t count) {
    if (!group) return;
    // A player without such medals sees no group at all, not a zero.
    group->SetActive(count > 0);
    if (count <= 0) return;
    if (const auto label = group->GetComponentInChildren<Label>(true)) {
        // The number appears only when the stack can't show them all: 5 medals have no label, 7
        // show five medals and "x7".
        label->object().SetActive(count > medalArrayMax_);
        label->SetText(fmt::format("x{}", count));
    }
    const auto medal = group->GetComponentInChildren<Sprite>(true);
    // The template's own medal is the first, so one copy fewer is needed: a count of 3 makes 2
    // copies, and 7 is capped at 5 and makes 4.
    for (std::int32_t k = 0; medal && k < std::min(count, medalArrayMax_) - 1; ++k) {
        const ObjectRef copy = AddCopy(medal->object(), group);
        // The gap grows with k: the first copy sits 13 lower than where it started, the second 26.
        // Each also gets a depth one less than the last, which keeps the upper medals in front.
        copy->SetPosition(copy->position() + MedalGapVec * static_cast<float>(k + 1));
        copy->GetComponent<Sprite>()->SetDepth(medal->depth() - k - 1);
    }
}

void AbstractUIProfileContent::SetUserName(const std::string& name) {
    // An empty name means the one in the record, which is how InitContent calls it.
    Write(userNameLabel_, name.empty() ? data_.name() : name);
}

void AbstractUIProfileContent::SetFavoriteSlot(const std::string& slotID) {
    const SlotBasicParam machine = SlotMachineDataManager::GetSlotMachineParam(slotID).basic();
    // A slot ID without a known machine shows the message for "no machine" instead of a blank
    // label.
    const std::string title = machine ? machine.titleMessageID() : "MSG_ID_GAME_PROFILE_NO_MACHINE";
    Write(favoriteSlotLabel_, MsgManager::GetText(title));
}

void AbstractUIProfileContent::SetFavoriteCard(const std::string& cardID) {
    if (favoriteCardImage_) favoriteCardImage_->SetCard(CardDataManager::GetCard(cardID));
}

bool AbstractUIProfileContent::IsNameEditable() const {
    // Both must hold: the account is not barred from changing names, and the profile is the
    // player's own.
    return !Work::flag()->GetFlag(UserFlagID::ID::USER_FLAG_DISABLE_NAME_EDIT) && IsOwnProfile();
}

void AbstractUIProfileContent::RemoveFacebookFriendsCount() {
    if (facebookFrinedCountRoot_) facebookFrinedCountRoot_->Destroy();
    // Lays the grid out again so that the removed entry leaves no gap.
    if (grid_) grid_->Reposition();
}

}  // namespace Kd521
