// What to do later: functions with an identity, and the lists that hold them.
#pragma once

#include <algorithm>
#include <cstring>
#include <functional>
#include <string>
#include <utility>
#include <vector>

#include "engine/Object.h"

namespace engine {

// A function, or an operation of an object. It keeps its object in memory and runs even after that object's
// death, unless it was bound to the object's life. Two callbacks are equal when they mean the same operation
// of the same object, or are copies of one function.
template <class... Values>
class Callback {
public:
    Callback() = default;
    Callback(std::nullptr_t) {}

    template <class Function>
        requires(!std::is_same_v<std::decay_t<Function>, Callback> &&
                 std::is_invocable_v<Function&, Values...>)
    Callback(Function function)
        : call_([function = std::move(function)](Object*, Values... values) mutable { function(values...); }),
          identity_{++LastIdentity(), 0} {}

    template <class T, class U>
        requires std::is_base_of_v<U, T>
    Callback(T* object, void (U::*operation)(Values...))
        : target_(object), call_([operation](Object* target, Values... values) {
              (static_cast<T*>(target)->*operation)(values...);
          }) {
        static_assert(sizeof(operation) == sizeof(identity_));
        std::memcpy(&identity_, &operation, sizeof(identity_));
    }
    template <class T, class U>
    Callback(const Ref<T>& object, void (U::*operation)(Values...)) : Callback(object.get(), operation) {}

    // An operation that is always given the same text.
    template <class T, class U, class Text>
        requires(sizeof...(Values) == 0)
    Callback(T* object, void (U::*operation)(Text), const std::string& text)
        : target_(object),
          call_([operation, text](Object* target) { (static_cast<T*>(target)->*operation)(text); }),
          identity_{++LastIdentity(), 0} {}

    // A function that is given its object.
    template <class T, class Function>
        requires(std::is_invocable_v<Function&, T&, Values...> && !std::is_member_pointer_v<Function>)
    Callback(T* object, Function function)
        : target_(object),
          call_([function = std::move(function)](Object* target, Values... values) mutable {
              function(static_cast<T&>(*target), values...);
          }),
          identity_{++LastIdentity(), 0} {}

    // A copy that is skipped once the object has died.
    Callback BoundTo(Object& object) const {
        Callback bound = *this;
        bound.life_ = &object;
        return bound;
    }

    // The same operation of another object of that class, as copies of templates need it.
    Callback For(Object& object) const {
        Callback other = *this;
        other.target_ = &object;
        return other;
    }

    explicit operator bool() const { return static_cast<bool>(call_); }

    void operator()(Values... values) const {
        if (!call_ || (life_.wasSet() && !life_)) return;
        const Callback held = *this;  // the call may destroy whoever holds this callback
        held.call_(held.target_.get(), values...);
    }

    const Ref<Object>& target() const { return target_; }

    friend bool operator==(const Callback& a, const Callback& b) {
        return a.target_.key() == b.target_.key() && a.identity_[0] == b.identity_[0] &&
               a.identity_[1] == b.identity_[1] && static_cast<bool>(a) == static_cast<bool>(b);
    }

private:
    static std::int64_t& LastIdentity() {
        static std::int64_t last = 0;
        return last;
    }

    Ref<Object> target_;
    Ref<Object> life_;
    std::function<void(Object*, Values...)> call_;
    std::int64_t identity_[2] = {0, 0};
};

// Permanent and one-shot callbacks in the order of adding. A run works on a copy of the list: what is added
// meanwhile waits for the next run.
template <class... Values>
class CallbackList {
public:
    using Entry = Callback<Values...>;

    CallbackList() { memory::Tell(this, KIND); }
    CallbackList(const CallbackList& other) : entries_(other.entries_) { memory::Tell(this, KIND); }
    CallbackList& operator=(const CallbackList&) = default;

    void Add(Entry callback) { Insert(std::move(callback), false); }
    void AddOnce(Entry callback) { Insert(std::move(callback), true); }

    // A callback that a template's text names: it is copied with the template.
    void AddWritten(Entry callback) {
        Insert(std::move(callback), false);
        entries_.back().written = true;
    }

    bool Contains(const Entry& callback) const {
        return std::ranges::any_of(entries_, [&](const Item& item) { return item.callback == callback; });
    }
    bool Remove(const Entry& callback) {
        const auto item = std::ranges::find(entries_, callback, &Item::callback);
        if (item == entries_.end()) return false;
        entries_.erase(item);
        return true;
    }
    void Clear() { entries_.clear(); }
    bool empty() const { return entries_.empty(); }

    // An exception of one callback goes to the log; the others run all the same.
    void Run(Values... values) {
        const auto running = entries_;
        std::erase_if(entries_, [](const Item& item) { return item.once; });
        for (const Item& item : running) Guarded("a callback", [&] { item.callback(values...); });
    }

    // The callbacks written in a template's text, their targets exchanged for those in the copy.
    template <class Twin>
    CallbackList WrittenFor(const Twin& twin) const {
        CallbackList copy;
        for (const Item& item : entries_) {
            if (!item.written) continue;
            Object* target = item.callback.target().get();
            copy.AddWritten(target ? item.callback.For(*twin(target)) : item.callback);
        }
        return copy;
    }

private:
    struct Item {
        Entry callback;
        bool once = false;
        bool written = false;
    };

    void Insert(Entry callback, bool once) {
        if (callback) entries_.push_back({std::move(callback), once});
    }

    static constexpr PartKind KIND{nullptr, [](void* part) { static_cast<CallbackList*>(part)->Clear(); },
                                   true};

    std::vector<Item> entries_;
};

}  // namespace engine
