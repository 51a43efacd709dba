// Everything through which the game meets the world, real or scripted.
#pragma once

#include <filesystem>
#include <memory>
#include <optional>

#include "engine/Clock.h"
#include "engine/Random.h"
#include "engine/device/ResourcePath.h"

namespace engine {

class Attribution;
class Http;
class Keyboard;
class PlatformStore;
class PushMessages;
class Reachability;
class RewardedAds;
class ServiceDesk;
class ShareSheet;
class SignIn;
class SocialNetwork;
class Sound;
class SoundLibrary;
class Storage;
class WebBrowser;

struct DeviceOptions {
    AssetRoots assets;                          // where all resource names are looked up
    std::filesystem::path data = {};            // what the device stores; nothing outlives the run without it
    std::optional<std::int32_t> seed = {};      // of the game's random numbers
    std::optional<std::int64_t> utcTicks = {};  // where a headless run begins; now, if not given
    bool isServerElsewhere = false;             // then the game needs a network
};

// Devices that need others come after them. Each is used with the header of its own name.
struct Devices {
    Devices();
    Devices(Devices&&) noexcept;
    Devices& operator=(Devices&&) noexcept;
    ~Devices();

    std::unique_ptr<Clock> clock;
    std::unique_ptr<Random> random;
    std::unique_ptr<Storage> storage;
    std::unique_ptr<Http> http;
    std::unique_ptr<SoundLibrary> sounds;
    std::unique_ptr<Sound> sound;

    std::unique_ptr<ServiceDesk> desk;
    std::unique_ptr<PlatformStore> store;
    std::unique_ptr<RewardedAds> ads;
    std::unique_ptr<SocialNetwork> social;
    std::unique_ptr<SignIn> signIn;
    std::unique_ptr<Keyboard> keyboard;
    std::unique_ptr<PushMessages> push;
    std::unique_ptr<ShareSheet> share;
    std::unique_ptr<WebBrowser> browser;
    std::unique_ptr<Attribution> attribution;
    std::unique_ptr<Reachability> reachability;

    // Hands out what has arrived since the last frame.
    void Poll();
};

Devices MakeWindowDevices(const DeviceOptions& options);
Devices MakeHeadlessDevices(const DeviceOptions& options);

}  // namespace engine
