// Hands over the gems that came with shared posts. They are held back under this window's name until they
// have flown in.
#pragma once

#include "ui/widget/motion/AnimationEventHandler.h"
#include "ui/widget/numbers/Number.h"
#include "ui/window/UICommonWindow.h"

namespace Kd521 {

class UIShareGemCollectWindow : public UICommonWindow {
public:
    static constexpr const char* WINDOW_NAME = "ShareGemCollect";
    static constexpr const char* ShareGemGetEvent = "ShareGemGetAnimeEvent";

    // If the window cannot be opened, the player has the gems at once.
    static void CreateUI(std::int64_t itemCnt, const Callback<>& onClose);
    std::string windowName() const override { return WINDOW_NAME; }

protected:
    void UpdateInit() override;
    void OnRemove() override;

private:
    void OnCollect();
    Task<void> FinishAsync();

    std::int64_t itemCnt_ = 0;
    float GemAddDelayTime = 1;  // seconds
    float CloseDelayTime = 0.8F;
    Ref<Button_Box> collectBtn_;
    Ref<Kd384varn::Number> itemNumber_;
    Ref<Animator> CollectedGemAnimator;

    TEMPLATE_FIELDS(UIShareGemCollectWindow, GemAddDelayTime, CloseDelayTime, collectBtn_, itemNumber_,
                    CollectedGemAnimator)
};

}  // namespace Kd521
