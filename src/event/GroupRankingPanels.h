// Which rankings stand beside the reels: those of the event on its map, elsewhere that of the day and the
// quick tournament.
#pragma once

#include "event/AbstractUIGroupRankingPanel.h"
#include "event/UIGroupRankingListViews.h"

namespace Kd521 {

class GroupRankingPanelInitializer : public SceneObjectBase {
protected:
    void OnStart() override;

private:
    ObjectRef eventGroupRankingPanel_, shortGroupRankingPanel_;
    ObjectRef onlyDailyGroupRankingPanel_;  // while there are no tournaments

    TEMPLATE_FIELDS(GroupRankingPanelInitializer, eventGroupRankingPanel_, shortGroupRankingPanel_,
                    onlyDailyGroupRankingPanel_)
};

// The rankings of the day and the quick tournament. The panel begins folded where it would cover the reels.
class UIShortGroupRankingPanel : public AbstractUIGroupRankingPanel {
public:
    void Init() override;
    void ForceRecreate() { RecreateRankingUI(); }

protected:
    void FrameUpdate() override;
    void InitObserver() override {}
    void StartInitMoveCoroutine() override {
        if (!HasRoomBesideReels()) BeginFolded();
    }

private:
    TEMPLATE_FIELDS(UIShortGroupRankingPanel)
};

// The rankings of an event. The panel stands open for a while when the play begins.
class UIEventGroupRankingPanel : public AbstractUIGroupRankingPanel {
public:
    void Init() override;
    void RecreateRankingUI() override;

protected:
    void InitObserver() override;  // the player gets a group with the first play
    void OnRecreated() override { StartInitMoveCoroutine(); }

private:
    std::string eventID_;
};

// Opens the tab of the ranking to which the running mission adds most.
class UIEventGroupRankingTabHandler : public UITabHandler {
public:
    void EnableFirstTab() override;
    void ResetTabView() override;

private:
    void InitTabView();

    Dictionary<std::string, Ref<UITab>> dic_;  // by the type of ranking
};

}  // namespace Kd521
