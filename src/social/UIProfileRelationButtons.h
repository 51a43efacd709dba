// The buttons of a profile that change how two players stand to each other. All of them look at the record
// that the window shows, each frame, and change it when the server agrees.
#pragma once

#include "core/SceneObjects.h"
#include "data/social/FriendRecords.h"
#include "data/social/UserProfileParam.h"
#include "engine/Task.h"
#include "engine/motion/Animator.h"
#include "engine/ui/Label.h"
#include "ui/widget/buttons/UICommonButton.h"

namespace Kd521 {

class GameResponseParam;

// Why the server did not agree: a message, and after it the one for its reason.
struct FailedMessage {
    struct Reason {
        std::string_view code;
        const char* messageID;
    };
    static std::string Create(const GameResponseParam& answer, const char* messageID,
                              std::initializer_list<Reason> reasons);
    static void DisplayFailedWindow(const std::string& text);
};

class AbstractUISendAPIWithProfileDataButton : public UICommonButton {
public:
    void SetProfileData(const UserProfileParam& data);
    void SetProfileData(const UserProfileParam& data, bool isInFriendRequest);

protected:
    void OnClickButton() override { SendAPIIfNeeded(); }
    virtual void InitObserver() = 0;
    virtual void SendAPIIfNeeded() = 0;
    virtual void ChangeProfile() = 0;
    virtual std::string GetFailedMessage(const GameResponseParam& answer) = 0;

    void ShowWhile(std::function<bool()> holds);
    // Whether the server agrees. If it does not, the player is told.
    bool IsSuccess(const GameResponseParam& answer);

    UserProfileParam profileData_{nullptr};
    bool isInFriendRequest_ = false;
};

class UIAddFriendWithProfileDataButton : public AbstractUISendAPIWithProfileDataButton {
protected:
    void InitObserver() override;
    void SendAPIIfNeeded() override;
    void ChangeProfile() override { profileData_.AddFriend(); }
    std::string GetFailedMessage(const GameResponseParam& answer) override;

private:
    Task<void> SendAsync();
};

class UIDeleteFriendWithProfileDataButton : public AbstractUISendAPIWithProfileDataButton {
protected:
    void InitObserver() override;
    void SendAPIIfNeeded() override { SendAsync(); }
    void ChangeProfile() override { profileData_.DeleteFriend(); }
    std::string GetFailedMessage(const GameResponseParam& answer) override;

private:
    Task<void> SendAsync();
};

class UIBlockUserWithProfileDataButton : public AbstractUISendAPIWithProfileDataButton {
protected:
    void InitObserver() override;
    void SendAPIIfNeeded() override { SendAsync(); }
    void ChangeProfile() override { profileData_.BlockUser(); }
    std::string GetFailedMessage(const GameResponseParam& answer) override;

private:
    Task<void> SendAsync();
};

class UIUnblockUserWithProfileDataButton : public AbstractUISendAPIWithProfileDataButton {
protected:
    void InitObserver() override;
    void SendAPIIfNeeded() override { SendAsync(); }
    void ChangeProfile() override { profileData_.set_isBlocking(false); }
    std::string GetFailedMessage(const GameResponseParam& answer) override;

private:
    Task<void> SendAsync();
};

// Counts the like at once, and takes it back when the call fails.
class UILikeProfileWithProfileDataButton : public AbstractUISendAPIWithProfileDataButton {
protected:
    void InitObserver() override;
    void SendAPIIfNeeded() override;
    void ChangeProfile() override { profileData_.LikeProfile(); }
    std::string GetFailedMessage(const GameResponseParam& answer) override;

private:
    Task<void> SendAsync();
    void FailedChange();
    void ShowCount();

    Ref<Label> likeCountLabel;
    Ref<Animator> animator;

    TEMPLATE_FIELDS(UILikeProfileWithProfileDataButton, likeCountLabel, animator)
};

// Tells that the player has blocked the one in the profile.
class UIBlockRelationLabel : public SceneObjectBase {
public:
    void SetProfileData(const UserProfileParam& data);

private:
    ObjectRef blockingLabel;
    UserProfileParam profileData_{nullptr};

    TEMPLATE_FIELDS(UIBlockRelationLabel, blockingLabel)
};

}  // namespace Kd521
