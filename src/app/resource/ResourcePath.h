// The folders in which the game's resources are looked up.
#pragma once

#include <string>

#include "core/GameConfig.h"

namespace PjSystem {

class ResourcePath {
public:
    // Prefixes of the names of built-in files. LocalBundleRoot stands for the asset root itself.
    static constexpr std::string_view LocalBundleRoot = "Local/";
    static constexpr std::string_view AssetBundleRoot = "AssetBundles/";

    static constexpr std::string_view GetTargetName() { return GameConfig::PLATFORM; }

    // Folders in the addresses of files on the servers.
    static constexpr std::string_view GetPlatformJsonFolder() { return "android/"; }
    static constexpr std::string_view GetNameSpace() { return "default/"; }
};

}  // namespace PjSystem
