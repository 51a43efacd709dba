// Knows the size of the screen, and tells in the frame of a change that there was one.
#pragma once

#include "core/SingletonSceneObject.h"

namespace Kd384 {

class ScreenManager : public SingletonSceneObject<ScreenManager> {
public:
    // In canvas units; both are 0 without a manager.
    struct MyScreen {
        std::int32_t width = 0;
        std::int32_t height = 0;
        bool operator==(const MyScreen&) const = default;
    };
    static MyScreen screen() { return instance() ? instance()->screen_ : MyScreen(); }

    // True in the frame in which the size changed, or the game went to the full screen or left it.
    static bool isChangedWindowMode() { return instance() && instance()->isChangedWindowMode_; }

protected:
    void OnStart() override { Look(); }
    void FrameUpdate() override { isChangedWindowMode_ = Look(); }

private:
    bool Look();

    MyScreen screen_;
    bool isFullScreen_ = false;
    bool isChangedWindowMode_ = false;
};

}  // namespace Kd384
