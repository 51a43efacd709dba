#include "net/LogApiRequests.h"

#include "net/WebRequest.h"

namespace Kd521 {

Task<void> SendLogApiBase::SendLog() {
    SetConnectionStatus(ConnectionStatus::Pending);
    const HttpAnswer answer = co_await WebRequest(CreateWebRequest());
    if (WebRequestExtension::IsSucceedRequest(answer)) Succeed();
}

}  // namespace Kd521
