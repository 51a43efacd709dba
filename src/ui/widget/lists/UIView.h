// One page of a window that shows one at a time.
#pragma once

#include "engine/Fields.h"
#include "ui/widget/lists/UIPartsBase.h"

namespace Kd521 {

class IView {
public:
    virtual ~IView() = default;
    virtual void InitView() = 0;
    virtual void EnableView() = 0;
    virtual void DisableView() = 0;
    virtual void ResetView() = 0;
};

class UIView : public UIPartsBase, public IView {
public:
    void InitView() override;     // the first `EnableView` calls it, unless somebody has done so before
    void EnableView() override;   // shows the page
    void DisableView() override;  // hides it
    void ResetView() override {}

private:
    TEMPLATE_OPERATIONS(UIView, EnableView, DisableView)
};

}  // namespace Kd521
