// The bonuses that come back after a while, by id. The server decides when; from its answer on the device
// only measures how much time has passed, so that the device's clock may be wrong:
//
//     const bool canSpin = Work::timeBonus()->Get("LOGIN_RLT_DAILY").IsAvailableNow();
#pragma once

#include "core/Dictionary.h"
#include "core/TimeUtil.h"
#include "core/WorkBase.h"
#include "net/ApiRequestBase.h"

namespace Kd521 {

class UserTimeBonusParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;
    UserTimeBonusParam(const std::string& id, std::int64_t nextBonusTime);

    JSON_FIELD(std::string, Id, "id")
    // Unix milliseconds; everything below is in ticks.
    JSON_LOOSE(std::int64_t, NextBonusTime, "nextBonusTime")
    // The clocks of server and device when the record came.
    JSON_FIELD(std::int64_t, serverReferenceUtc100NanoTicks, "serverUtcTicks")
    JSON_FIELD(std::int64_t, clientReferenceUtc100NanoTicks, "clientUtcTicks")

    std::int64_t NextBonus100NanoTicks() const { return TimeUtil::ToDateTime100Nano(NextBonusTime()); }
    std::int64_t GetNecessary100NanoTicks() const {
        return NextBonus100NanoTicks() - serverReferenceUtc100NanoTicks();
    }
    std::int64_t GetElapsed100NanoTicks() const {
        return TimeUtil::GetElapsed100NanoTicks(clientReferenceUtc100NanoTicks());
    }
    std::int64_t GetRemain100NanoTicks() const {
        return std::max<std::int64_t>(GetNecessary100NanoTicks() - GetElapsed100NanoTicks(), 0);
    }
    bool IsAvailableNow() const { return GetRemain100NanoTicks() == 0; }
};

class GetUserTimeBonusListResponse : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_LIST(UserTimeBonusParam, paramList)
    JSON_FIELD(std::int64_t, now)  // Unix milliseconds
};

using ApiGetUserTimeBonusListRequest =
    ApiRequest<GameRequestCode::ID::GET_USER_TIME_BONUS_LIST, GetUserTimeBonusListResponse>;

class WorkTimeBonus : public WorkBase {
public:
    static constexpr std::int64_t KEEP_SERVER_TIME = -1;

    // A bonus that the server has not named is available at once.
    UserTimeBonusParam Get(const std::string& timeBonusID);

    // Replaces the record with that id. The server's time comes with the answer, in Unix milliseconds.
    void Set(UserTimeBonusParam param, std::int64_t serverReferenceMiriTime = KEEP_SERVER_TIME);
    void SetTimeBonusList(const GetUserTimeBonusListResponse& answer);  // replaces all records
    void Clear() { params_.clear(); }

    // Asks the server anew. The callback runs in any case.
    void UpdateAll(Callback<> callback = {});

    void Init() override { Clear(); }

private:
    Dictionary<std::string, UserTimeBonusParam> params_;
};

}  // namespace Kd521
