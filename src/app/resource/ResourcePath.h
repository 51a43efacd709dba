// The folders in which the game's resources are looked up.
#pragma once

#include <string>

#include "core/GameConfig.h"

namespace PjSystem {

class ResourcePath {
public:
    // In front of the names of built-in files. The first one means the asset root itself.
    static constexpr std::string_view LocalBundleRoot = "Local/";
    static constexpr std::string_view AssetBundleRoot = "AssetBundles/";

    static constexpr std::string_view GetTargetName() { return GameConfig::PLATFORM; }

    // In the addresses of what the servers hand out.
    static constexpr std::string_view GetPlatformJsonFolder() { return "android/"; }
    static constexpr std::string_view GetNameSpace() { return "default/"; }
};

}  // namespace PjSystem
