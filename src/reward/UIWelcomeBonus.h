// Chips for a new player. The server pays them when they are collected.
#pragma once

#include "engine/motion/Animator.h"
#include "ui/widget/motion/AnimationEventHandler.h"
#include "ui/widget/numbers/Number.h"
#include "ui/window/UICommonWindow.h"

namespace Kd521 {

class GameResponseParam;

class UIWelcomeBonus : public UICommonWindow {
public:
    static constexpr const char* WINDOW_NAME = "WelcomeBonus";  // also names the held-back chips

    // Does nothing more when the window could not be created.
    static void CreateUI(Callback<> onClose);

    std::string windowName() const override { return WINDOW_NAME; }

protected:
    void SECall() override;
    // Sends the request instead of closing; the window leaves once the answer is there.
    void OnClickCustomCloseButton() override;
    void OnRemove() override;

private:
    // The amount in the game data, read for the label and again for the hold, so both agree as
    // long as the data stays the same.
    static std::int64_t Chips();
    Task<void> PlaySoundsAsync();
    void ReceiveAnswer(const GameResponseParam& answer);
    Task<void> CollectAsync();
    Task<void> LeaveAsync();

    Ref<Kd384varn::Number> rewardNumber;
    ObjectRef rewardChipIconTransform, chipCenterTransform, headerChipIconTransform;
    Ref<Animator> animator;
    Ref<AnimationEventHandler> animationEventHandler;
    // How long the coins fly.
    float collectDuration = 1.7F;  // seconds
    // Rest after the flight. Below 0.5 the window would start to leave while the number is still
    // running.
    float outDelay = 0.8F;

    TEMPLATE_FIELDS(UIWelcomeBonus, rewardNumber, rewardChipIconTransform, chipCenterTransform,
                    headerChipIconTransform, animator, animationEventHandler, collectDuration, outDelay)
};

}  // namespace Kd521
