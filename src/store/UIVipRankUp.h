// Celebrates a new VIP rank, with what it brings more than the old one. Whoever asks first shows it.
#pragma once

#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "ui/widget/motion/AnimationEventHandler.h"
#include "ui/window/UICommonWindow.h"

namespace Kd521 {

class UIVipRankUp : public UICommonWindow {
public:
    static constexpr const char* WINDOW_NAME = "VIPRankUp";

    static Ref<UIVipRankUp> CreateUI(std::int32_t vipRank, std::int32_t prevVIPRank,
                                     const Callback<>& onClose = {});
    // Only after a rise that nobody has shown; otherwise the callback runs at once.
    static void CreateUIIfNeeded(const Callback<>& onClose = {});
    static Task<void> CreateUIIfNeededAsync();

    Task<void> PlaySoundEventAsync();  // when the old emblem breaks

protected:
    void Reset() override;
    void SECall() override;
    void OnClickCustomCloseButton() override;
    void UpdateClose() override { CloseBoard(); }

private:
    void InitVipBonus(std::int32_t vipRank, std::int32_t prevVIPRank);

    Ref<Sprite> beforeVipIcon, afterVipIcon;
    Ref<Label> beforeRoulettePercentLabel, afterRoulettePercentLabel;
    Ref<Label> beforeGiftPercentLabel, afterGiftPercentLabel;
    Ref<Animator> animator;
    Ref<AnimationEventHandler> animationEventHandler;

    TEMPLATE_FIELDS(UIVipRankUp, beforeVipIcon, afterVipIcon, beforeRoulettePercentLabel,
                    afterRoulettePercentLabel, beforeGiftPercentLabel, afterGiftPercentLabel, animator,
                    animationEventHandler)
};

}  // namespace Kd521
