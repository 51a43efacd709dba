// Notices that are shown one after another, and the screen that is told of them. See NoticeGameManager.h.
#pragma once

#include "engine/Component.h"
#include "ui/dialog/info/NoticeGameManager.h"

namespace Kd521 {

class NoticeSequence : public Object {
public:
    // The owner runs the routine. A controlled sequence keeps the screen dark while it shows notices.
    NoticeSequence(Component& owner, bool isControlled) : owner_(&owner), isControlled_(isControlled) {}

    void Init();  // forgets everything but the notices
    void AddNotice(const Ref<NoticeGameParam>& notice);
    void Setup(const Callback<>& callback);
    void SetEndCallback(const Callback<>& callback) { onControlEnd_.Add(callback); }
    void NoticeExec();
    void Update();

    bool isUpdateNow() const { return step_ == STEP::NEWS; }
    void set_isEnabled(bool isEnabled) { isEnabled_ = isEnabled; }

private:
    enum class STEP { IDLE, NEWS, TOLD };

    Routine Notice();
    void Tell();

    Ref<Component> owner_;
    bool isControlled_;
    bool isEnabled_ = true;
    STEP step_ = STEP::IDLE;
    std::vector<Ref<NoticeGameParam>> noticeList_;
    Callback<> callback_;
    CallbackList<> onControlEnd_;
    RoutineHandle coroNotice_;
};

}  // namespace Kd521
