// Counts what an owner has loaded, and gives all of it back when the owner goes.
#pragma once

#include <memory>

#include "app/remote/AddressableAssetsUnloader.h"
#include "core/Dictionary.h"

namespace Kd521 {

// Copies count together.
class LoadedAddressableAssetsReleaser {
public:
    // Releases only when it is told to.
    LoadedAddressableAssetsReleaser() = default;
    explicit LoadedAddressableAssetsReleaser(engine::SceneObject& parent) {
        parent.WhenDestroyed([releaser = *this]() mutable { releaser.ReleaseAssets(); });
    }

    void AddOrUpdateAssetCount(const std::string& address, PjSystem::Asset asset) {
        Entry& entry = (*loadedAssetsDictionary_)[address];
        entry.asset = std::move(asset);
        ++entry.count;
    }

    void ReleaseAssets() {
        for (const auto& [address, entry] : std::exchange(*loadedAssetsDictionary_, {})) {
            for (std::int32_t i = 0; i < entry.count; ++i) AddressableAssetsUnloader::ReleaseAsset(entry.asset);
        }
    }

private:
    struct Entry {
        PjSystem::Asset asset;
        std::int32_t count = 0;
    };
    std::shared_ptr<PjSystem::Dictionary<std::string, Entry>> loadedAssetsDictionary_ =
        std::make_shared<PjSystem::Dictionary<std::string, Entry>>();
};

}  // namespace Kd521
