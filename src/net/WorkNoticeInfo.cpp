#include "net/WorkNoticeInfo.h"

#include "net/GameConnectionManager.h"

namespace Kd521 {

namespace {

std::int64_t EndOf(const NoticeInfoResponseParam& notice) {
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
    return TimeUtil::utcTicks() >= state_->nextValidUpdate100NanoTicks;
}

NoticeInfoResponseParam WorkNoticeInfo::serverNotice() const {
    const auto& notice = state_->serverNotice;
    return TimeUtil::utcTicks() < EndOf(notice) ? notice : NoticeInfoResponseParam(nullptr);
}

void WorkNoticeInfo::State::Set(const NoticeInfoResponseParam& notice) {
    if (notice.IsValid()) serverNotice = notice;
    nextValidUpdate100NanoTicks = std::min(TimeUtil::utcTicks() + TimeUtil::NSEC_HOUR, EndOf(notice));
}

void WorkTerm::UpdateMaintenanceTerm(Callback<> callback) {
    const auto receive = [term = term_, callback](GameResponseParam answer) {
        if (answer.isError()) return;  // the callback has run already
        const auto result = answer.result<GetMaintenanceTimeResponseParam>();
        if (result && result.maintenance()) *term = result.maintenance();
        callback();
    };
    GameConnectionManager::GetMaintenanceTimeWithWaitForOrder(receive, callback);
}

}  // namespace Kd521
