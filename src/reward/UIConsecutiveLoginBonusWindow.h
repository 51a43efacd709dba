// Seven days in a row, each with its gifts. Today's gifts are in the wallets already and held back under this
// window's name.
#pragma once

#include "reward/UIConsecutiveLoginBonusDailyContent.h"
#include "ui/window/UICommonWindow.h"

namespace Kd521 {

class UIConsecutiveLoginBonusWindow : public UICommonWindow {
public:
    static constexpr const char* WINDOW_NAME = "ConsecutiveLoginBonusWindow";
    static constexpr std::int32_t MaxDayCount = 7;

    static void CreateUI(const ConsecutiveLoginBonusParam& bonus, Callback<> onClose = {});

    std::string windowName() const override { return WINDOW_NAME; }

protected:
    void OnCreate() override;

private:
    void InitContents();
    Ref<UIConsecutiveLoginBonusDailyContent> Today() const;  // none outside the calendar
    void OnClickCollect();
    Task<void> CloseLaterAsync();

    RefList<UIConsecutiveLoginBonusDailyContent> contents;
    Ref<Button_Box> collectButton;
    ObjectRef headerChipIconTransform, headerGemIconTransform;
    std::int32_t consecutiveLoginCount = 0;
    ConsecutiveLoginBonusParam consecutiveLoginBonusParam{nullptr};

    TEMPLATE_FIELDS(UIConsecutiveLoginBonusWindow, headerChipIconTransform, headerGemIconTransform)
};

}  // namespace Kd521
