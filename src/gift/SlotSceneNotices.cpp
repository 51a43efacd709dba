/*
 * Turns changes in the shared room into notices and handles the answers. The generator subscribes
 * to the room's data; each event starts a task that waits until no notice is present, then copies
 * a template and activates it. A notice starts its own timer, and a yes, a no or the end of the
 * time leads through Close to Leave.
 */
#include "gift/SlotSceneNotices.h"

#include "data/Work.h"
#include "data/gift/RoomRequests.h"
#include "data/gift/WorkSlotWithOthers.h"
#include "data/player/WorkUserInfo.h"
#include "engine/FieldReader.h"
#include "net/GameConnectionManager.h"
#include "net/GameResponseParam.h"

namespace Kd521 {

REGISTER_COMPONENT(AbstractUISlotSceneNotice)
REGISTER_COMPONENT(UISendWineNotice)
REGISTER_COMPONENT(UIInvitedRoomNotice)
REGISTER_COMPONENT(UIRoomFullNotice)
REGISTER_COMPONENT(SlotSceneNoticeGenerator)

// ---- All notices

void AbstractUISlotSceneNotice::OnStart() {
    // The handlers are virtual, so these pointers call the versions of the derived notice.
    okButton->SetDeleTriggerEvent({this, &AbstractUISlotSceneNotice::OnClickOKButton});
    cancelButton->SetDeleTriggerEvent({this, &AbstractUISlotSceneNotice::OnClickCancelButton});
    const auto ticks = static_cast<std::int64_t>(duration * static_cast<float>(TimeUtil::NSEC_SECOND));
    // Running out of time calls the same handler as the cancel button.
    timer->StartTimer(TimeUtil::utcTicks() + ticks, {this, &AbstractUISlotSceneNotice::OnClickCancelButton});
}

// The buttons are disabled so that no second answer can arrive while the animation plays.
void AbstractUISlotSceneNotice::Leave() {
    animator->SetTrigger("out");
    for (const auto& button : {okButton, cancelButton}) button->Disable(true);
}

// ---- Wine

void UISendWineNotice::OnClickOKButton() {
    // Checked again at the click; if sending is off by now, the notice just closes.
    if (WorkSlotWithOthers::IsEnableSlotWithOthersSendRoomInfo()) {
        Work::SlotWithOthers()->SendWinesFromMeToAllUsers();
        ApiSendRoomInfoRequest::Send(SendRoomInfoRequestParam::CreateSendWineInfo());
    }
    Close();
}

// Yes, no and timeout all pass here, so the flag is lowered however the notice ends. The
// generator's subscriber ignores false.
void UISendWineNotice::Close() {
    Work::SlotWithOthers()->CanDisplaySendWineNotice = false;
    Leave();
}

// ---- An invitation

void UIInvitedRoomNotice::SetInviteData(const SlotWithOthersRoomInfoParam& info) {
    userIcon->Init(info.facebookID());
    message->SetNameParams({info.name()});
    roomID = info.roomID();
}

// How the change of rooms ends is told by a later update of the play, or by this request when it fails.
void UIInvitedRoomNotice::OnClickOKButton() {
    // The change is marked before the request goes out, so that a failed answer has something to
    // cancel.
    Work::SlotWithOthers()->RoomChanging(roomID);
    if (WorkSlotWithOthers::IsEnableSlotWithOthers()) {
        // The callback copies the room id instead of using this, since the notice closes right
        // away and may be gone when the answer comes. An empty answer counts as a failure, and the
        // cache is tested because it may no longer exist either.
        GameConnectionManager::AcceptInviteRoom(roomID, [room = roomID](const GameResponseParam& answer) {
            const bool isAccepted = answer && !answer.isError();
            if (!isAccepted && Work::SlotWithOthers()) Work::SlotWithOthers()->CancelRoomChanging(room);
        });
    }
    Close();
}

// ---- The generator

void SlotSceneNoticeGenerator::OnStart() {
    if (WorkSlotWithOthers::IsEnableSlotWithOthersSendRoomInfo()) InitObservar();
}

// The handlers hold a bare this, so each subscription is ended with this object.
void SlotSceneNoticeGenerator::InitObservar() {
    WorkSlotWithOthers& room = *Work::SlotWithOthers();
    room.CanDisplaySendWineNotice
        .Subscribe([this](bool canDisplay) {
            // Wine needs company: one user in the list is not enough, two are.
            if (canDisplay && Work::SlotWithOthers()->CurrentPlayingUsers.size() > 1)
                CreateSendWineNoticeAsync();
        })
        .EndWith(*this);
    room.InvitedBuffers.added()
        .Subscribe([this](const auto& info) { CreateInviteNoticeAsync(info.second); })
        .EndWith(*this);
    room.RoomFullBuffers.added()
        .Subscribe([this](const auto&) { CreateRoomFullNoticeAsync(); })
        .EndWith(*this);
}

template <class T>
Ref<T> SlotSceneNoticeGenerator::Create(const Ref<T>& notice) {
    currentNotice = AddCopy(notice->object(), locator);
    return currentNotice->GetComponent<T>();
}

Task<void> SlotSceneNoticeGenerator::CreateSendWineNoticeAsync() {
    // The wait is tied to this object and to the source that OnRemove cancels. Nothing suspends
    // between the end of the wait and Create, which fills the place, so the next waiting task
    // finds it taken.
    co_await Until([this] { return CanCreateNotice(); }).With(this).With(cancellationTokenSource);
    Create(sendWineNotice)->object().SetActive(true);
}

// Takes info by value, because the task may wait long after the caller's entry has gone.
Task<void> SlotSceneNoticeGenerator::CreateInviteNoticeAsync(SlotWithOthersRoomInfoParam info) {
    co_await Until([this] { return CanCreateNotice(); }).With(this).With(cancellationTokenSource);
    const auto notice = Create(invitedRoomNotice);
    // The data is set before activation, so the notice never appears unfilled.
    notice->SetInviteData(info);
    notice->object().SetActive(true);
}

Task<void> SlotSceneNoticeGenerator::CreateRoomFullNoticeAsync() {
    co_await Until([this] { return CanCreateNotice(); }).With(this).With(cancellationTokenSource);
    Create(roomFullNotice)->object().SetActive(true);
}

// Takes the same path as a real invitation, with the player's own id for the picture.
void SlotSceneNoticeGenerator::DebugCreateInviteNotice() {
    CreateInviteNoticeAsync(
        SlotWithOthersRoomInfoParam::CreateInviteRoomInfo("Test", "r0003", Work::userInfo()->facebookID()));
}

}  // namespace Kd521
