// A game without a screen whose server is scripted.
#pragma once

#include <gmock/gmock.h>

#include "core/GlobalTimer.h"
#include "core/SceneObjects.h"
#include "engine/Game.h"
#include "net/AsyncNetworkManager.h"
#include "net/GameConnectionManager.h"
#include "net/GameHooks.h"
#include "net/GameNetConfig.h"
#include "net/SystemNetManager.h"
#include "server/Envelope.h"
#include "tests/engine/TestWorld.h"

namespace Kd521 {

class NetTest : public testing::Test {
protected:
    // A call as the server understands it.
    struct Call {
        GameRequestCode::ID code;
        JsonConverter param;
        JsonConverter verify;
        std::string id;
    };

    enum class Server { Scripted, Real };
    explicit NetTest(Server server = Server::Scripted,
                     const engine::AssetRoots& assets = std::filesystem::path(SOURCE_ROOT "/assets"))
        : game_(MakeGame(server, assets)) {
        PjSystem::ServerSettings settings;
        settings.common_key = std::string(100, 'k');
        settings.hash_key1 = "one";
        settings.hash_key2 = "two";
        settings.UseServer("http://127.0.0.1:1");
        GameNetConfig::Use(settings);
        Add<PjSystem::GameTime>();
        Add<SystemNetManager>();
        Add<GameConnectionManager>();
        Add<AsyncNetworkManager>();
    }
    ~NetTest() override { gameHooks = {}; }

    engine::World& world() { return game_->world(); }
    engine::ManualClock& clock() { return dynamic_cast<engine::ManualClock&>(world().clock()); }

    void Frame(double seconds = engine::Clock::FRAME_SECONDS) {
        clock().SetFrameSeconds(seconds);
        game_->RunFrame();
    }
    void Frames(int count) {
        for (int i = 0; i < count; ++i) Frame();
    }
    template <class T>
    static engine::Ref<T> Add() {
        return SafeCreateSceneObjectAndAddComponent<T>(nullptr, "Manager");
    }
    std::vector<GameRequestCode::ID> Codes() const {
        std::vector<GameRequestCode::ID> codes;
        for (const Call& call : calls) codes.push_back(call.code);
        return codes;
    }

    // As a player does: only what can be reached.
    void Tap(std::string_view name) {
        const auto object = world().Find(name);
        ASSERT_TRUE(object) << name;
        const auto reach = engine::Game::current().screen().input().FindReach(*object);
        ASSERT_TRUE(reach.point) << reach.obstacle;
        using enum engine::PlatformEvent::Kind;
        for (const auto kind : {PointerDown, PointerUp}) {
            engine::Game::current().screen().input().Handle(
                {.kind = kind, .pointer = 0, .position = *reach.point});
        }
    }

    // What the server says to a call: the JSON of an answer, or "cut", "silent", "garbage" or an HTTP status.
    std::function<std::string(const Call&)> script = [](const Call&) { return R"({"result": {}})"; };
    std::vector<Call> calls;
    std::string playerKey;  // with which the calls of a player who is logged in are written

    virtual std::optional<engine::HttpAnswer> Answer(const engine::HttpRequest& request) {
        using enum engine::HttpResult;
        server::Envelope envelope(*request.body, GameNetConfig::settings());
        EXPECT_TRUE(envelope.Open(playerKey.empty() ? GameNetConfig::settings().common_key : playerKey));
        const auto verify = JsonConverter::Of<JsonConverter>(envelope.verify().record());
        const auto core =
            JsonConverter::Of<GameRequestCore>(envelope.is_combined() ? server::Record() : envelope.core());
        calls.push_back({static_cast<GameRequestCode::ID>(core.code()), core.param(), verify, core.id()});

        const std::string answer = script(calls.back());
        if (answer == "silent") return std::nullopt;
        if (answer == "cut") return engine::HttpAnswer{ConnectionError, "no network", 0, {}};
        if (answer == "garbage")
            return engine::HttpAnswer{.status = 200, .body = "<html>Please log in</html>"};
        if (answer[0] != '{') return engine::HttpAnswer{ProtocolError, answer, std::stoi(answer), {}};
        return engine::HttpAnswer{.status = 200, .body = envelope.Seal(*PjSystem::ReadJson(answer))};
    }

private:
    std::unique_ptr<engine::Game> MakeGame(Server server, const engine::AssetRoots& assets) {
        auto devices =
            engine::MakeHeadlessDevices({.assets = assets, .utcTicks = engine::Clock::UNIX_EPOCH_TICKS});
        if (server == Server::Scripted) {
            devices.http = std::make_unique<engine::ScriptedHttp>(
                *devices.clock, [this](const engine::HttpRequest& request) { return Answer(request); });
        }
        return std::make_unique<engine::Game>(std::move(devices), engine::ScriptedDisplay(), assets,
                                              engine::Game::Face::Headless);
    }

    std::unique_ptr<engine::Game> game_;
};

}  // namespace Kd521
