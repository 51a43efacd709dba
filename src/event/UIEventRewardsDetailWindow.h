// All prizes of an event in their order. The next one that the player can reach is lit, and the list begins
// there.
#pragma once

#include "data/reward/ExchangePrizeDataParam.h"
#include "ui/widget/buttons/UICommonButton.h"
#include "ui/widget/lists/UISimpleScrollView.h"
#include "ui/window/UICommonWindow.h"

namespace Kd521 {

class UICardDetailWindowButton;

class UIEventRewardsDetailWindow : public UICommonWindow {
public:
    static constexpr const char* WINDOW_NAME = "EventRewardsDetail";
    static constexpr std::int32_t ENABLE_CENTERING_INDEX = 2;      // the first prize that the list scrolls to
    static constexpr std::int32_t ENABLE_CENTERING_END_INDEX = 2;  // so many last prizes share one place

    // Without an ID, the prizes of the event on whose map the player is. A window that cannot be opened
    // counts as closed.
    static Task<void> CreateUI(Callback<> onClose = {});
    static Task<void> CreateUI(Callback<> onClose, std::string eventID);
    std::string windowName() const override { return WINDOW_NAME; }

    // The index of the first prize for which the player has too few items, else the last; -1 without any.
    static std::int32_t GetTargetIndex(const std::vector<ExchangePrizeDataParam>& prizes);
    // The index on which the list is centred, or none when it stays at its beginning.
    static std::optional<std::int32_t> CenterOf(std::int32_t target, std::int32_t count);
    static bool IsLit(std::int32_t target, std::int32_t count) { return target >= 0 && target < count - 1; }

protected:
    void UpdateInit() override;

private:
    void CreateItemCollectRewardsListSimple();
    void FillCell(const UISimpleScrollView::Location& cell);
    void InitRankingTop3Cards();
    void InitScrollToTarget();

    ObjectRef chipsForm_, gemsForm_, cardForm_;
    Ref<UICardDetailWindowButton> payoutTop3Card_, itemTop3Card_;
    std::string eventID_;
    std::vector<ExchangePrizeDataParam> prizes_;
    bool hasListStarted_ = false;

    TEMPLATE_FIELDS(UIEventRewardsDetailWindow, chipsForm_, gemsForm_, cardForm_, payoutTop3Card_,
                    itemTop3Card_)
};

class UIEventRewardsDetailButton : public UICommonButton {
protected:
    void OnClickButton() override { UIEventRewardsDetailWindow::CreateUI(); }
};

// Puts the panel of an event's rewards on the event's map.
class UIEventRewards : public SceneObjectBase {
protected:
    void OnStart() override;
};

}  // namespace Kd521
