// Where the game server is, and the keys that it shares with the client.
#pragma once

#include "core/EnumUtil.h"
#include "core/ServerSettings.h"

namespace Kd521 {

class GameNetConfig {
public:
    MEMBER_ENUM(NET_MODE, NET_MODE_ENABLE_SERVER, NET_MODE_ENABLE_LOCAL, NET_MODE_ENABLE_TEST)
    static constexpr NET_MODE NET_MODE_ = NET_MODE::NET_MODE_ENABLE_SERVER;
    static constexpr bool IsNetModeServer() { return NET_MODE_ == NET_MODE::NET_MODE_ENABLE_SERVER; }
    static constexpr bool IsNetModeLocal() { return NET_MODE_ == NET_MODE::NET_MODE_ENABLE_LOCAL; }
    static constexpr bool IsNetModeTest() { return NET_MODE_ == NET_MODE::NET_MODE_ENABLE_TEST; }

    // To be called at start-up, before anything is sent.
    static void Use(ServerSettings settings) { settings_ = std::move(settings); }
    static const ServerSettings& settings() { return settings_; }

    // The root of the game server that is in use.
    static const std::string& server() { return settings_.servers[static_cast<std::size_t>(NET_MODE_)]; }
    static std::string GAME_URL() { return Service("gameService"); }
    static std::string COMBINED_URL() { return Service("multiGameService"); }  // takes several calls in one

private:
    static std::string Service(std::string_view name) { return fmt::format("{}/game/{}", server(), name); }

    inline static ServerSettings settings_;
};

}  // namespace Kd521
