// What the server tells every player: a notice, asked for once an hour at most, and the time of the next
// maintenance. A restart of the game forgets both.
#pragma once

#include "core/WorkBase.h"
#include "net/ApiRequestBase.h"
#include "net/TermParam.h"

namespace Kd521 {

class NoticeInfoResponseParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(bool, enable)
    JSON_FIELD(std::string, message)
    JSON_FIELD(std::int64_t, end)  // Unix milliseconds; from then on there may be other news. 0 for no end

    bool IsValid() const { return *this && !isEmpty() && enable(); }
};

using ApiNoticeInfoRequest = ApiRequest<GameRequestCode::ID::NOTICE_INFO, NoticeInfoResponseParam>;

class WorkNoticeInfo : public WorkBase {
public:
    // A request for the notice, which the caller sends; none while it is too early for a new one.
    Ref<ApiRequestBase> CreateNoticeInfoApi(Callback<> callback);
    bool CanUpdateNotice() const;

    // None once the notice has ended. An answer without a valid notice does not end it earlier.
    NoticeInfoResponseParam serverNotice() const;
    void SetServerNotice(const NoticeInfoResponseParam& notice) { state_->Set(notice); }

private:
    // Shared with the request, whose answer may come when this object has gone.
    struct State {
        void Set(const NoticeInfoResponseParam& notice);

        NoticeInfoResponseParam serverNotice{nullptr};  // a valid one, or none
        std::int64_t noticeEnd = 0;
        std::int64_t nextValidUpdate100NanoTicks = 0;
    };
    std::shared_ptr<State> state_ = std::make_shared<State>();
};

class GetMaintenanceTimeResponseParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(MiliTermParam, maintenance)
};

class WorkTerm : public WorkBase {
public:
    // Asks the server behind the waiting overlay. The callback runs once, whatever the answer is.
    void UpdateMaintenanceTerm(Callback<> callback);

    const MiliTermParam& sersverMaintenanceTerm() const { return *term_; }

private:
    std::shared_ptr<MiliTermParam> term_ = std::make_shared<MiliTermParam>();  // empty when none is planned
};

}  // namespace Kd521
