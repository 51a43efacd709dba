// A winged film that brings gems. It sleeps until it can be watched again.
#pragma once

#include "core/SceneObjectBase.h"
#include "data/reward/WorkRewardedAd.h"
#include "engine/motion/Animator.h"
#include "engine/ui/Label.h"
#include "ui/window/Button.h"

namespace Kd521 {

class UI_MovieBannerButton : public SceneObjectBase {
public:
    MEMBER_ENUM(AdPlace, Lobby, SlotScene)

    std::string AdId() const { return std::string(EnumName(AdPlacementId)); }

protected:
    void OnStart() override;

private:
    // Both animators get the same trigger, so each needs all three.
    static constexpr const char *ToFlyState = "ToFly", *ToGetupState = "ToGetup", *ToSleepState = "ToSleep";

    // The first time the banner flies straight away; later it gets up from its sleep.
    void SetButtonState(bool isFirstTime);
    // Without a value the timer label is neither shown nor hidden.
    void Sleep(std::optional<bool> showsTimer);
    void SetAnimatorTrigger(const char* trigger);
    void ShowTimes(const Ref<WorkRewardedAdItem>& item);
    void OnClickAd();
    void OpenOffer();
    Routine CheckStart();

    Ref<Label> TimerLabel;
    Ref<Button> uiAdButton;
    Ref<Animator> PositionAnimator;
    Ref<Animator> WingAnimator;
    // Set by the layout, and decides the placement.
    AdPlace AdPlacedScene = AdPlace::Lobby;
    // Not a layout field, since `OnStart` derives it; until then `AdId()` gives the name of
    // `None`.
    AdsPlacementIds AdPlacementId = AdsPlacementIds::None;

    TEMPLATE_FIELDS(UI_MovieBannerButton, TimerLabel, uiAdButton, PositionAnimator, WingAnimator,
                    AdPlacedScene)
};

}  // namespace Kd521
