// The rankings of the day: who has the most chips, who wins the most.
#pragma once

#include "data/event/RankingRecords.h"
#include "event/UIScoreTopNScrollView.h"
#include "ui/widget/buttons/UICommonButton.h"
#include "ui/widget/lists/UISelectBox.h"
#include "ui/widget/lists/UIViewHandler.h"
#include "ui/window/UICommonWindow.h"

namespace Kd521 {

// Asks for the lists when it opens, and closes again when there are none to be had.
class UIDailyRankingBoard : public UICommonWindow {
public:
    static constexpr std::int32_t PRE_DAILY_RANKING_ID = 1;  // of the day before
    static constexpr std::int32_t DAILY_RANKING_ID = 0;
    static constexpr std::int32_t NOT_USE_RANKING_ID = -1;  // the first one of its type, whatever its id

protected:
    void UpdateInit() override;
    virtual void ShowRankings(const LeaderBoardResponseParam& rankings);
    // The first ranking of that type and id, from the best to the last.
    static void Show(const Ref<UIScoreTopNScrollView>& list, const LeaderBoardResponseParam& rankings,
                     StageEventRankingType::ID type, std::int32_t rankingID);

private:
    Ref<UIScoreTopNScrollView> balanceRankingScrollview;
    Ref<UIScoreTopNScrollView> prevDailyPayoutRankingScrollview;
    Ref<UIScoreTopNScrollView> dailyPayoutRankingScrollview;

    TEMPLATE_FIELDS(UIDailyRankingBoard, balanceRankingScrollview, prevDailyPayoutRankingScrollview,
                    dailyPayoutRankingScrollview)
};

// Two pages of two lists.
class UILeaderBoardWindow : public UIDailyRankingBoard {
public:
    static constexpr const char* WINDOW_NAME = "LeaderBoard";

    // A window that cannot be opened counts as closed.
    static Task<void> CreateUI(Callback<> onClose = {});
    std::string windowName() const override { return WINDOW_NAME; }

protected:
    void UpdateInit() override;
    void ShowRankings(const LeaderBoardResponseParam& rankings) override;

private:
    Ref<UIScoreTopNScrollView> dailyWinCountRankingScrollview;
    Ref<UIViewHandler> viewHandler;
    Ref<UISelectBox> selectBox;

    TEMPLATE_FIELDS(UILeaderBoardWindow, dailyWinCountRankingScrollview, viewHandler, selectBox)
};

class UITopNWindow : public UIDailyRankingBoard {
public:
    static constexpr const char* WINDOW_NAME = "Top100";

    static Task<void> CreateUI(Callback<> onClose = {});
    std::string windowName() const override { return WINDOW_NAME; }
};

class UITopNButton : public UICommonButton {
protected:
    void OnClickButton() override;
};

}  // namespace Kd521
