#include "engine/device/SocialNetwork.h"

#include <ranges>

#include "engine/Random.h"
#include "engine/TextTree.h"

namespace engine {
namespace {

constexpr std::string_view LOGIN = "sociallogin";  // the storage entry that says who is logged in
constexpr std::int64_t TOKEN_TICKS = 60LL * 86'400 * Clock::TICKS_PER_SECOND;

// The value of a query's parameter, empty when it has none.
std::string Parameter(const std::string& query, std::string_view name) {
    const auto mark = query.find('?');
    if (mark == std::string::npos) return {};
    for (const auto part : std::views::split(std::string_view(query).substr(mark + 1), '&')) {
        const std::string_view field(part);
        if (field.starts_with(name) && field.substr(name.size()).starts_with('=')) {
            return std::string(field.substr(name.size() + 1));
        }
    }
    return {};
}

// A face for everybody: squares in a colour of their own, the same on both sides.
Bitmap DrawFace(const std::string& id, std::int32_t size) {
    Random random(static_cast<std::int32_t>(std::hash<std::string>()(id)));
    const std::uint32_t color = 0xFF404040u + (random.Next() & 0x7F7F7Fu);
    std::array<std::array<bool, 3>, 5> filled{};
    for (auto& row : filled) {
        for (bool& square : row) square = random.Range(0, 2) == 1;
    }
    Bitmap face(size, size);
    for (std::int32_t i = 0; i < size * size; ++i) {
        const std::int32_t column = i % size * 5 / size;
        const std::int32_t row = i / size * 5 / size;
        const bool isFilled =
            filled[static_cast<std::size_t>(row)][static_cast<std::size_t>(std::min(column, 4 - column))];
        face.pixels()[static_cast<std::size_t>(i)] = isFilled ? color : 0xFFF0EAD8;
    }
    return face;
}

}  // namespace

LocalSocialNetwork::LocalSocialNetwork(ServiceDesk& desk, Storage& storage, const Clock& clock,
                                       Settings settings)
    : desk_(desk), storage_(storage), clock_(clock), settings_(std::move(settings)) {
    desk_.Open("socialstart", {"Ready", "Failed"});
    desk_.Open(std::string(LOGIN), {"LoggedIn", "Refused"});
    desk_.Open("social", {"Sent", "Cancelled", "Failed"});
    desk_.Open("graph", {"Found", "Failed", "Answer"});
    if (std::filesystem::exists(settings_.people)) {
        for (const TextNode& person : ReadTextTree(settings_.people, settings_.people.string()).items) {
            const auto text = [&](const char* key) { return person.Find(key) ? person.Find(key)->text : ""; };
            people_.push_back({text("id"), text("first"), text("last"), text("plays") == "true"});
        }
    }
}

// ---- The player

void LocalSocialNetwork::Initialize(std::function<void()> done) {
    desk_.Later([this, done] {
        isInitialized_ = desk_.Next("socialstart") == "Ready";
        if (storage_.Read(LOGIN).value_or("") != "") LogIn();
        Tell(done);
    });
}

// The token stays the same: a server that cannot ask this network knows its players by nothing else.
void LocalSocialNetwork::LogIn() {
    token_ = {KeptId(storage_, "socialtoken"), KeptId(storage_, "socialuser"),
              clock_.utcTicks() + TOKEN_TICKS};
}

void LocalSocialNetwork::LogInWithReadPermissions(const Permissions& permissions,
                                                  std::function<void(std::string)> done) {
    const std::string text =
        fmt::format("Log in to the social network? The game asks for: {}", fmt::join(permissions, ", "));
    desk_.Ask({std::string(LOGIN), text, {"LoggedIn", "Refused"}}, [this, done](const std::string& answer) {
        const bool isAccepted = answer == "LoggedIn";
        if (isAccepted) {
            LogIn();
            storage_.Write(LOGIN, "yes");
        }
        Tell(done, isAccepted ? token_->userID : "");
    });
}

void LocalSocialNetwork::LogInWithPublishPermissions(const Permissions& permissions,
                                                     std::function<void(std::string)> done) {
    LogInWithReadPermissions(permissions, std::move(done));
}

void LocalSocialNetwork::LogOut() {
    token_.reset();
    storage_.Remove(LOGIN);
}

void LocalSocialNetwork::LogEvent(const std::string& name, std::optional<double>, const Form&) {
    events_.push_back(name);
}

// ---- The graph

void LocalSocialNetwork::Ask(const std::string& method, const std::string& query, const Form&,
                             std::function<void(std::string)> done) {
    desk_.Later([this, method, query, done] {
        constexpr std::string_view GIVEN = "Answer ";
        const std::string answer = desk_.Next("graph");
        if (answer.starts_with(GIVEN)) return Tell(done, answer.substr(GIVEN.size()));
        Tell(done, answer == "Found" ? AnswerOf(method, query)
                                     : R"({"error":{"message":"An error on demand","code":1}})");
    });
}

std::string LocalSocialNetwork::AnswerOf(const std::string& method, const std::string& query) const {
    const std::string path = query.substr(0, query.find('?'));
    if (method == "DELETE") return R"({"success":true})";
    if (path == "/me" && token_)
        return Record({token_->userID, "Local", "Player"}, Parameter(query, "fields"));
    if (path == "/me/friends") return Records(true, query);
    if (path == "/me/invitable_friends") return Records(false, query);
    if (path == "/me/apprequests") return R"({"data":[]})";
    if (path == "/" + settings_.appID) {
        return fmt::format(R"({{"id":{},"namespace":"local","link":"https://example.com/game"}})",
                           JsonString(settings_.appID));
    }
    return R"({"error":{"message":"No such path","code":803}})";
}

std::string LocalSocialNetwork::Records(bool play, const std::string& query) const {
    const std::string excluded = Parameter(query, "excluded_ids");
    std::vector<std::string> records;
    for (const Person& person : people_) {
        if (person.plays != play || excluded.contains("'" + person.id + "'")) continue;
        records.push_back(Record(person, Parameter(query, "fields")));
    }
    return fmt::format(R"({{"data":[{}],"summary":{{"total_count":{}}}}})", fmt::join(records, ","),
                       records.size());
}

std::string LocalSocialNetwork::Record(const Person& person, const std::string& fields) const {
    std::vector<std::string> record;
    for (const auto part : std::views::split(fields, ',')) {
        const std::string name(std::string_view(part).substr(0, std::string_view(part).find('.')));
        std::string value;
        if (name == "id") value = JsonString(person.id);
        if (name == "name") value = JsonString(person.first + " " + person.last);
        if (name == "first_name") value = JsonString(person.first);
        if (name == "last_name") value = JsonString(person.last);
        if (name == "token_for_business") value = JsonString("business-" + person.id);
        if (name == "currency") {
            value =
                R"({"currency_offset":100,"usd_exchange":1.0,"usd_exchange_inverse":1.0,"user_currency":"USD"})";
        }
        if (name == "picture") {
            value = fmt::format(
                R"({{"data":{{"is_silhouette":false,"url":"https://example.com/{}/picture"}}}})", person.id);
        }
        if (!value.empty()) record.push_back(JsonString(name) + ":" + value);
    }
    return fmt::format("{{{}}}", fmt::join(record, ","));
}

void LocalSocialNetwork::GetPicture(const std::string& address,
                                    std::function<void(std::optional<Bitmap>)> done) {
    const std::string path = address.substr(0, address.find('?'));
    const auto end = path.rfind("/picture");
    const auto start = end == std::string::npos || end == 0 ? std::string::npos : path.rfind('/', end - 1);
    std::optional<Bitmap> face;
    if (start != std::string::npos && start + 1 < end) {
        const int width = std::atoi(Parameter(address, "width").c_str());
        face =
            DrawFace(path.substr(start + 1, end - start - 1), std::clamp(width == 0 ? 100 : width, 10, 1000));
    }
    desk_.Later([face, done] { Tell(done, face); });
}

// ---- Dialogs

void LocalSocialNetwork::OpenDialog(std::string text, const std::string& response, const OnDialog& done) {
    desk_.Ask({"social", std::move(text), {"Sent", "Cancelled", "Failed"}}, [response, done](
                                                                                const std::string& answer) {
        if (answer == "Sent") return Tell(done, DialogAnswer{R"({"response":)" + response + "}"});
        if (answer == "Cancelled") {
            return Tell(done,
                        DialogAnswer{R"({"response":{"cancelled":true,"error_code":"1383010"}})", {}, true});
        }
        const std::string error = "An error on demand";
        Tell(done,
             DialogAnswer{fmt::format(R"({{"response":{{"error_code":"1","error_message":"{}"}}}})", error),
                          error});
    });
}

void LocalSocialNetwork::SendAppRequest(const AppRequest& request, OnDialog done) {
    std::vector<std::string> to;
    for (const std::string& id : request.to) to.push_back(JsonString(id));
    if (to.empty() && !people_.empty()) to.push_back(JsonString(people_.back().id));
    OpenDialog(request.title + "\n" + request.message,
               fmt::format(R"({{"request":"{}","to":[{}]}})", RandomId(), fmt::join(to, ",")),
               std::move(done));
}

void LocalSocialNetwork::ShareFeed(const FeedPost& post, OnDialog done) {
    OpenDialog(post.linkName + "\n" + post.linkDescription, fmt::format(R"({{"post_id":"{}"}})", RandomId()),
               std::move(done));
}

void LocalSocialNetwork::Pay(const std::string& product, const std::string& requestID, OnDialog done) {
    const std::string response = fmt::format(
        R"({{"payment_id":{},"quantity":"1","status":"completed","currency":"USD","request_id":{}}})",
        clock_.utcTicks(), JsonString(requestID));
    OpenDialog("Buy " + product + "? This is a game: no money is paid.", response, std::move(done));
}

}  // namespace engine
