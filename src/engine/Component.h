// What gives a scene object its behaviour.
#pragma once

#include <cstdint>

#include "engine/Object.h"
#include "engine/Routine.h"

namespace engine {

class Scene;
struct TypeInfo;
class SceneObject;

class Component : public Object {
public:
    // The scene object it belongs to, also after its death.
    SceneObject& object() const { return *object_; }

    bool enabled() const { return enabled_; }
    void SetEnabled(bool enabled);

    // Alive, enabled, and its object active in the scene.
    bool active() const { return running_ && alive(); }

    // Runs the routine up to its first wait. It goes on once a frame and ends when this component dies or its
    // object becomes inactive. The handle is empty when the routine has already ended.
    RoutineHandle StartRoutine(Routine routine);
    void StopRoutine(RoutineHandle& routine) { routine.Stop(); }
    void StopAllRoutines();

    // Ends the component alone; its object stays.
    void Destroy();

    // What the drawing and the touches look for on thousands of objects, without asking each component for
    // its type.
    enum class Role : std::uint8_t { Other, Widget, Panel, Drawable, Collider, Camera };
    Role role() const { return role_; }

    // From now on copies of the object come without this component: whoever added it adds another one there.
    void LeaveOutOfCopies() { copied_ = false; }

    // Look-ups on its own object.
    template <class T>
    Ref<T> GetComponent() const;
    template <class T>
    Ref<T> GetComponentInChildren(bool withInactive = false) const;

protected:
    explicit Component(Role role = Role::Other) : role_(role) {}

    // Fills fields from child names when a template that names this component is read; fields that the
    // template gives win.
    virtual void Reset() {}

    virtual void OnCreate() {}     // inside the creating call, or at the first activation
    virtual void OnActivate() {}   // each time it becomes active
    virtual void OnStart() {}      // once, before its first update, never inside the creating call
    virtual void FrameUpdate() {}  // each frame while active
    virtual void AnimationUpdate() {
    }  // later in the frame, for what moves by itself: animators, tweens, particles
    virtual void AfterUpdate() {}  // each frame, after everything has moved
    virtual void OnDeactivate() {}
    virtual void OnRemove() {}  // once, when it or its object is destroyed
    virtual void OnQuit() {}    // when the game ends, before all removals

    // After an animator or a template has written fields directly, and in each copy.
    virtual void OnFieldsWritten() {}

    // While it is set, `AnimationUpdate` has nothing to do and is left out.
    bool rests_ = false;

private:
    friend class FlowLoop;
    friend class RoutineHandle;
    friend class SceneObject;
    friend class World;
    friend struct TemplateAccess;

    Ref<SceneObject> object_;
    const TypeInfo* type_ = nullptr;
    Component* twin_ = nullptr;  // its copy, while a tree is copied
    std::int32_t routines_ = 0;  // running
    Role role_;
    bool copied_ = true;
    bool enabled_ = true;
    bool running_ = false;
    bool created_ = false;
    bool started_ = false;
    bool removed_ = false;
};

}  // namespace engine
