/*
 * Plays a social network on this device, answering logins, graph requests, dialogs and pictures
 * with JSON and bitmaps made up here from a text file of people. Answers pass through the desk, so
 * a callback runs from Poll and not inside the call that asked; several of them hold `this`, and
 * the network has to live until they have run. A login exists twice: as token_ for this run, and
 * as a storage entry from which Initialize takes it up again. The picture address in a Record
 * leads back to GetPicture, which paints a face from the id in it.
 */
#include "engine/device/SocialNetwork.h"

#include <ranges>

#include "engine/Random.h"
#include "engine/TextTree.h"
#include "engine/art/Cairo.h"
#include "engine/art/Paragraph.h"
#include "engine/ui/Screen.h"

namespace engine {
namespace {

constexpr std::string_view LOGIN = "sociallogin";  // the storage entry of a player who is logged in
constexpr std::string_view NAME = "socialname";    // by which the others know the player
// What the entry of the login holds when the game may not know the player's friends.
constexpr std::string_view FRIENDS_HIDDEN = "FriendsHidden";
// Sixty days, which is 5,184,000 seconds, in ticks. The LL makes the product 64 bits wide from its
// first factor on.
constexpr std::int64_t TOKEN_TICKS = 60LL * 86'400 * Clock::TICKS_PER_SECOND;

// The value of a query's parameter, empty when it has none.
std::string Parameter(const std::string& query, std::string_view name) {
    const auto mark = query.find('?');
    if (mark == std::string::npos) return {};
    for (const auto part : std::views::split(std::string_view(query).substr(mark + 1), '&')) {
        const std::string_view field(part);
        // The '=' has to follow at once, so that "fields" does not match "fieldset=1". From
        // "/me?fields=id,name&limit=5" it takes "id,name"; the first match wins, and the value is
        // returned as written, without percent-decoding.
        if (field.starts_with(name) && field.substr(name.size()).starts_with('=')) {
            return std::string(field.substr(name.size() + 1));
        }
    }
    return {};
}

// A face for everybody, in a golden ring. The id decides which person it shows, unless one is given.
class FacePainter {
public:
    // The id's hash seeds random_, so an id gets the same face each time within a run. The draws
    // come in a fixed order, person and then ground; a given person skips the first draw, which
    // can change the ground as well.
    FacePainter(const std::string& id, std::string person, std::int32_t size)
        : random_(static_cast<std::int32_t>(std::hash<std::string>()(id))), size_(size), face_(size, size) {
        constexpr const char* PEOPLE[] = {"👩",
                                          "👨",
                                          "👩‍🦰",
                                          "👨‍🦰",
                                          "👱‍♀️",
                                          "👱",
                                          "👩‍🦱",
                                          "👨‍🦱",
                                          "👩‍🦳",
                                          "👨‍🦳",
                                          "🧔",
                                          "👵",
                                          "👴",
                                          "👩🏽",
                                          "👨🏽",
                                          "👩🏾‍🦱",
                                          "👨🏿",
                                          "🧔🏽",
                                          "👩🏻",
                                          "👨🏻",
                                          "🧕",
                                          "👳🏽‍♂️"};
        if (person.empty()) person = PEOPLE[random_.Range(0, std::ssize(PEOPLE))];
        // This overwrites each pixel of the bitmap, so it has to come before the glyph.
        PaintGround();
        const auto side = static_cast<float>(size);
        DrawGlyph(CairoCanvas(face_), person, Vec2(side / 2), side * 0.56F);
    }
    Bitmap face() const { return face_; }

private:
    void PaintGround() {
        constexpr std::pair<Color, Color> GROUNDS[] = {
            {Color::Rgb(0xFFD3E8), Color::Rgb(0xC2418F)}, {Color::Rgb(0xCFE9FF), Color::Rgb(0x2F6FC0)},
            {Color::Rgb(0xE2FFD0), Color::Rgb(0x3F9A3A)}, {Color::Rgb(0xFFF0B8), Color::Rgb(0xD08A1A)},
            {Color::Rgb(0xE6D6FF), Color::Rgb(0x7A3FC0)}, {Color::Rgb(0xD0FBFF), Color::Rgb(0x1F8FA0)}};
        const auto& [top, bottom] = GROUNDS[random_.Range(0, std::ssize(GROUNDS))];
        // At size 100 the radius is 50 and the inner edge lies at 43, which leaves a ring 7 pixels
        // wide.
        const float radius = static_cast<float>(size_) / 2, inside = radius * 0.86F;
        for (std::int32_t y = 0; y < size_; ++y) {
            const float share = static_cast<float>(y) / static_cast<float>(size_);
            const Color gold = Mix(Color::Rgb(0xFFE9A0), Color::Rgb(0xA86A10), share);
            const Color ground = Mix(top, bottom, share);
            for (std::int32_t x = 0; x < size_; ++x) {
                const float away =
                    std::hypot(static_cast<float>(x) + 0.5F - radius, static_cast<float>(y) + 0.5F - radius);
                // Distances are taken from the pixel's middle, and both edges are blended over one
                // pixel. At size 100 the ring's share rises from 0 at 42.5 to 1 at 43.5, and the
                // opacity below falls from 1 at 49.5 to 0 at 50.5, which leaves the corners clear.
                const float ring = std::clamp(away - inside + 0.5F, 0.F, 1.F);
                Pixel(x, y) =
                    Premultiplied(Mix(ground, gold, ring), std::clamp(radius - away + 0.5F, 0.F, 1.F));
            }
        }
    }

