// Loads downloaded assets by their addresses, one at a time for the whole game:
//
//     const Ref<Atlas> atlas = co_await AddressableAssetsLoader::LoadForAsync<Atlas>(&object(), address);
//     if (atlas) sprite_->SetAtlas(atlas);
#pragma once

#include "app/remote/LoadedAddressableAssetsReleaser.h"

namespace Kd521 {

class AddressableAssetsLoader {
public:
    static bool isLoading() { return RemoteContent::Service()->isLoading; }

    // Null when the last attempt has failed, which has been reported. A cancelled load counts as failed. The
    // caller releases the asset.
    template <class T>
    static Task<AssetHandle<T>> LoadAssetAsync(std::string address, Cancellation token = {},
                                               std::int32_t connectCount = 1) {
        const auto assets = co_await LoadAsync({address}, Asset::FileTypeOf<T>(), false, token, connectCount);
        const auto asset = assets.empty() ? nullptr : assets.front().template As<T>();
        if (!asset && !assets.empty()) {
            LogError("another kind of asset than was asked for: " + address);
            RemoteContent::Service()->Release(assets.front());
        }
        co_return asset;
    }

    // The asset is released when its owner goes. Null also when the owner has gone meanwhile.
    template <class T>
    static Task<AssetHandle<T>> LoadForAsync(ObjectRef owner, std::string address) {
        const auto asset = co_await LoadAssetAsync<T>(address);
        if (!asset) co_return nullptr;
        if (!owner) {
            AddressableAssetsUnloader::ReleaseAsset(asset);
            co_return nullptr;
        }
        LoadedAddressableAssetsReleaser(*owner).AddOrUpdateAssetCount(address, asset);
        co_return asset;
    }

    // All assets of these addresses and labels. The callback is given each of them.
    template <class T>
    static Task<std::vector<AssetHandle<T>>> LoadAssetsAsync(
        std::vector<std::string> addresses, std::function<void(const AssetHandle<T>&)> callback = {},
        Cancellation token = {}, std::int32_t connectCount = 1) {
        std::vector<AssetHandle<T>> loaded;
        const auto type = Asset::FileTypeOf<T>();
        for (const auto& asset : co_await LoadAsync(std::move(addresses), type, true, token, connectCount)) {
            loaded.push_back(asset.template As<T>());
            if (callback) callback(loaded.back());
        }
        co_return loaded;
    }
    template <class T>
    static Task<std::vector<AssetHandle<T>>> LoadAssetsByDirectoryAsync(
        std::string address, std::function<void(const AssetHandle<T>&)> callback = {},
        Cancellation token = {}, std::int32_t connectCount = 1) {
        return LoadAssetsAsync<T>({std::move(address)}, std::move(callback), std::move(token), connectCount);
    }

private:
    // Waits for its turn, and tries again after failures that may pass. Empty when it fails for good.
    static Task<std::vector<Asset>> LoadAsync(std::vector<std::string> keys, ResourceFileType type,
                                              bool isEverything, Cancellation token,
                                              std::int32_t connectCount);
};

}  // namespace Kd521
