// Hands over gems that the server has credited and the client has not counted. A waiting overlay that is open
// goes with it.
#pragma once

#include "engine/motion/Animator.h"
#include "ui/widget/motion/AnimationEventHandler.h"
#include "ui/widget/numbers/Number.h"
#include "ui/window/UICommonWindow.h"

namespace Kd521 {

class UISimpleGemCollectWindow : public UICommonWindow {
public:
    static constexpr const char* WINDOW_NAME = "SimpleGemCollect";
    static constexpr const char* StartedEvent = "CollectGemStartedEvent";
    static constexpr const char* OnClickedAnimationTrigger = "ToGemGetAnime";

    static void CreateUI(std::int64_t count, const Callback<>& onClose = {});

    std::string windowName() const override { return WINDOW_NAME; }

protected:
    void UpdateInit() override;
    void OnRemove() override;

private:
    static void HandOver();
    void OnClickCollect();
    Task<void> CollectAsync();

    Ref<Button_Box> collectBtn_;
    Ref<Kd384varn::Number> itemNumber_;
    Ref<AnimationEventHandler> CollectGemEventHandler;
    Ref<Animator> CollectedGemAnimator;
    double GemAddDelayTime = 1;  // seconds, like the next one
    double CloseDelayTime = 0.8;
    std::int64_t itemCnt_ = 0;

    TEMPLATE_FIELDS(UISimpleGemCollectWindow, collectBtn_, itemNumber_, CollectGemEventHandler,
                    CollectedGemAnimator, GemAddDelayTime, CloseDelayTime)
};

}  // namespace Kd521
