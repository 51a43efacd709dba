#include "core/SortOrder.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(ForceSetParticleSortingOrder)
REGISTER_COMPONENT(SortOrderAdcuster)

void SortOrderAdcuster::Reset() {
    panels_ = object().GetComponentsInChildren<engine::Panel>(true);
}

}  // namespace Kd521
