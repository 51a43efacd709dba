/*
 * Sends a request when the wait begins, and aborts it when the wait is destroyed before an answer
 * has come.
 */
#include "net/WebRequest.h"

#include "engine/Game.h"
#include "net/GameHooks.h"

namespace Kd521 {

Http& CurrentHttp() {
    return gameHooks.http ? *gameHooks.http : *Game::current().devices().http;
}

void WebRequest::Begin() {
    http_ = &CurrentHttp();
    // The handler shares ownership of the answer's place instead of pointing to this object, which
    // may be gone by then.
    exchange_ = http_->Send(std::move(request_),
                            [answer = answer_](HttpAnswer arrived) { *answer = std::move(arrived); });
}

WebRequest::~WebRequest() {
    if (http_ && !Holds()) http_->Abort(exchange_);
}

HttpAnswer WebRequest::await_resume() const {
    WaitBase::await_resume();
    return std::move(**answer_);
}

}  // namespace Kd521
