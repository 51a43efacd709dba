#include "net/WorkNoticeInfo.h"

#include "net/GameConnectionManager.h"

namespace Kd521 {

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

void WorkNoticeInfo::State::Set(const NoticeInfoResponseParam& notice) {
    if (notice.IsValid()) serverNotice = notice;
    nextValidUpdate100NanoTicks = TimeUtil::utcTicks() + TimeUtil::NSEC_HOUR;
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
