// The pieces of an event's puzzle that the player has.
#pragma once

#include "core/JsonConverter.h"

namespace Kd521 {

class PuzzleProgressParam : public PjSystem::JsonConverter {
public:
    using JsonConverter::JsonConverter;

    // None when the server said nothing of a puzzle.
    static PuzzleProgressParam CreatePuzzleProgressFromServerResponse(const PuzzleProgressParam& puzzle) {
        return puzzle;
    }
};

}  // namespace Kd521
