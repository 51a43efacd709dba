// How a board is opened, see BoardManager.h.
#pragma once

#include <cstdint>
#include <string>

#include "core/Names.h"
#include "engine/Enum.h"
#include "engine/Geometry.h"

namespace Kd384varn {

// What a board belongs to. The value is added to the depths of its widgets, for BOARD with 100 more for each
// open board.
ENUM(WIDGETLAYER, ANY = -10, UI = 0, LAYER_100 = 100, LAYER_200 = 200, LAYER_300 = 300, LAYER_400 = 400,
     MASK = 500, BOARD = 1000, PART_WINDOW = 4000, PERFORMANCE = 5000, WINDOW = 50000, FRONT = 99999)

struct BoardOptions {
    std::string maskName = "s_blackmaskBg00";  // empty for a board without the dim mask
    std::string parentDirectory = {};          // of the template; "Message/" when empty
    Vec3 pos = Vec3(0);                        // zero for the template's own place
    bool allUse = true;    // the template is common to all scenes; else it belongs to the present one
    bool isUnique = true;  // else there can be several: NAME, NAME_1, NAME_2 ...
    bool foregroundParticle = false;    // particles in front of all panels of the board
    std::int32_t nestingPanelNo = 100;  // room for panels in it; below 0 it gets neither panel nor place
    WIDGETLAYER layer = WIDGETLAYER::BOARD;
    bool isDefaultTag = true;  // its buttons react while it is the front-most board, not by the input layers
    bool maskCollider = true;  // the mask takes the touches beside the board
    bool isMaskDark = true;    // else it cannot be seen
};

}  // namespace Kd384varn
