// The social network, as the phone's library offers it. Every question is answered once, on a later frame.
#pragma once

#include <cstdint>
#include <filesystem>
#include <functional>
#include <map>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "engine/Clock.h"
#include "engine/art/Picture.h"
#include "engine/device/ServiceDesk.h"
#include "engine/device/Storage.h"

namespace engine {

class SocialNetwork {
public:
    using Form = std::vector<std::pair<std::string, std::string>>;
    using Permissions = std::vector<std::string>;

    struct AccessToken {
        std::string text;
        std::string userID;
        std::int64_t expiration = 0;   // UTC ticks
        Permissions permissions = {};  // that the player has given
    };

    // Asks friends to join, or sends them something.
    struct AppRequest {
        std::string message;
        std::vector<std::string> to = {};  // ids; the player chooses when there are none
        std::string data = {};
        std::string title = {};
    };

    struct FeedPost {
        std::string toID = {};
        std::string link = {};
        std::string linkName = {};
        std::string linkCaption = {};
        std::string linkDescription = {};
        std::string picture = {};
        std::string mediaSource = {};
    };

    struct DialogAnswer {
        std::string text = {};  // JSON, whose "response" tells the details
        std::string error = {};
        bool isCancelled = false;
    };
    using OnDialog = std::function<void(const DialogAnswer&)>;

    virtual ~SocialNetwork() = default;

    virtual std::string appID() const = 0;
    virtual std::string clientToken() const = 0;
    virtual bool isInitialized() const = 0;
    virtual bool isLoggedIn() const = 0;
    virtual std::optional<AccessToken> accessToken() const = 0;

    virtual void Initialize(std::function<void()> done) = 0;
    // The network's own dialogs. The answer is the id of whoever has logged in, or empty.
    virtual void LogInWithReadPermissions(const Permissions& permissions,
                                          std::function<void(std::string userID)> done) = 0;
    virtual void LogInWithPublishPermissions(const Permissions& permissions,
                                             std::function<void(std::string userID)> done) = 0;
    virtual void LogOut() = 0;
    virtual void ActivateApp() = 0;
    virtual void GetAppLink(std::function<void()> done) = 0;

    // A request to the network's graph, such as GET "/me?fields=id,name"; the answer is JSON.
    virtual void Ask(const std::string& method, const std::string& query, const Form& form,
                     std::function<void(std::string answer)> done) = 0;
    // A player's face; none when there is no such picture.
    virtual void GetPicture(const std::string& address, std::function<void(std::optional<Bitmap>)> done) = 0;

    virtual void SendAppRequest(const AppRequest& request, OnDialog done) = 0;
    virtual void ShareFeed(const FeedPost& post, OnDialog done) = 0;
    virtual void Pay(const std::string& product, const std::string& requestID, OnDialog done) = 0;

    virtual void LogEvent(const std::string& name, std::optional<double> value, const Form& parameters) = 0;
};

// A small network on this device: one player, and the people of a text file, some of whom play as well.
//
// A script answers "socialstart" with Ready or Failed, "sociallogin" with LoggedIn, Refused or FriendsHidden,
// "social", which stands for the other dialogs, with Sent, Cancelled or Failed, and "graph" with Found,
// Failed, or Answer and the JSON itself.
class LocalSocialNetwork : public SocialNetwork {
public:
    struct Settings {
        std::string appID = "local-app";
        std::string clientToken = "local-client";
        // A list of { id, first, last, plays }, and of { id, faces } from that id on.
        std::filesystem::path people = {};
    };

    LocalSocialNetwork(ServiceDesk& desk, Storage& storage, const Clock& clock, Settings settings);

    std::string appID() const override { return settings_.appID; }
    std::string clientToken() const override { return settings_.clientToken; }
    bool isInitialized() const override { return isInitialized_; }
    bool isLoggedIn() const override { return isInitialized_ && token_; }
    std::optional<AccessToken> accessToken() const override { return isInitialized_ ? token_ : std::nullopt; }

    void Initialize(std::function<void()> done) override;
    void LogInWithReadPermissions(const Permissions& permissions,
                                  std::function<void(std::string)> done) override;
    void LogInWithPublishPermissions(const Permissions& permissions,
                                     std::function<void(std::string)> done) override;
    void LogOut() override;
    void ActivateApp() override {}
    void GetAppLink(std::function<void()> done) override { desk_.Later(std::move(done)); }
    void Ask(const std::string& method, const std::string& query, const Form& form,
             std::function<void(std::string)> done) override;
    void GetPicture(const std::string& address, std::function<void(std::optional<Bitmap>)> done) override;
    void SendAppRequest(const AppRequest& request, OnDialog done) override;
    void ShareFeed(const FeedPost& post, OnDialog done) override;
    void Pay(const std::string& product, const std::string& requestID, OnDialog done) override;
    void LogEvent(const std::string& name, std::optional<double> value, const Form& parameters) override;

    const std::vector<std::string>& events() const { return events_; }  // their names

private:
    struct Person {
        std::string id;
        std::string first;
        std::string last;
        bool plays = false;
    };

    void LogIn(bool showsFriends);
    std::string OwnName() const;
    std::string AnswerOf(const std::string& method, const std::string& query) const;
    std::string Record(const Person& person, const std::string& fields) const;
    std::string Records(bool play, const std::string& query) const;
    void TellWhenDrawn(std::shared_ptr<const Picture> face, Drawing drawing,
                       std::function<void(std::optional<Bitmap>)> done);
    void OpenDialog(std::string text, const std::string& response, const OnDialog& done);

    ServiceDesk& desk_;
    Storage& storage_;
    const Clock& clock_;
    Settings settings_;
    std::vector<Person> people_;
    std::map<std::string, std::string> faces_;  // emoji by id; other people get one that depends on their id
    std::vector<std::string> events_;
    std::optional<AccessToken> token_;
    bool showsFriends_ = false;
    bool isInitialized_ = false;
};

}  // namespace engine
