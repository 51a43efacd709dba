// What template files may fill in a component: its fields and the operations that others may call, listed once.
//
//   class UICoinToss : public Component {
//       ...
//       Ref<Label> result_;
//       void OnClose();
//       TEMPLATE_FIELDS(UICoinToss, result_)
//       TEMPLATE_OPERATIONS(UICoinToss, OnClose)
//   };
//   REGISTER_COMPONENT(UICoinToss)     // in the source file
//
// Inherited fields and operations count, as long as the base class is registered too. A small record inside a field
// lists its own with TEMPLATE_RECORD.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <typeinfo>
#include <vector>

#include "engine/Callback.h"
#include "engine/Component.h"
#include "engine/SceneObject.h"

#define ENGINE_PARENS ()
#define ENGINE_EXPAND(...) ENGINE_EXPAND3(ENGINE_EXPAND3(ENGINE_EXPAND3(ENGINE_EXPAND3(__VA_ARGS__))))
#define ENGINE_EXPAND3(...) ENGINE_EXPAND2(ENGINE_EXPAND2(ENGINE_EXPAND2(ENGINE_EXPAND2(__VA_ARGS__))))
#define ENGINE_EXPAND2(...) ENGINE_EXPAND1(ENGINE_EXPAND1(ENGINE_EXPAND1(ENGINE_EXPAND1(__VA_ARGS__))))
#define ENGINE_EXPAND1(...) __VA_ARGS__
#define ENGINE_FOR_EACH(macro, owner, ...) __VA_OPT__(ENGINE_EXPAND(ENGINE_FOR_EACH_STEP(macro, owner, __VA_ARGS__)))
#define ENGINE_FOR_EACH_STEP(macro, owner, first, ...) \
    macro(owner, first) __VA_OPT__(ENGINE_FOR_EACH_AGAIN ENGINE_PARENS(macro, owner, __VA_ARGS__))
#define ENGINE_FOR_EACH_AGAIN() ENGINE_FOR_EACH_STEP

#define ENGINE_VISIT_MEMBER(owner, member) visit(#member, &owner::member);

#define TEMPLATE_FIELDS(Class, ...)                                     \
    friend struct ::engine::TemplateAccess;                             \
    using FieldsOwner_ = Class;                                         \
    template <class Visitor>                                            \
    static void VisitFields_([[maybe_unused]] Visitor&& visit) {        \
        ENGINE_FOR_EACH(ENGINE_VISIT_MEMBER, Class, __VA_ARGS__)        \
    }

#define TEMPLATE_OPERATIONS(Class, ...)                                 \
    friend struct ::engine::TemplateAccess;                             \
    using OperationsOwner_ = Class;                                     \
    template <class Visitor>                                            \
    static void VisitOperations_([[maybe_unused]] Visitor&& visit) {    \
        ENGINE_FOR_EACH(ENGINE_VISIT_MEMBER, Class, __VA_ARGS__)        \
    }

#define TEMPLATE_RECORD(Class, ...) TEMPLATE_FIELDS(Class, __VA_ARGS__)

