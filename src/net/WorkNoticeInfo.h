// What the server tells every player: a notice, asked for once an hour at most, and the time of the next
// maintenance. A restart of the game forgets both.
#pragma once

#include "core/WorkBase.h"
#include "net/ApiRequestBase.h"

namespace Kd521 {

class NoticeInfoResponseParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(bool, enable)
    JSON_FIELD(std::string, message)
    JSON_FIELD(std::int64_t, end)  // Unix milliseconds; from then on there may be other news. Or 0

    bool IsValid() const { return *this && !isEmpty() && enable(); }
};

using ApiNoticeInfoRequest = ApiRequest<GameRequestCode::ID::NOTICE_INFO, NoticeInfoResponseParam>;

class WorkNoticeInfo : public WorkBase {
public:
    // None while it is too early for a new one. The caller sends it.
    Ref<ApiRequestBase> CreateNoticeInfoApi(Callback<> callback);
    bool CanUpdateNotice() const;

    // None once it has ended. One that has not stays, whatever was answered since.
    NoticeInfoResponseParam serverNotice() const;
    void SetServerNotice(const NoticeInfoResponseParam& notice) { state_->Set(notice); }

private:
    // An answer may come when this has gone.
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
    // Behind the waiting overlay. The callback runs once, whatever comes of it.
    void UpdateMaintenanceTerm(Callback<> callback);

    const MiliTermParam& sersverMaintenanceTerm() const { return *term_; }

private:
    std::shared_ptr<MiliTermParam> term_ = std::make_shared<MiliTermParam>();  // empty when there is none
};

}  // namespace Kd521
