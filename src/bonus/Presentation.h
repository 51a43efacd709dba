// What all presentations of the slot scene have in common. Each is one component on the UI root, which shows
// its model whenever it is asked to. Whoever waits for one goes on also when its model cannot be shown: then
// the callback runs at once.
#pragma once

#include "ui/window/Base_Varn.h"
#include "ui/window/DeleNotify.h"

namespace Kd521 {

// The presentation of that kind; none without a UI root.
template <class T>
Ref<T> FetchPresentation() {
    const ObjectRef& root = Base_Varn::uiRoot();
    return root ? root->GetOrAddComponent<T>() : nullptr;
}

// The callback runs once, when the animator next enters a state with that behaviour, or leaves one.
template <class Notify>
void NotifyOnEnter(const Ref<Animator>& animator, const Callback<>& callback) {
    if (!animator) return;
    if (const auto notify = animator->Behaviour<Notify>()) notify->SetEnterTemporaryNotify(callback);
}
template <class Notify>
void NotifyOnExit(const Ref<Animator>& animator, const Callback<>& callback) {
    if (!animator) return;
    if (const auto notify = animator->Behaviour<Notify>()) notify->SetExitTemporaryNotify(callback);
}

}  // namespace Kd521
