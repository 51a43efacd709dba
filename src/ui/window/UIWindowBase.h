// Not used by the game so far. A window of UIManager, which opens and closes with groups of tweens.
#pragma once

#include "engine/motion/Tween.h"
#include "ui/window/UIManager.h"

namespace Kd384 {

class UIWindowBase : public UIBase {
public:
    static constexpr std::int32_t UI_TWEEN_GROUP_OPEN = 2;
    static constexpr std::int32_t UI_TWEEN_GROUP_CLOSE = 1;

    static bool IsClosed(UIName::ID id = UIName::ID::NULL_) { return !UIManager::IsExist(id); }
    static bool IsClosed(std::int32_t innerID) { return !UIManager::IsExist(innerID); }
    static void Close(UIName::ID id);
    void Close() { step_.set_step(STEP::CLOSE); }
    void AdjustUIWidgetDepth();

protected:
    void OnStart() override { step_.set_step(STEP::INIT); }
    void FrameUpdate() override;
    void OnRemove() override;

    virtual void UpdateInit();
    virtual void UpdateOpen();
    virtual void UpdateStay() {}
    virtual void UpdateClose();
    virtual void TweenOnFinished();

    Ref<TweenGroup> uiPlayTW_;

private:
    void PlayTweens(std::int32_t group);
};

}  // namespace Kd384
