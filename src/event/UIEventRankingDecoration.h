// Dresses a ranking of an event in its colours, with the card that its best win.
#pragma once

#include "core/SceneObjectBase.h"
#include "data/event/RankingTypes.h"
#include "data/event/StageEventParam.h"
#include "engine/Fields.h"

namespace Kd521 {

// Not open yet: it leaves everything as the template has it.
class UIEventRankingDecoration : public PjSystem::SceneObjectBase {
public:
    void SetDecoration(const StageEventParam& event, StageEventRankingType::ID type, RankingGroupType::ID group) {}

    TEMPLATE_FIELDS(UIEventRankingDecoration)
};

}  // namespace Kd521
