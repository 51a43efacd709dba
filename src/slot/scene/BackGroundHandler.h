// The picture behind the reels: the machine's own, and another one during free spins. It is built in or
// downloaded, as the machine says; battle machines wear the look of the running event.
#pragma once

#include "app/remote/LoadedAddressableAssetsReleaser.h"
#include "core/SceneObjectBase.h"
#include "core/SceneObjects.h"
#include "engine/Task.h"

namespace Kd521 {

class BackGroundHandler : public SceneObjectBase {
public:
    // Each of these pictures takes the place of the other one. A built-in picture that is not there leaves
    // nothing. When a download fails, what is shown stays, and at the start a plain picture stands in.
    Task<void> CreateDefaultBackGroundAsync();
    Task<void> CreateFreeSpinBackGroundAsync();

    const ObjectRef& normalBg() const { return normalBg_; }
    const ObjectRef& freeSpinBg() const { return freeSpinBg_; }

    // --- built in ---
    ObjectRef CreateResourcesDefaultBackground();
    ObjectRef CreateResourcesFreeSpinBackground();

    // --- downloaded: of the machine, and of the running event ---
    Task<ObjectRef> CreateAddressableNormalDefaultBackgroundAsync();
    Task<ObjectRef> CreateAddressableNormalFreeSpinBackgroundAsync();
    Task<ObjectRef> CreateAddressableEventDefaultBackgroundAsync();
    Task<ObjectRef> CreateAddressableEventFreeSpinBackgroundAsync();

protected:
    void OnCreate() override { loadedAssetsReleaser = LoadedAddressableAssetsReleaser(object()); }

private:
    using Picture = ObjectRef BackGroundHandler::*;
    struct Sources {
        ObjectRef (BackGroundHandler::*builtIn)();
        Task<ObjectRef> (BackGroundHandler::*ofMachine)();
        Task<ObjectRef> (BackGroundHandler::*ofEvent)();
    };
    Task<void> ChangeAsync(Picture shown, Picture other, Sources sources);

    std::string GetResourcesAddress(const std::string& addressTemplate) const;
    std::string GetAddressableAssetAddress(const std::string& addressTemplate) const;
    ObjectRef CreateResourcesBackground(const std::string& path);
    Task<ObjectRef> CreateAddressableNormalBackgroundAsync(std::string addressTemplate);
    Task<ObjectRef> CreateAddressableEventBackgroundAsync(std::string addressTemplate);
    Task<ObjectRef> DownloadAsync(std::string address);
    ObjectRef AdjustBackground(const ObjectRef& background);

    ObjectRef normalBg_;
    ObjectRef freeSpinBg_;
    std::int32_t changes_ = 0;
    LoadedAddressableAssetsReleaser loadedAssetsReleaser;
};

}  // namespace Kd521
