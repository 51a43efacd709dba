// Buttons that do something for a player of whom only the id is known. Each sends once, and then rests.
#pragma once

#include "ui/widget/buttons/UICommonButton.h"

namespace Kd521 {

class AbstractUISendAPIWithSearchIDButton : public UICommonButton {
public:
    void SetSearchID(const std::string& searchID);  // the button may send again

protected:
    void OnStart() override;
    void OnClickButton() override;
    virtual void SendAPI() = 0;
    void Rest();
    void Wake();

    const std::string& searchID() const { return searchID_; }

private:
    std::string searchID_;
    bool isSended_ = false;
    bool isResting_ = false;
};

class UIAddFriendWithSearchIDButton : public AbstractUISendAPIWithSearchIDButton {
public:
    void SetIsFollowee(bool isFollowee) { isFollowee ? Rest() : Wake(); }

protected:
    void SendAPI() override;
};

class UILikeProfileWithSearchIDButton : public AbstractUISendAPIWithSearchIDButton {
protected:
    void SendAPI() override;
};

}  // namespace Kd521
