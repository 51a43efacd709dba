// What screens do with scene objects all the time. A missing object, one that was never set or has died,
// gives none or an empty list; nothing fails but the single axes of an object that was never set.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "core/Names.h"
#include "engine/World.h"

namespace Kd521 {

using ObjectRef = Ref<SceneObject>;

template <class T>
bool IsNull(const Ref<T>& object) {
    return !object;
}

// Empty for a missing object, so that it equals any other empty reference.
template <class T>
Ref<T> NullCast(const Ref<T>& object) {
    return object ? object : nullptr;
}

// Shows or hides the object, or that of the component.
void SafeSetActive(const ObjectRef& object, bool active);
template <class T>
void SafeSetActive(const Ref<T>& component, bool active) {
    if (component) component->object().SetActive(active);
}

// --- children ---

// The object of that name, searched depth first from the parent itself down; with an index one of several.
ObjectRef SafeFindChildren(const ObjectRef& parent, std::string_view name, std::int32_t index = 0);

// The direct child of that name, or the object at the end of a path: names joined by slashes.
ObjectRef SafeFindPath(const ObjectRef& object, std::string_view path);

std::vector<ObjectRef> GetChildren(const ObjectRef& parent);
void SetActiveChildren(const ObjectRef& parent, bool active);

// Moves the child below the parent, resets its position, angles and scale, and gives the parent.
ObjectRef SafeAddChild(const ObjectRef& parent, const ObjectRef& child);
void IdentityLocalSRT(const ObjectRef& object);

// A copy of `form` as a child of `place`, in the parent's layer, with position, angles and scale reset.
// AddCopy leaves it as active as the form is, ShowCopy makes it active.
ObjectRef AddCopy(const SceneObject& form, const ObjectRef& place);
ObjectRef ShowCopy(const SceneObject& form, const ObjectRef& place);

// --- components ---

template <class T>
Ref<T> SafeAddComponent(const ObjectRef& object) {
    return object ? object->AddComponent<T>() : nullptr;
}
template <class T>
Ref<T> SafeGetComponent(const ObjectRef& object) {
    return object ? object->GetComponent<T>() : nullptr;
}
// The flag must be a bool itself: otherwise a name given as a literal would count as true.
template <class T, std::same_as<bool> Flag = bool>
Ref<T> SafeGetComponentInChildren(const ObjectRef& object, Flag withInactive = false) {
    return object ? object->GetComponentInChildren<T>(withInactive) : nullptr;
}
// The component on the child of that name or below it; inactive objects are searched too.
template <class T>
Ref<T> SafeGetComponentInChildren(const ObjectRef& parent, std::string_view name, std::int32_t index = 0) {
    return SafeGetComponentInChildren<T>(SafeFindChildren(parent, name, index), true);
}
template <class T>
std::vector<Ref<T>> SafeGetComponentsInChildren(const ObjectRef& object, bool withInactive = false) {
    return object ? object->GetComponentsInChildren<T>(withInactive) : std::vector<Ref<T>>();
}
template <class T>
Ref<T> SafeFindPath(const ObjectRef& object, std::string_view path) {
    return SafeGetComponent<T>(SafeFindPath(object, path));
}
// The first component of the type on an object of exactly that name.
template <class T>
Ref<T> FindChildObjectByName(const ObjectRef& object, std::string_view name) {
    for (const auto& component : SafeGetComponentsInChildren<T>(object)) {
        if (component->object().name() == name) return component;
    }
    return nullptr;
}
// True when the object had such a component.
template <class T>
bool DestroyComponent(const ObjectRef& object) {
    const auto component = SafeGetComponent<T>(object);
    if (component) component->Destroy();
    return component.wasSet();
}
// A new child with this component.
template <class T>
Ref<T> SafeCreateSceneObjectAndAddComponent(const ObjectRef& parent, std::string name) {
    const ObjectRef object = World::current().Create(std::move(name));
    SafeAddChild(parent, object);
    return object->AddComponent<T>();
}

// --- the whole world: active objects only ---

template <class T>
Ref<T> FindComponentByName(std::string_view name) {
    return SafeGetComponent<T>(World::current().Find(name));
}
template <class T>
std::vector<Ref<T>> FindComponentsByTag(std::string_view tag) {
    std::vector<Ref<T>> found;
    for (const auto& object : World::current().FindByTag(tag)) {
        if (auto component = object->GetComponent<T>()) found.push_back(component);
    }
    return found;
}

// --- copies and ends ---

ObjectRef SafeInstantiate(const ObjectRef& source);
ObjectRef SafeInstantiate(const ObjectRef& source, Vec3 position, Vec3 angles = Vec3(0));
void SafeDestroy(const ObjectRef& object);

// The tree with its components and their ids, for logs.
std::string DbgTree(const ObjectRef& object, std::int32_t depth = 0);

// --- single axes: SetPositionX, AddPositionX, and so on for Y and Z, LocalPosition, EulerAngle (in degrees),
// LocalEulerAngle and LocalScale ---

#define AXIS_OPERATIONS(Name, Axis, axis, read, write)                      \
    inline void Set##Name##Axis(const ObjectRef& object, float value) {     \
        engine::Vec3 all = object->read();                                  \
        all.axis = value;                                                   \
        object->write(all);                                                 \
    }                                                                       \
    inline void Add##Name##Axis(const ObjectRef& object, float value) {     \
        Set##Name##Axis(object, engine::Vec3(object->read()).axis + value); \
    }
#define ALL_AXES(Name, read, write)          \
    AXIS_OPERATIONS(Name, X, x, read, write) \
    AXIS_OPERATIONS(Name, Y, y, read, write) \
    AXIS_OPERATIONS(Name, Z, z, read, write)

ALL_AXES(Position, worldPosition, SetWorldPosition)
ALL_AXES(LocalPosition, position, SetPosition)
ALL_AXES(EulerAngle, worldAngles, SetWorldAngles)
ALL_AXES(LocalEulerAngle, angles, SetAngles)
ALL_AXES(LocalScale, scale, SetScale)

#undef ALL_AXES
#undef AXIS_OPERATIONS

}  // namespace Kd521
