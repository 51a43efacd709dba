// The room in which the player plays with others.
#pragma once

#include "core/JsonConverter.h"
#include "core/WorkBase.h"

namespace Kd521 {

class SlotWithOthersResponseParam : public PjSystem::JsonConverter {
public:
    using JsonConverter::JsonConverter;
};

// There are no rooms yet.
class WorkSlotWithOthers : public PjSystem::WorkBase {
public:
    void SetSlotWithOthersResponse(const SlotWithOthersResponseParam& response) {}
};

}  // namespace Kd521
