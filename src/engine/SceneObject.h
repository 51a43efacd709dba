// A node of the scene: a name, a place, children and components.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/Component.h"
#include "engine/Geometry.h"

namespace engine {

class SceneObject final : public Object {
public:
    // --- identity ---
    const std::string& name() const { return name_; }
    void SetName(std::string name) { name_ = std::move(name); }
    const std::string& tag() const { return tag_; }
    void SetTag(std::string tag) { tag_ = std::move(tag); }
    std::int32_t layer() const { return layer_; }
    void SetLayer(std::int32_t layer, bool withChildren = false);
    Scene* scene() const;

    // --- clock ---
    // Whether tweens and animators here, and below where nothing else is said, go on while game time stands
    // still.
    enum class ClockKind : std::uint8_t { AsAbove, Game, Real };
    ClockKind clock() const { return clock_; }
    void SetClock(ClockKind clock) { clock_ = clock; }
    bool usesRealTime() const;

    // --- activity ---
    bool activeSelf() const { return activeSelf_; }
    bool active() const { return active_ && alive(); }  // itself and everything above it
    void SetActive(bool active);

    // --- life ---
    // Gone from the scene at once; its hooks run and its memory goes at the end of the frame.
    void Destroy();
    // The same, with the hooks inside the call.
    void DestroyNow();
    // Survives scene changes, children included.
    void KeepAcrossScenes();

    // --- tree ---
    SceneObject* parent() const { return parent_; }
    SceneObject& top() const;  // of its tree
    enum class Place { KeepLocal, KeepWorld };
    void SetParent(SceneObject* parent, Place place = Place::KeepWorld);
    // The children that live, in order. While a dying object's removal hooks run, those that die with it.
    std::vector<Ref<SceneObject>> children() const;
    std::size_t childCount() const;
    Ref<SceneObject> child(std::size_t index) const;
    std::size_t siblingIndex() const;
    void SetSiblingIndex(std::size_t index);
    bool IsBelow(const SceneObject& ancestor) const;  // true for the ancestor itself

    // Calls the function for each living child. It must not change the tree.
    template <class Function>
    void EachChild(const Function& function) const {
        for (const auto& child : children_) {
            if (child.get()->alive()) function(*child.get());
        }
    }

    // Calls the function for this object and everything below it, depth first. Where it returns false,
    // nothing below that object is visited. Dead objects are left out.
    template <class Function>
    void Walk(const Function& function) const;

    // --- local transform: position, degrees about each axis in [0, 360), scale ---
    const Vec3& position() const { return position_; }
    const Vec3& angles() const { return angles_; }
    const Vec3& scale() const { return scale_; }
    void SetPosition(Vec3 position);
    void SetAngles(Vec3 degrees);
    void SetScale(Vec3 scale);
    void SetIdentity();
    float rotation() const { return angles_.z; }  // counter-clockwise
    void SetRotation(float degrees) { SetAngles({angles_.x, angles_.y, degrees}); }

    // --- the same in the world ---
    const Mat4& worldMatrix() const {
        if (!worldValid_) RefreshWorld();
        return world_;
    }
    Vec3 worldPosition() const;
    void SetWorldPosition(Vec3 position);
    Vec3 worldAngles() const;
    void SetWorldAngles(Vec3 degrees);
    Vec3 worldScale() const;
    Vec3 ToWorld(Vec3 local) const;
    Vec3 ToLocal(Vec3 world) const;

    // --- components ---
    template <class T, class... Arguments>
    Ref<T> AddComponent(Arguments&&... arguments) {
        if (!alive()) return {};
        T* component = NewObject<T>(std::forward<Arguments>(arguments)...);
        const Ref<T> held(component);
        Attach(component);
        return held;
    }
    // By the name under which the type is registered; none for an unknown one.
    Ref<Component> AddComponent(std::string_view type);
    const std::vector<Ref<Component>>& components() const { return components_; }

    // The first component of the type or a subclass.
    template <class T>
    Ref<T> GetComponent() const;
    template <class T>
    std::vector<Ref<T>> GetComponents() const;
    // The first one that it has, or a new one.
    template <class T>
    Ref<T> GetOrAddComponent() {
        const Ref<T> there = GetComponent<T>();
        return there ? there : AddComponent<T>();
    }
    // On this object or below it, depth first.
    template <class T>
    Ref<T> GetComponentInChildren(bool withInactive = false) const;
    template <class T>
    std::vector<Ref<T>> GetComponentsInChildren(bool withInactive = false) const;
    // On this object or the nearest above it.
    template <class T>
    Ref<T> GetComponentInParent(bool withInactive = false) const;

