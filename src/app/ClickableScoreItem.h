// The petals that fall in the little game of the loading screen, and the effect where one was caught.
#pragma once

#include "app/LoadingMiniGameSettings.h"
#include "engine/ui/Canvas.h"

namespace Kd384 {

class LoadingMiniGame;

// A petal with a number of chips on it. It turns about all axes, while its number and the area to touch stay
// upright.
class ClickableScoreItem : public SceneObjectBase {
public:
    // Lets the petal fall down its lane, the i-th of n.
    void Setup(LoadingMiniGame& game, std::int32_t i, std::int32_t n,
               const LoadingMiniGameSettings::Item& item);

    std::int64_t point() const { return item_.Point; }

protected:
    void Reset() override;
    void FrameUpdate() override;

private:
    void OnClick();

    Ref<CanvasImage> image_;
    Ref<CanvasButton> button_;
    Ref<CanvasText> label_;
    Ref<SceneObject> worth_;  // the label and all else that a blank petal lacks

    Ref<LoadingMiniGame> game_;  // null once the petal has landed or was caught
    LoadingMiniGameSettings::Item item_;
    float mps_ = 0;            // units a second
    Vec3 angularVelocity_{0};  // degrees a second

    TEMPLATE_FIELDS(ClickableScoreItem, image_, button_, label_, worth_)
};

class ClickEffectItem : public SceneObjectBase {
public:
    static constexpr float TIME_LIMIT = 1.5F;  // in seconds

    void Setup(LoadingMiniGame& game, Vec3 worldPosition);

protected:
    void FrameUpdate() override;

private:
    Ref<LoadingMiniGame> game_;
    float timer_ = 0;
};

}  // namespace Kd384
