// The tabs of a window, of which one is chosen. If the template leaves out the list, it holds all tabs below
// this object.
#pragma once

#include "ui/widget/lists/UITab.h"

namespace Kd521 {

class UITabHandler : public SceneObjectBase {
public:
    void Init();

    const Ref<UITab>& firstTab() const { return firstTab_; }
    void set_firstTab(const Ref<UITab>& tab) { firstTab_ = tab; }
    virtual void EnableFirstTab();

    virtual void ResetTabView();
    virtual void SetEnable(bool enable);  // marks all pages

protected:
    const RefList<UITab>& tabList() const { return tabList_; }

    void Reset() override { tabList_ = object().GetComponentsInChildren<UITab>(true); }
    void OnStart() override {
        if (autoInit_) Init();
    }

private:
    void EnableTab(const Ref<UITab>& tab);

    RefList<UITab> tabList_;
    Ref<UITab> firstTab_;  // the first of the list when left out
    bool autoInit_ = true;

    TEMPLATE_FIELDS(UITabHandler, tabList_, firstTab_, autoInit_)
};

}  // namespace Kd521
