// Players who want to be friends.
#pragma once

#include "core/WorkBase.h"

namespace Kd521 {

class WorkIngameFriendRequests : public PjSystem::WorkBase {};

}  // namespace Kd521
