// Counts what an owner has loaded, and gives all of it back when the owner goes.
#pragma once

#include <memory>

#include "app/remote/AddressableAssetsUnloader.h"
#include "core/Dictionary.h"

namespace Kd521 {

// Copies of a releaser share one count.
class LoadedAddressableAssetsReleaser {
public:
    // Has no owner, and releases only when ReleaseAssets is called.
    LoadedAddressableAssetsReleaser() = default;
    explicit LoadedAddressableAssetsReleaser(SceneObject& parent) {
        parent.WhenDestroyed([releaser = *this]() mutable {
            releaser.ReleaseAssets();
            releaser.counts_->isOver = true;
        });
    }

    void AddOrUpdateAssetCount(const std::string& address, Asset asset) {
        Entry& entry = counts_->loadedAssetsDictionary[address];
        entry.asset = std::move(asset);
        ++entry.count;
        if (counts_->isOver) ReleaseAssets();  // the owner has gone meanwhile
    }

    void ReleaseAssets() {
        for (const auto& [address, entry] : std::exchange(counts_->loadedAssetsDictionary, {})) {
            for (std::int32_t i = 0; i < entry.count; ++i)
                AddressableAssetsUnloader::ReleaseAsset(entry.asset);
        }
    }

private:
    struct Entry {
        Asset asset;
        std::int32_t count = 0;
    };
    struct Counts {
        Dictionary<std::string, Entry> loadedAssetsDictionary;
        bool isOver = false;
    };
    std::shared_ptr<Counts> counts_ = std::make_shared<Counts>();
};

}  // namespace Kd521
