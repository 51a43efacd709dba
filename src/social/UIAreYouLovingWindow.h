// Asks players who have done well whether they love the game. Both answers lead somewhere outside, and then
// to a reward.
#pragma once

#include "ui/window/UICommonWindow.h"

namespace Kd521 {

class GameResponseParam;

class UIAreYouLovingWindow : public UICommonWindow {
public:
    static constexpr const char* WINDOW_NAME = "AreYouLoving";

    // The action runs when everything is over, also for a player who gives no answer.
    static void CreateUI(const Callback<>& onClose);

    std::string windowName() const override { return WINDOW_NAME; }

protected:
    void UpdateInit() override;
    void UpdateClose() override { CloseBoard(); }

private:
    void Answer(void (*next)(const Callback<>& onClose));

    Ref<Button> yesButton_;
    Ref<Button> notYetButton_;
    Callback<> onFinish_;
    bool isAnswered_ = false;

    TEMPLATE_FIELDS(UIAreYouLovingWindow, yesButton_, notYetButton_)
};

class UIAreYouLovingRewardWindow : public UICommonWindow {
public:
    static constexpr const char* BUFFER_NAME = "AreYouLoving";

protected:
    void Reset() override;
    void OnRemove() override;

    // The action runs in any case.
    void GetReward(const Callback<>& onGetReward);

private:
    void OnAnswer(const GameResponseParam& answer, const Callback<>& onGetReward);
    void PlayCollectEffect(const Callback<>& onEnd);
    Routine ReleaseBufferLater();
    Routine FinishLater(Callback<> onEnd);

    ObjectRef startTransform_;  // the coins fly from here
    ObjectRef endTransform_;

    TEMPLATE_FIELDS(UIAreYouLovingRewardWindow, startTransform_, endTransform_)
};

class UIAreYouLovingYesWindow : public UIAreYouLovingRewardWindow {
public:
    static constexpr const char* WINDOW_NAME = "AreYouLovingYes";

    static void CreateUI(const Callback<>& onClose) {
        UICommonWindow::CreateUI<UIAreYouLovingYesWindow>(WINDOW_NAME, {}, onClose);
    }
    std::string windowName() const override { return WINDOW_NAME; }

protected:
    void OnClickCustomCloseButton() override;
};

class UIAreYouLovingNotYetWindow : public UIAreYouLovingRewardWindow {
public:
    static constexpr const char* WINDOW_NAME = "AreYouLovingNotYet";

    static void CreateUI(const Callback<>& onClose) {
        UICommonWindow::CreateUI<UIAreYouLovingNotYetWindow>(WINDOW_NAME, {}, onClose);
    }
    std::string windowName() const override { return WINDOW_NAME; }

protected:
    void OnClickCustomCloseButton() override;
};

}  // namespace Kd521
