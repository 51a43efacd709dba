// Which prizes of the events the player has been given. The server gives them, and they come as gifts; this
// follows what it says.
#pragma once

#include <functional>

#include "core/Dictionary.h"
#include "core/WorkBase.h"
#include "data/reward/ExchangePrizeDataParam.h"
#include "engine/Task.h"
#include "net/ApiRequestBase.h"

namespace Kd521 {

class UserExchangePrizeParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, prizeID)
    JSON_FIELD(std::int64_t, exchangeCount)

    static UserExchangePrizeParam Create(const std::string& prizeID);

    bool IsNull() const { return prizeID().empty(); }
    ExchangePrizeDataParam prizeData() const;
    bool CanExchange() const;  // while the player has not had the prize
    void IncrExchangeCount();
};

class UpdateExchangePrizeResponseParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::int32_t, exchangeCount)      // prizes of the running event that the player has had so far
    JSON_LIST(std::string, receivedPrizeIDList)  // the prizes that are new
};

using ApiUpdateExchangePrizeRequest =
    ApiRequest<GameRequestCode::ID::UPDATE_EXCHANGE_PRIZE, UpdateExchangePrizeResponseParam>;

class WorkExchangePrize : public WorkBase {
public:
    // Asks the server the first time only.
    Task<void> InitUserExchangePrizeIfNeededAsync();
    // Asks the server again. The callback hears whether there are new gifts; outside events it runs at once.
    void UpdateExchangePrize(std::function<void(bool)> callback);

    void SetUserExchangePrize(const UpdateExchangePrizeResponseParam& answer);
    void AddReceivedPrize(std::int32_t sortID);  // of the event that is shown now
    void AddReceivedPrize(const std::string& prizeID);
    void InitSetParam(const UserExchangePrizeParam& prize);

    // None for an unknown id.
    UserExchangePrizeParam GetUserExchangePrizeParam(const std::string& prizeID) const;
    std::vector<UserExchangePrizeParam> GetAllUserExchangePrizeParams() const;
    // Whether the player has had that many prizes.
    bool IsCompletePrizeIDLight(std::int32_t prizeCount) const {
        return std::ssize(serverCompleteExchangePrizeList_) >= prizeCount;
    }

    bool InitByData() override;

private:
    Dictionary<std::string, UserExchangePrizeParam> userExchangePrizeDic_;
    std::vector<std::string> serverCompleteExchangePrizeList_;
    bool isInited_ = false;
};

}  // namespace Kd521
