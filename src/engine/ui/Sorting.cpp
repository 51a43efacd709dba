/*
 * Keeps one list of layer names for the whole program and finds a name's index in it by a linear
 * search.
 */
#include "engine/ui/Sorting.h"

#include <algorithm>

#include "engine/World.h"

namespace engine {
namespace {

// Made at first use, so callers do not depend on the order of static initialisation.
std::vector<std::string>& Names() {
    static std::vector<std::string> names;
    return names;
}

}  // namespace

void DeclareSortingLayers(std::vector<std::string> names) {
    Names() = std::move(names);
    if (World::exists()) World::current().Touch();
}

const std::vector<std::string>& SortingLayers() {
    return Names();
}

std::int32_t SortingLayerIndex(std::string_view name) {
    if (name.empty()) return 0;
    const auto found = std::ranges::find(Names(), name);
    return found == Names().end() ? 0 : static_cast<std::int32_t>(found - Names().begin());
}

}  // namespace engine
