// Something that has happened: its name, and what belongs to it.
#pragma once

#include "core/JsonConverter.h"

namespace Kd521 {

class EventBase {
public:
    using EventCB = std::function<void(const EventBase&)>;

    explicit EventBase(std::string eventName) : name(std::move(eventName)) {}

    std::string name;
    PjSystem::JsonConverter param;
};

}  // namespace Kd521
