// Answers to players who want to be friends, and the button that leads to them.
#pragma once

#include "engine/Task.h"
#include "ui/widget/buttons/UICommonButton.h"

namespace Kd521 {

class GameResponseParam;

class AbstractUIReactFriendRequestButton : public UICommonButton {
public:
    std::string SearchID;  // who asks

protected:
    void OnClickButton() override { SendAPIIfNeeded(); }
    virtual void SendAPIIfNeeded() = 0;
    virtual void ChangeWork() = 0;
    virtual std::string GetFailedMessage(const GameResponseParam& answer) = 0;

    // Whether the server agrees. If it does not, the player is told.
    bool IsSuccess(const GameResponseParam& answer);
};

class UIAcceptFriendRequestButton : public AbstractUIReactFriendRequestButton {
protected:
    void SendAPIIfNeeded() override;
    void ChangeWork() override;
    std::string GetFailedMessage(const GameResponseParam& answer) override;

private:
    Task<void> SendAsync();
};

class UIRejectFriendRequestButton : public AbstractUIReactFriendRequestButton {
protected:
    void SendAPIIfNeeded() override;
    void ChangeWork() override;
    std::string GetFailedMessage(const GameResponseParam& answer) override;

private:
    Task<void> SendAsync();
};

// Opens the window with all requests.
class UIGetFriendRequestsButton : public UICommonButton {
protected:
    void OnStart() override;
    void OnClickButton() override { OpenAsync(); }

private:
    Task<void> OpenAsync();
};

}  // namespace Kd521
