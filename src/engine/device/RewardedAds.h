// Advertisements that are rewarded when they have been watched to the end. The game has several placements
// for them, each with an advertisement of its own in store.
#pragma once

#include <functional>
#include <map>
#include <string>

#include "engine/Enum.h"
#include "engine/device/ServiceDesk.h"

namespace engine {

class RewardedAds {
public:
    MEMBER_ENUM(State, Ready, NotAvailable, Disabled, Waiting, NoFill)
    MEMBER_ENUM(Result, Failed, Skipped, Finished)

    struct Listener {
        std::function<void(const std::string& placement)> onReady = {};
        std::function<void(const std::string& placement)> onStarted = {};
        std::function<void(const std::string& text)> onError = {};
        std::function<void(const std::string& placement, Result)> onEnded = {};
    };

    virtual ~RewardedAds() = default;

    virtual bool isSupported() const = 0;
    virtual bool isInitialized() const = 0;
    // What the service must know before it starts, such as "mode" = "none" in the category "privacy".
    virtual void SetMetaData(const std::string& category, const std::string& key,
                             const std::string& value) = 0;
    virtual void SetListener(Listener listener) = 0;
    virtual void Initialize(const std::string& gameID, bool testMode) = 0;

    virtual State StateOf(const std::string& placement) = 0;
    bool IsReady(const std::string& placement) { return StateOf(placement) == State::Ready; }
    // Ends in one call of onEnded or onError.
    virtual void Show(const std::string& placement) = 0;
};

// Has an advertisement for every placement that anybody asks for. A script answers "ads" with a Result, or
// with a State that then holds for all placements until it says Ready.
class LocalRewardedAds : public RewardedAds {
public:
    explicit LocalRewardedAds(ServiceDesk& desk);

    bool isSupported() const override { return true; }
    bool isInitialized() const override { return isInitialized_; }
    void SetMetaData(const std::string&, const std::string&, const std::string&) override {}
    void SetListener(Listener listener) override { listener_ = std::move(listener); }
    void Initialize(const std::string& gameID, bool testMode) override;
    State StateOf(const std::string& placement) override;
    void Show(const std::string& placement) override;

private:
    void Load(const std::string& placement);

    ServiceDesk& desk_;
    Listener listener_;
    bool isInitialized_ = false;
    State service_ = State::Ready;
    std::map<std::string, State> placements_;
};

}  // namespace engine
