// What profiles have in common. The parts are found by the names of the objects below, when the template is
// read; one that a template lacks is left out.
#pragma once

#include "core/SceneObjectBase.h"
#include "core/SceneObjects.h"
#include "data/social/UserProfileParam.h"
#include "engine/Fields.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "reward/UICardDetailWindowButton.h"
#include "social/UIFacebookIcon.h"
#include "social/UIProfileRelationButtons.h"

namespace Kd521 {

// Base for profile views: it owns the record and the parts, and a derived class must supply the
// two friend counts. The parts are references that may be null, so each use in here checks first
// or goes through Write or SafeSetActive.
class AbstractUIProfileContent : public SceneObjectBase {
public:
    static constexpr Vec3 MedalGapVec{0, -13, 0};      // from medal to medal
    static constexpr std::int32_t medalArrayMax_ = 5;  // more of them are told by a number

    // This version ignores both flags; they are for overrides. An override that calls it should
    // expect InitFacebookFriendsCount and InitIngameFriendsCount to run inside that call, after
    // the record is stored.
    virtual void InitContent(const UserProfileParam& data, bool allowEdit, bool isInFriendRequest);
    virtual void InitFacebookFriendsCount() = 0;
    virtual void InitIngameFriendsCount() = 0;

    // The record that the window shows; all its parts change this one.
    const UserProfileParam& Data() const { return data_; }
    // Without an argument it goes back to the name in the record.
    void SetUserName(const std::string& name = {});
    void SetFavoriteSlot(const std::string& slotID);
    void SetFavoriteCard(const std::string& cardID);
    bool IsOwnProfile() const { return data_.IsMyProfile(); }
    bool IsNameEditable() const;

protected:
    void Reset() override;

    // For a SceneObject the child itself is kept, for other types its component. A missing child
    // gives null, which the compile-time branch allows for both kinds.
    template <class T>
    void Find(Ref<T>& part, const char* name) {
        const auto child = object().FindBelow(name);
        if constexpr (std::is_same_v<T, SceneObject>)
            part = child;
        else
            part = child ? child->template GetComponent<T>() : nullptr;
    }
    // A null label is skipped, so callers can write each value without asking whether the template
    // has a place for it.
    static void Write(const Ref<Label>& label, const std::string& text) {
        if (label) label->SetText(text);
    }
    // Smaller integers widen to this overload, so counts and days need no conversion at the call.
    static void Write(const Ref<Label>& label, std::int64_t number) { Write(label, std::to_string(number)); }
    void RemoveFacebookFriendsCount();

    // Open to derived classes: the two friend labels are found in Reset but filled by the
    // overrides of the friend count methods.
    Ref<Label> userNameLabel_, facebookFriendCountLabel_, ingameFriendCountLabel_;

private:
    void InitMedals(const ObjectRef& group, std::int32_t count);
    void InitLikes();

    // Starts as a null record; InitContent has to run before the setters or IsOwnProfile say
    // anything about a player.
    UserProfileParam data_{nullptr};
    Ref<UIFacebookIcon> userIcon_;
    Ref<Label> userIDLabel_, stageNumLabel_;
    Ref<Sprite> vipIcon_;
    Ref<UICardDetailWindowButton> favoriteCardImage_;
    Ref<Label> favoriteSlotLabel_;
    ObjectRef eventWorldRanking1st_, eventWorldRanking2nd_, eventWorldRanking3rd_;
    Ref<Label> dailyRanking1stLabel_, dailyRanking2ndLabel_, dailyRanking3rdLabel_;
    Ref<Label> startDateLabel_;
    ObjectRef facebookFrinedCountRoot_, likeProfileRoot_;
    Ref<UILikeProfileWithProfileDataButton> likeProfileButton_;
    Ref<Label> likeCountLabel_, consecuitiveLoginCountLabel_, totalLoginsLabel_;
    Ref<Grid> grid_;

    TEMPLATE_FIELDS(AbstractUIProfileContent, facebookFriendCountLabel_, ingameFriendCountLabel_, userIcon_,
                    userNameLabel_, userIDLabel_, stageNumLabel_, vipIcon_, favoriteCardImage_,
                    favoriteSlotLabel_, eventWorldRanking1st_, eventWorldRanking2nd_, eventWorldRanking3rd_,
                    dailyRanking1stLabel_, dailyRanking2ndLabel_, dailyRanking3rdLabel_, startDateLabel_,
                    facebookFrinedCountRoot_, likeProfileRoot_, likeProfileButton_, likeCountLabel_,
                    consecuitiveLoginCountLabel_, totalLoginsLabel_, grid_)
};

}  // namespace Kd521