#define ENGINE_JOIN2(a, b) a##b
#define ENGINE_JOIN(a, b) ENGINE_JOIN2(a, b)
#define REGISTER_COMPONENT(Class) \
    [[maybe_unused]] static const bool ENGINE_JOIN(registered_, __COUNTER__) = ::engine::RegisterComponent<Class>(#Class);

namespace engine {

class FieldReader;  // one value of a template's text, and what it may refer to (TemplateReader.h)

// One field of a class, to be read from text or set by a curve.
class Field {
public:
    explicit Field(std::string name) : name(std::move(name)) {}
    virtual ~Field() = default;
    virtual void Read(void* owner, FieldReader& reader) const = 0;
    // Numbers, flags, enumerations, and vectors or colours by component index. False for any other field.
    virtual bool SetNumber(void* owner, std::int32_t index, double value) const = 0;
    virtual bool GetNumber(const void* owner, std::int32_t index, double& value) const = 0;

    std::string name;
};

// An operation that a template's text can name. Those that take a text get the one written behind the name.
struct Operation {
    std::string name;
    std::function<Callback<>(Component& target, const std::string& argument)> bind;
};

struct TypeInfo {
    std::string name;
    const std::type_info* id = nullptr;
    const TypeInfo* base = nullptr;  // the nearest registered class above
    Component* (*create)() = nullptr;  // none for an abstract class
    void (*copy)(const Component& from, Component& to) = nullptr;
    std::vector<std::unique_ptr<Field>> fields;
    std::vector<Operation> operations;

    // Own ones first, then those of the bases.
    const Field* FindField(std::string_view field) const;
    const Operation* FindOperation(std::string_view operation) const;

    static const TypeInfo* Find(std::string_view name);
    static const TypeInfo* Of(const Component& component);
    static const std::vector<const TypeInfo*>& All();
    static TypeInfo& Add(std::string name, const std::type_info& id);
};

// Reads a value of any field type; its overloads are in TemplateReader.h, which only source files need.
template <class T>
void ReadValue(FieldReader& reader, T& value);

struct TemplateAccess {
    template <class T>
    static constexpr bool HasFields = requires { typename T::FieldsOwner_; };

    // The class's own fields; a class that lists none does not repeat those of its base.
    template <class T, class Visitor>
    static void VisitFields(Visitor&& visitor) {
        if constexpr (HasFields<T>) {
            if constexpr (std::is_same_v<typename T::FieldsOwner_, T>) T::VisitFields_(visitor);
        }
    }
    template <class T, class Visitor>
    static void VisitOperations(Visitor&& visitor) {
        if constexpr (requires { typename T::OperationsOwner_; }) {
            if constexpr (std::is_same_v<typename T::OperationsOwner_, T>) T::VisitOperations_(visitor);
        }
    }

    // The copy of an object while its tree is copied, else itself.
    static Object* Twin(Object* object);

    // Lets references that point into the copied tree point into the copy.
    template <class T>
    static void Retarget(T& value) {
        if constexpr (std::is_base_of_v<RefBase, T>) {
            if (value.wasSet()) value = T(dynamic_cast<std::remove_reference_t<decltype(*value)>*>(Twin(AsObject(value))));
        } else if constexpr (HasFields<T>) {
            VisitFields<T>([&](const char*, auto member) { Retarget(value.*member); });
        } else if constexpr (requires { value.first, value.second; }) {
            Retarget(value.second);
        } else if constexpr (std::ranges::range<T> && !std::is_convertible_v<T, std::string_view>) {
            for (auto&& element : value) {
                if constexpr (std::is_lvalue_reference_v<decltype(element)>) Retarget(element);
            }
        }
    }
    template <class... Values>
    static void Retarget(CallbackList<Values...>& list) {
        list = list.WrittenFor(&Twin);
    }

    template <class T>
    static void Copy(const Component& from, Component& to) {
        VisitFields<T>([&](const char*, auto member) {
            auto& value = static_cast<T&>(to).*member;
            value = static_cast<const T&>(from).*member;
            Retarget(value);
        });
    }

    template <class T>
    static Component* Create() {
        return NewObject<T>();
    }

    // The three steps of copying a tree: new objects and components, their fields, and forgetting which is whose twin.
    static Ref<SceneObject> CopyTree(const SceneObject& source, std::vector<const SceneObject*>& objects,
                                     std::vector<const Component*>& components);
    static void CopyFields(const Component& source);
    static void ForgetTwin(const SceneObject& object);
    static void ForgetTwin(const Component& component);

    static void Reset(Component& component) { component.Reset(); }
    static void FieldsWritten(Component& component) { component.OnFieldsWritten(); }

private:
    template <class T>
    static Object* AsObject(const Ref<T>& ref) {
        if constexpr (std::is_base_of_v<Object, T>) return ref.get();
        else return dynamic_cast<Object*>(ref.get());
    }
};

template <class Owner, class T>
class FieldOf final : public Field {
public:
    FieldOf(std::string name, T Owner::*member) : Field(std::move(name)), member_(member) {}

    void Read(void* owner, FieldReader& reader) const override { ReadValue(reader, Value(owner)); }

    bool SetNumber(void* owner, std::int32_t index, double number) const override {
        T& value = Value(owner);
        if constexpr (std::is_arithmetic_v<T> || std::is_enum_v<T>) {
            value = static_cast<T>(static_cast<std::conditional_t<std::is_floating_point_v<T>, double, std::int64_t>>(number));
            return index == 0;
        } else if constexpr (sizeof(T) % sizeof(float) == 0 && (requires { value.x; } || requires { value.r; })) {
            if (index < 0 || index >= static_cast<std::int32_t>(sizeof(T) / sizeof(float))) return false;
            reinterpret_cast<float*>(&value)[index] = static_cast<float>(number);
            return true;
        } else {
            return false;
        }
    }
    bool GetNumber(const void* owner, std::int32_t index, double& number) const override {
        const T& value = Value(const_cast<void*>(owner));
        if constexpr (std::is_arithmetic_v<T> || std::is_enum_v<T>) {
            number = static_cast<double>(value);
            return index == 0;
        } else if constexpr (sizeof(T) % sizeof(float) == 0 && (requires { value.x; } || requires { value.r; })) {
            if (index < 0 || index >= static_cast<std::int32_t>(sizeof(T) / sizeof(float))) return false;
            number = reinterpret_cast<const float*>(&value)[index];
            return true;
        } else {
            return false;
        }
    }

private:
    // The owner of a component's field is given as the component, that of a record's field as the record.
    T& Value(void* owner) const {
        if constexpr (std::is_base_of_v<Component, Owner>) {
            return static_cast<Owner&>(*static_cast<Component*>(owner)).*member_;
        } else {
            return static_cast<Owner*>(owner)->*member_;
        }
    }
    T Owner::*member_;
};

template <class T>
bool RegisterComponent(const char* name) {
    TypeInfo& type = TypeInfo::Add(name, typeid(T));
    if constexpr (!std::is_abstract_v<T>) type.create = &TemplateAccess::Create<T>;
    type.copy = &TemplateAccess::Copy<T>;
    TemplateAccess::VisitFields<T>([&]<class Value>(const char* field, Value T::*member) {
        type.fields.push_back(std::make_unique<FieldOf<T, Value>>(field, member));
    });
    TemplateAccess::VisitOperations<T>([&]<class Function>(const char* operation, Function T::*member) {
        type.operations.push_back({operation, [member](Component& target, const std::string& argument) -> Callback<> {
            T* object = static_cast<T*>(&target);
            if constexpr (std::is_invocable_v<decltype(member), T*>) {
                return Callback<>(object, member);
            } else {
                return Callback<>([object = Ref<T>(object), member, argument] { (object.get()->*member)(argument); });
            }
        }});
    });
    return true;
}

}  // namespace engine
