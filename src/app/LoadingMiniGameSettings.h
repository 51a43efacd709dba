// How petals fall in the little game of the loading screen, and what they are worth.
#pragma once

#include <string>
#include <vector>

#include "core/SceneObjectBase.h"
#include "engine/Fields.h"
#include "engine/Random.h"

namespace engine {
class Atlas;
}

namespace Kd384 {

class LoadingMiniGameSettings : public SceneObjectBase {
public:
    struct Item {
        std::int32_t Rate = 1;   // its weight in the draw
        std::int64_t Point = 0;  // in chips
        bool IsLimited = false;  // this and Maximum have no effect yet
        std::int32_t Maximum = 1;

        bool IsBlank() const { return Point <= 0; }

        TEMPLATE_FIELDS(Item, Rate, Point, IsLimited, Maximum)
    };

    // One of the items by their rates; null when no item has a rate.
    const Item* DrawItem(Random& random) const;

    // The seconds from one spawn to the next, the petals in each, and the units that a petal falls in a
    // second: fixed, or drawn between two values.
    float DrawInterval(Random& random) const {
        return IsRandomCreateTime ? random.Range(CreateIntervalMin, CreateIntervalMax) : CreateInterval;
    }
    std::int32_t DrawCount(Random& random) const {
        return IsRandomCreateValue ? random.Range(CreateValueMin, CreateValueMax + 1) : CreateValue;
    }
    float DrawSpeed(Random& random) const { return IsRandomSpeed ? random.Range(SpeedMin, SpeedMax) : Speed; }
    // A petal's picture in the atlas.
    std::string DrawPetal(Random& random) const;

    Ref<Atlas> atlas;

private:
    static constexpr std::int32_t PETALS = 6;  // further sprites are not used

    bool IsRandomCreateTime = false;
    float CreateInterval = 1;
    float CreateIntervalMin = 1;
    float CreateIntervalMax = 1;
    bool IsRandomCreateValue = false;
    std::int32_t CreateValue = 1;
    std::int32_t CreateValueMin = 1;
    std::int32_t CreateValueMax = 1;
    bool IsRandomSpeed = false;
    float Speed = 200;
    float SpeedMin = 200;
    float SpeedMax = 200;
    std::vector<Item> ItemList;
    std::vector<std::string> petalSprites;

    TEMPLATE_FIELDS(LoadingMiniGameSettings, atlas, IsRandomCreateTime, CreateInterval, CreateIntervalMin,
                    CreateIntervalMax, IsRandomCreateValue, CreateValue, CreateValueMin, CreateValueMax,
                    IsRandomSpeed, Speed, SpeedMin, SpeedMax, ItemList, petalSprites)
};

}  // namespace Kd384
