// The room in which the player plays with others, as the last update of the play told of it. The panel beside
// the reels and the notices over them follow it:
//
//     Work::SlotWithOthers()->InvitedBuffers.added().Subscribe([](const auto& one) { Show(one.second); });
#pragma once

#include "core/WorkBase.h"
#include "data/gift/SlotWithOthersParam.h"
#include "data/social/FriendRecords.h"
#include "engine/Reactive.h"

namespace Kd521 {

class WorkSlotWithOthers : public WorkBase {
public:
    using Infos = ReactiveDictionary<std::string, SlotWithOthersRoomInfoParam>;

    // --- the switches of the game ---
    static bool IsEnableSlotWithOthers();
    // Whether the player's wins, levels and wine are told to the others, and players can be invited.
    static bool IsEnableSlotWithOthersSendRoomInfo();

    // --- the room ---
    Reactive<std::string> RoomID;  // empty outside
    // Who is in the room, by search id; the player, too.
    ReactiveDictionary<std::string, SlotWithOthersUserParam> CurrentPlayingUsers;
    // Once the player has accepted an invitation, until it is known how that ends.
    Reactive<bool> IsRoomChanging{false};

    void SetSlotWithOthersResponse(const SlotWithOthersResponseParam& block);
    bool IsGroupJoin() const;  // the player is in a room and stays there
    void RoomChanging(const std::string& roomID);
    // Does nothing when the player is on the way to another room by now.
    void CancelRoomChanging(const std::string& roomID);

    // --- what happens in the room; no key comes twice, and all stay until a new play begins ---
    Infos SendWineBuffers, UserEffectBuffers, InvitedBuffers, RoomFullBuffers;

    // --- wine for everybody, after a large win ---
    Reactive<bool> CanDisplaySendWineNotice{false};
    void DisplayBigWinNoticeIfNeeded();
    void SendWinesFromMeToAllUsers();
    void CancelSendWinesFromMeToAllUsers() { hasSentAllWines = false; }

    // --- who can be asked to come ---
    void SetInvitableUserList(const JsonList<InvitableUserParam>& users);  // adds to those who are known
    void InviteUser(const std::string& searchID);
    bool IsInvitable(const std::string& searchID) const { return invitableUserInfos.contains(searchID); }
    std::int32_t InvitableCount() const { return static_cast<std::int32_t>(invitableUserInfos.size()); }

    void Init() override;

private:
    void SetUserParams(const SlotWithOthersResponseParam& block);
    void SetRoomID(const std::string& roomID);
    void AddRoomInfos(const TypedJsonDictionary<SlotWithOthersRoomInfoParam>& infos);
    void RegistSendWineBuffer(const std::string& key, SlotWithOthersRoomInfoParam info);
    void RegistUserEffectBuffer(const std::string& key, SlotWithOthersRoomInfoParam info, float delay);
    static void Regist(Infos& buffer, const std::string& key, const SlotWithOthersRoomInfoParam& info) {
        if (!buffer.Contains(key)) buffer.Set(key, info);
    }

    bool hasSentAllWines = false;
    std::string wantedRoomID_;  // while the room changes
    Dictionary<std::string, InvitableUserParam> invitableUserInfos;
    SlotWithOthersResponseParam currentSlotWithOthersParam;
};

}  // namespace Kd521
