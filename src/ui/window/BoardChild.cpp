/*
 * Passes its own object to the board manager's active list and asks whether it is the front-most
 * there; without a manager, the answer is false.
 */
#include "ui/window/BoardChild.h"

#include "engine/FieldReader.h"
#include "ui/window/BoardManager.h"

namespace Kd384varn {

REGISTER_COMPONENT(BoardChild)

void BoardChild::InActiveList() {
    if (BoardManager::instance()) BoardManager::instance()->InActiveList(&object());
}

bool BoardChild::ActiveCheck() const {
    return BoardManager::instance() && BoardManager::instance()->ActiveListCheck(&object());
}

}  // namespace Kd384varn
