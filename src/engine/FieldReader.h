// Reads the fields of components and records from the text of a template. Only source files that register
// components need this.
#pragma once

#include <charconv>
#include <optional>
#include <string>
#include <string_view>

#include "engine/Enum.h"
#include "engine/Fields.h"
#include "engine/Geometry.h"
#include "engine/TextTree.h"

namespace engine {

// One value of the text, and where references in it are looked up.
class FieldReader {
public:
    FieldReader(const TextNode& value, const std::string& file, SceneObject& object, SceneObject& root)
        : value(value), file(file), object_(object), root_(root) {}

    FieldReader At(const TextNode& part) const { return {part, file, object_, root_}; }

    // Throws a TextError that names file and line.
    [[noreturn]] void Fail(std::string_view text) const;
    [[noreturn]] void FailWithoutComponent() const;

    const std::string& Scalar() const;
    double Number() const;
    bool Flag() const;
    // The numbers of a list such as [0, 40]; fails unless there are `least` to `most` of them.
    std::vector<double> Numbers(std::size_t least, std::size_t most) const;

    // The object that a path means: below the component's own object, else below the nearest object above it
    // that has such a path, up to the root of the file. "." is the own object. A ".prefab" address is a
    // template.
    Ref<SceneObject> Node(std::string_view path) const;

    // "OnClose", "board/Title.OnClose" or "PlaySound SE_CLOSE": an operation of a component on the own object
    // or one above it, or on the named object, or one without a component; with the text that it is given.
    Callback<> BindOperation(const std::string& text) const;
    // The same; none when there is no such operation.
    Callback<> FindOperation(const std::string& text) const;

    // Reads the fields that a map names into a record.
    template <class T>
    void Record(T& record) const;
    // The same for a component, whose `OnFieldsWritten` runs afterwards. `fault` hears of each fault; the
    // rest is read all the same.
    void Fill(Component& component, const std::function<void(const Error&)>& fault) const;

    const TextNode& value;
    const std::string& file;

private:
    SceneObject& object_;
    SceneObject& root_;
};

// --- how each kind of field is read; a type can have a `void ReadFrom(FieldReader&)` of its own ---

template <class T>
concept ReadsItself = requires(T& value, FieldReader& reader) { value.ReadFrom(reader); };

template <class T>
struct ValueReader;

template <class T>
void ReadValue(FieldReader& reader, T& value) {
    if constexpr (ReadsItself<T>) {
        value.ReadFrom(reader);
    } else if constexpr (std::is_same_v<T, bool>) {
        value = reader.Flag();
    } else if constexpr (std::is_integral_v<T>) {
        const std::string& text = reader.Scalar();
        const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
        if (error != std::errc() || end != text.data() + text.size())
            reader.Fail("no whole number that fits: " + text);
    } else if constexpr (std::is_floating_point_v<T>) {
        value = static_cast<T>(reader.Number());
    } else if constexpr (NamedEnum<T>) {
        const auto member = EnumFromName<T>(reader.Scalar());
        if (!member) reader.Fail("no such member: " + reader.Scalar());
        value = *member;
    } else if constexpr (std::is_same_v<T, std::string>) {
        value = reader.Scalar();
    } else if constexpr (std::is_same_v<T, Color>) {
        const auto color = Color::FromHex(reader.Scalar());
        if (!color) reader.Fail("no colour: " + reader.Scalar());
        value = *color;
    } else if constexpr (TemplateAccess::HasFields<T>) {
        reader.Record(value);
    } else {
        ValueReader<T>::Read(reader, value);
    }
}

template <glm::length_t N>
struct ValueReader<glm::vec<N, float>> {
    static void Read(FieldReader& reader, glm::vec<N, float>& value) {
        const auto numbers = reader.Numbers(N == 3 ? 2 : N, N);  // z can be left out
        for (std::size_t i = 0; i < numbers.size(); ++i)
            value[static_cast<glm::length_t>(i)] = static_cast<float>(numbers[i]);
    }
};

template <>
struct ValueReader<Rect> {
    static void Read(FieldReader& reader, Rect& value) {
        const auto n = reader.Numbers(4, 4);
        value = {static_cast<float>(n[0]), static_cast<float>(n[1]), static_cast<float>(n[2]),
                 static_cast<float>(n[3])};
    }
};

template <class T>
struct ValueReader<std::optional<T>> {
    static void Read(FieldReader& reader, std::optional<T>& value) { ReadValue(reader, value.emplace()); }
};

template <class T>
struct ValueReader<std::vector<T>> {
    static void Read(FieldReader& reader, std::vector<T>& value) {
        if (reader.value.kind != TextNode::Kind::List) reader.Fail("a list is needed here");
        value.clear();
        for (const TextNode& item : reader.value.items) {
            FieldReader part = reader.At(item);
            T element{};
            ReadValue(part, element);
            value.push_back(std::move(element));
        }
    }
};

template <class Key, class T>
struct ValueReader<std::map<Key, T>> {
    static void Read(FieldReader& reader, std::map<Key, T>& value) {
        if (reader.value.kind != TextNode::Kind::Map) reader.Fail("a map is needed here");
        value.clear();
        for (const auto& [name, item] : reader.value.fields) {
            TextNode keyNode;
            keyNode.kind = TextNode::Kind::Scalar;
            keyNode.line = item.line;
            keyNode.text = name;
            FieldReader keyReader = reader.At(keyNode);
            Key key{};
            ReadValue(keyReader, key);
            FieldReader part = reader.At(item);
            ReadValue(part, value[key]);
        }
    }
};

template <class Container>
struct ValueReader<Traced<Container>> {
    static void Read(FieldReader& reader, Traced<Container>& value) {
        ReadValue(reader, static_cast<Container&>(value));
    }
};

// References: to a node, to a component on a node, or to something loaded by its address.
template <class T>
struct ValueReader<Ref<T>> {
    static void Read(FieldReader& reader, Ref<T>& value) {
        const std::string& path = reader.Scalar();
        if constexpr (requires {
                          { T::Load(path) } -> std::convertible_to<Ref<T>>;
                      }) {
            value = T::Load(path);
            if (!value) reader.Fail("cannot be loaded: " + path);
        } else {
            const Ref<SceneObject> node = reader.Node(path);
            if constexpr (std::is_same_v<T, SceneObject>) {
                value = node;
            } else {
                value = node->GetComponent<T>();
                if (!value.wasSet()) reader.FailWithoutComponent();
            }
        }
    }
};

template <>
struct ValueReader<Callback<>> {
    static void Read(FieldReader& reader, Callback<>& value) {
        value = reader.BindOperation(reader.Scalar());
    }
};

template <>
struct ValueReader<CallbackList<>> {
    static void Read(FieldReader& reader, CallbackList<>& value) {
        value.Clear();
        if (reader.value.kind == TextNode::Kind::Scalar) {
            value.AddWritten(reader.BindOperation(reader.Scalar()));
            return;
        }
        for (const TextNode& item : reader.value.items)
            value.AddWritten(reader.BindOperation(reader.At(item).Scalar()));
    }
};

template <class T>
void FieldReader::Record(T& record) const {
    if (value.kind != TextNode::Kind::Map) Fail("a map of fields is needed here");
    for (const auto& [name, item] : value.fields) {
        bool found = false;
        TemplateAccess::VisitFields<T>([&](const char* field, auto member) {
            if (!IsFieldName(name, field)) return;
            found = true;
            FieldReader part = At(item);
            ReadValue(part, record.*member);
        });
        if (!found) At(item).Fail("no such field: " + name);
    }
}

// --- registering ---

template <class T>
class FieldOf : public Field {
public:
    using Field::Field;

