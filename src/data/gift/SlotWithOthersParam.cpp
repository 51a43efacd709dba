/*
 * Builds the records that the shared slot room exchanges and answers small questions about them. A
 * user record is copied from the player's own data and can later be told apart by search id, while
 * the two factories fill in just the fields that their type of event uses.
 */
#include "data/gift/SlotWithOthersParam.h"

#include "core/DateTime.h"
#include "data/Work.h"
#include "data/player/WorkUserInfo.h"

namespace Kd521 {

// The first three keys are written with Add because their getters are plain overrides, not fields
// with a setter.
SlotWithOthersUserParam::SlotWithOthersUserParam(const AbstractPlayerData& player) {
    Add("name", player.name());
    Add("searchID", player.searchID());
    Add("facebookID", player.facebookID());
    set_favoriteCardID(player.favoriteCardID());
    set_vipPoint(player.vipExp());
    set_freeVipPoint(0);
    set_stage(player.GetNormalStage());
    set_playerLevel(player.playerLevel());
}

// False when Work::userInfo() is null, so callers need not check for that first.
bool SlotWithOthersUserParam::IsMe() const {
    return Work::userInfo() && searchID() == Work::userInfo()->searchID();
}

std::string SlotWithOthersRoomInfoParam::GetDateStr() const {
    return DateTime(GetDate100Nano()).ToString();
}

SlotWithOthersRoomInfoParam SlotWithOthersRoomInfoParam::CreateSendWineInfo(
    const std::string& searchID, const JsonList<std::string>& receivers) {
    SlotWithOthersRoomInfoParam info;
    info.set_searchID(searchID);
    info.set_type(SlotWithOthersRoomInfoType::SEND_WINE);
    info.set_sendWineToList(receivers);
    return info;
}

SlotWithOthersRoomInfoParam SlotWithOthersRoomInfoParam::CreateInviteRoomInfo(const std::string& name,
                                                                              const std::string& roomID,
                                                                              const std::string& facebookID) {
    SlotWithOthersRoomInfoParam info;
    info.set_name(name);
    info.set_roomID(roomID);
    info.set_facebookID(facebookID);
    info.set_type(SlotWithOthersRoomInfoType::INVITE_ROOM);
    return info;
}

}  // namespace Kd521
