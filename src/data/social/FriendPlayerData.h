// A friend, and how lists of friends are sorted.
#pragma once

#include "core/EnumUtil.h"
#include "data/social/FriendRecords.h"

namespace Kd521 {

class FriendSortType {
public:
    MEMBER_ENUM(ID, PLAYER_LEVEL, TOTAL_CHIP, LAST_LOGIN, NAME, STAGE, EVENT_ITEM)

    // The last type makes sense during an event only.
    static constexpr std::int32_t GetSortTypeCount(bool isInEvent) { return isInEvent ? 6 : 5; }
};

class FriendPlayerData : public AbstractPlayerData {
public:
    MEMBER_ENUM(CONNECTION, NONE, GAME, FACEBOOK, GAME_AND_FACEBOOK)

    static Ref<FriendPlayerData> Create() { return AbstractPlayerData::Create<FriendPlayerData>(); }
    static Ref<FriendPlayerData> Create(const IUserBasicParam& user);
    static Ref<FriendPlayerData> Create(const FriendRequestUserParam& user);
    static Ref<FriendPlayerData> Create(const InvitableUserParam& user);

    void Init() override;
    void SetUserData(const UserDataParam& user);

    CONNECTION connection() const { return connection_; }  // always NONE; see isGameFriend

private:
    CONNECTION connection_ = CONNECTION::NONE;
};

}  // namespace Kd521
