// Gives back what was loaded, once for each load.
#pragma once

#include "app/remote/RemoteContent.h"

namespace Kd521 {

class AddressableAssetsUnloader {
public:
    static void ReleaseAsset(const Asset& unloadingObject) {
        if (unloadingObject && RemoteContent::instance()) RemoteContent::instance()->Release(unloadingObject);
    }
    static void ReleaseAssets(const std::vector<Asset>& unloadingObjects) {
        std::ranges::for_each(unloadingObjects, &ReleaseAsset);
    }
    // For a copy that LoadAndInstantiateAsync has made.
    static void ReleaseInstance(const ObjectRef& instance) { SafeDestroy(instance); }
};

}  // namespace Kd521
