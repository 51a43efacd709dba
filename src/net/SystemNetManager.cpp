/*
 * Keeps HTTP exchanges in a queue and runs them singly, with step_ deciding when the next may
 * start. Request starts one at once if the manager is idle. After a success FrameUpdate moves the
 * queue on; after a failure it stands still until a retry succeeds or the failed exchange is
 * removed.
 */
#include "net/SystemNetManager.h"

namespace Kd521 {

void SystemNetManager::Request(std::string url, HttpConnection::Fields data, OnFinishDelegate successCallback,
                               OnFinishDelegate failedCallback) {
    SystemNetManager& manager = *instance();
    const Ref connection = NewObject<HttpConnection>(instance(), std::move(url), std::move(data));
    connection->SetOnSuccess(manager.Completed(std::move(successCallback)));
    connection->SetOnFail(manager.Completed(std::move(failedCallback)));
    manager.connectionQueue_.push_back(connection);
    if (manager.step_.IsStep(ConnectionStep::IDLING)) manager.StartNext();
}

// The manager learns of an end before whoever asked for the exchange, who may retry it at once.
SystemNetManager::OnFinishDelegate SystemNetManager::Completed(OnFinishDelegate callback) {
    return [this, callback = std::move(callback)](const HttpAnswer* answer) {
        // No answer at all counts as a failure, just like an answer that carries an error text.
        const bool isSuccess = answer && answer->error.empty();
        // Must come before the callback: a retry made there sets CONNECTING, which FAILED would
        // otherwise overwrite.
        step_.set_step(isSuccess ? ConnectionStep::COMPLETE : ConnectionStep::FAILED);
        if (callback) callback(answer);
    };
}

void SystemNetManager::FrameUpdate() {
    if (!step_.IsStep(ConnectionStep::COMPLETE)) return;
    currentConnection_ = nullptr;
    StartNext();
}

// A finished connection has to be cleared before this runs, because an empty queue leaves
// currentConnection_ untouched and HasCurrentConnection would go on returning true.
void SystemNetManager::StartNext() {
    if (connectionQueue_.empty()) {
        step_.set_step(ConnectionStep::IDLING);
        return;
    }
    currentConnection_ = connectionQueue_.front();
    connectionQueue_.pop_front();
    step_.set_step(ConnectionStep::CONNECTING);
    currentConnection_->SendRequest();
}

void SystemNetManager::OnFinalize() {
    connectionQueue_.clear();
    if (currentConnection_) currentConnection_->Destroy();
    currentConnection_ = nullptr;
}

Ref<HttpConnection> SystemNetManager::FailedConnection() {
    if (!instance()) return nullptr;
    const auto& current = instance()->currentConnection_;
    return current && current->isError() ? current : nullptr;
}

bool SystemNetManager::HasCurrentConnection() {
    return instance() && instance()->currentConnection_;
}

bool SystemNetManager::RetryFailedConnection() {
    const auto failed = FailedConnection();
    if (!failed) return false;
    // Set before Retry, so that an end reported during that call is not overwritten with
    // CONNECTING.
    instance()->step_.set_step(ConnectionStep::CONNECTING);
    failed->Retry();
    return true;
}

bool SystemNetManager::RemoveFailedConnection() {
    const auto failed = FailedConnection();
    if (!failed) return false;
    failed->Destroy();
    instance()->currentConnection_ = nullptr;
    instance()->StartNext();
    return true;
}

}  // namespace Kd521
