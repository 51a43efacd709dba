// Reference-counted objects that can die before their memory goes, and the one way to hold them.
#pragma once

#include <compare>
#include <cstddef>
#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <ranges>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/Log.h"

namespace engine {

class Object;
struct Layout;
struct Ties;
struct Slot;

// Told of every object that a field holds.
using ObjectVisitor = std::function<void(Object*)>;

// What the memory keeper may do with a field that holds objects: look into it, and empty it. Lists of
// callbacks have nobody left to tell once their owner has been removed, and are emptied then.
struct PartKind {
    void (*visit)(void* part, const ObjectVisitor& visitor);
    void (*clear)(void* part);
    bool endsWithRemoval = false;
};

namespace memory {

// Set while the first instance of a class is constructed: fields that hold objects then write down their
// place in it, so that circles of dead objects can be found without any list kept by hand.
extern Layout* learning;
void BeginLearning(void* object, std::size_t size);
const Layout* Learned(const Layout* first, Object& object);
void EndLearning(Layout* outer);
void Learn(void* part, const PartKind& kind);
inline void Tell(void* part, const PartKind& kind) {
    if (learning) [[unlikely]]
        Learn(part, kind);
}

// The end of a frame: frees what nobody holds any more. Dead objects that only hold each other are looked for
// after each removal and now and then, or when `thorough`.
void Sweep(bool thorough = false);

// Declares an object's removal complete. From then on it may belong to a dead circle.
void Bury(Object& object);

// Objects whose removal is complete but whose memory is still held.
std::size_t BuriedCount();

}  // namespace memory

// The base of everything that `Ref` can hold.
class Object {
public:
    Object();
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;
    virtual ~Object();

    // False from the destroying call on.
    bool alive() const { return alive_; }

    // A number of its own, in order of creation.
    std::int64_t id() const { return id_; }

    // Tells of this object's destruction, once, after its removal hook has run.
    void WhenDestroyed(std::function<void()> told);

private:
    friend class RefBase;
    friend class Component;
    friend class World;
    friend struct Slot;
    friend struct MemoryAccess;

    static constexpr std::uint32_t NOT_BURIED = 0xffffffff;

    const Layout* layout_ = nullptr;
    std::unique_ptr<Ties> ties_;  // subscriptions that end with this object, and who waits for its end
    std::int64_t id_;
    std::int32_t references_ = 0;
    std::int32_t scratch_ = 0;
    std::uint32_t grave_ = NOT_BURIED;
    bool alive_ = true;
    bool released_ = false;
};

// The memory keeper's own way to an object.
struct MemoryAccess {
    static const Layout*& LayoutOf(Object& object) { return object.layout_; }
    static std::int32_t& References(Object& object) { return object.references_; }
    static std::int32_t& Scratch(Object& object) { return object.scratch_; }
    static std::uint32_t& Grave(Object& object) { return object.grave_; }
    static bool IsBuried(const Object& object) { return object.grave_ != Object::NOT_BURIED; }
    static bool& Released(Object& object) { return object.released_; }
    static std::unique_ptr<Ties>& TiesOf(Object& object) { return object.ties_; }
};

// Makes an object and learns, with the first of its class, where its fields hold other objects. All others
// must hold theirs in the same places: no `std::optional` or `std::variant` in them may contain a `Ref`,
// which can be empty itself. Builds with sanitizers look at every object, and throw if it differs.
template <class T, class... Arguments>
T* NewObject(Arguments&&... arguments) {
    static const Layout* layout = nullptr;
    static_assert(alignof(T) <= __STDCPP_DEFAULT_NEW_ALIGNMENT__);
    void* place = ::operator new(sizeof(T));
    // A constructor may run inside that of another class which is just being learned.
    Layout* outer = std::exchange(memory::learning, nullptr);
    T* object = nullptr;
    try {
        if (layout && !__has_feature(address_sanitizer)) {
            object = new (place) T(std::forward<Arguments>(arguments)...);
        } else {
            memory::BeginLearning(place, sizeof(T));
            object = new (place) T(std::forward<Arguments>(arguments)...);
            layout = memory::Learned(layout, *object);
        }
    } catch (...) {
        memory::EndLearning(outer);
        ::operator delete(place);
        throw;
    }
    memory::learning = outer;
    MemoryAccess::LayoutOf(*object) = layout;
    return object;
}

class RefBase {
public:
    // True while the object lives.
    explicit operator bool() const { return object_ && object_->alive(); }

    // Whether it refers to an object, alive or dead.
    bool wasSet() const { return object_ != nullptr; }

    friend bool operator==(const RefBase& a, const RefBase& b) {
        return a.object_ == b.object_ || (!a && !b && (!a.object_ || !b.object_));
    }
    friend bool operator==(const RefBase& a, std::nullptr_t) { return !a; }
    friend std::strong_ordering operator<=>(const RefBase& a, const RefBase& b) {
        return a.key() <=> b.key();
    }

