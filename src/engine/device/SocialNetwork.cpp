#include "engine/device/SocialNetwork.h"

#include "engine/Task.h"

namespace engine {
namespace {

Task<void> OnALaterFrame(std::function<void()> done) {
    co_await NextFrame();
    done();
}

}  // namespace

void LocalSocialNetwork::Initialize(std::function<void()> done) {
    OnALaterFrame([this, done] {
        isInitialized_ = canInitialize;
        done();
    });
}

void LocalSocialNetwork::LogInWithReadPermissions(const Permissions&, std::function<void(std::string)> done) {
    OnALaterFrame([this, done] {
        isLoggedIn_ = canLogIn;
        done(canLogIn ? player.userID : "");
    });
}

void LocalSocialNetwork::LogInWithPublishPermissions(const Permissions& permissions, std::function<void(std::string)> done) {
    LogInWithReadPermissions(permissions, std::move(done));
}

void LocalSocialNetwork::GetAppLink(std::function<void()> done) { OnALaterFrame(std::move(done)); }

void LocalSocialNetwork::Ask(const std::string& method, const std::string& query, const Form&,
                             std::function<void(std::string)> done) {
    asked.push_back(method + " " + query);
    const auto answer = answers.find(query);
    OnALaterFrame([done, text = answer == answers.end() ? "{}" : answer->second] { done(text); });
}

}  // namespace engine