    std::uint32_t& Pixel(std::int32_t x, std::int32_t y) {
        // Rows follow each other without padding: at size 100, x 3 and y 2 give index 203.
        return face_.pixels()[static_cast<std::size_t>(y * size_ + x)];
    }
    // Packs alpha, red, green and blue from the top byte down, with the colours already multiplied
    // by alpha, as Cairo's ARGB32 wants them. part(1) is the alpha byte itself: an alpha of 0.5
    // gives 128, and no colour up to 1 can exceed it.
    static std::uint32_t Premultiplied(const Color& color, float alpha) {
        const auto part = [alpha](float value) {
            return static_cast<std::uint32_t>(value * alpha * 255 + 0.5F);
        };
        return part(1) << 24 | part(color.r) << 16 | part(color.g) << 8 | part(color.b);
    }

    Random random_;
    std::int32_t size_;
    Bitmap face_;
};

// A face as a Picture of a fixed size in pixels, whatever scale is asked for. The function from
// DrawBehind holds copies of the id, person and size, so it may run after the picture is gone;
// Draw runs the same function at once.
class FacePicture : public Picture {
public:
    FacePicture(std::string id, std::string person, std::int32_t size)
        : id_(std::move(id)), person_(std::move(person)), size_(size) {}

    Rect bounds() const override { return {0, 0, static_cast<float>(size_), static_cast<float>(size_)}; }
    Bitmap Draw(float scale) const override { return DrawBehind(scale)(); }
    std::function<Bitmap()> DrawBehind(float) const override {
        return [id = id_, person = person_, size = size_] { return FacePainter(id, person, size).face(); };
    }

private:
    std::string id_, person_;
    std::int32_t size_;
};

}  // namespace

LocalSocialNetwork::LocalSocialNetwork(ServiceDesk& desk, Storage& storage, const Clock& clock,
                                       Settings settings)
    : desk_(desk), storage_(storage), clock_(clock), settings_(std::move(settings)) {
    desk_.Open("socialstart", {"Ready", "Failed"});
    desk_.Open(std::string(LOGIN), {"LoggedIn", "Refused", "FriendsHidden"});
    desk_.Open("social", {"Sent", "Cancelled", "Failed"});
    desk_.Open("graph", {"Found", "Failed", "Answer"});
    // Without the file the network still works, with no friends and with faces that depend on the
    // ids alone.
    if (std::filesystem::exists(settings_.people)) {
        for (const TextNode& person : ReadTextTree(settings_.people, settings_.people.string()).items) {
            const auto text = [&](const char* key) { return person.Find(key) ? person.Find(key)->text : ""; };
            if (const TextNode* const faces = person.Find("faces")) {
                // One node names the faces of consecutive ids: an id of 100 with three faces fills
                // "100", "101" and "102". The id has to be a number, as std::stoll throws on an
                // empty or other text.
                std::int64_t id = std::stoll(text("id"));
                for (const TextNode& face : faces->items) faces_[std::to_string(id++)] = face.text;
            } else {
                people_.push_back({text("id"), text("first"), text("last"), text("plays") == "true"});
            }
        }
    }
}

// ---- The player

void LocalSocialNetwork::Initialize(std::function<void()> done) {
    desk_.Later([this, done] {
        isInitialized_ = desk_.Next("socialstart") == "Ready";
        // The stored login is taken up even when the start has Failed; isLoggedIn and accessToken
        // hide it until isInitialized_ is true. Both are settled before `done` runs, so it can ask
        // for them.
        if (const std::string login = storage_.Read(LOGIN).value_or(""); !login.empty())
            LogIn(login != FRIENDS_HIDDEN);
        Tell(done);
    });
}

// The token stays the same: a server that cannot ask this network knows its players by nothing else.
void LocalSocialNetwork::LogIn(bool showsFriends) {
    showsFriends_ = showsFriends;
    // The expiry counts from now at each login, while both ids are made once and then read back
    // from storage.
    token_ = {KeptId(storage_, "socialtoken"), KeptId(storage_, "socialuser"),
              clock_.utcTicks() + TOKEN_TICKS,
              showsFriends ? Permissions{"public_profile", "user_friends"} : Permissions{"public_profile"}};
}

// The permissions asked for are ignored: what the token holds depends on the answer's word alone.
// An accepted answer updates the name, the token and the stored login before `done` hears the
// user's id.
void LocalSocialNetwork::LogInWithReadPermissions(const Permissions&, std::function<void(std::string)> done) {
    const auto onAnswer = [this, done](const std::string& said) {
        // "LoggedIn Ann Lee" splits at 8 into the word and the name "Ann Lee". Without a space,
        // min turns npos into the full length, so the whole answer is the word. A missing or empty
        // name leaves the stored one as it was.
        const auto end = std::min(said.find(' '), said.size());
        const std::string answer = said.substr(0, end);
        const bool isAccepted = answer != "Refused";
        if (isAccepted && end + 1 < said.size()) storage_.Write(NAME, said.substr(end + 1));
        if (isAccepted) {
            LogIn(answer != FRIENDS_HIDDEN);
            // The word itself is stored, since Initialize tells from it whether friends are
            // hidden.
            storage_.Write(LOGIN, answer);
        }
        Tell(done, isAccepted ? token_->userID : "");
    };
    constexpr std::int32_t LONGEST_NAME = 20;
    desk_.Ask({std::string(LOGIN),
               "",
               {"LoggedIn", "Refused", std::string(FRIENDS_HIDDEN)},
               OwnName(),
               LONGEST_NAME},
              onAnswer);
}

// Runs the same dialog with the same result; the token gets no permission to publish.
void LocalSocialNetwork::LogInWithPublishPermissions(const Permissions& permissions,
                                                     std::function<void(std::string)> done) {
    LogInWithReadPermissions(permissions, std::move(done));
}

std::string LocalSocialNetwork::OwnName() const {
    return storage_.Read(NAME).value_or("Local Player");
}

// The name and the two kept ids stay in storage, so the next login brings back the same user.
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
    // The arguments are references that may be gone by the next Poll, so the task keeps copies.
    // The answer is made only then, from the login as it is at that time.
    desk_.Later([this, method, query, done] {
        // The space belongs to the prefix: "Answer {}" passes on "{}", while a bare "Answer" ends
        // as the error below.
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
    // Without a token "/me" falls through to the error at the end. The player's whole name goes in
    // as the first name, so "name" and "first_name" are equal and "last_name" is an empty JSON
    // string.
    if (path == "/me" && token_) return Record({token_->userID, OwnName(), ""}, Parameter(query, "fields"));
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
        // Ids are looked for with their single quotes, as in ['12','34'], so that excluding '123'
        // does not exclude 12 as well. With friends hidden both lists are empty, and total_count,
        // which counts the records listed, is 0.
        if (!showsFriends_ || person.plays != play || excluded.contains("'" + person.id + "'")) continue;
        records.push_back(Record(person, Parameter(query, "fields")));
    }
    return fmt::format(R"({{"data":[{}],"summary":{{"total_count":{}}}}})", fmt::join(records, ","),
                       records.size());
}

std::string LocalSocialNetwork::Record(const Person& person, const std::string& fields) const {
    std::vector<std::string> record;
    for (const auto part : std::views::split(fields, ',')) {
        // Drops what follows a dot: "picture.width(100)" is answered as "picture". Without a dot,
        // find gives npos and the whole field is the name.
        const std::string name(std::string_view(part).substr(0, std::string_view(part).find('.')));
        std::string value;
        if (name == "id") value = JsonString(person.id);
        if (name == "name")
            value = JsonString(person.last.empty() ? person.first : person.first + " " + person.last);
        if (name == "first_name") value = JsonString(person.first);
        if (name == "last_name") value = JsonString(person.last);
        if (name == "token_for_business") value = JsonString("business-" + person.id);
        if (name == "currency") {
            value =
                R"({"currency_offset":100,"usd_exchange":1.0,"usd_exchange_inverse":1.0,"user_currency":"USD"})";
        }
        if (name == "picture") {
            // GetPicture takes this form of address apart again, with the id between the last two
            // slashes.
            value = fmt::format(
                R"({{"data":{{"is_silhouette":false,"url":"https://example.com/{}/picture"}}}})", person.id);
        }
        // An unknown field has left the value empty and is left out. An empty name is kept,
        // because JsonString has put quotes around it.
        if (!value.empty()) record.push_back(JsonString(name) + ":" + value);
    }
    return fmt::format("{{{}}}", fmt::join(record, ","));
}

void LocalSocialNetwork::GetPicture(const std::string& address,
                                    std::function<void(std::optional<Bitmap>)> done) {
    const std::string path = address.substr(0, address.find('?'));
    const auto end = path.rfind("/picture");
    // For ".../42/picture?width=200" these two are the slashes around 42. An `end` of 0 has to be
    // ruled out first, since end - 1 would wrap around and search the whole path.
    const auto start = end == std::string::npos || end == 0 ? std::string::npos : path.rfind('/', end - 1);
    if (start == std::string::npos || start + 1 >= end) {
        desk_.Later([done] { Tell(done, std::optional<Bitmap>()); });
        return;
    }
    const int width = std::atoi(Parameter(address, "width").c_str());
    const std::string id = path.substr(start + 1, end - start - 1);
    const auto known = faces_.find(id);
    // Ids that are not in the file get a face too, so a well-formed address always leads to a
    // picture. A width that is missing or 0 becomes 100, and others are held between 10 and 1000.
    const auto face = std::make_shared<FacePicture>(id, known == faces_.end() ? "" : known->second,
                                                    std::clamp(width == 0 ? 100 : width, 10, 1000));
    TellWhenDrawn(face, Drawing(*face, 1), std::move(done));
}

// Only where somebody watches do frames go on meanwhile, so that scripts see the same on every machine.
void LocalSocialNetwork::TellWhenDrawn(std::shared_ptr<const Picture> face, Drawing drawing,
                                       std::function<void(std::optional<Bitmap>)> done) {
    desk_.Later([this, face, drawing, done]() mutable {
        // An unfinished drawing puts a new task on the desk, so waiting takes one look per Poll
        // and blocks nothing. The shared pointer keeps the face alive until Take needs it.
        if (Screen::isWatched() && !drawing.isReady()) return TellWhenDrawn(face, drawing, done);
        Tell(done, std::optional(drawing.Take(*face)));
    });
}

// ---- Dialogs

void LocalSocialNetwork::OpenDialog(std::string text, const std::string& response, const OnDialog& done) {
    // `response` has to be finished JSON, as it is inserted unchanged. Cancelled sets the flag and
    // leaves the error empty; Failed fills the error, which needs no escaping because it is the
    // fixed text below.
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
    // With no ids given, the last person of the file stands for the player's choice; with no
    // people either, "to" is an empty list.
    if (to.empty() && !people_.empty()) to.push_back(JsonString(people_.back().id));
    OpenDialog(request.title + "\n" + request.message,
               fmt::format(R"({{"request":"{}","to":[{}]}})", RandomId(), fmt::join(to, ",")),
               std::move(done));
}

void LocalSocialNetwork::ShareFeed(const FeedPost& post, OnDialog done) {
    OpenDialog(post.linkName + "\n" + post.linkDescription, fmt::format(R"({{"post_id":"{}"}})", RandomId()),
               std::move(done));
}

void LocalSocialNetwork::Pay(const std::string&, const std::string& requestID, OnDialog done) {
    // The payment counts as completed only if the dialog's answer is Sent; otherwise this text is
    // dropped. The request's id comes from the caller and so is escaped, while the ticks are a
    // plain number.
    const std::string response = fmt::format(
        R"({{"payment_id":{},"quantity":"1","status":"completed","currency":"USD","request_id":{}}})",
        clock_.utcTicks(), JsonString(requestID));
    OpenDialog("", response, std::move(done));
}

}  // namespace engine
