/*
 * Carries one packed call to the game server from sending to its result. Send posts the form,
 * OnAnswer decodes what comes back with responseKey_, and OnFailure resends before the result
 * callback hears of a failure. step_ keeps the order: Send refuses a call that is connecting,
 * Retry one that has not failed.
 */
#include "net/GameConnectionBase.h"

#include "core/CipherManager.h"
#include "net/GameHooks.h"
#include "net/GameNetConfig.h"
#include "net/GameResponseParam.h"
#include "net/SystemNetManager.h"

namespace Kd521 {

GameConnectionBase::GameConnectionBase(GameRequestCode::ID requestCode, JsonConverter requestParam,
                                       const FacebookInfoParam& fbInfo, RequestResult resultCallback)
    : requestCode_(requestCode),
      requestParam_(std::move(requestParam)),
      resultCallback_(std::move(resultCallback)),
      responseKey_(CipherManager::GUID()) {
    // Assigned here and not in the initializer list: sendData_ is declared before responseKey_, so
    // it would be built before its key exists.
    sendData_ = NetworkConnection::CreateRequestParam(
        NetworkConnection::CreateRequestCore(requestCode_, requestParam_), NetworkConnection::GetClientInfo(),
        NetworkConnection::GetVerifyParam(fbInfo, responseKey_));
    step_.set_step(GameConnectionStep::IDLING);
}

void GameConnectionBase::Send() {
    if (isConnecting()) return;
    step_.set_step(GameConnectionStep::CONNECTING);
    gameHooks.requestSent(requestCode_);
    // Both handlers hold this reference, so the call stays alive until they are released.
    const Ref self(this);
    SystemNetManager::Request(
        GameNetConfig::GAME_URL(), Form(), [self](const HttpAnswer* answer) { self->OnAnswer(*answer); },
        [self](const HttpAnswer* answer) { self->OnFailure(answer && answer->isTimeUp); });
}

GameResponseParam GameConnectionBase::Decode(const std::string& body) const {
    return NetworkConnection::DecodeResponse(body, responseKey_);
}

void GameConnectionBase::Retry() {
    if (isFailed()) Resend();
}

// SystemNetManager still holds an exchange that failed, but not one whose answer could not be read.
void GameConnectionBase::Resend() {
    if (!SystemNetManager::RetryFailedConnection()) Send();
    step_.set_step(GameConnectionStep::CONNECTING);
}

void GameConnectionBase::OnAnswer(const HttpAnswer& answer) {
    const GameResponseParam response = Decode(answer.body);
    if (!response) {
        OnFailure(false);
        return;
    }
    // An error record is a readable answer and is not resent automatically. The step comes first
    // because the callback's receiver checks isFailed().
    step_.set_step(response.isError() ? GameConnectionStep::FAILED : GameConnectionStep::COMPLETE);
    resultCallback_(Ref(this), response);
}

// When the server has kept silent until the time limit, the player is asked at once: six more tries would
// take nine minutes.
void GameConnectionBase::OnFailure(bool isTimeUp) {
    step_.set_step(GameConnectionStep::FAILED);
    // Counts 0 to 5 pass, which makes six automatic resends; at 6 the callback is told.
    if (retryCount_ <= RETRY_COUNT_MAX && !isTimeUp) {
        ++retryCount_;
        Resend();
        return;
    }
    resultCallback_(Ref(this), nullptr);
    // Cleared after the callback, so that it still sees the count; a later Retry has six resends
    // again.
    retryCount_ = 0;
}

}  // namespace Kd521
