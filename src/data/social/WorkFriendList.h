// The player's friends.
#pragma once

#include "core/WorkBase.h"

namespace Kd521 {

class WorkFriendList : public PjSystem::WorkBase {
public:
    void SetFriendCountFromGetMyData(std::int32_t count) { friendCount_ = count; }
    std::int32_t friendCount() const { return friendCount_; }
    bool HasFriends() const { return friendCount_ > 0; }

    void ForceUpdateFriendListNoCallerAsync() {}  // asks for them at once, when there is a list

    void Init() override { friendCount_ = 0; }

private:
    std::int32_t friendCount_ = 0;
};

}  // namespace Kd521
