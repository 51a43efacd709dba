/*
 * Picks a sprite name from an atlas by its beginning, at random when several fit.
 */
#include "app/resource/AtlasExtension.h"

#include "engine/Game.h"
#include "engine/art/Atlas.h"

namespace Kd521 {

std::string AtlasExtension::GetRandomSprite(const Atlas& atlas, std::string_view startsWith) {
    // An exact match wins even if longer names begin the same, and draws no random number.
    if (atlas.Find(startsWith)) return std::string(startsWith);
    std::vector<std::string> names;
    for (const SpriteInfo& sprite : atlas.sprites()) {
        if (sprite.name.starts_with(startsWith)) names.push_back(sprite.name);
    }
    if (names.empty()) return {};
    const auto drawn = Game::current().devices().random->Range(0, static_cast<std::int32_t>(names.size()));
    return names[static_cast<std::size_t>(drawn)];
}

}  // namespace Kd521
