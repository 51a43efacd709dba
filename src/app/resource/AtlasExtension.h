// Sprites of an atlas by a part of their name.
#pragma once

#include <string>
#include <string_view>

#include "core/Names.h"

namespace engine {
class Atlas;
}

namespace Kd521 {

class AtlasExtension {
public:
    // The sprite of exactly that name, else any one whose name begins so; empty when there is none.
    static std::string GetRandomSprite(const Atlas& atlas, std::string_view startsWith);
};

}  // namespace Kd521
