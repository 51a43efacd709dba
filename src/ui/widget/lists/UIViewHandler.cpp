/*
 * Keeps a list of pages and shows one by walking through all of them and hiding the rest. Pages
 * can be chosen by reference or index, and added or removed later.
 */
#include "ui/widget/lists/UIViewHandler.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(UIViewHandler)

void UIViewHandler::EnableFirstView() {
    if (!firstView_)
        EnableView(0);
    else if (std::ranges::count(viewList_, firstView_) > 0)
        EnableView(firstView_);
}

void UIViewHandler::EnableView(const Ref<UIView>& view) {
    // `view` may refer to an element of the list, so it is held separately in case a page changes
    // the list during the loop.
    const Ref<UIView> shown = view;
    for (const auto& one : std::vector(viewList_)) {  // pages may change the list
        if (one == shown)
            one->EnableView();
        else
            one->DisableView();
    }
}

void UIViewHandler::EnableView(std::int32_t index) {
    if (!viewList_.empty()) EnableView(GetView(index));
}

Ref<UIView> UIViewHandler::GetView(std::string_view name) const {
    const auto found =
        std::ranges::find_if(viewList_, [&](const auto& view) { return view->object().name() == name; });
    return found == viewList_.end() ? nullptr : *found;
}

Ref<UIView> UIViewHandler::GetView(std::int32_t index) const {
    if (viewList_.empty()) return nullptr;
    // An index out of range gives the nearest end: of three pages, -1 gives the first and 7 the
    // last.
    return viewList_[static_cast<std::size_t>(
        std::clamp(index, 0, static_cast<std::int32_t>(viewList_.size()) - 1))];
}

void UIViewHandler::AddView(const Ref<UIView>& view) {
    viewList_.push_back(view);
    // The page is initialised right away but stays hidden until it is chosen.
    view->InitView();
    view->DisableView();
}

void UIViewHandler::RemoveView(const Ref<UIView>& view) {
    // The copy keeps the value to compare with steady while `erase` shifts the elements.
    const Ref<UIView> removed = view;
    removed->DisableView();
    std::erase(viewList_, removed);
}

void UIViewHandler::ResetView() {
    for (const auto& view : std::vector(viewList_)) {
        view->set_isEnabled(true);
        view->ResetView();
    }
    EnableFirstView();
}

}  // namespace Kd521
