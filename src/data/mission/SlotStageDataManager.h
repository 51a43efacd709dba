// The stages. The server sends each one when it is played, so there is no table.
#pragma once

#include "data/ParamDataManagerBase.h"

namespace Kd521 {

class SlotStageDataManager : public ParamDataManagerBase<SlotStageDataManager> {};

}  // namespace Kd521
