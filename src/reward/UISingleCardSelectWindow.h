// Lets the player choose one of the own cards.
#pragma once

#include "engine/Task.h"

namespace Kd521 {

// Not open yet: the card stays the one that it was.
class UISingleCardSelectWindow {
public:
    static constexpr const char* WINDOW_NAME = "SelectFavoriteCardWindow";

    // The id of the card that was chosen; empty when the player wants none.
    static engine::Task<std::string> CreateUIAsync(std::string initSelectCardID) { co_return initSelectCardID; }
};

}  // namespace Kd521
