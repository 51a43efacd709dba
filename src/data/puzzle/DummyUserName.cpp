/*
 * Picks a name from the fixed list, at random or by index, and cuts out the wanted part at its
 * spaces.
 */
#include "data/puzzle/DummyUserName.h"

#include <algorithm>

#include "core/Luck.h"

namespace Kd521 {

std::string DummyUserName::GetDummyUserName(NameType nameType) {
    return GetDummyUserName(static_cast<std::int32_t>(DrawBelow(std::ssize(userNameList))), nameType);
}

std::string DummyUserName::GetDummyUserName(std::int32_t index, NameType nameType) {
    const std::int32_t last = static_cast<std::int32_t>(std::ssize(userNameList)) - 1;
    // An index out of range takes the nearest end: with 20 names, -5 gives the first and 25 the
    // last.
    const std::string_view name = userNameList[std::clamp(index, 0, last)];
    const std::size_t first = name.find(' '), second = name.rfind(' ');
    switch (nameType) {
        case NameType::FIRST_NAME:
            return std::string(name.substr(0, first));
        case NameType::MIDDLE_NAME:
            // With a single space both searches meet at the same place, so there is no middle
            // name; "A B C" gives "B".
            return first == second ? std::string() : std::string(name.substr(first + 1, second - first - 1));
        case NameType::LAST_NAME:
            // Without any space, second + 1 wraps to 0 and the whole name is returned.
            return std::string(name.substr(second + 1));
        default:
            return std::string(name);
    }
}

std::string DummyUserName::GetFirstName(std::string_view fullName) {
    return std::string(fullName.substr(0, fullName.find(' ')));
}

}  // namespace Kd521
