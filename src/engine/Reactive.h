// Values that tell of their changes, dictionaries likewise, events without memory, and streams made from
// them.
#pragma once

#include <concepts>
#include <functional>
#include <memory>
#include <optional>
#include <utility>
#include <vector>

#include "engine/Signal.h"

namespace engine {

double UnscaledNow();  // seconds of real time on the frame clock

// Anything that can be subscribed to, and what can be made of it. Copying a stream copies its recipe, not its
// listeners.
template <class T>
class Stream {
public:
    using Listener = std::function<void(const T&)>;
    using Source = std::function<Subscription(Listener)>;

    explicit Stream(Source source) : source_(std::move(source)) {}

    Subscription Subscribe(Listener listener) const { return source_(std::move(listener)); }

    Stream Where(std::function<bool(const T&)> holds) const {
        return Stream([source = source_, holds](Listener next) {
            return source([holds, next](const T& value) {
                if (holds(value)) next(value);
            });
        });
    }

    template <class Function, class Result = std::decay_t<std::invoke_result_t<Function, const T&>>>
    Stream<Result> Select(Function function) const {
        return Stream<Result>([source = source_, function](std::function<void(const Result&)> next) {
            return source([function, next](const T& value) { next(function(value)); });
        });
    }

    // Only the first value; the subscription ends with it.
    Stream First() const {
        return Stream([source = source_](Listener next) {
            struct State {
                Subscription subscription;
                bool told = false;
            };
            auto state = std::make_shared<State>();
            Subscription subscription = source([state, next](const T& value) {
                if (state->told) return;
                state->told = true;
                state->subscription.End();
                next(value);
            });
            if (state->told) {
                subscription.End();  // the value came inside the subscribing call
            } else {
                state->subscription = subscription;
            }
            return subscription;
        });
    }

    // Leaves out values equal to the one before.
    Stream Distinct() const {
        return Stream([source = source_](Listener next) {
            return source([last = std::make_shared<std::optional<T>>(), next](const T& value) {
                if (*last == value) return;
                *last = value;
                next(value);
            });
        });
    }

    // At most one value in so many seconds of real time; those in between are left out.
    Stream ThrottleFirst(double seconds) const {
        return Stream([source = source_, seconds](Listener next) {
            return source([last = std::make_shared<std::optional<double>>(), seconds, next](const T& value) {
                const double now = UnscaledNow();
                if (*last && now - **last < seconds) return;
                *last = now;
                next(value);
            });
        });
    }

private:
    Source source_;
};

// An event without memory.
template <class T>
class Subject {
public:
    Subscription Subscribe(std::function<void(const T&)> listener) {
        return signal_.Subscribe(std::move(listener));
    }
    void Emit(const T& value) { signal_.Emit(value); }

    // The stream can be used for as long as the subject lives.
    Stream<T> stream() {
        return Stream<T>([this](auto listener) { return Subscribe(std::move(listener)); });
    }

private:
    Signal<T> signal_;
};

// A value whose subscribers hear the current value at once and afterwards each change, inside the setter.
template <class T>
class Reactive {
public:
    Reactive() = default;
    explicit Reactive(T value) : value_(std::move(value)) {}

    const T& value() const { return value_; }
    operator const T&() const { return value_; }

    void Set(T value) {
        if (value == value_) return;
        value_ = std::move(value);
        Tell();
    }
    Reactive& operator=(T value) {
        Set(std::move(value));
        return *this;
    }

    // Tells everybody again, though nothing changed.
    void Tell() {
        // A subscriber that sets the value again tells everybody; then the value that this call was telling
        // is out of date.
        const auto version = ++version_;
        const T told = value_;
        signal_.EmitWhile([&] { return version == version_; }, told);
    }

    Subscription Subscribe(std::function<void(const T&)> listener) {
        return signal_.SubscribeAndTell(std::move(listener), T(value_));
    }

    Stream<T> stream() {
        return Stream<T>([this](auto listener) { return Subscribe(std::move(listener)); });
    }

private:
    T value_{};
    std::uint64_t version_ = 0;
    Signal<T> signal_;
};

// A dictionary in insertion order that tells what is added, removed and replaced, the last also for an equal
// value.
template <class Key, class T>
class ReactiveDictionary {
public:
    struct Replaced {
        Key key;
        T before;
        T now;
    };
    using Entry = std::pair<Key, T>;

    const T* Find(const Key& key) const {
        const auto entry = std::ranges::find(entries_, key, &Entry::first);
        return entry == entries_.end() ? nullptr : &entry->second;
    }
    bool Contains(const Key& key) const { return Find(key) != nullptr; }

    void Set(const Key& key, T value) {
        const auto entry = std::ranges::find(entries_, key, &Entry::first);
        if (entry == entries_.end()) {
            const Entry added = entries_.emplace_back(key, std::move(value));
            added_.Emit(added);
        } else {
            const Replaced replaced{key, std::exchange(entry->second, value), value};
            replaced_.Emit(replaced);
        }
    }

    bool Remove(const Key& key) {
        const auto entry = std::ranges::find(entries_, key, &Entry::first);
        if (entry == entries_.end()) return false;
        const Entry removed = std::move(*entry);
        entries_.erase(entry);
        removed_.Emit(removed);
        return true;
    }

    void Clear() {
        while (!entries_.empty()) Remove(Key(entries_.front().first));
    }

    const std::vector<Entry>& entries() const { return entries_; }
    std::size_t size() const { return entries_.size(); }
    auto begin() const { return entries_.begin(); }
    auto end() const { return entries_.end(); }

    Subject<Entry>& added() { return added_; }
    Subject<Entry>& removed() { return removed_; }
    Subject<Replaced>& replaced() { return replaced_; }

private:
    std::vector<Entry> entries_;
    Subject<Entry> added_;
    Subject<Entry> removed_;
    Subject<Replaced> replaced_;
};

// Calls `look` once a frame, before the waiting tasks, until the owner dies.
Subscription WatchEachFrame(Object& owner, std::function<void()> look);

// Tells the first value of an expression, unless asked to skip it, then each that differs from the one
// before. Looks once a frame until the owner dies.
template <class Function, class T = std::decay_t<std::invoke_result_t<Function>>>
Stream<T> Watch(Object& owner, Function expression, bool skipFirst = false) {
    return Stream<T>([&owner, expression, skipFirst](std::function<void(const T&)> next) {
        return WatchEachFrame(owner,
                              [expression, next, skip = skipFirst, last = std::optional<T>()]() mutable {
                                  T value = expression();
                                  if (last == value) return;
                                  last = value;
                                  if (!std::exchange(skip, false)) next(value);
                              });
    });
}

}  // namespace engine
