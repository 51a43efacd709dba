/*
 * Hands the layers to the engine during static initialisation, in the order of ALL.
 */
#include "core/SortingLayerName.h"

#include "engine/ui/Sorting.h"

namespace Kd521 {

[[maybe_unused]] static const bool declared =
    (DeclareSortingLayers({std::begin(SortingLayerName::ALL), std::end(SortingLayerName::ALL)}), true);

}  // namespace Kd521
