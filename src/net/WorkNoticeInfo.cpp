/*
 * Keeps the server's notice and the next maintenance term, and decides when the notice may be
 * asked for again. Answers are written to shared state that the handlers own too, so they can
 * arrive after the work object has gone.
 */
#include "net/WorkNoticeInfo.h"

#include "net/GameConnectionManager.h"
#include "net/GameResponseParam.h"

namespace Kd521 {

namespace {

std::int64_t EndOf(const NoticeInfoResponseParam& notice) {
    // No notice, or an end of 0, counts as endless, which leaves the one-hour limit in Set to
    // decide the next request.
    return notice && notice.end() > 0 ? TimeUtil::ToDateTime100Nano(notice.end())
                                      : std::numeric_limits<std::int64_t>::max();
}

}  // namespace

Ref<ApiRequestBase> WorkNoticeInfo::CreateNoticeInfoApi(Callback<> callback) {
    if (!CanUpdateNotice()) return nullptr;
    return NewObject<ApiNoticeInfoRequest>([state = state_, callback](NoticeInfoResponseParam notice) {
        state->Set(notice);
        callback();
    });
}

bool WorkNoticeInfo::CanUpdateNotice() const {
    // Starts out far below zero, since the stored time is 0 at first, so the first request is
    // allowed.
    const std::int64_t left = state_->nextValidUpdate100NanoTicks - TimeUtil::utcTicks();
    return left <= 0 || left > TimeUtil::NSEC_HOUR;  // more than an hour: the clock was set back
}

NoticeInfoResponseParam WorkNoticeInfo::serverNotice() const {
    return TimeUtil::utcTicks() < state_->noticeEnd ? state_->serverNotice : NoticeInfoResponseParam(nullptr);
}

void WorkNoticeInfo::State::Set(const NoticeInfoResponseParam& notice) {
    const std::int64_t now = TimeUtil::utcTicks(), inAnHour = now + TimeUtil::NSEC_HOUR;
    std::int64_t end = EndOf(notice);
    if (end <= now) end = inAnHour;  // the server sends none that has ended: this device's clock is ahead
    // An invalid answer leaves the earlier notice and its end in place, but still puts off the
    // next request below.
    if (notice.IsValid()) {
        serverNotice = notice;
        noticeEnd = end;
    }
    // A notice that ends in 20 minutes may be asked for again after 20 minutes, one that ends in
    // three hours after one hour.
    nextValidUpdate100NanoTicks = std::min(inAnHour, end);
}

void WorkTerm::UpdateMaintenanceTerm(Callback<> callback) {
    const auto receive = [term = term_, callback](GameResponseParam answer) {
        if (answer.isError()) return;  // the callback has run already
        const auto result = answer.result<GetMaintenanceTimeResponseParam>();
        // An answer without a term leaves the earlier one standing.
        if (result && result.maintenance()) *term = result.maintenance();
        callback();
    };
    GameConnectionManager::GetMaintenanceTimeWithWaitForOrder(receive, callback);
}

}  // namespace Kd521
