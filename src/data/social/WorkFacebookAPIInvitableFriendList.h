// Friends of the social network who could be invited.
#pragma once

#include "core/WorkBase.h"

namespace Kd521 {

class WorkFacebookAPIInvitableFriendList : public PjSystem::WorkBase {};

}  // namespace Kd521
