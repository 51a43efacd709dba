// Tells a service for marketing what players do. The tokens name the events there.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "core/Names.h"

namespace Kd521 {

struct AttributionEvent {
    std::string eventToken;
    std::optional<std::pair<double, std::string>> revenue = {};  // amount and currency
    std::vector<std::pair<std::string, std::string>> parameters = {};
    std::string transactionID = {};
    bool isReceiptSet = false;
};

class AttributionUtility {
public:
    using Parameters = std::vector<std::pair<std::string, std::string>>;

    static void TrackEvent(std::string_view eventToken) { Track({.eventToken = std::string(eventToken)}); }
    static void TrackEventWithRevenue(std::string_view eventToken, double amount, std::string_view currency) {
        Track({.eventToken = std::string(eventToken), .revenue = {{amount, std::string(currency)}}});
    }
    static void TrackEventWithParameter(std::string_view eventToken, Parameters parameters) {
        Track({.eventToken = std::string(eventToken), .parameters = std::move(parameters)});
    }

    // Each event gets an id of its own.
    static void Track(AttributionEvent event);
};

class AttributionFreePlayStartEventTracker {
public:
    static constexpr std::string_view TOKEN = "fp5t4r";
    static void Track() { AttributionUtility::TrackEvent(TOKEN); }
};

class AttributionStageStartEventTracker {
public:
    static constexpr std::string_view TOKEN = "st6g3s";
    static void Track() { AttributionUtility::TrackEvent(TOKEN); }
};

class AttributionPurchaseBundleEventTracker {
public:
    static constexpr std::string_view TOKEN = "pu7b2d";
    static constexpr std::string_view Currency = "USD";

    // Of any product record that knows its price.
    static void Track(const auto& product) {
        AttributionUtility::TrackEventWithRevenue(TOKEN, static_cast<double>(product.priceUSD()), Currency);
    }
};

}  // namespace Kd521
