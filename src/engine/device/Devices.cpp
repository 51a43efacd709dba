/*
 * Builds the set of devices for a run, in a window or headless, and drives it once a frame. Both
 * makers go through Equip for what they share, then add the sound, browser and reachability in
 * which they differ. The services from the store to the share sheet are given one ServiceDesk,
 * whose tasks Poll runs. A window goes by the machine's clock, a headless run by a manual one.
 */
#include "engine/device/Devices.h"

#include "engine/Log.h"
#include "engine/device/Attribution.h"
#include "engine/device/CurlHttp.h"
#include "engine/device/Keyboard.h"
#include "engine/device/PlatformStore.h"
#include "engine/device/PushMessages.h"
#include "engine/device/Reachability.h"
#include "engine/device/RewardedAds.h"
#include "engine/device/ShareSheet.h"
#include "engine/device/SignIn.h"
#include "engine/device/SocialNetwork.h"
#include "engine/device/Storage.h"
#include "engine/device/WebBrowser.h"
#include "engine/sound/OpenAlSound.h"
#include "engine/sound/SoundLibrary.h"

namespace engine {
namespace {

// What a game in a window and a headless one have in common. The phone's services exist only as stand-ins so
// far.
Devices Equip(const DeviceOptions& options, std::unique_ptr<Clock> clock) {
    // Each device is made after those it is given, so the clock, the storage and the desk must
    // come before their users. The users are handed the objects and not the unique_ptrs, so
    // references stay valid when Devices is moved to the caller.
    Devices devices;
    devices.clock = std::move(clock);
    devices.random = options.seed ? std::make_unique<Random>(*options.seed) : std::make_unique<Random>();
    if (options.data.empty())
        devices.storage = std::make_unique<MemoryStorage>();
    else
        devices.storage = std::make_unique<FileStorage>(options.data / "storage");
    // With a seed, which repeats a run, calls go one by one.
    devices.http = std::make_unique<CurlHttp>(*devices.clock, options.seed.has_value());
    devices.sounds = std::make_unique<SoundLibrary>(options.assets);

    devices.desk = std::make_unique<ServiceDesk>();
    ServiceDesk& desk = *devices.desk;
    Storage& storage = *devices.storage;
    devices.store = std::make_unique<LocalPlatformStore>(desk, storage);
    devices.ads = std::make_unique<LocalRewardedAds>(desk);
    // A missing People.yaml is no error: the setting is then an empty text.
    devices.social = std::make_unique<LocalSocialNetwork>(
        desk, storage, *devices.clock,
        LocalSocialNetwork::Settings{.people =
                                         FindResource(options.assets, "Social/People.yaml").value_or("")});
    devices.signIn = std::make_unique<LocalSignIn>(desk, storage);
    devices.keyboard = std::make_unique<LocalKeyboard>(desk);
    devices.push = std::make_unique<LocalPushMessages>(desk);
    devices.share = std::make_unique<LocalShareSheet>(desk);
    devices.attribution = std::make_unique<LocalAttribution>();
    return devices;
}

}  // namespace

Devices MakeWindowDevices(const DeviceOptions& options) {
    Devices devices = Equip(options, std::make_unique<MachineClock>());
    devices.sound = OpenAlSound::Open(*devices.clock);
    // The rest of the game can count on sound not being null, as Poll does.
    if (!devices.sound) {
        LogWarning("there is no sound device: the game plays silently");
        devices.sound = std::make_unique<Sound>(*devices.clock);
    }
    devices.browser = std::make_unique<SystemBrowser>();
    if (options.isServerElsewhere)
        devices.reachability = std::make_unique<SystemReachability>();
    else
        devices.reachability = std::make_unique<LocalReachability>(*devices.desk);
    return devices;
}

Devices MakeHeadlessDevices(const DeviceOptions& options) {
    const std::int64_t start = options.utcTicks.value_or(MachineClock::MachineUtcTicks());
    Devices devices = Equip(options, std::make_unique<ManualClock>(start));
    devices.sound = std::make_unique<RecordedSound>(*devices.clock);
    devices.browser = std::make_unique<RecordedBrowser>();
    devices.reachability = std::make_unique<LocalReachability>(*devices.desk);
    return devices;
}

// These are defaulted here because the header only declares the device classes, and a unique_ptr
// can delete its object only where the class is complete.
Devices::Devices() = default;
Devices::Devices(Devices&&) noexcept = default;
Devices& Devices::operator=(Devices&&) noexcept = default;
Devices::~Devices() = default;

void Devices::Poll() {
    // HTTP goes before the desk, so a task that the receiver of an answer leaves with the desk
    // still runs in this call.
    http->Poll();
    desk->Poll();
    sound->Poll();
}

}  // namespace engine
