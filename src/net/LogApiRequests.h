// Requests that can be awaited and carry reports.
#pragma once

#include "net/ApiRequestBase.h"
#include "net/ClientLogs.h"

namespace Kd521 {

class SendLogApiBase : public ApiRequestBase {
protected:
    explicit SendLogApiBase(const SendClientLogRequestParam& param) { RequestParam = param; }

    // Any answer means that the report has arrived; nobody reads its content.
    Task<void> SendLog();
};

// Tells of an error that the server answered with.
class ApiSendClientErrorRequest : public SendLogApiBase {
public:
    ApiSendClientErrorRequest(ClientLogCode::ID id, const ClientLogEntries& logs)
        : SendLogApiBase(SendLogParameters::CreateErrorLog(id, logs)) {}
    ApiSendClientErrorRequest(const SendClientLogRequestParam& param, RequestResultCallback callback)
        : SendLogApiBase(param), callback_(std::move(callback)) {}

    GameRequestCode::ID GetRequestCode() const override { return GameRequestCode::ID::SEND_1000_ERROR_LOG; }

protected:
    void OnSucceeded() override;

private:
    RequestResultCallback callback_;
};

// Reports that the player has agreed to a text: "PrivacyPolicy" or "TermsOfService".
class ApiSendPrivacyPolicyLogRequest : public ApiRequest<GameRequestCode::ID::SEND_PRIVACY_POLICY_LOG> {
public:
    ApiSendPrivacyPolicyLogRequest(const std::string& type, Callback<> onComplete)
        : ApiRequest(std::move(onComplete)) {
        RequestParam.Add("type", type);
    }
};

}  // namespace Kd521
