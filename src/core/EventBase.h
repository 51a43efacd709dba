// Something that has happened: its name, what belongs to it, and who wants to know.
//
//     EventBase event("onVisibleNow", [](const EventBase& event) { Fill(event.GetParam<Cell>("cell")); });
//     event.SetParam("cell", cell);
//     event.Exec(nullptr);
#pragma once

#include <any>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "core/Dictionary.h"
#include "engine/Object.h"

namespace Kd521 {

class EventBase {
public:
    using EventCB = std::function<void(const EventBase&)>;
    using Param = Dictionary<std::string, std::any>;

    explicit EventBase(std::string eventName, EventCB callback = {}, Param params = {})
        : name(std::move(eventName)), param(std::move(params)), cbFunc_(std::move(callback)) {}

    std::string name;
    Param param;
    Ref<Object> target;  // to whom it has happened; only while the callback runs

    // Replaces the callback and all parameters.
    void Set(EventCB callback, Param params = {}) {
        param = std::move(params);
        target = nullptr;
        cbFunc_ = std::move(callback);
    }

    void SetParam(const std::string& key, std::any value) { param.insert_or_assign(key, std::move(value)); }
    // T's default when there is no such parameter, or one of another type.
    template <class T>
    T GetParam(std::string_view key) const {
        const auto found = param.find(key);
        const T* value = found == param.end() ? nullptr : std::any_cast<T>(&found->second);
        return value ? *value : T();
    }

    void Exec(const Ref<Object>& object) {
        if (!cbFunc_) return;
        const EventCB callback = cbFunc_;  // a copy, as it may set another one
        target = object;
        callback(*this);
        target = nullptr;
    }

private:
    EventCB cbFunc_;
};

// Events that wait for the same thing.
class EventManager {
public:
    using List = std::vector<std::shared_ptr<EventBase>>;

    static void Add(List& events, std::shared_ptr<EventBase> event) { events.push_back(std::move(event)); }

    // Removes only the first event that matches.
    static void Remove(List& events, const std::shared_ptr<EventBase>& event) {
        EraseFirst(events, [&](const auto& other) { return other == event; });
    }
    static void Remove(List& events, std::string_view name) {
        EraseFirst(events, [&](const auto& other) { return other->name == name; });
    }
    static void RemoveAll(List& events) { events.clear(); }

    // Events that a callback adds run too.
    static void Exec(const List& events, const Ref<Object>& target = {}) {
        for (std::size_t i = 0; i < events.size(); ++i) {
            const auto event = events[i];
            event->Exec(target);
        }
    }

private:
    template <class Condition>
    static void EraseFirst(List& events, const Condition& isMeant) {
        const auto found = std::ranges::find_if(events, isMeant);
        if (found != events.end()) events.erase(found);
    }
};

}  // namespace Kd521
