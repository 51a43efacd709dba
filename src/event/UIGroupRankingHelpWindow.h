// The windows that explain the live rankings: that of the day, with what its first places win, and those of
// an event.
#pragma once

#include "ui/window/UIBoardBase.h"

namespace Kd521 {

class AbstractRankingHelpWindow : public UIBoardBase {
protected:
    // A window that cannot be opened counts as closed.
    template <class T>
    static Task<void> Open(Callback<> onClose);
    virtual const char* windowName() const = 0;

    void UpdateInit() override;
    void UpdateClose() override;
};

class UIGroupRankingHelpWindow : public AbstractRankingHelpWindow {
public:
    static constexpr const char* WINDOW_NAME = "RankingHelp";
    static constexpr std::int32_t SHOWN_REWARDS = 6;  // "1th" to "6th"

    static Task<void> CreateUI(Callback<> onClose = {});

protected:
    const char* windowName() const override { return WINDOW_NAME; }
    void UpdateInit() override;
};

class UIEventGroupRankingInfoWindow : public AbstractRankingHelpWindow {
public:
    static constexpr const char* WINDOW_NAME = "EventGroupRankingInfo";

    static Task<void> CreateUI(Callback<> onClose = {});

protected:
    const char* windowName() const override { return WINDOW_NAME; }
};

}  // namespace Kd521
