// The bars of the loading screens: so many of so many. A bar pops up when it has something to count, fills
// smoothly, and closes once it is full.
//
//     LoadProgressBarManager::Setup(10, [this] { return loaded_; });
#pragma once

#include <functional>
#include <optional>

#include "core/SingletonSceneObject.h"
#include "core/Step.h"
#include "engine/motion/Animator.h"
#include "engine/ui/Canvas.h"

namespace PjSystem {

class ProgressBar : public SceneObjectBase {
public:
    // No bar appears when the count has reached `max` already.
    void SetupInstance(std::int32_t max, std::function<std::int32_t()> count);
    // Also true while the bar's object is inactive.
    bool isIdle() const { return progressBarState_.IsStep(IDLE) || !object().active(); }

protected:
    enum State : std::int32_t { IDLE, START, SHOWING, CLOSING };

    void Reset() override;
    void FrameUpdate() override;

private:
    // On the way to a count, which can move on meanwhile.
    struct Fill {
        std::int32_t target;
        float count;  // that the bar shows
        float time = 0;
    };

    void UpdateState();
    void ScaleRoot(float scale);
    void AdvanceFill();

    Ref<SceneObject> root_;  // pops up
    Ref<CanvasImage> bar_;
    Ref<CanvasText> text_;
    Ref<Animator> tips_;  // can be read while a bar fills, which takes its time

    std::int32_t max_ = 0;
    std::function<std::int32_t()> callback_;
    std::int32_t nowCount_ = 0;
    float timer_ = 0;  // of popping up and closing
    Step<std::int32_t> progressBarState_;
    std::optional<Fill> fill_;

    TEMPLATE_FIELDS(ProgressBar, root_, bar_, text_, tips_)
};

// A kind of bar of which the game has only one.
template <class T>
class SingleProgressBar : public SingletonSceneObject<T, ProgressBar> {
public:
    static void Setup(std::int32_t max, std::function<std::int32_t()> count) {
        if (T::instance()) T::instance()->SetupInstance(max, std::move(count));
    }
    static bool IsCompleted() { return !T::instance() || T::instance()->isIdle(); }
};

}  // namespace PjSystem

namespace Kd384 {

// On the fade screen.
class LoadingProgressBar : public SingleProgressBar<LoadingProgressBar> {};

}  // namespace Kd384

namespace Kd521 {

// In the restart scene.
class RestartProgressBar : public SingleProgressBar<RestartProgressBar> {};

}  // namespace Kd521
