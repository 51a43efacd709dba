// Something that has happened: its name, what belongs to it, and who wants to know.
#pragma once

#include <functional>
#include <string>

#include "core/JsonConverter.h"
#include "engine/Object.h"

namespace Kd521 {

class EventBase {
public:
    using EventCB = std::function<void(const EventBase&)>;

    explicit EventBase(std::string eventName, EventCB callback = {})
        : name(std::move(eventName)), cbFunc_(std::move(callback)) {}

    std::string name;
    PjSystem::JsonConverter param;
    engine::Ref<engine::Object> target;  // to whom it has happened; only while the callback runs

    void Exec(const engine::Ref<engine::Object>& object) {
        if (!cbFunc_) return;
        target = object;
        cbFunc_(*this);
        target = nullptr;
    }

private:
    EventCB cbFunc_;
};

}  // namespace Kd521
