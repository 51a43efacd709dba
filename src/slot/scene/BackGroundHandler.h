// The picture behind the reels: the machine's own, and another one during free spins. It is built in or
// downloaded, as the machine says; battle machines wear the look of the running event.
#pragma once

#include "app/remote/LoadedAddressableAssetsReleaser.h"
#include "core/SceneObjectBase.h"
#include "core/SceneObjects.h"
#include "engine/Fields.h"
#include "engine/Task.h"

namespace Kd521 {

class BackGroundHandler : public PjSystem::SceneObjectBase {
public:
    // Each takes the place of the other one. A picture that is not there is reported, and nothing is shown.
    engine::Task<void> CreateDefaultBackGroundAsync();
    engine::Task<void> CreateFreeSpinBackGroundAsync();

    const ObjectRef& normalBg() const { return normalBg_; }
    const ObjectRef& freeSpinBg() const { return freeSpinBg_; }

protected:
    void OnCreate() override { loadedAssetsReleaser = LoadedAddressableAssetsReleaser(object()); }

private:
    struct Templates {
        const char* packaged;
        const char* machine;
        const char* event;
    };
    engine::Task<ObjectRef> CreateBackgroundAsync(Templates addresses);
    engine::Task<ObjectRef> CreateAddressableBackgroundAsync(std::string address);
    ObjectRef CreateResourcesBackground(const std::string& path);
    std::string GetResourcesAddress(const std::string& addressTemplate) const;
    std::string GetAddressableAssetAddress(const std::string& addressTemplate) const;
    ObjectRef AdjustBackground(const ObjectRef& background);

    static const Templates NORMAL, FREE_SPIN;

    ObjectRef normalBg_;
    ObjectRef freeSpinBg_;
    LoadedAddressableAssetsReleaser loadedAssetsReleaser;

    TEMPLATE_FIELDS(BackGroundHandler)
};

}  // namespace Kd521