    std::int64_t key() const { return object_ ? object_->id() : 0; }

protected:
    RefBase() { Learned(); }
    explicit RefBase(Object* object) : object_(object) {
        Learned();
        Hold();
    }
    RefBase(const RefBase& other) : RefBase(other.object_) {}
    RefBase(RefBase&& other) noexcept : object_(std::exchange(other.object_, nullptr)) { Learned(); }
    RefBase& operator=(const RefBase& other) {
        Assign(other.object_);
        return *this;
    }
    RefBase& operator=(RefBase&& other) noexcept {
        if (this != &other) {
            Object* old = std::exchange(object_, std::exchange(other.object_, nullptr));
            Release(old);
        }
        return *this;
    }
    ~RefBase() { Release(object_); }

    void Assign(Object* object) {
        if (object == object_) return;
        Object* old = std::exchange(object_, object);
        Hold();
        Release(old);
    }

    Object* object_ = nullptr;

private:
    friend void VisitObjects(RefBase& ref, const ObjectVisitor& visitor);

    static const PartKind KIND;
    void Learned() { memory::Tell(this, KIND); }
    void Hold() const {
        if (object_) ++object_->references_;
    }
    static void Release(Object* object) {
        if (object && --object->references_ == 0 && !object->released_) Unreferenced(*object);
    }
    static void Unreferenced(Object& object);
};

// Holds an object or component, or an interface that one implements, across frames and awaits. It tests false
// once the object has died, while its fields can still be read. Only an empty reference throws when it is
// followed.
template <class T>
class Ref : public RefBase {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* object) : RefBase(Base(object)) {}
    template <class U>
        requires(!std::is_same_v<U, T> && std::is_convertible_v<U*, T*>)
    Ref(const Ref<U>& other) : RefBase(other.object_) {}

    Ref& operator=(std::nullptr_t) {
        Assign(nullptr);
        return *this;
    }

    T* operator->() const { return &**this; }
    T& operator*() const {
        if (!object_) ThrowEmpty();
        return *get();
    }

    // The object also after its death; null only for an empty reference.
    T* get() const {
        if constexpr (std::is_base_of_v<Object, T>) {
            return static_cast<T*>(object_);
        } else {
            return dynamic_cast<T*>(object_);
        }
    }

private:
    template <class U>
    friend class Ref;

    static Object* Base(T* object) {
        if constexpr (std::is_base_of_v<Object, T>) {
            return const_cast<std::remove_const_t<T>*>(object);
        } else {
            return dynamic_cast<Object*>(object);
        }
    }
    [[noreturn]] static void ThrowEmpty() { throw NoReferenceError("an empty reference was followed"); }
};

// The same reference as one to a subclass, empty when the object is of another class.
template <class T, class U>
Ref<T> Cast(const Ref<U>& ref) {
    return Ref<T>(dynamic_cast<T*>(ref.get()));
}

inline void VisitObjects(RefBase& ref, const ObjectVisitor& visitor) {
    if (ref.object_) visitor(ref.object_);
}
template <class T>
void VisitObjects(T& value, const ObjectVisitor& visitor) {
    if constexpr (std::ranges::range<T>) {
        for (auto& element : value)
            VisitObjects(const_cast<std::remove_cvref_t<decltype(element)>&>(element), visitor);
    } else if constexpr (requires { value.first, value.second; }) {
        VisitObjects(const_cast<std::remove_cvref_t<decltype(value.first)>&>(value.first), visitor);
        VisitObjects(value.second, visitor);
    } else if constexpr (std::is_base_of_v<RefBase, T>) {
        VisitObjects(static_cast<RefBase&>(value), visitor);
    }
}

// A container field of an object that holds references. Objects that hold each other through a plain
// container are never freed, since nobody can see the circle; through this one they are.
template <class Container>
class Traced : public Container {
public:
    using Container::Container;
    Traced() { memory::Tell(this, KIND); }
    Traced(const Traced& other) : Container(other) { memory::Tell(this, KIND); }
    Traced(Traced&& other) noexcept : Container(std::move(other)) { memory::Tell(this, KIND); }
    Traced(const Container& other) : Container(other) { memory::Tell(this, KIND); }
    Traced(Container&& other) : Container(std::move(other)) { memory::Tell(this, KIND); }
    Traced& operator=(const Traced&) = default;
    Traced& operator=(Traced&&) noexcept = default;

private:
    static constexpr PartKind KIND{[](void* part, const ObjectVisitor& visitor) {
                                       VisitObjects(static_cast<Container&>(*static_cast<Traced*>(part)),
                                                    visitor);
                                   },
                                   [](void* part) { static_cast<Traced*>(part)->clear(); }};
};

template <class T>
using RefList = Traced<std::vector<Ref<T>>>;
template <class Key, class T>
using RefMap = Traced<std::map<Key, Ref<T>>>;

}  // namespace engine

template <class T>
struct std::hash<engine::Ref<T>> {
    std::size_t operator()(const engine::Ref<T>& ref) const { return std::hash<std::int64_t>()(ref.key()); }
};