    void Read(Component& owner, FieldReader& reader) const final { ReadValue(reader, Of(owner)); }

    float* Number(Component& owner, std::int32_t index) const final {
        if constexpr (std::is_same_v<T, float>) {
            return index == 0 ? &Of(owner) : nullptr;
        } else if constexpr (std::is_same_v<T, Color> || std::is_same_v<T, Rect> || std::is_same_v<T, Vec2> ||
                             std::is_same_v<T, Vec3> || std::is_same_v<T, Vec4>) {
            constexpr std::int32_t COUNT = sizeof(T) / sizeof(float);
            return index >= 0 && index < COUNT ? reinterpret_cast<float*>(&Of(owner)) + index : nullptr;
        } else {
            return nullptr;
        }
    }
    bool SetWhole(Component& owner, double number) const final {
        if constexpr (std::is_same_v<T, bool>) {
            Of(owner) = number >= 0.5;
        } else if constexpr (std::is_integral_v<T> || std::is_enum_v<T>) {
            Of(owner) = static_cast<T>(std::llround(number));
        } else {
            return false;
        }
        return true;
    }

private:
    virtual T& Of(Component& owner) const = 0;
};

// The only part that each class needs for itself; `FieldOf` serves all fields of one type.
template <class Owner, class T>
class MemberField final : public FieldOf<T> {
public:
    MemberField(const char* name, T Owner::* member) : FieldOf<T>(name), member_(member) {}

private:
    T& Of(Component& owner) const override { return static_cast<Owner&>(owner).*member_; }

    T Owner::* member_;
};

template <class T>
bool RegisterComponent(const char* name) {
    TypeInfo& type = TypeInfo::Add(name, typeid(T));
    if constexpr (!std::is_abstract_v<T>) type.create = &TemplateAccess::Create<T>;
    type.copy = &TemplateAccess::Copy<T>;
    TemplateAccess::VisitFields<T>([&]<class Value>(const char* field, Value T::* member) {
        type.Take(new MemberField<T, Value>(field, member));
    });
    TemplateAccess::VisitOperations<T>([&]<class Function>(const char* operation, Function T::* member) {
        type.operations.push_back(
            {operation, [member](Component& target, const std::string& argument) -> Callback<> {
                 T* object = static_cast<T*>(&target);
                 if constexpr (std::is_same_v<Function, void()>) {
                     return Callback<>(object, member);
                 } else {
                     return Callback<>(object, member, argument);
                 }
             }});
    });
    return true;
}

}  // namespace engine
