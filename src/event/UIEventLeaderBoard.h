// The rankings of a stage event: a tab for the player's group and one for the whole world, each with a list
// for every type of ranking that the event has.
#pragma once

#include "data/event/RankingRecords.h"
#include "data/event/StageEventParam.h"
#include "event/UIScoreTopNScrollView.h"
#include "ui/widget/buttons/UICommonButton.h"
#include "ui/widget/lists/UIView.h"
#include "ui/window/UICommonWindow.h"

namespace Kd521 {

// One of the tabs' pages. It asks for its rankings when it is first shown, if it has none.
class UILobbyEventRankingTabView : public UIView {
public:
    void InitView() override;

    StageEventParam stageEventParam;
    LeaderBoardResponseParam known = nullptr;

private:
    void CreateLists();
    void ShowRankings(const LeaderBoardResponseParam& rankings);

    RankingGroupType::ID groupType = RankingGroupType::ID::NULL_;
    ObjectRef payoutTopNForm;  // what the lists are copied from
    ObjectRef itemTopNForm;
    ObjectRef locator;
    ObjectRef notice;  // shown when the lists are empty

    std::vector<std::pair<std::string, Ref<UIScoreTopNScrollView>>> lists_;  // by type

    TEMPLATE_FIELDS(UILobbyEventRankingTabView, groupType, payoutTopNForm, itemTopNForm, locator, notice)
};

class UIEventLeaderBoard : public UICommonWindow {
public:
    static constexpr const char* WINDOW_NAME = "EventLeaderBoard";

    // Without `known` rankings the server is asked for them.
    static void CreateUI(const StageEventParam& stageEvent, Callback<> onClose = {},
                         const LeaderBoardResponseParam& known = nullptr);
    std::string windowName() const override { return WINDOW_NAME; }

private:
    StageEventParam stageEventParam;
    RefList<UILobbyEventRankingTabView> views;

    TEMPLATE_FIELDS(UIEventLeaderBoard, views)
};

// Opens the rankings of an event from its banner.
class UIEventLeaderBoardButton : public UICommonButton {
public:
    void InitStageEventParam(const StageEventParam& event) { stageEventParam = event; }
    std::string EventID() const { return stageEventParam ? stageEventParam.eventID() : ""; }

protected:
    void OnClickButton() override;

private:
    StageEventParam stageEventParam;
};

}  // namespace Kd521
