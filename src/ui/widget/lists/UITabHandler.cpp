/*
 * Makes a click on one tab show its page and hide those of the others. `Init` hooks up the buttons
 * and then shows the first tab.
 */
#include "ui/widget/lists/UITabHandler.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(UITabHandler)

void UITabHandler::Init() {
    if (tabList_.empty()) return;
    for (const auto& tab : tabList_) {
        tab->button()->AddDeleTriggerEvent({this, [tab](UITabHandler& self) { self.EnableTab(tab); }});
    }
    EnableFirstTab();
}

void UITabHandler::EnableTab(const Ref<UITab>& tab) {
    // The loop runs over a copy, so a change of the list while pages are switched cannot break it.
    for (const auto& one : std::vector(tabList_)) {
        if (one == tab)
            one->EnableView();
        else
            one->DisableView();
    }
}

void UITabHandler::EnableFirstTab() {
    if (tabList_.empty()) return;
    const Ref<UITab> first = firstTab_ ? firstTab_ : tabList_.front();
    // A tab from outside the list would match none in `EnableTab`, which would then hide all
    // pages.
    if (std::ranges::count(tabList_, first) > 0) EnableTab(first);
}

void UITabHandler::ResetTabView() {
    for (const auto& tab : std::vector(tabList_)) {
        if (!tab->view()) continue;
        tab->view()->set_isEnabled(true);
        tab->view()->ResetView();
    }
    EnableFirstTab();
}

void UITabHandler::SetEnable(bool enable) {
    for (const auto& tab : std::vector(tabList_)) {
        if (tab->view()) tab->view()->set_isEnabled(enable);
    }
}

}  // namespace Kd521
