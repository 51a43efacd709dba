/*
 * Reads the first run of digits in a system name and takes it for a version only if a point and
 * another digit follow.
 */
#include "app/DeviceOSVersion.h"

#include <charconv>

namespace Kestrune {

std::int32_t DeviceOSVersion::GetIOSMajorVersion(std::string_view operatingSystem) {
    const char* const end = operatingSystem.data() + operatingSystem.size();
    const char* const begin =
        std::find_if(operatingSystem.data(), end, [](char c) { return c >= '0' && c <= '9'; });
    std::int32_t major = 0;
    const auto [rest, error] = std::from_chars(begin, end, major);
    // "iOS 17.2" gives 17, "iOS 17" gives 0.
    const bool isVersion =
        error == std::errc() && rest + 1 < end && *rest == '.' && rest[1] >= '0' && rest[1] <= '9';
    return isVersion ? major : 0;
}

}  // namespace Kestrune
