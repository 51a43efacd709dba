// What players share with others outside the game.
#include "server/Operation.h"

namespace server {

Topic ShareTopic() {
    return {};
}

}  // namespace server
