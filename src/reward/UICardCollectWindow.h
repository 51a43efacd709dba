// Hands over a card that has come as a gift, and then shows it in full.
#pragma once

#include "data/reward/CardDataParam.h"
#include "ui/window/UICommonWindow.h"

namespace Kd521 {

class UICollectionCardImage;

class UICardCollectWindow : public UICommonWindow {
public:
    static constexpr const char* WINDOW_NAME = "CardCollectWindow1";  // the usual template

    static void CreateUI(const CardDataParam& card, std::int32_t nestingPanelNo = 1,
                         const std::string& windowName = WINDOW_NAME, const Callback<>& onClose = {});
    // Ends when the window has closed.
    static Task<void> CreateUIAsync(CardDataParam card, std::int32_t nestingPanelNo);

protected:
    void UpdateInit() override;

private:
    static Task<void> ShowAsync(CardDataParam card, std::int32_t nestingPanelNo, std::string windowName,
                                Callback<> onClose);
    void Collect();
    Task<void> ShowDetailAsync();

    Ref<Button> collectBtn_;
    Ref<UICollectionCardImage> cardImage_;
    CardDataParam card_{nullptr};
    std::int32_t nestingPanelNo_ = 1;

    TEMPLATE_FIELDS(UICardCollectWindow, collectBtn_, cardImage_)
};

}  // namespace Kd521
