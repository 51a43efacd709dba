/*
 * Helpers over the engine's scene tree for references that may be empty. Functions that act on an
 * existing object test it first and then do nothing or return an empty result. AddCopy and
 * ShowCopy take the form by reference instead, so it must exist, and they make their copies
 * through the current World.
 */
#include "core/SceneObjects.h"

#include <typeinfo>

#include "engine/Fields.h"

namespace Kd521 {

void SafeSetActive(const ObjectRef& object, bool active) {
    if (object) object->SetActive(active);
}

ObjectRef SafeFindChildren(const ObjectRef& parent, std::string_view name, std::int32_t index) {
    ObjectRef found;
    if (!parent) return found;
    parent->Walk([&](SceneObject& object) {
        // `index` goes down only on a matching name: with 1, the first match lowers it to 0 and
        // the second is taken. A negative index finds nothing.
        if (!found && object.name() == name && index-- == 0) found = &object;
        return !found;
    });
    return found;
}

ObjectRef SafeFindPath(const ObjectRef& object, std::string_view path) {
    return object ? object->FindPath(path) : nullptr;
}

std::vector<ObjectRef> GetChildren(const ObjectRef& parent) {
    return parent ? parent->children() : std::vector<ObjectRef>();
}

void SetActiveChildren(const ObjectRef& parent, bool active) {
    // GetChildren returns its own vector, so the loop is not disturbed if SetActive leads to a
    // change in the parent's children.
    for (const ObjectRef& child : GetChildren(parent)) child->SetActive(active);
}

ObjectRef SafeAddChild(const ObjectRef& parent, const ObjectRef& child) {
    if (!parent || !child) return nullptr;
    child->SetParent(parent.get());
    // Reset after the move, so that nothing SetParent does to the child's local placement remains.
    child->SetIdentity();
    return parent;
}

void IdentityLocalSRT(const ObjectRef& object) {
    if (object) object->SetIdentity();
}

ObjectRef AddCopy(const SceneObject& form, const ObjectRef& place) {
    return World::current().Copy(form, place.get(), World::Placing::UiChild);
}

ObjectRef ShowCopy(const SceneObject& form, const ObjectRef& place) {
    const ObjectRef copy = AddCopy(form, place);
    copy->SetActive(true);
    return copy;
}

ObjectRef SafeInstantiate(const ObjectRef& source) {
    return source ? World::current().Copy(*source) : nullptr;
}

ObjectRef SafeInstantiate(const ObjectRef& source, Vec3 position, Vec3 angles) {
    const ObjectRef copy = SafeInstantiate(source);
    if (!copy) return copy;
    copy->SetWorldPosition(position);
    copy->SetWorldAngles(angles);
    return copy;
}

void SafeDestroy(const ObjectRef& object) {
    if (!object) return;
    // Detached first, so the object has already left its parent when Destroy runs, whenever that
    // takes effect.
    object->SetParent(nullptr);
    object->Destroy();
}

std::string DbgTree(const ObjectRef& object, std::int32_t depth) {
    if (!object) return {};
    // Two spaces for each level; `depth` must not be negative, since it is converted to an
    // unsigned size.
    const std::string indent(static_cast<std::size_t>(depth) * 2, ' ');
    std::string text = fmt::format("{}[G]{} [{}]\n", indent, object->name(), object->id());
    for (const auto& held : object->components()) {
        const Component& component = *held;
        const TypeInfo* const type = TypeInfo::Of(component);
        text += fmt::format("{} [C]{} [{}]\n", indent, type ? type->name : typeid(component).name(),
                            component.id());
    }
    for (const ObjectRef& child : object->children()) text += DbgTree(child, depth + 1);
    return text;
}

}  // namespace Kd521
