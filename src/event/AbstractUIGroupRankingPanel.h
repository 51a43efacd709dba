// The panel of the live rankings at the edge of the screen. It slides over the reels' frame and back to a tab. Places count
// from where it is shown, towards the edge; its template says how long a unit is and where the edge lies.
#pragma once

#include "event/AbstractUIGroupRankingListView.h"
#include "ui/widget/UITabHandler.h"
#include "ui/window/Base_Varn.h"

namespace Kd521 {

class AbstractUIGroupRankingPanel : public Kd384varn::UIBase_Varn {
public:
    void Init() override;

    virtual engine::Vec3 IN_SIDE_POSITION() const { return {0, 0, 0}; }
    virtual engine::Vec3 TAB_LEFT_POSITION() const { return {155, 0, 0}; }  // only its tab is seen
    virtual engine::Vec3 OUT_SIDE_POSITION() const { return {200, 0, 0}; }

    // It leaves, builds its lists anew, and comes back.
    virtual void RecreateRankingUI();

    bool isOpen() const { return isInside_; }
    void MakeWay() {  // for whatever else opens at its edge
        if (isInside_) OnClickMoveButton();
    }

protected:
    void Reset() override;
    void OnStart() override { Init(); }
    void FrameUpdate() override;

    virtual void InitObserver() = 0;
    virtual void ResetTabView();
    virtual engine::Routine RecreateCoroutine();
    virtual void StartInitMoveCoroutine();  // folds by itself after a while
    virtual void OnRecreated() {}
    static bool HasRoomBesideReels();  // else an open panel lies over them

    engine::Ref<UITabHandler> tabHandler_;

private:
    engine::Vec3 outSideMoveSpeed() const { return (TAB_LEFT_POSITION() - IN_SIDE_POSITION()) * 2.0F; }  // a second
    engine::Vec3 inSideMoveSpeed() const { return (IN_SIDE_POSITION() - TAB_LEFT_POSITION()) * 2.0F; }

    void OnClickMoveButton();
    void Fold();
    void Unfold();
    void MakeRoomForSpin();
    engine::Routine InitMoveCoroutine();
    void StartMoveWindowCoroutine(engine::Vec3 endPos, engine::Vec3 speed, bool canPlayTween);
    engine::Routine MoveWindowCoroutine(engine::Vec3 endPos, engine::Vec3 speed, bool canPlayTween);
    void PlayLocatorTweens(bool isIn);
    void TurnArrow(float degrees);

    engine::RefList<AbstractUIGroupRankingListView> tabViewList_;
    engine::Ref<Button> moveButton_;
    engine::Ref<engine::Sprite> arrowIcon_;
    bool isInside_ = true;
    bool isSpinning_ = false;
    engine::RoutineHandle initMoveCoroutine_, resetCoroutine_, moveWindowCoroutine_;

    TEMPLATE_FIELDS(AbstractUIGroupRankingPanel, tabHandler_, tabViewList_, moveButton_, arrowIcon_)
};

}  // namespace Kd521
