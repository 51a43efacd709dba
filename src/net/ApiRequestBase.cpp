/*
 * Carries one request through its attempts: Connect() starts a coroutine that sends it, waits, and
 * hands the body to ReceiveAnswer() or a transport failure to FailTransport(). The outcome is kept
 * in ApiRequestStatus, which others can observe. Faulted is not final, so a failed request can be
 * connected again, while Succeeded and Removed end it for good.
 */
#include "net/ApiRequestBase.h"

#include "core/CipherManager.h"
#include "net/ApiErrorHandler.h"
#include "net/AsyncNetworkManager.h"
#include "net/GameHooks.h"
#include "net/GameNetConfig.h"
#include "net/GameResponseParam.h"
#include "net/WebRequest.h"

namespace Kd521 {

using enum ConnectionStatus;

ApiRequestBase::ApiRequestBase()
    : transactionID_(CipherManager::GetRandomString(GameRequestCode::TRANSACTION_ID_LENGTH)),
      responseKey_(CipherManager::GUID()) {}

bool ApiRequestBase::IsFinal() const {
    return GetConnectionStatus() == Succeeded || GetConnectionStatus() == Removed;
}

void ApiRequestBase::SetConnectionStatus(ConnectionStatus status) {
    if (IsFinal() || status == GetConnectionStatus()) return;
    ApiRequestStatus = status;
    if (status == Canceled || status == Removed) Cancel();
    // Retry is only passed through, as Connect() sets Pending at once.
    if (status == Retry) Connect();
}

void ApiRequestBase::Cancel() {
    // A fresh token takes the place of the old one before that is cancelled, so the next attempt
    // does not start out cancelled.
    std::exchange(sendRequestCancelToken_, {}).Cancel();
}

// An attempt that is still on its way ends here: two answers would complete the operation twice.
void ApiRequestBase::Connect() {
    if (IsFinal()) return;
    Cancel();
    ApiRequestStatus = Pending;
    SendRequestAsync(sendRequestCancelToken_);
}

HttpRequest ApiRequestBase::CreateWebRequest() {
    if (GameRequestCode::IsRequiredTransactionID(GetRequestCode()))
        RequestParam.Add("transactionID", transactionID_);
    gameHooks.requestSent(GetRequestCode());
    return NetworkConnection::ConvertEngineWebRequest(
        GameNetConfig::GAME_URL(), NetworkConnection::CreateRequestDataDictionary(
                                       GetRequestCode(), RequestParam, Credentials, responseKey_));
}

JsonConverter ApiRequestBase::AnswerResult() const {
    return Response.As<GameResponseParam>().result();
}

// The token is taken by value, so this attempt keeps its own when Cancel() replaces the member.
Task<void> ApiRequestBase::SendRequestAsync(Cancellation cancellation) {
    const HttpAnswer answer = co_await WebRequest(CreateWebRequest()).With(cancellation);
    if (WebRequestExtension::IsNetworkError(answer) || WebRequestExtension::IsHttpError(answer))
        FailTransport(answer);
    else
        ReceiveAnswer(answer.body);
}

void ApiRequestBase::ReceiveAnswer(const std::string& body) {
    const GameResponseParam response = NetworkConnection::DecodeResponse(body, responseKey_);
    if (!response || response.isError()) {
        Fail(response ? response.error() : nullptr);
        return;
    }
    // Stored before Succeed(), because the completion action reads its result from here.
    Response = response;
    Succeed();
}

void ApiRequestBase::Succeed() {
    // Set before OnSucceeded(), so that the completion action finds the request final and cannot
    // restart it.
    ApiRequestStatus = Succeeded;
    OnSucceeded();
}

void ApiRequestBase::FailTransport(const HttpAnswer& answer) {
    ApiRequestStatus = Faulted;
    OnError();
    if (withoutNotice_) return;
    // The other requests are stopped before the window opens; its button then starts the
    // unanswered ones again.
    AsyncNetworkManager::CancelConnection();
    if (WebRequestExtension::IsHttpError(answer))
        ApiErrorHandler::HandleHttpError(GetRequestCode(), answer.status);
    else
        ApiErrorHandler::HandleNetworkError(GetRequestCode());
}

void ApiRequestBase::Fail(const ErrorParam& error) {
    ApiRequestStatus = Faulted;
    OnError();
    if (withoutNotice_) return;
    // An error that is left to the caller (ENTRUST) does not stop the other requests.
    if (!error || error.reaction() != GameErrorReactionCode::ID::ENTRUST)
        AsyncNetworkManager::CancelConnection();
    // For the reaction REMOVE, for example, the window opens, true comes back, and the status goes
    // from Faulted to Removed. For RETRY it stays Faulted and waits for the button.
    if (ApiErrorHandler::HandleResponseError(GetRequestCode(), error)) SetConnectionStatus(Removed);
}

}  // namespace Kd521
