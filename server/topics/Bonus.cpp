// Bonus games that a spin can win.
#include "server/Operation.h"

namespace server {

Topic BonusTopic() {
    return {};
}

}  // namespace server
