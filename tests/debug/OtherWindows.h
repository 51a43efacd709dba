// Windows that players meet and that the developers' list does not open, filled as play fills them: with long
// names, large numbers and many rows.
#pragma once

#include <functional>
#include <map>
#include <string>

namespace Kd521 {

constexpr const char* LONG_NAME = "Maximiliane-Theresia";  // as long as a name can be

using WindowsByName = std::map<std::string, std::function<void()>>;
WindowsByName OtherWindows();

// Without friends, some windows are empty or close at once.
void MakeFriends();

}  // namespace Kd521
