/*
 * Draws a petal's kind by weight and its picture with equal chances.
 */
#include "app/LoadingMiniGameSettings.h"

#include "engine/FieldReader.h"
#include "engine/art/Atlas.h"

namespace Kd384 {

REGISTER_COMPONENT(LoadingMiniGameSettings)

const LoadingMiniGameSettings::Item* LoadingMiniGameSettings::DrawItem(Random& random) const {
    std::int32_t sum = 0;
    for (const Item& item : ItemList) sum += item.Rate;
    std::int32_t drawn = random.Range(0, sum);
    for (const Item& item : ItemList) {
        // With rates 1 and 3 the draw is 0 to 3. A 2 is not below 1, becomes 1, and falls to the
        // second item.
        if (drawn < item.Rate) return &item;
        drawn -= item.Rate;
    }
    return nullptr;
}

std::string LoadingMiniGameSettings::DrawPetal(Random& random) const {
    const std::int32_t count = std::min(PETALS, static_cast<std::int32_t>(petalSprites.size()));
    return count == 0 ? "" : petalSprites[static_cast<std::size_t>(random.Range(0, count))];
}

}  // namespace Kd384
