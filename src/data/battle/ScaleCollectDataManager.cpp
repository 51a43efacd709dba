/*
 * Lists the collecting levels as copies of the table's rows, empty while no manager instance
 * exists.
 */
#include "data/battle/ScaleCollectDataManager.h"

namespace Kd521 {

std::vector<ScaleCollectDataParam> ScaleCollectDataManager::GetAllScaleParams() {
    std::vector<ScaleCollectDataParam> rows;
    if (!instance()) return rows;
    for (const auto& [scaleCollectID, row] : instance()->dic_) rows.push_back(row);
    return rows;
}

}  // namespace Kd521
