// Exchanges over the network.
#pragma once

#include <map>
#include <memory>

#include "engine/device/Http.h"

namespace engine {

// Certificates are checked, and plain HTTP goes to this machine only, redirected or not.
class CurlHttp : public Http {
public:
    // One by one, exchanges reach the server in the order in which they began.
    explicit CurlHttp(const Clock& clock, bool isOneByOne = false);
    ~CurlHttp() override;

    void WaitForAnswers(std::chrono::milliseconds patience) override;
    void TransferUntil(std::chrono::steady_clock::time_point end) override;

protected:
    void Start(std::int64_t exchange, const HttpRequest& request) override;
    void Stop(std::int64_t exchange) override;
    void Transfer() override;

private:
    struct Line;  // one exchange

    void Begin();  // those that wait for their turn

    const bool isOneByOne_;
    void* multi_;
    std::map<std::int64_t, std::unique_ptr<Line>> lines_;
};

}  // namespace engine
