// Shows one page of a list at a time. An index outside the list means the nearest page.
#pragma once

#include "ui/widget/lists/UIView.h"

namespace Kd521 {

class UIViewHandler : public SceneObjectBase {
public:
    virtual void EnableFirstView();
    void EnableView(const Ref<UIView>& view);
    void EnableView(std::int32_t index);

    Ref<UIView> GetView(std::string_view name) const;  // by the name of its object
    Ref<UIView> GetView(std::int32_t index) const;
    bool Contains(std::string_view name) const { return GetView(name).wasSet(); }

    void AddView(const Ref<UIView>& view);  // the page stays hidden
    void RemoveView(const Ref<UIView>& view);
    void ResetView();

protected:
    void OnStart() override {
        if (autoInit_) EnableFirstView();
    }

private:
    bool autoInit_ = true;
    RefList<UIView> viewList_;
    Ref<UIView> firstView_;  // the first of the list when left out

    TEMPLATE_FIELDS(UIViewHandler, autoInit_, viewList_, firstView_)
};

}  // namespace Kd521
