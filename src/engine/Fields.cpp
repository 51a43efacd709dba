/*
 * Keeps the process-wide registry of component types and of named operations, and does the
 * type-dependent part of copying object trees. Registration fills the tables. The first lookup
 * after it links each type to its nearest registered base, so that searches for fields and
 * operations can climb from a class to its bases. Copying runs in three passes over one tree:
 * CopyTree makes the objects and leaves `twin_` marks, CopyFields uses those marks to redirect
 * references, and ForgetTwin clears them.
 */
#include "engine/Fields.h"

#include <cxxabi.h>

#include <deque>

#include "engine/World.h"

namespace engine {
namespace {

// `types` is a deque because growing it at the end leaves its elements in place: `all` and both
// maps hold pointers to them, and the keys of `byName` are views into their `name`.
struct Registry {
    std::deque<TypeInfo> types;
    std::vector<const TypeInfo*> all;
    std::unordered_map<std::string_view, TypeInfo*> byName;
    std::unordered_map<std::string_view, TypeInfo*> byId;  // by mangled name
    bool linked = false;
};

// Made on first use, so registrations that run during static initialisation find it whatever the
// order of the source files. It is not destroyed at exit.
Registry& Types() {
    static auto* registry = new Registry;
    return *registry;
}

// The nearest registered class that a class derives from, as the C++ ABI's own records tell it.
const TypeInfo* BaseOf(const std::type_info* id) {
    // Climbs by mutual recursion with BaseOf. If C derives from B and B from A, and A alone is
    // registered, the lookup of B misses and BaseOf(B) then finds A.
    const auto found = [](const std::type_info* base) -> const TypeInfo* {
        const auto entry = Types().byId.find(base->name());
        return entry != Types().byId.end() ? entry->second : BaseOf(base);
    };
    if (const auto* single = dynamic_cast<const abi::__si_class_type_info*>(id))
        return found(single->__base_type);
    // Covers several or virtual bases, depth first in the order of declaration; the first branch
    // with a registered class wins. A class without bases matches neither cast and gives null.
    if (const auto* several = dynamic_cast<const abi::__vmi_class_type_info*>(id)) {
        for (unsigned i = 0; i < several->__base_count; ++i) {
            if (const TypeInfo* base = found(several->__base_info[i].__base_type)) return base;
        }
    }
    return nullptr;
}

// Waits until a lookup because a derived class may be registered before its base.
void LinkBases() {
    Registry& registry = Types();
    if (std::exchange(registry.linked, true)) return;
    for (TypeInfo& type : registry.types) type.base = BaseOf(type.id);
}

}  // namespace

TypeInfo& TypeInfo::Add(std::string name, const std::type_info& id) {
    Registry& registry = Types();
    TypeInfo& type = registry.types.emplace_back();
    // Drops the namespace: "ui::Label" becomes "Label". Without a colon, `rfind` gives npos, and
    // npos + 1 wraps to 0, which keeps the whole name.
    type.name = name.substr(name.rfind(':') + 1);
    type.id = &id;
    registry.all.push_back(&type);
    if (!registry.byName.emplace(type.name, &type).second) {
        throw ArgumentError("two components are registered as " + type.name);
    }
    registry.byId.emplace(id.name(), &type);
    // A type added after a lookup may be the base of an earlier one, so the next lookup links all
    // of them again.
    registry.linked = false;
    return type;
}

void TypeInfo::Take(Field* field) {
    fields.emplace_back(field);
}

const TypeInfo* TypeInfo::Find(std::string_view name) {
    LinkBases();
    const auto entry = Types().byName.find(name);
    return entry == Types().byName.end() ? nullptr : entry->second;
}

// For an unregistered class this gives the nearest registered base, or null. Callers that need the
// exact class must compare `id`, as CopyTree does.
const TypeInfo* TypeInfo::Of(const Component& component) {
    LinkBases();
    const std::type_info& id = typeid(component);
    const auto entry = Types().byId.find(id.name());
    return entry != Types().byId.end() ? entry->second : BaseOf(&id);
}

const std::vector<const TypeInfo*>& TypeInfo::All() {
    LinkBases();
    return Types().all;
}

// The type must be registered already; `at` throws std::out_of_range otherwise.
void TypeInfo::AddField(std::string_view type, std::unique_ptr<Field> field) {
    Types().byName.at(type)->fields.push_back(std::move(field));
}

const Field* TypeInfo::FindField(std::string_view field) const {
    for (const TypeInfo* type = this; type; type = type->base) {
        for (const auto& own : type->fields) {
            if (IsFieldName(field, own->name)) return own.get();
        }
    }
    return nullptr;
}

const Operation* TypeInfo::FindOperation(std::string_view operation) const {
    for (const TypeInfo* type = this; type; type = type->base) {
        for (const auto& own : type->operations) {
            if (own.name == operation) return &own;
        }
    }
    return nullptr;
}

// --- operations without a component ---

namespace {
// The transparent comparison lets a string_view be looked up without building a string. Map
// entries stay in place, so pointers from FindCommonOperation survive later registrations.
std::map<std::string, CommonOperation, std::less<>>& CommonOperations() {
    static auto* operations = new std::map<std::string, CommonOperation, std::less<>>;
    return *operations;
}
}  // namespace

bool RegisterOperation(std::string name, CommonOperation operation) {
    if (!CommonOperations().emplace(name, std::move(operation)).second) {
        throw ArgumentError("two operations are registered as " + name);
    }
    return true;
}

const CommonOperation* FindCommonOperation(std::string_view name) {
    const auto entry = CommonOperations().find(name);
    return entry == CommonOperations().end() ? nullptr : &entry->second;
}

bool IsOperation(std::string_view name) {
    // Looking at each type's own operations is enough, since a registered base is in the list
    // itself.
    return FindCommonOperation(name) || std::ranges::any_of(TypeInfo::All(), [&](const TypeInfo* type) {
               return std::ranges::find(type->operations, name, &Operation::name) != type->operations.end();
           });
}

// --- copying ---

Object* TemplateAccess::Twin(Object* object) {
    // An object outside the tree being copied has no twin and is returned as it is, so references
    // to it are shared by source and copy.
    if (auto* component = dynamic_cast<Component*>(object))
        return component->twin_ ? component->twin_ : object;
    if (auto* node = dynamic_cast<SceneObject*>(object)) return node->twin_ ? node->twin_ : object;
    return object;
}

// Fields are left alone here, because a reference may point to a node that comes later in the tree
// and has no twin yet. `objects` and `components` collect what was marked, for the later passes.
Ref<SceneObject> TemplateAccess::CopyTree(const SceneObject& source, std::vector<const SceneObject*>& objects,
                                          std::vector<const Component*>& components) {
    const Ref<SceneObject> copy = World::current().CreateTemplate(source.name_);
    const_cast<SceneObject&>(source).twin_ = copy.get();
    objects.push_back(&source);
    copy->tag_ = source.tag_;
    copy->layer_ = source.layer_;
    copy->activeSelf_ = source.activeSelf_;
    copy->clock_ = source.clock_;
    copy->position_ = source.position_;
    copy->angles_ = source.angles_;
    copy->scale_ = source.scale_;
    copy->worldValid_ = false;

    copy->components_.reserve(source.components_.size());
    for (const auto& component : source.components_) {
        // A component skipped here gets no twin, so references to it go on pointing to the
        // original.
        if (!source.Sees(*component.get()) || !component.get()->copied_) continue;
        const Component& original = *component.get();
        if (!original.type_) component->type_ = TypeInfo::Of(original);
        const TypeInfo* type = original.type_;
        // A base class found in place of the exact one would create an object with the derived
        // part missing, hence the comparison of ids.
        if (!type || *type->id != typeid(original) || !type->create) {
            throw StateError(
                fmt::format("a component on {} is of no registered type and cannot be copied", source.name_));
        }
        const Ref<Component> twin(type->create());
        twin->object_ = copy.get();
        twin->type_ = type;
        twin->enabled_ = component->enabled_;
        copy->components_.push_back(twin);
        component->twin_ = twin.get();
        components.push_back(component.get());
    }
    copy->children_.reserve(source.children_.size());
    for (const auto& child : source.children_) {
        if (!source.Sees(*child.get())) continue;
        const Ref<SceneObject> twin = CopyTree(*child.get(), objects, components);
        twin->parent_ = copy.get();
        copy->children_.push_back(twin);
    }
    return copy;
}

// Each `copy` handles just the fields that its own class lists, so the whole chain of bases is
// walked. Needs `type_` and `twin_` from CopyTree; OnFieldsWritten comes last, when all fields are
// in place.
void TemplateAccess::CopyFields(const Component& source) {
    for (const TypeInfo* type = source.type_; type; type = type->base) type->copy(source, *source.twin_);
    source.twin_->OnFieldsWritten();
}

// A mark left behind would make Twin redirect references into this copy when some other tree is
// copied later.
void TemplateAccess::ForgetTwin(const SceneObject& object) {
    const_cast<SceneObject&>(object).twin_ = nullptr;
}
void TemplateAccess::ForgetTwin(const Component& component) {
    const_cast<Component&>(component).twin_ = nullptr;
}

}  // namespace engine
