// What components hear of a touch on the collider of their object. They derive from this beside Component and
// implement what they need.
#pragma once

#include <string>

#include "engine/Geometry.h"
#include "engine/SceneObject.h"

namespace engine {

class PointerListener {
public:
    virtual ~PointerListener() = default;

    // False comes to the pressed object wherever the pointer is by then.
    virtual void OnPress(bool pressed) {}
    // Pressed and released over the same object, without having scrolled a list.
    virtual void OnClick() {}
    // The way since the last call, in units of the canvas, y upwards.
    virtual void OnDrag(Vec2 way) {}
    // Something that was dragged has been let go over this object.
    virtual void OnDrop(const Ref<SceneObject>& dragged) {}
    // The wheel over this object; positive is away from the player.
    virtual void OnScroll(float steps) {}
    virtual void OnHover(bool over) {}
    // A key while this object was the last one pressed.
    virtual void OnKey(const std::string& key) {}
    virtual void OnText(const std::string& text) {}
    // What an input method composes, until it comes as a text or ends empty.
    virtual void OnDraft(const std::string& text) {}
    // This object is now, or is no longer, the last one pressed.
    virtual void OnSelect(bool selected) {}
};

// Tells every active component of an object that listens. An object without one is no error.
template <class... Values, class... Arguments>
void Notify(const Ref<SceneObject>& object, void (PointerListener::*event)(Values...),
            const Arguments&... values) {
    if (!object || !object->active()) return;
    for (const auto& listener : object->GetComponents<PointerListener>()) {
        const auto* component = dynamic_cast<const Component*>(listener.get());
        if (component && component->active()) (listener.get()->*event)(values...);
    }
}

}  // namespace engine
