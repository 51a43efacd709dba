// The bonuses that come back after a while, by id.
#pragma once

#include "core/WorkBase.h"
#include "net/ApiRequestBase.h"

namespace Kd521 {

class GetUserTimeBonusListResponse : public PjSystem::JsonConverter {
public:
    using JsonConverter::JsonConverter;
};

using ApiGetUserTimeBonusListRequest =
    ApiRequest<GameRequestCode::ID::GET_USER_TIME_BONUS_LIST, GetUserTimeBonusListResponse>;

// Nobody collects any yet.
class WorkTimeBonus : public PjSystem::WorkBase {
public:
    void SetTimeBonusList(const GetUserTimeBonusListResponse& answer) {}
};

}  // namespace Kd521
