// The panel of the live rankings at the edge of the screen. It slides over the reels' frame and back to a
// tab. Places count from where it is shown, towards the edge; its template says how long a unit is and where
// the edge lies.
#pragma once

#include "event/AbstractUIGroupRankingListView.h"
#include "ui/widget/lists/UITabHandler.h"
#include "ui/window/Base_Varn.h"

namespace Kd521 {

class AbstractUIGroupRankingPanel : public UIBase_Varn {
public:
    void Init() override;

    virtual Vec3 IN_SIDE_POSITION() const { return {0, 0, 0}; }
    virtual Vec3 TAB_LEFT_POSITION() const { return {155, 0, 0}; }  // only its tab is seen
    virtual Vec3 OUT_SIDE_POSITION() const { return {200, 0, 0}; }

    // The panel slides out, builds its lists anew, and comes back.
    virtual void RecreateRankingUI();

    bool isOpen() const { return isInside_; }
    void MakeWay() {  // for whatever else opens at its edge
        if (isInside_) OnClickMoveButton();
    }

protected:
    void Reset() override;
    void OnStart() override { Init(); }

    virtual void InitObserver() = 0;
    virtual void ResetTabView();
    virtual Routine RecreateCoroutine();
    virtual void StartInitMoveCoroutine();  // folds the panel after a while
    virtual void OnRecreated() {}
    static bool HasRoomBesideReels();  // else an open panel lies over them
    void BeginFolded();

    Ref<UITabHandler> tabHandler_;

private:
    // In units a second.
    Vec3 outSideMoveSpeed() const { return (TAB_LEFT_POSITION() - IN_SIDE_POSITION()) * 2.0F; }
    Vec3 inSideMoveSpeed() const { return (IN_SIDE_POSITION() - TAB_LEFT_POSITION()) * 2.0F; }

    void OnClickMoveButton();
    void Fold();
    void Unfold();
    Routine InitMoveCoroutine();
    void StartMoveWindowCoroutine(Vec3 endPos, Vec3 speed, bool canPlayTween);
    Routine MoveWindowCoroutine(Vec3 endPos, Vec3 speed, bool canPlayTween);
    void PlayLocatorTweens(bool isIn);
    void TurnArrow(float degrees);

    RefList<AbstractUIGroupRankingListView> tabViewList_;
    Ref<Button> moveButton_;
    Ref<Sprite> arrowIcon_;
    bool isInside_ = true;
    RoutineHandle initMoveCoroutine_, resetCoroutine_, moveWindowCoroutine_;

    TEMPLATE_FIELDS(AbstractUIGroupRankingPanel, tabHandler_, tabViewList_, moveButton_, arrowIcon_)
};

}  // namespace Kd521
