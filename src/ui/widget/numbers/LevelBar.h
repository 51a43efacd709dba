// How far the player has come in the mission of the running slot.
#pragma once

#include "core/SceneObjectBase.h"
#include "engine/Fields.h"
#include "engine/ui/Label.h"

namespace Kd384varn {

class LevelBar : public SceneObjectBase {
public:
    // Goes to the mission's present progress, smoothly in so many seconds of game time, or at once. Where
    // that is less than what is shown, another mission has begun: the bar fills up first.
    void UpdateBar(bool isSmooth, float updateTime);

    // The bar has come to its end, or somebody has said so.
    bool IsEndPerformance() const { return isEndPerformance_ || curMsnNum_ >= 1; }
    void PerformEnd() { isEndPerformance_ = true; }

    float curMsnNum() const { return curMsnNum_; }  // the share that was shown last on the way
    void set_curMsnNum(float share) { curMsnNum_ = share; }

protected:
    void OnActivate() override { UpdateBar(false, 1); }
    virtual void Show(float percent);
    const Ref<Label>& labelPercent() const { return labelPercent_; }

private:
    Routine PlayProgress(float updateTime);

    static constexpr std::string_view EFFECTIVE_DIGIT = "F2";

    Ref<SceneObject> gauge_;
    Ref<Label> labelPercent_;
    float curMsnNum_ = 0;
    bool isEndPerformance_ = false;

    TEMPLATE_FIELDS(LevelBar, gauge_, labelPercent_)
};

}  // namespace Kd384varn
