/*
 * Queues notices and shows their windows one after another in a routine. News that comes while the
 * sequence is idle makes the next Update tell the screen, whose callback can then start the
 * routine through NoticeExec. When the last window has closed, the list is emptied and the end
 * callbacks run.
 */
#include "ui/dialog/info/NoticeSequence.h"

#include "ui/dialog/info/InfoControl.h"

namespace Kd521 {

void NoticeSequence::Init() {
    isEnabled_ = true;
    step_ = STEP::IDLE;
    callback_ = nullptr;
    onControlEnd_.Clear();
    coroNotice_.Stop();
    coroNotice_ = nullptr;
}

void NoticeSequence::AddNotice(const Ref<NoticeGameParam>& notice) {
    noticeList_.push_back(notice);
    if (step_ == STEP::IDLE) step_ = STEP::NEWS;
}

void NoticeSequence::Setup(const Callback<>& callback) {
    Init();
    callback_ = callback;
    if (callback_ && !noticeList_.empty()) Tell();
}

void NoticeSequence::Update() {
    if (callback_ && isUpdateNow()) Tell();
}

void NoticeSequence::Tell() {
    // Set before the call, so that Update does not tell the screen again of the same news.
    step_ = STEP::TOLD;
    callback_();
}

void NoticeSequence::NoticeExec() {
    if (!noticeList_.empty() && !coroNotice_) coroNotice_ = owner_->StartRoutine(Notice());
}

Routine NoticeSequence::Notice() {
    // The size is read anew each time, so a notice added during the show still gets its turn.
    for (std::size_t i = 0; i < noticeList_.size(); ++i) {
        const Ref<NoticeGameParam> notice = noticeList_[i];
        while (!isEnabled_) co_await NextFrame();
        if (isControlled_) NoticeControl::Start();
        while (!isEnabled_ || notice->IsAlreadyCreatedTargetWindow()) co_await NextFrame();

        // Shared with the callback, which may outlive this routine when Init stops it.
        const auto isClosed = std::make_shared<bool>(false);
        notice->AddCloseCallback([isClosed] { *isClosed = true; });
        notice->CreateNoticeWindow();
        for (; !*isClosed; co_await NextFrame()) {
            if (isEnabled_) notice->Update();
        }
    }
    noticeList_.clear();
    if (isControlled_) NoticeControl::End();
    step_ = STEP::IDLE;
    coroNotice_ = nullptr;
    onControlEnd_.Run();
}

}  // namespace Kd521
