// Shows one page of a list at a time. An index outside the list means the nearest page.
#pragma once

#include "ui/widget/UIView.h"

namespace Kd521 {

class UIViewHandler : public PjSystem::SceneObjectBase {
public:
    virtual void EnableFirstView();
    void EnableView(const engine::Ref<UIView>& view);
    void EnableView(std::int32_t index);

    engine::Ref<UIView> GetView(std::string_view name) const;  // of its object
    engine::Ref<UIView> GetView(std::int32_t index) const;
    bool Contains(std::string_view name) const { return GetView(name).wasSet(); }

    void AddView(const engine::Ref<UIView>& view);  // it stays hidden
    void RemoveView(const engine::Ref<UIView>& view);
    void ResetView();

protected:
    void OnStart() override {
        if (autoInit_) EnableFirstView();
    }

private:
    bool autoInit_ = true;
    engine::RefList<UIView> viewList_;
    engine::Ref<UIView> firstView_;  // left out it is the first of the list

    TEMPLATE_FIELDS(UIViewHandler, autoInit_, viewList_, firstView_)
};

}  // namespace Kd521
