/*
 * Sends a report as an awaitable task, marked pending before the request is made, and calls
 * Succeed only if the answer passes the success check.
 */
#include "net/LogApiRequests.h"

#include "net/GameResponseParam.h"
#include "net/WebRequest.h"

namespace Kd521 {

Task<void> SendLogApiBase::SendLog() {
    SetConnectionStatus(ConnectionStatus::Pending);
    const HttpAnswer answer = co_await WebRequest(CreateWebRequest());
    if (WebRequestExtension::IsSucceedRequest(answer)) Succeed();
}

void ApiSendClientErrorRequest::OnSucceeded() {
    callback_(Response.As<GameResponseParam>());
}

}  // namespace Kd521
