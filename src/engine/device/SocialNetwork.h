// The social network, as the phone's library offers it. Every question is answered once, on a later frame.
#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <optional>
#include <string>
#include <utility>
#include <vector>

namespace engine {

class SocialNetwork {
public:
    using Form = std::vector<std::pair<std::string, std::string>>;
    using Permissions = std::vector<std::string>;

    struct AccessToken {
        std::string text;
        std::string userID;
        std::int64_t expiration = 0;  // UTC ticks
    };

    virtual ~SocialNetwork() = default;

    virtual std::string appID() const = 0;
    virtual bool isInitialized() const = 0;
    virtual bool isLoggedIn() const = 0;
    virtual std::optional<AccessToken> accessToken() const = 0;

    virtual void Initialize(std::function<void()> done) = 0;
    // The network's own dialogs. The answer is the id of whoever has logged in, or empty.
    virtual void LogInWithReadPermissions(const Permissions& permissions, std::function<void(std::string userID)> done) = 0;
    virtual void LogInWithPublishPermissions(const Permissions& permissions, std::function<void(std::string userID)> done) = 0;
    virtual void LogOut() = 0;
    virtual void ActivateApp() = 0;
    virtual void GetAppLink(std::function<void()> done) = 0;

    // A request to the network's graph, such as GET "/me?fields=id,name"; the answer is JSON.
    virtual void Ask(const std::string& method, const std::string& query, const Form& form,
                     std::function<void(std::string answer)> done) = 0;
};

// One player's network on this device alone. What it answers can be changed at any time.
class LocalSocialNetwork : public SocialNetwork {
public:
    bool canInitialize = true;
    bool canLogIn = true;
    AccessToken player{"local-token", "local-player", 0};
    std::map<std::string, std::string> answers;  // by query; an empty object for all others
    std::vector<std::string> asked;              // "GET /me?fields=id,name"

    std::string appID() const override { return "local-app"; }
    bool isInitialized() const override { return isInitialized_; }
    bool isLoggedIn() const override { return isLoggedIn_; }
    std::optional<AccessToken> accessToken() const override { return isLoggedIn_ ? std::optional(player) : std::nullopt; }

    void Initialize(std::function<void()> done) override;
    void LogInWithReadPermissions(const Permissions& permissions, std::function<void(std::string)> done) override;
    void LogInWithPublishPermissions(const Permissions& permissions, std::function<void(std::string)> done) override;
    void LogOut() override { isLoggedIn_ = false; }
    void ActivateApp() override { asked.push_back("activate"); }
    void GetAppLink(std::function<void()> done) override;
    void Ask(const std::string& method, const std::string& query, const Form& form,
             std::function<void(std::string)> done) override;

private:
    bool isInitialized_ = false;
    bool isLoggedIn_ = false;
};

}  // namespace engine