    // --- look-ups by name ---
    // Depth first, itself and inactive ones included.
    Ref<SceneObject> FindBelow(std::string_view name) const;
    // A direct child, or names joined by slashes.
    Ref<SceneObject> FindPath(std::string_view path) const;

private:
    friend class Component;
    friend class DrawList;
    friend class Scene;
    friend class World;
    friend struct TemplateAccess;

    template <class T, class... Arguments>
    friend T* NewObject(Arguments&&...);

    SceneObject() = default;

    // Whether a look-up from here may see an object: the dead only see and are seen by those that die with
    // them.
    bool Sees(const Object& other) const { return other.alive() || !alive(); }
    void Attach(Component* component);
    void MarkMoved() const;
    void ForgetWorld() const;
    void RefreshWorld() const;

    // The fields that each hook and each drawing reads stand first, side by side in memory.
    bool active_ = false;
    mutable bool worldValid_ = true;
    mutable std::uint32_t drawn_ = 0;  // its place among the parts of the draw list
    Scene* scene_ = nullptr;
    std::vector<Ref<SceneObject>> children_;
    std::vector<Ref<Component>> components_;
    mutable Mat4 world_{1};

    SceneObject* parent_ = nullptr;
    Vec3 position_{0};
    Vec3 angles_{0};
    Vec3 scale_{1};
    std::int32_t layer_ = 0;
    ClockKind clock_ = ClockKind::AsAbove;
    bool activeSelf_ = true;
    bool removed_ = false;

    std::string name_;
    std::string tag_;
    SceneObject* twin_ = nullptr;  // its copy, while a tree is copied
};

// --- the templates above ---

template <class Function>
void SceneObject::Walk(const Function& function) const {
    if (!function(const_cast<SceneObject&>(*this))) return;
    for (std::size_t i = 0; i < children_.size(); ++i) {
        const Ref<SceneObject> child = children_[i];  // the function may change the list
        if (Sees(*child.get())) child.get()->Walk(function);
    }
}

template <class T>
Ref<T> SceneObject::GetComponent() const {
    for (const auto& component : components_) {
        if (!Sees(*component.get())) continue;
        if (T* found = dynamic_cast<T*>(component.get())) return found;
    }
    return {};
}

template <class T>
std::vector<Ref<T>> SceneObject::GetComponents() const {
    std::vector<Ref<T>> found;
    for (const auto& component : components_) {
        if (!Sees(*component.get())) continue;
        if (T* one = dynamic_cast<T*>(component.get())) found.emplace_back(one);
    }
    return found;
}

template <class T>
Ref<T> SceneObject::GetComponentInChildren(bool withInactive) const {
    Ref<T> found;
    Walk([&](const SceneObject& object) {
        if (found.wasSet() || (!withInactive && !object.active())) return false;
        found = object.GetComponent<T>();
        return !found.wasSet();
    });
    return found;
}

template <class T>
std::vector<Ref<T>> SceneObject::GetComponentsInChildren(bool withInactive) const {
    std::vector<Ref<T>> found;
    Walk([&](const SceneObject& object) {
        if (!withInactive && !object.active()) return false;
        for (const auto& component : object.components_) {
            if (!object.Sees(*component.get())) continue;
            if (T* one = dynamic_cast<T*>(component.get())) found.emplace_back(one);
        }
        return true;
    });
    return found;
}

template <class T>
Ref<T> SceneObject::GetComponentInParent(bool withInactive) const {
    for (const SceneObject* object = this; object; object = object->parent_) {
        if (!withInactive && !object->active()) continue;
        if (auto found = object->GetComponent<T>(); found.wasSet()) return found;
    }
    return {};
}

template <class T>
Ref<T> Component::GetComponent() const {
    return object().GetComponent<T>();
}

template <class T>
Ref<T> Component::GetComponentInChildren(bool withInactive) const {
    return object().GetComponentInChildren<T>(withInactive);
}

}  // namespace engine
