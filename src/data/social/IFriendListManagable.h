// What all lists of friends can be asked.
#pragma once

#include <cstdint>
#include <string>

namespace Kd521 {

class IFriendListManagable {
public:
    virtual ~IFriendListManagable() = default;
    virtual std::int32_t Count() const = 0;
    virtual void Clear() = 0;
    virtual bool ContainsKey(const std::string& key) const = 0;
};

}  // namespace Kd521
