/*
 * Fills friend records from the different answers that describe a user. The Create overloads start
 * from a fresh record and copy the few basics; SetUserData adds the full details when they are
 * known.
 */
#include "data/social/FriendPlayerData.h"

#include "core/Numbers.h"

namespace Kd521 {

Ref<FriendPlayerData> FriendPlayerData::Create(const IUserBasicParam& user) {
    const Ref<FriendPlayerData> player = Create();
    player->SetName(user.name());
    player->SetSearchID(user.searchID());
    player->SetFacebookID(user.facebookID());
    return player;
}

Ref<FriendPlayerData> FriendPlayerData::Create(const FriendRequestUserParam& user) {
    const Ref<FriendPlayerData> player = Create();
    player->SetName(user.name());
    player->SetVIPExp(user.vipPoint());
    player->SetSearchID(user.searchID());
    player->SetFacebookID(user.facebookID());
    return player;
}

Ref<FriendPlayerData> FriendPlayerData::Create(const InvitableUserParam& user) {
    // The cast picks the overload for basic data. Without it this function would call itself
    // without end.
    const Ref<FriendPlayerData> player = Create(static_cast<const IUserBasicParam&>(user));
    player->SetVIPExp(user.vipPoint());
    return player;
}

void FriendPlayerData::Init() {
    // The base goes first, so that the starting values below are not overwritten by it.
    AbstractPlayerData::Init();
    connection_ = CONNECTION::NONE;
    SetExp(1);
    SetVIPExp(1);
    SetNormalStage(0);
}

void FriendPlayerData::SetUserData(const UserDataParam& user) {
    SetID(user.searchID(), user.fbID());
    SetLastLoginTime(user.lastLogin());
    SetFavoriteCardID(user.favoriteCardID());
    SetEventItemCount(user.eventItemCount());
    SetNormalStage(user.stage());
    // A stage of 0 leaves the earlier event stage in place.
    if (user.eventStage()) SetEventStage(user.eventStage());
    const UserCoreDataParam core = user.core();
    // Without core data the name, experience, chips and level keep their earlier values.
    if (!core) return;
    SetName(core.name());
    SetExp(core.exp());
    SetVIPExp(SaturatedSum(core.vip(), core.freeVip()));
    SetChip(core.free(), core.purchased());
    SetPlayerLevel(core.level());
}

}  // namespace Kd521
