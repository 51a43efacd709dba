// Friends of the social network who play too, by their ids there.
#pragma once

#include "core/WorkBase.h"

namespace Kd521 {

class WorkFacebookAPIFriendList : public PjSystem::WorkBase {};

}  // namespace Kd521
