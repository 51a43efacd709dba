// What the device says about the program and about itself.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <tuple>

#include "core/GameConfig.h"

namespace Kestrune {

class DeviceOSVersion {
public:
    // Package, version and number of the build, as this program is installed.
    static std::tuple<std::string, std::string, std::int32_t> GetAndroidVersionInfo() {
        return {"questslots.client", std::string(GameConfig::GAME_VERSION), 31};
    }
    // The first number in the system's name, such as 17 of "iOS 17.2"; 0 if no point and digit follow it.
    static std::int32_t GetIOSMajorVersion(std::string_view operatingSystem);
};

}  // namespace Kestrune
