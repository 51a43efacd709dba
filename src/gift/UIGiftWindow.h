// The gift box: what waits to be collected, one by one or many at once, and what has come before.
#pragma once

#include "data/gift/WorkGift.h"
#include "ui/widget/buttons/UICommonButton.h"
#include "ui/widget/lists/UISimpleScrollView.h"
#include "ui/widget/lists/UIView.h"
#include "ui/widget/numbers/Number.h"
#include "ui/window/UICommonWindow.h"

namespace Kd521 {

class UIGiftWindow : public UICommonWindow {
public:
    static constexpr const char* WINDOW_NAME = "GiftWindow";
    static constexpr std::size_t COLLECT_MAX_NUM = 20;
    static constexpr std::size_t DisplayGiftMaxCount = 100;

    static void CreateUI() { UICommonWindow::CreateUI<UIGiftWindow>(WINDOW_NAME, {.nestingPanelNo = 2}); }
    std::string windowName() const override { return WINDOW_NAME; }

    void InitCollectTabView();
    void InitHistoryTabView();
    bool canUpdateHistory() const { return canUpdateHistory_; }  // gifts were collected since it was loaded

protected:
    void UpdateInit() override;

private:
    using Gifts = std::vector<ReceivedGiftParam>;

    void ShowSums();
    void AddCollectRow(const UISimpleScrollView::Location& cell);
    void AddHistoryRow(const UISimpleScrollView::Location& cell);
    static void Allocate(UISimpleScrollView& view, const Gifts& gifts, const EventBase::EventCB& onSeen);

    void Collect(const Gifts& gifts);
    void CollectAll();
    void TakeOut(const Gifts& gifts);
    void OnReceived(const WorkGift::ReceiveResult& result, const Gifts& gifts);
    Task<void> ShowCollectedAsync(Gifts gifts);
    void OpenSending();

    Gifts collectGiftList_;
    Gifts giftHistoryList_;
    bool canUpdateHistory_ = true;

    bool isCollectLoaded_ = false, isHistoryLoaded_ = false;

    Ref<UISimpleScrollView> collectScrollView_, historyScrollView_;
    ObjectRef noGiftView_, noHistoryView_;  // in place of the rows
    ObjectRef collectGiftForm_, historyGiftForm_;
    Ref<Button> collectAllButton_, sendButton_;
    Ref<Kd384varn::Number> chipLabel_, gemLabel_;

    TEMPLATE_FIELDS(UIGiftWindow, collectScrollView_, historyScrollView_, noGiftView_, noHistoryView_,
                    collectGiftForm_, historyGiftForm_, collectAllButton_, sendButton_, chipLabel_, gemLabel_)
};

// One of the two pages of the gift box.
class UIGiftTabView : public UIView {
public:
    void InitView() override;
    void EnableView() override;

private:
    bool isCollect_ = false;
    bool isHistory_ = false;

    TEMPLATE_FIELDS(UIGiftTabView, isCollect_, isHistory_)
};

// Opens the gift box from the lobby. A badge tells how many gifts wait.
class UIGiftButton : public UICommonButton {
protected:
    void OnStart() override;
    void OnClickButton() override { UIGiftWindow::CreateUI(); }

private:
    void UpdateBadge();

    ObjectRef badge_;

    TEMPLATE_FIELDS(UIGiftButton, badge_)
};

}  // namespace Kd521
