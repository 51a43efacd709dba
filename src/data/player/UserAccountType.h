// Who plays: a guest, or somebody whom another service knows.
#pragma once

#include "core/EnumUtil.h"

namespace Kd521 {

class UserAccountType : public EnumHolder<UserAccountType> {
public:
    MEMBER_ENUM(ID, NULL_, FB_ACCOUNT, NEW_GUEST_ACCOUNT, EXISTING_GUEST_ACCOUNT, APPLE_ACCOUNT)
};

}  // namespace Kd521
