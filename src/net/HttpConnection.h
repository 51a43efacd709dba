// One exchange with a web server that can be tried again: a posted form, or a GET when there are no fields.
#pragma once

#include "core/Names.h"
#include "engine/SceneObject.h"
#include "engine/device/Http.h"

namespace Kd521 {

class HttpConnection : public Object {
public:
    using Fields = std::vector<std::pair<std::string, std::string>>;
    // Given the answer, or null after a time-out.
    using OnFinishDelegate = std::function<void(const HttpAnswer*)>;
    enum class ConnectionState { STATE_NONE, STATE_ON_CONNECTION, STATE_COMPLETE, STATE_ERROR };

    // Seconds of real time after which a silent server counts as one that is not there.
    static constexpr double LONGEST_WAIT = 90;

    // The routines of the exchange run on the owner.
    HttpConnection(Ref<Component> owner, std::string url, Fields data = {});
    ~HttpConnection() override;

    void SendRequest();
    void Retry();    // after a failure only
    void Dispose();  // ends an exchange without an answer
    void Destroy();  // the same, and nobody is told

    void AddHeader(std::string name, std::string value) {
        headers_.emplace_back(std::move(name), std::move(value));
    }

    // In seconds of game time; 0 and less mean none.
    float Timeout() const { return timeout_; }
    void SetTimeout(float seconds) { timeout_ = seconds; }
    void SetOnSuccess(OnFinishDelegate handler) { onSuccess_ = std::move(handler); }
    void SetOnFail(OnFinishDelegate handler) { onFail_ = std::move(handler); }

    ConnectionState state() const { return state_; }
    bool isError() const { return state_ == ConnectionState::STATE_ERROR; }
    std::string resultText() const { return answer_ ? answer_->body : std::string(); }
    std::string resultError() const { return answer_ ? answer_->error : std::string(); }
    std::int32_t retryCount() const { return retryCount_; }

protected:
    // Each attempt begins with a new form.
    virtual void InitForm();
    virtual void OnSuccessFunc();
    virtual void OnErrorFunc();

    void AddData(std::string name, std::string value) { form_.AddText(std::move(name), std::move(value)); }
    void AddBinaryData(std::string name, std::string bytes, std::string fileName = {},
                       std::string mimeType = "application/octet-stream") {
        form_.AddFile(std::move(name), std::move(bytes), std::move(fileName), std::move(mimeType));
    }

private:
    Routine Exchange();

    Ref<Component> owner_;
    std::string url_;
    Fields data_;
    Fields headers_;
    HttpForm form_;
    float timeout_ = -1;
    OnFinishDelegate onSuccess_;
    OnFinishDelegate onFail_;
    ConnectionState state_ = ConnectionState::STATE_NONE;
    std::optional<HttpAnswer> answer_;
    Http& http_;
    std::int64_t exchange_ = 0;  // the one on its way; 0 for none
    bool isDisposed_ = false;
    bool isStarted_ = false;
    std::int32_t retryCount_ = 0;
};

}  // namespace Kd521
