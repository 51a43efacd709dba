#include "net/WebRequest.h"

#include "net/GameHooks.h"

namespace Kd521 {

void WebRequest::Begin() {
    exchange_ = gameHooks.http->Send(std::move(request_), [answer = answer_](engine::HttpAnswer arrived) {
        *answer = std::move(arrived);
    });
}

WebRequest::~WebRequest() {
    if (exchange_ != 0 && !Holds() && gameHooks.http) gameHooks.http->Abort(exchange_);
}

engine::HttpAnswer WebRequest::await_resume() const {
    WaitBase::await_resume();
    return std::move(**answer_);
}

}  // namespace Kd521
