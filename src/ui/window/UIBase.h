// The base of all windows: their step, and nothing that happens by itself.
#pragma once

#include "core/SceneObjectBase.h"
#include "core/Step.h"
#include "engine/Enum.h"

namespace Kd384 {

class UIParam;

class UIBase : public SceneObjectBase {
public:
    MEMBER_ENUM(STEP, NOP, INIT, OPEN, STAY, CLOSE, END)

    const Step<STEP>& step() const { return step_; }
    bool isInit() const { return isInit_; }
    bool isDestroy() const { return isDestroy_; }

    bool activeUI() const;
    void setActiveUI(bool active);
    void AdjustUIWidgetDepth(std::int32_t depth);  // added to each widget's

    const Ref<UIParam>& param() const { return param_; }
    void SetUIParam(const Ref<UIParam>& param) { param_ = param; }

    virtual void Open_() {}
    virtual void Close_() {}

protected:
    void OnRemove() override;

    // What a window does in a step it can divide into sub-steps of its own.
    Step<STEP> step_;
    bool isInit_ = false;     // the first step is done
    bool isOpened_ = false;   // from the open step to the close step
    bool isClosed_ = true;    // only windows of UIManager use it
    bool isDestroy_ = false;  // the close step is done

private:
    Ref<UIParam> param_;  // of windows that UIManager has opened
};

}  // namespace Kd384
