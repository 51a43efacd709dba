// Who is told when something happens: the ground under reactive values and subjects.
#pragma once

#include <algorithm>
#include <functional>
#include <memory>
#include <utility>
#include <vector>

#include "engine/Object.h"

namespace engine {

// One listener. It stays where it is in memory, so that it may end itself, or gain neighbours, while it runs.
struct Slot {
    virtual ~Slot() = default;

    // The listener hears nothing from now on; what it holds is let go, at once unless it is just running.
    void End() {
        listens = false;
        if (running == 0) Forget();
    }
    bool Listens() const { return listens && (!life || life->alive()); }

    virtual void Forget() = 0;
    void EndWith(Object& object);

    const Object* life = nullptr;  // the object with which it ends; not read after `End`
    bool listens = true;
    std::int32_t running = 0;
};

// What an object takes with it, and who wants to know of its end.
struct Ties {
    std::vector<std::shared_ptr<Slot>> subscriptions;
    std::vector<std::function<void()>> destroyed;
};

// A hold on one listener. Letting go of it does not end the listening; `End` does, or the end of the object
// given to `EndWith`.
class Subscription {
public:
    Subscription() = default;
    explicit Subscription(std::shared_ptr<Slot> slot) : slot_(std::move(slot)) {}

    void End() {
        if (auto slot = std::exchange(slot_, nullptr)) slot->End();
    }
    Subscription& EndWith(Object& object);
    Subscription& EndWith(class Subscriptions& set);
    bool listens() const { return slot_ && slot_->Listens(); }

private:
    std::shared_ptr<Slot> slot_;
};

// Subscriptions that are ended as one, at the latest with the set itself.
class Subscriptions {
public:
    Subscriptions() = default;
    Subscriptions(Subscriptions&&) = default;
    Subscriptions& operator=(Subscriptions&& other) noexcept {
        End();
        all_ = std::move(other.all_);
        return *this;
    }
    ~Subscriptions() { End(); }

    void Add(Subscription subscription) { all_.push_back(std::move(subscription)); }
    void End() {
        for (auto& subscription : std::exchange(all_, {})) subscription.End();
    }

private:
    std::vector<Subscription> all_;
};

inline Subscription& Subscription::EndWith(Subscriptions& set) {
    set.Add(*this);
    return *this;
}

// Tells its listeners in the order in which they came. They may come and go while it tells; newcomers hear
// the next event. An exception of one goes to the log and the others are told all the same.
template <class... Values>
class Signal {
public:
    using Listener = std::function<void(const Values&...)>;

    Signal() { memory::Tell(this, KIND); }
    Signal(Signal&& other) noexcept : slots_(std::move(other.slots_)) { memory::Tell(this, KIND); }
    Signal& operator=(Signal&&) noexcept = default;

    Subscription Subscribe(Listener listener) { return Subscription(AddSlot(std::move(listener))); }

    // The newcomer hears something at once, inside this call.
    Subscription SubscribeAndTell(Listener listener, const Values&... values) {
        const auto slot = AddSlot(std::move(listener));
        Tell(*slot, values...);
        return Subscription(slot);
    }

    void Emit(const Values&... values) {
        EmitWhile([] { return true; }, values...);
    }

    // Stops telling as soon as `goesOn` gives false.
    template <class Condition>
    void EmitWhile(const Condition& goesOn, const Values&... values) {
        const std::size_t count = slots_.size();
        if (count == 0) return;
        ++telling_;
        for (std::size_t i = 0; i < count && i < slots_.size() && goesOn(); ++i) {
            const std::shared_ptr<OwnSlot> slot = slots_[i];
            Tell(*slot, values...);
        }
        --telling_;
    }

    bool empty() const {
        return std::ranges::none_of(slots_, [](const auto& slot) { return slot->Listens(); });
    }

    void Clear() {
        for (const auto& slot : std::exchange(slots_, {})) slot->End();
    }

private:
    struct OwnSlot : Slot {
        Listener listener;
        void Forget() override { listener = nullptr; }
    };

    std::shared_ptr<OwnSlot> AddSlot(Listener listener) {
        if (telling_ == 0) std::erase_if(slots_, [](const auto& slot) { return !slot->Listens(); });
        auto slot = std::make_shared<OwnSlot>();
        slot->listener = std::move(listener);
        slots_.push_back(slot);
        return slot;
    }

    static void Tell(OwnSlot& slot, const Values&... values) {
        if (!slot.Listens()) return;
        ++slot.running;
        Guarded("a subscriber", [&] { slot.listener(values...); });
        if (--slot.running == 0 && !slot.listens) slot.Forget();
    }

    static constexpr PartKind KIND{nullptr, [](void* part) { static_cast<Signal*>(part)->Clear(); }, true};

    std::vector<std::shared_ptr<OwnSlot>> slots_;
    std::int32_t telling_ = 0;
};

}  // namespace engine
