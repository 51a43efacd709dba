// A game without a window, whose server is scripted unless a test starts a real one.
#pragma once

#include <gmock/gmock.h>

#include "core/GlobalTimer.h"
#include "core/SceneObjects.h"
#include "engine/Game.h"
#include "engine/art/Display.h"
#include "net/AsyncNetworkManager.h"
#include "net/GameConnectionManager.h"
#include "net/GameHooks.h"
#include "net/GameNetConfig.h"
#include "net/SystemNetManager.h"
#include "server/Envelope.h"
#include "tests/engine/TestWorld.h"

namespace Kd521 {

// In the scripted mode a request goes from the managers to ScriptedHttp and on to Answer, which
// opens it, notes it in `calls`, asks `script` and seals the reply. Tests set `script`, make calls
// and let frames pass. With a real server the devices keep their own HTTP, and Answer is not used.
class NetTest : public testing::Test {
protected:
    // A call as the server understands it.
    struct Call {
        GameRequestCode::ID code;
        JsonConverter param;
        JsonConverter verify;
        // Stays the same when a call is sent again, which lets the server recognise it.
        std::string id;
    };

    enum class Server { Scripted, Real };
    // The game is made first, as Add needs its world, and the settings are in use before the
    // managers are added. A derived fixture may put other settings in their place.
    explicit NetTest(Server server = Server::Scripted,
                     const AssetRoots& assets = std::filesystem::path(SOURCE_ROOT "/assets"))
        : game_(MakeGame(server, assets)) {
        ServerSettings settings;
        settings.commonKey = std::string(100, 'k');
        settings.hashKey1 = "one";
        settings.hashKey2 = "two";
        settings.UseServer("http://127.0.0.1:1");
        GameNetConfig::Use(settings);
        Add<GameTime>();
        Add<SystemNetManager>();
        Add<GameConnectionManager>();
        Add<AsyncNetworkManager>();
    }
    // The hooks are global and often hold references to a test's locals, so they must not last
    // into the next test.
    ~NetTest() override { gameHooks = {}; }

    World& world() { return game_->world(); }
    ManualClock& clock() { return dynamic_cast<ManualClock&>(world().clock()); }

    // Sets the length on each call, so one long frame, as Frame(1.1), does not lengthen the frames
    // after it.
    void Frame(double seconds = Clock::FRAME_SECONDS) {
        clock().SetFrameSeconds(seconds);
        game_->RunFrame();
    }
    void Frames(int count) {
        for (int i = 0; i < count; ++i) Frame();
    }
    template <class T>
    static Ref<T> Add() {
        return SafeCreateSceneObjectAndAddComponent<T>(nullptr, "Manager");
    }
    std::vector<GameRequestCode::ID> Codes() const {
        std::vector<GameRequestCode::ID> codes;
        for (const Call& call : calls) codes.push_back(call.code);
        return codes;
    }

    // Taps as a player does: only what can be reached.
    void Tap(std::string_view name) {
        const auto object = world().Find(name);
        ASSERT_TRUE(object) << name;
        // Gives either a point where the object can be touched or the name of what is in the way,
        // which then becomes the failure message.
        const auto reach = Game::current().screen().input().FindReach(*object);
        ASSERT_TRUE(reach.point) << reach.obstacle;
        using enum PlatformEvent::Kind;
        for (const auto kind : {PointerDown, PointerUp}) {
            Game::current().screen().input().Handle({.kind = kind, .pointer = 0, .position = *reach.point});
        }
    }

    // What the server says to a call: the JSON of an answer, or "cut", "silent", "garbage" or an HTTP status.
    std::function<std::string(const Call&)> script = [](const Call&) { return R"({"result": {}})"; };
    std::vector<Call> calls;
    std::string playerKey;  // with which the calls of a player who is logged in are written

    // Transport overrides this to answer requests that are not sealed in an envelope.
    virtual std::optional<HttpAnswer> Answer(const HttpRequest& request) {
        using enum HttpResult;
        server::Envelope envelope(*request.body, GameNetConfig::settings());
        // Until a test sets `playerKey`, calls are opened with the common key. A call written with
        // another key fails the test here.
        EXPECT_TRUE(envelope.Open(playerKey.empty() ? GameNetConfig::settings().commonKey : playerKey));
        const auto verify = JsonConverter::Of<JsonConverter>(envelope.verify().record());
        // A combined envelope has no single core, so it is noted with the values of an empty
        // record.
        const auto core =
            JsonConverter::Of<GameRequestCore>(envelope.isCombined() ? server::Record() : envelope.core());
        // Noted before the script is asked, so a script that looks at `calls` finds the current
        // one at its end.
        calls.push_back({static_cast<GameRequestCode::ID>(core.code()), core.param(), verify, core.id()});

        const std::string answer = script(calls.back());
        if (answer == "silent") return std::nullopt;
        if (answer == "cut") return HttpAnswer{ConnectionError, "no network", 0, {}};
        // The exchange itself succeeds with status 200; the failure comes only when the client
        // tries to read the body.
        if (answer == "garbage") return HttpAnswer{.status = 200, .body = "<html>Please log in</html>"};
        // What is left without an opening brace must be a number: "503" becomes a protocol error
        // with status 503. std::stoi throws on other text.
        if (answer[0] != '{') return HttpAnswer{ProtocolError, answer, std::stoi(answer), {}};
        return HttpAnswer{.status = 200, .body = envelope.Seal(*ReadJson(answer))};
    }

private:
    std::unique_ptr<Game> MakeGame(Server server, const AssetRoots& assets) {
        auto devices = MakeHeadlessDevices({.assets = assets, .utcTicks = Clock::UNIX_EPOCH_TICKS});
        if (server == Server::Scripted) {
            devices.http = std::make_unique<ScriptedHttp>(
                *devices.clock, [this](const HttpRequest& request) { return Answer(request); });
        }
        return std::make_unique<Game>(std::move(devices), ScriptedDisplay(), assets, Game::Face::Headless);
    }

    // Declared last and therefore destroyed first, while `script` and `calls`, which the HTTP
    // handler reaches through `this`, still exist.
    std::unique_ptr<Game> game_;
};

}  // namespace Kd521
