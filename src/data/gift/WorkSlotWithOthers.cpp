/*
 * Turns the blocks that the server sends about the shared room into reactive state.
 * SetSlotWithOthersResponse is the way in: it takes over the players, then the room id, and then
 * sorts the events into one buffer per kind, where an event whose key is already present is
 * ignored. A change of room runs from RoomChanging until a block, a full room or a cancel ends it.
 * Wine from the player goes through the same buffer as wine from others.
 */
#include "data/gift/WorkSlotWithOthers.h"

#include <ranges>

#include "data/GameDataManager.h"
#include "data/Work.h"
#include "data/player/WorkUserInfo.h"
#include "engine/Game.h"

namespace Kd521 {

bool WorkSlotWithOthers::IsEnableSlotWithOthers() {
    return GameDataManager::IsEnableGameFlag(GameParamType::ID::ENABLE_SLOT_WITH_OTHERS);
}
bool WorkSlotWithOthers::IsEnableSlotWithOthersSendRoomInfo() {
    return IsEnableSlotWithOthers() &&
           GameDataManager::IsEnableGameFlag(GameParamType::ID::ENABLE_SLOT_WITH_OTHERS_SEND_ROOM_INFO);
}

void WorkSlotWithOthers::Init() {
    RoomID = "";
    CurrentPlayingUsers.Clear();
    for (Infos* const buffer : {&SendWineBuffers, &UserEffectBuffers, &InvitedBuffers, &RoomFullBuffers})
        buffer->Clear();
    CanDisplaySendWineNotice = false;
    hasSentAllWines = false;
    invitableUserInfos.clear();
    currentSlotWithOthersParam = nullptr;
}

// ---- The room

// Players come first: wine that is sent in the same block is for them.
void WorkSlotWithOthers::SetSlotWithOthersResponse(const SlotWithOthersResponseParam& block) {
    // A null or empty block changes nothing; the room stays as last told.
    if (!block || block.isEmpty()) return;
    currentSlotWithOthersParam = block;
    SetUserParams(block);
    SetRoomID(block.roomID());
    AddRoomInfos(block.infos());
}

void WorkSlotWithOthers::SetUserParams(const SlotWithOthersResponseParam& block) {
    const auto users = block.users();
    // A block without users leaves everybody in place. Otherwise it counts as the full list:
    // whoever is missing from it goes, except the player of this device.
    if (!users || users.empty()) return;
    const auto before = CurrentPlayingUsers.entries();
    for (const auto& [searchID, user] : before | std::views::reverse) {
        const bool stays = user.IsMe() || std::ranges::any_of(users, [&](const SlotWithOthersUserParam& one) {
                               return one.searchID() == searchID;
                           });
        if (!stays) CurrentPlayingUsers.Remove(searchID);
    }
    for (const SlotWithOthersUserParam user : users) CurrentPlayingUsers.Set(user.searchID(), user);
}

// A block that still names the old room says nothing about the change.
void WorkSlotWithOthers::SetRoomID(const std::string& roomID) {
    // Must be worked out before RoomID is overwritten. In room A on the way to B, a block with A
    // leaves the change running, while B ends it, and so does a third id, since it differs from A.
    // The second test matters when the wanted room is already the one in RoomID.
    const bool isOver = roomID != RoomID.value() || roomID == wantedRoomID_;
    RoomID = roomID;
    if (isOver) IsRoomChanging = false;
}

bool WorkSlotWithOthers::IsGroupJoin() const {
    if (IsRoomChanging || !currentSlotWithOthersParam || currentSlotWithOthersParam.isEmpty()) return false;
    if (!currentSlotWithOthersParam.isJoined() || RoomID.value().empty()) return false;
    // Searches the last block and not CurrentPlayingUsers, which keeps the player even when a
    // block leaves them out.
    const auto users = currentSlotWithOthersParam.users();
    return users && std::ranges::any_of(users, &SlotWithOthersUserParam::IsMe);
}

void WorkSlotWithOthers::RoomChanging(const std::string& roomID) {
    wantedRoomID_ = roomID;
    IsRoomChanging = true;
}

void WorkSlotWithOthers::CancelRoomChanging(const std::string& roomID) {
    if (roomID == wantedRoomID_) IsRoomChanging = false;
}

// ---- What happens in the room

void WorkSlotWithOthers::AddRoomInfos(const TypedJsonDictionary<SlotWithOthersRoomInfoParam>& infos) {
    if (!infos || infos.isEmpty()) return;
    std::vector<std::string> keys;
    for (const auto& [key, value] : infos) keys.push_back(key);
    // Delays add up within one block and start at 0 again with the next: after draws of 2.5 and
    // 1.5, three effects wait 0, 2.5 and 4 seconds.
    float delay = 0;
    for (const std::string& key : keys) {
        const SlotWithOthersRoomInfoParam info = infos.Get(key);
        if (!info || info.isEmpty()) continue;
        switch (info.type()) {
            using enum SlotWithOthersRoomInfoType;
            case SEND_WINE:
                RegistSendWineBuffer(key, info);
                break;
            case INVITE_ROOM:
                Regist(InvitedBuffers, key, info);
                break;
            case ROOM_FULL:
                // A full room ends the change although no new room id has come.
                IsRoomChanging = false;
                Regist(RoomFullBuffers, key, info);
                break;
            default:
                RegistUserEffectBuffer(key, info, delay);
                delay += Game::current().devices().random->Range(1.F, 4.F);  // one effect after another
        }
    }
}

void WorkSlotWithOthers::RegistSendWineBuffer(const std::string& key, SlotWithOthersRoomInfoParam info) {
    JsonList<std::string> receivers;
    // Whoever is in the room at this moment gets the wine, and a list already in `info` is
    // replaced. That is why CurrentPlayingUsers has to be up to date before this runs.
    for (const auto& [searchID, user] : CurrentPlayingUsers) receivers.Add(searchID);
    info.set_sendWineToList(receivers);
    Regist(SendWineBuffers, key, info);
}

void WorkSlotWithOthers::RegistUserEffectBuffer(const std::string& key, SlotWithOthersRoomInfoParam info,
                                                float delay) {
    info.set_delay(delay);
    Regist(UserEffectBuffers, key, info);
}

// ---- Wine

void WorkSlotWithOthers::DisplayBigWinNoticeIfNeeded() {
    const bool isInRoom = !RoomID.value().empty() && CurrentPlayingUsers.size() > 0;
    // Once wine has been sent, the notice is not raised again until a cancel or Init lowers
    // hasSentAllWines.
    if (IsEnableSlotWithOthersSendRoomInfo() && isInRoom && !hasSentAllWines) CanDisplaySendWineNotice = true;
}

// `hasSentAllWines` is raised first: when nobody else is in the room, the panel lowers it within the call.
void WorkSlotWithOthers::SendWinesFromMeToAllUsers() {
    hasSentAllWines = true;
    // The time serves as the key, since Regist would drop a wine whose key is already in the
    // buffer.
    RegistSendWineBuffer(std::to_string(TimeUtil::utcTicks()),
                         SlotWithOthersRoomInfoParam::CreateSendWineInfo(Work::userInfo()->searchID()));
}

// ---- Invitations

void WorkSlotWithOthers::SetInvitableUserList(const JsonList<InvitableUserParam>& users) {
    if (!users) return;
    for (const InvitableUserParam user : users) {
        // The player is left out, and a user who is already known gets the newer data.
        if (user.searchID() != Work::userInfo()->searchID())
            invitableUserInfos.insert_or_assign(user.searchID(), user);
    }
}

// Sends nothing itself: it strikes the user off, so that IsInvitable turns false until a later
// list names them again.
void WorkSlotWithOthers::InviteUser(const std::string& searchID) {
    invitableUserInfos.erase(searchID);
}

}  // namespace Kd521
