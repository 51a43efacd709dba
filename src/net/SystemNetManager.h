// Runs HTTP exchanges one at a time, in the order in which they were asked for. A failed one holds up the
// others until its owner retries or removes it.
#pragma once

#include <deque>

#include "core/SingletonSceneObject.h"
#include "core/Step.h"
#include "net/HttpConnection.h"

namespace Kd521 {

class SystemNetManager : public SingletonSceneObject<SystemNetManager> {
public:
    using OnFinishDelegate = HttpConnection::OnFinishDelegate;
    enum class ConnectionStep { NOP, IDLING, CONNECTING, COMPLETE, FAILED };

    static void Request(std::string url, HttpConnection::Fields data, OnFinishDelegate successCallback,
                        OnFinishDelegate failedCallback);

    // Whether an exchange is on its way, was answered in this frame, or has failed.
    static bool HasCurrentConnection();
    // Both act on a failed exchange only, and tell whether there was one.
    static bool RetryFailedConnection();
    static bool RemoveFailedConnection();

protected:
    void OnInitialize() override { step_.set_step(ConnectionStep::IDLING); }
    void OnFinalize() override;
    void FrameUpdate() override;

private:
    void StartNext();
    OnFinishDelegate Completed(OnFinishDelegate callback);
    static Ref<HttpConnection> FailedConnection();

    std::deque<Ref<HttpConnection>> connectionQueue_;
    Ref<HttpConnection> currentConnection_;
    Step<ConnectionStep> step_;
};

}  // namespace Kd521
