/*
 * Registers the components by which order and render queue are set, and collects the panels that
 * AddSortOrder moves.
 */
#include "core/SortOrder.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(ForceSetParticleSortingOrder)
REGISTER_COMPONENT(SortOrderAdcuster)
REGISTER_COMPONENT(ChangeRenderQueue)

void SortOrderAdcuster::Reset() {
    panels_ = object().GetComponentsInChildren<Panel>(true);
}

}  // namespace Kd521
