/*
 * Runs callbacks for presses, releases and hovering, with one InputContent for each pair of key
 * and collider. InputUpdate follows the first touch, while CheckHover polls in a routine that
 * HoverUpdate has to start. The static calls work on ins_ and do nothing before OnCreate has set
 * it.
 */
#include "core/MouseInput.h"

#include "engine/ui/Screen.h"

namespace Kd521 {

using namespace engine;

void MouseInput::ContentInput(const Ref<BoxCollider>& collider, MOUSE_KEY key, Callback<> callback,
                              EVENT_TYPE type, bool isTemporary) {
    if (!ins_) return;
    // The look-up inserts an empty entry for a new pair, which is filled at once, so later
    // callbacks for the pair share one content.
    auto& content = ins_->mouseContent_[{key, collider}];
    if (!content) {
        content = ins_->object().AddComponent<InputContent>();
        content->inputIns = ins_;
    }
    // The type is the index, so this order has to match EVENT_TYPE.
    InputContent::Event* const events[] = {
        &content->triggerEvent,     &content->releaseEvent, &content->pushEvent, &content->clickEvent,
        &content->doubleClickEvent, &content->hoverEvent,   &content->outEvent};
    events[static_cast<std::size_t>(type)]->Add(std::move(callback), isTemporary);
}

void MouseInput::SetValid(bool isValid) {
    if (ins_) ins_->isValid_ = isValid;
}

void MouseInput::Clear() {
    if (ins_) ins_->Uninit();
}

void MouseInput::Uninit() {
    StopAllRoutines();
    // The map is emptied before the loop, so nothing that the contents do while closing can
    // disturb the iteration.
    for (const auto& [key, content] : std::exchange(mouseContent_, {})) {
        content->Uninit();
        content->Destroy();
    }
}

Ref<InputContent> MouseInput::Find(MOUSE_KEY key, const Ref<BoxCollider>& collider) const {
    const auto found = mouseContent_.find({key, collider});
    return found == mouseContent_.end() ? nullptr : found->second;
}

Ref<BoxCollider> MouseInput::HitCollider() {
    PointerInput& input = Screen::current().input();
    const Ref<SceneObject> object = input.ObjectAt(input.position());
    return object ? object->GetComponent<BoxCollider>() : nullptr;
}

void MouseInput::InputUpdate() {
    if (!isValid_) return;
    const auto& touches = Screen::current().input().state().touches();
    if (!touches.empty() && touches.front().isNew()) {
        // Remembered until the release, which therefore goes to the collider where the touch
        // began, even if the finger has moved away.
        hitCollider_ = HitCollider();
        if (const auto content = Find(MOUSE_KEY::LEFT, hitCollider_)) {
            content->DoubleClickCheck();
            content->KeyTimeCountStart();
            content->triggerEvent.Run();
        }
    }
    if (hitCollider_ && touches.empty()) {
        // Cleared before the callbacks, so each press is released only once.
        if (const auto content = Find(MOUSE_KEY::LEFT, std::exchange(hitCollider_, nullptr))) {
            content->KeyTimeCountEnd();
            content->releaseEvent.Run();
        }
    }
}

void MouseInput::HoverUpdate() {
    if (ins_) ins_->StartRoutine(ins_->CheckHover());
}

Routine MouseInput::CheckHover() {
    while (true) {
        const auto hoverCollider = HitCollider();
        if (hoverCollider != saveHoverCollider_) {
            // The new collider is stored before the callbacks run, and its hoverEvent comes before
            // the old one's outEvent.
            const auto before = std::exchange(saveHoverCollider_, hoverCollider);
            if (const auto content = Find(MOUSE_KEY::NONE, hoverCollider)) content->hoverEvent.Run();
            if (const auto content = Find(MOUSE_KEY::NONE, before)) content->outEvent.Run();
        }
        for (int i = 0; i < HOVER_CHECK_INV; ++i) co_await NextFrame();
    }
}

}  // namespace Kd521
