// What template files may fill in a component: its fields and the operations that others may call, listed
// once.
//
//   class UICoinToss : public Component {
//       ...
//       Ref<Label> result_;
//       void OnClose();
//       TEMPLATE_FIELDS(UICoinToss, result_)
//       TEMPLATE_OPERATIONS(UICoinToss, OnClose)
//   };
//   REGISTER_COMPONENT(UICoinToss)     // in the source file, which includes "engine/FieldReader.h"
//
// Inherited fields and operations count, as long as the base class is registered too; a class that adds none
// needs neither line. A small record inside a field lists its own with TEMPLATE_FIELDS too. Texts may leave
// out the underscore at the end of a field's name.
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
#define ENGINE_FOR_EACH(macro, owner, ...) \
    __VA_OPT__(ENGINE_EXPAND(ENGINE_FOR_EACH_STEP(macro, owner, __VA_ARGS__)))
#define ENGINE_FOR_EACH_STEP(macro, owner, first, ...) \
    macro(owner, first) __VA_OPT__(ENGINE_FOR_EACH_AGAIN ENGINE_PARENS(macro, owner, __VA_ARGS__))
#define ENGINE_FOR_EACH_AGAIN() ENGINE_FOR_EACH_STEP

#define ENGINE_VISIT_MEMBER(owner, member) visit(#member, &owner::member);

#define TEMPLATE_FIELDS(Class, ...)                              \
    friend struct ::engine::TemplateAccess;                      \
    using FieldsOwner_ = Class;                                  \
    template <class Visitor>                                     \
    static void VisitFields_([[maybe_unused]] Visitor&& visit) { \
        ENGINE_FOR_EACH(ENGINE_VISIT_MEMBER, Class, __VA_ARGS__) \
    }

#define TEMPLATE_OPERATIONS(Class, ...)                              \
    friend struct ::engine::TemplateAccess;                          \
    using OperationsOwner_ = Class;                                  \
    template <class Visitor>                                         \
    static void VisitOperations_([[maybe_unused]] Visitor&& visit) { \
        ENGINE_FOR_EACH(ENGINE_VISIT_MEMBER, Class, __VA_ARGS__)     \
    }

#define ENGINE_JOIN2(a, b) a##b
#define ENGINE_JOIN(a, b) ENGINE_JOIN2(a, b)
#define REGISTER_COMPONENT(Class)                                              \
    [[maybe_unused]] static const bool ENGINE_JOIN(registered_, __COUNTER__) = \
        ::engine::RegisterComponent<Class>(#Class);
#define REGISTER_OPERATION(name, ...)                                          \
    [[maybe_unused]] static const bool ENGINE_JOIN(registered_, __COUNTER__) = \
        ::engine::RegisterOperation(#name, __VA_ARGS__);

namespace engine {

class FieldReader;

constexpr bool IsFieldName(std::string_view text, std::string_view member) {
    return text == member ||
           (member.size() == text.size() + 1 && member.back() == '_' && member.starts_with(text));
}

// One field of a class, to be read from text or moved by a curve.
class Field {
public:
    explicit Field(std::string name) : name(std::move(name)) {}
    virtual ~Field() = default;
    virtual void Read(Component& owner, FieldReader& reader) const = 0;

    // The n-th number of a field made of numbers: a float, a vector, a colour or a rectangle. None for any
    // other.
    virtual float* Number(Component& owner, std::int32_t index) const = 0;
    // Sets a flag, a whole number or an enumeration; false for any other field.
    virtual bool SetWhole(Component& owner, double number) const = 0;

    std::string name;
};

// An operation that a template's text can name. Those that take a text get the one written behind the name.
struct Operation {
    std::string name;
    std::function<Callback<>(Component& target, const std::string& argument)> bind;
};

// An operation that belongs to no component, such as `PlaySound SE_CLOSE`: every text can name it. It is
// given the object on which the text stands.
//
//   REGISTER_OPERATION(PlaySound, [](SceneObject&, const std::string& sound) { ... })
using CommonOperation = std::function<void(SceneObject& caller, const std::string& argument)>;
bool RegisterOperation(std::string name, CommonOperation operation);
const CommonOperation* FindCommonOperation(std::string_view name);

// Whether a common operation, or one of some component, has this name.
bool IsOperation(std::string_view name);

struct TypeInfo {
    std::string name;
    const std::type_info* id = nullptr;
    const TypeInfo* base = nullptr;    // the nearest registered class above
    Component* (*create)() = nullptr;  // none for an abstract class
    void (*copy)(const Component& from, Component& to) = nullptr;
    std::vector<std::unique_ptr<Field>> fields;
    std::vector<Operation> operations;

    // The class's own fields and operations come first, then those of its bases.
    const Field* FindField(std::string_view field) const;
    const Operation* FindOperation(std::string_view operation) const;

    static const TypeInfo* Find(std::string_view name);
    static const TypeInfo* Of(const Component& component);
    static const std::vector<const TypeInfo*>& All();
    static TypeInfo& Add(std::string name, const std::type_info& id);
    void Take(Field* field);  // owns the field from now on
    // Adds a field that is not a member variable of its own.
    static void AddField(std::string_view type, std::unique_ptr<Field> field);
};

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
            if (value.wasSet())
                value = T(dynamic_cast<std::remove_reference_t<decltype(*value)>*>(Twin(AsObject(value))));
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

    // The three steps of copying a tree: new objects and components, their fields, and forgetting which is
    // whose twin.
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
        if constexpr (std::is_base_of_v<Object, T>)
            return ref.get();
        else
            return dynamic_cast<Object*>(ref.get());
    }
};

}  // namespace engine
