// Small notices over the reels, one at a time, that ask something and take no answer for a no: wine for
// everybody after a large win, an invitation to another room, and that such a room is full.
#pragma once

#include "core/MsgSetterForUILabel.h"
#include "core/SceneObjects.h"
#include "data/gift/SlotWithOthersParam.h"
#include "engine/Task.h"
#include "engine/motion/Animator.h"
#include "social/UIFacebookIcon.h"
#include "ui/widget/numbers/UITimerLabelForEndTime.h"
#include "ui/window/Button.h"

namespace Kd521 {

class AbstractUISlotSceneNotice : public SceneObjectBase {
protected:
    void OnStart() override;

    virtual void OnClickOKButton() = 0;
    virtual void OnClickCancelButton() = 0;
    virtual void Close() = 0;

    void Leave();  // plays the animation that destroys the notice

private:
    Ref<Animator> animator;
    Ref<Button_Box> okButton, cancelButton;
    Ref<UITimerLabelForEndTime> timer;
    float duration = 10;  // seconds to answer

    TEMPLATE_FIELDS(AbstractUISlotSceneNotice, animator, okButton, cancelButton, timer, duration)
};

class UISendWineNotice : public AbstractUISlotSceneNotice {
protected:
    void OnClickOKButton() override;
    void OnClickCancelButton() override { Close(); }
    void Close() override;
};

class UIInvitedRoomNotice : public AbstractUISlotSceneNotice {
public:
    void SetInviteData(const SlotWithOthersRoomInfoParam& info);

protected:
    void OnClickOKButton() override;
    void OnClickCancelButton() override { Close(); }
    void Close() override { Leave(); }

private:
    Ref<UIFacebookIcon> userIcon;
    Ref<MsgSetterForUILabel> message;
    std::string roomID;

    TEMPLATE_FIELDS(UIInvitedRoomNotice, userIcon, message)
};

class UIRoomFullNotice : public AbstractUISlotSceneNotice {
protected:
    void OnClickOKButton() override { Close(); }
    void OnClickCancelButton() override { Close(); }
    void Close() override { Leave(); }
};

// Shows the notices as they come; the next one waits until the last has gone.
class SlotSceneNoticeGenerator : public SceneObjectBase {
public:
    bool CanCreateNotice() const { return !currentNotice; }
    Task<void> CreateSendWineNoticeAsync();
    Task<void> CreateInviteNoticeAsync(SlotWithOthersRoomInfoParam info);
    Task<void> CreateRoomFullNoticeAsync();

    void DebugCreateSendWineNotice() { CreateSendWineNoticeAsync(); }
    void DebugCreateInviteNotice();
    void DebugCreateRoomFullNotice() { CreateRoomFullNoticeAsync(); }

protected:
    void OnStart() override;
    void OnRemove() override { cancellationTokenSource.Cancel(); }

private:
    void InitObservar();
    // Sets `currentNotice` at once: other notices wait for the same place.
    template <class T>
    Ref<T> Create(const Ref<T>& notice);

    ObjectRef locator;
    Ref<UISendWineNotice> sendWineNotice;
    Ref<UIInvitedRoomNotice> invitedRoomNotice;
    Ref<UIRoomFullNotice> roomFullNotice;
    ObjectRef currentNotice;
    Cancellation cancellationTokenSource;

    TEMPLATE_FIELDS(SlotSceneNoticeGenerator, locator, sendWineNotice, invitedRoomNotice, roomFullNotice)
    TEMPLATE_OPERATIONS(SlotSceneNoticeGenerator, DebugCreateSendWineNotice, DebugCreateInviteNotice,
                        DebugCreateRoomFullNotice)
};

}  // namespace Kd521
