// Not used by the game so far. What the server answers about bosses outside the reports of a play.
#pragma once

#include "data/battle/CurrentBossStatusParam.h"
#include "data/slot/SpinResultParam.h"
#include "net/ApiRequestBase.h"

namespace Kd521 {

class GetBossStatusResponseParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(CurrentBossStatusResponseParam, boss)
};

class ApiGetBossStatusRequest
    : public ApiRequest<GameRequestCode::ID::GET_BOSS_STATUS, GetBossStatusResponseParam> {
public:
    ApiGetBossStatusRequest(const std::string& playID, Callback<GetBossStatusResponseParam> onCompleted)
        : ApiRequest(std::move(onCompleted)) {
        RequestParam.Add("playID", playID);
    }
};

class RerollBossResponseParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(SlotResultParam, addResults)
    JSON_FIELD(CurrentBossStatusResponseParam, bossStatus)
};

}  // namespace Kd521
