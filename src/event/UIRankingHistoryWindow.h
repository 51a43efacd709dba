// The rankings of events that are over. The player chooses the event between two arrows, and by a tab whether
// the own group or the whole world is shown.
#pragma once

#include "event/RankingHistoryModel.h"
#include "ui/widget/buttons/UICommonButton.h"
#include "ui/widget/lists/UISelectBox.h"
#include "ui/widget/lists/UITabHandler.h"
#include "ui/window/UICommonWindow.h"

namespace Kd521 {

// The tab cannot be chosen while the server is asked.
class UIRankingHistoryTab : public UITab {
public:
    void EnableView() override;

    RankingGroupType::ID groupType = RankingGroupType::ID::NULL_;
    std::shared_ptr<RankingHistoryModel> rankingHistoryModel;

protected:
    void FrameUpdate() override;

private:
    TEMPLATE_FIELDS(UIRankingHistoryTab, groupType)
};

// The left arrow leads to later events.
class UIRankingHistorySelectBox : public UISelectBox {
public:
    using UISelectBox::Init;
    void Init(std::shared_ptr<RankingHistoryModel> rankingHistoryModel);

private:
    void Step(void (SelectBoxModel::*step)());

    std::shared_ptr<RankingHistoryModel> rankingHistoryModel_;
};

class UIRankingHistoryWindow : public UICommonWindow {
public:
    static constexpr const char* WINDOW_NAME = "RankingHistory";

    // Asks the server for the past events first.
    static void CreateUI(Callback<> onClose);
    std::string windowName() const override { return WINDOW_NAME; }

protected:
    void FrameUpdate() override;

private:
    void SetEvents(const GetEventRankingHistoryListResponseParam& events);

    Ref<UIRankingHistorySelectBox> selectBox_;
    Ref<UITabHandler> tabHandler_;
    Ref<UIRankingHistoryTab> groupTab_, worldTab_;
    Ref<UIEventRankingDecoration> itemDecoration_, payoutDecoration_;
    Ref<UIScoreTopNScrollView> itemRanking_, payoutRanking_;
    RefList<Panel> connectingPanels_;  // of the sign that is shown while the server is asked
    RefList<MsgSetterForUILabel> noRankingLabels_;

    TEMPLATE_FIELDS(UIRankingHistoryWindow, selectBox_, tabHandler_, groupTab_, worldTab_, itemDecoration_,
                    payoutDecoration_, itemRanking_, payoutRanking_, connectingPanels_, noRankingLabels_)
};

class UIRankingHistoryWindowButton : public UICommonButton {
protected:
    void OnClickButton() override { UIRankingHistoryWindow::CreateUI({}); }
};

}  // namespace Kd521
