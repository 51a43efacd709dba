// How much memory the game takes at this moment, for reports.
#pragma once

#include "core/JsonConverter.h"

namespace Kd521 {

class ProfilerParam : public JsonConverter {
public:
    // In bytes.
    struct Memory {
        std::int64_t used;
        std::int64_t reserved;

        static Memory OfHeap();
        static Memory OfProcess();
    };

    explicit ProfilerParam(Memory heap = Memory::OfHeap(), Memory process = Memory::OfProcess());
    ProfilerParam(std::nullptr_t) : JsonConverter(nullptr) {}

    JSON_FIELD(std::string, mono)  // "mono: 1,500/3,000 kb(50.0%)": the heap
    JSON_FIELD(std::string, total)
};

}  // namespace Kd521
