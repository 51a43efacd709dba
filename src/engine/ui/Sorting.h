// The layers in which panels and particles are drawn, the first at the back.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// The game declares them once, at its start. A name that is not among them stands with the first.
void DeclareSortingLayers(std::vector<std::string> names);
const std::vector<std::string>& SortingLayers();
std::int32_t SortingLayerIndex(std::string_view name);

}  // namespace engine
