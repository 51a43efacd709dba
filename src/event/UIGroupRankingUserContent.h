// The row of a player in a ranking that goes on: it slides to the place of its new rank. Places are the
// objects "Locator01", "Locator02" … of the list.
#pragma once

#include "engine/Routine.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "event/UIUserContent.h"

namespace Kd521 {

class UIGroupRankingUserContent : public UIUserContent {
public:
    static constexpr float MOVE_TIME = 1;  // seconds of real time
    static constexpr float MoveStartWait = 0.05F;

    const Ref<WorkRankUser>& user() const { return curUserParam_; }
    void set_user(const Ref<WorkRankUser>& user) { curUserParam_ = user; }

    void UpdateContent();  // follows the changes of its entrant
    void UpdatePosition();
    Task<void> TweenDestroyAsync();  // fades the row out; without tweens it stays
    void SetUserProfileButton(const std::string& searchID, bool isMe) override {
        SetLiveProfileButton(searchID, isMe);
    }

private:
    using Object = Ref<SceneObject>;

    Routine MoveTo(Object locator, Vec3 end);
    void PlayMoveArrowEffect(Vec3 start, Vec3 end);  // only for the player
    void SetDepth(std::int32_t depth);
    void Redraw();
    const Object& rootLocator();

    Ref<AlphaTween> appearAlpha_;
    Ref<PositionTween> appearPosition_;
    Ref<Animator> animator_;
    Object rootLocator_;
    RoutineHandle move_;

    TEMPLATE_FIELDS(UIGroupRankingUserContent, appearAlpha_, appearPosition_, animator_)
};

}  // namespace Kd521
