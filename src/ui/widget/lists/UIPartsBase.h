// The base of whatever on a screen looks after itself once it has been told to begin: pages, select boxes,
// banners.
#pragma once

#include "core/SceneObjectBase.h"

namespace Kd521 {

class UIPartsBase : public SceneObjectBase {
public:
    virtual void Init();
    bool isInit() const { return isInit_; }

    // A mark for subclasses; it does not switch the object.
    bool isEnabled() const { return isEnabled_; }
    void set_isEnabled(bool isEnabled);

protected:
    virtual void PartsUpdate() {}  // each frame from `Init` on
    virtual void OnSwitchEnabled(bool isNowEnabled) {}

    void FrameUpdate() override {
        if (isInit_) PartsUpdate();
    }

private:
    bool isInit_ = false;
    bool isEnabled_ = false;
};

}  // namespace Kd521
