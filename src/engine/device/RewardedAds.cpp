/*
 * Plays advertisements without a network. Two states decide together: each placement has its own,
 * and service_, set by a script, overrules them all while it is not Ready. A placement goes from
 * Ready to Waiting when shown, and Load brings it back one Poll later.
 */
#include "engine/device/RewardedAds.h"

namespace engine {

LocalRewardedAds::LocalRewardedAds(ServiceDesk& desk) : desk_(desk) {
    desk_.Open("ads", {"Finished", "Skipped", "Failed"}, [this](const std::string& answer) {
        const auto state = EnumFromName<State>(answer);
        // Refusing an answer here lets the desk try it as a Result for the next Show.
        if (!state) return false;
        service_ = *state;
        for (const auto& [placement, _] : placements_) {
            if (isInitialized_ && *state == State::Ready) Load(placement);
        }
        return true;
    });
}

void LocalRewardedAds::Initialize(const std::string&, bool) {
    desk_.Later([this] {
        isInitialized_ = true;
        for (const auto& [placement, _] : placements_) Load(placement);
    });
}

// The next advertisement is there one Poll later.
void LocalRewardedAds::Load(const std::string& placement) {
    placements_[placement] = State::Waiting;
    desk_.Later([this, placement] {
        placements_[placement] = State::Ready;
        if (service_ == State::Ready) Tell(listener_.onReady, placement);
    });
}

RewardedAds::State LocalRewardedAds::StateOf(const std::string& placement) {
    // Asking is what registers a placement, so that Initialize can load it later. One first asked
    // for after that is Ready at once, without onReady.
    const auto found =
        placements_.try_emplace(placement, isInitialized_ ? State::Ready : State::NotAvailable).first;
    return service_ == State::Ready ? found->second : service_;
}

void LocalRewardedAds::Show(const std::string& placement) {
    if (!IsReady(placement)) {
        return desk_.Later(
            [this, placement] { Tell(listener_.onError, "no advertisement is ready for " + placement); });
    }
    // A second Show before the end now gets onError.
    placements_[placement] = State::Waiting;
    // Queued before the question, so onStarted comes before onEnded even when both run in one
    // Poll.
    desk_.Later([this, placement] { Tell(listener_.onStarted, placement); });
    desk_.Ask({"ads", "", {"Finished", "Skipped", "Failed"}}, [this, placement](const std::string& answer) {
        Load(placement);
        Tell(listener_.onEnded, placement, EnumFromName<Result>(answer).value_or(Result::Failed));
    });
}

}  // namespace engine
