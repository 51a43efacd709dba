// Tells a marketing service what players do.
#pragma once

#include <optional>
#include <string>
#include <utility>
#include <vector>

namespace engine {

struct AttributionEvent {
    std::string token;                                           // names the event there
    std::optional<std::pair<double, std::string>> revenue = {};  // amount and currency
    std::vector<std::pair<std::string, std::string>> parameters = {};
    std::string transactionID = {};
    bool isReceiptSet = false;
};

class Attribution {
public:
    virtual ~Attribution() = default;
    virtual void Track(const AttributionEvent& event) = 0;
};

// Tells nobody, and remembers the events.
class LocalAttribution : public Attribution {
public:
    void Track(const AttributionEvent& event) override { events_.push_back(event); }

    const std::vector<AttributionEvent>& events() const { return events_; }

private:
    std::vector<AttributionEvent> events_;
};

}  // namespace engine
