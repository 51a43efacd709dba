/*
 * Packs the codes and parameters of several requests into one call and hands the results back to
 * them. The members never connect themselves: this object makes the exchange, with its own key and
 * status, and then calls their OnSucceeded(). When the call fails, only this object is told.
 */
#include "net/ApiCombinedRequest.h"

#include "net/GameHooks.h"
#include "net/GameNetConfig.h"
#include "net/GameResponseParam.h"

namespace Kd521 {

ApiCombinedRequest::ApiCombinedRequest(Members members) : combinedApiRequests_(std::move(members)) {
    std::string refused;
    for (const auto& member : combinedApiRequests_) {
        // All offending codes are gathered before throwing, so that the message names them
        // together. Members skip their own CreateWebRequest(), which is where a transaction id
        // would be added.
        const GameRequestCode::ID code = member->GetRequestCode();
        if (GameRequestCode::IsRequiredTransactionID(code))
            refused += GameRequestCode::ID_TO_NAME(code) + ", ";
    }
    if (!refused.empty()) {
        throw ArgumentError("Multi-APIrequest contains required transactionID API. Codes: " + refused);
    }
}

HttpRequest ApiCombinedRequest::CreateWebRequest() {
    // Built anew for each attempt, so a retry does not list the members twice.
    GameRequestCoreList cores;
    cores.set_coreList({});
    for (const auto& member : combinedApiRequests_) {
        const auto [code, param] = member->GetRequestParameter();
        cores.coreList().Add(NetworkConnection::CreateRequestCore(code, param));
        gameHooks.requestSent(code);
    }
    auto fields = NetworkConnection::Seal(NetworkConnection::CreateCombinedRequestParam(
        cores, NetworkConnection::GetClientInfo(),
        NetworkConnection::GetVerifyParam(Credentials, responseKey_)));
    fields.emplace_back("noEncrypt", "0");
    return NetworkConnection::ConvertEngineWebRequest(GameNetConfig::COMBINED_URL(), fields);
}

void ApiCombinedRequest::ReceiveAnswer(const std::string& body) {
    const auto response = NetworkConnection::DecodeCombinedApiResponse(body, responseKey_);
    if (!response || response.isError()) {
        Fail(response ? response.error() : nullptr);
        return;
    }
    for (const GameResponseParam& result : response.resultList()) {
        // The search stops at the first member with the code, so a code should occur only once
        // among the members.
        const auto member = std::ranges::find_if(combinedApiRequests_, [&](const auto& api) {
            return static_cast<std::int32_t>(api->GetRequestCode()) == result.code();
        });
        if (member != combinedApiRequests_.end()) (*member)->Response = result;
    }
    // By now the results are stored, so a completion action can already read those of other
    // members.
    Succeed();
    for (const auto& member : combinedApiRequests_) member->OnSucceeded();
}

}  // namespace Kd521
