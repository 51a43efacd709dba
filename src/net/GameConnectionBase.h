// One call to the game server. It is packed once, when it is made: however often it is sent, it stays the
// same call.
#pragma once

#include "core/Step.h"
#include "net/NetworkConnection.h"

namespace Kd521 {

class GameConnectionBase : public Object {
public:
    // Given this call and the answer; none when all tries have failed.
    using RequestResult = std::function<void(const Ref<GameConnectionBase>&, GameResponseParam)>;
    enum class GameConnectionStep { NOP, IDLING, CONNECTING, COMPLETE, FAILED };
    static constexpr std::int32_t RETRY_COUNT_MAX = 5;

    GameConnectionBase(GameRequestCode::ID requestCode, JsonConverter requestParam,
                       const FacebookInfoParam& fbInfo, RequestResult resultCallback);

    void Send();   // does nothing while the call is on its way
    void Retry();  // after a failure

    GameRequestCode::ID requestCode() const { return requestCode_; }
    const JsonConverter& requestParam() const { return requestParam_; }
    bool isConnecting() const { return step_.IsStep(GameConnectionStep::CONNECTING); }
    bool isCompleted() const { return step_.IsStep(GameConnectionStep::COMPLETE); }
    bool isFailed() const { return step_.IsStep(GameConnectionStep::FAILED); }
    std::int32_t retryCount() const { return retryCount_; }  // automatic retries

    // What is posted, and what comes back.
    HttpConnection::Fields Form() const { return NetworkConnection::Seal(sendData_); }
    GameResponseParam Decode(const std::string& body) const;

private:
    void Resend();
    void OnAnswer(const HttpAnswer& answer);
    void OnFailure(bool isTimeUp);

    GameRequestCode::ID requestCode_;
    JsonConverter requestParam_;
    GameRequestParam sendData_;
    RequestResult resultCallback_;
    std::string responseKey_;
    Step<GameConnectionStep> step_;
    std::int32_t retryCount_ = 0;
};

}  // namespace Kd521
