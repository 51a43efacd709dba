// Not used by the game so far. Tells a service for marketing what players do. The tokens name the events
// there.
#pragma once

#include "core/Names.h"
#include "engine/device/Attribution.h"

namespace Kd521 {

class AttributionUtility {
public:
    using Parameters = std::vector<std::pair<std::string, std::string>>;

    static void TrackEvent(std::string_view eventToken) { Track({.token = std::string(eventToken)}); }
    static void TrackEventWithRevenue(std::string_view eventToken, double amount, std::string_view currency) {
        Track({.token = std::string(eventToken), .revenue = {{amount, std::string(currency)}}});
    }
    static void TrackEventWithParameter(std::string_view eventToken, Parameters parameters) {
        Track({.token = std::string(eventToken), .parameters = std::move(parameters)});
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

    // For any record of a product that has a price.
    static void Track(const auto& product) {
        AttributionUtility::TrackEventWithRevenue(TOKEN, static_cast<double>(product.priceUSD()), Currency);
    }
};

}  // namespace Kd521
