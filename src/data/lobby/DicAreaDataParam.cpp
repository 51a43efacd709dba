/*
 * Derives from a map's stage list how many stages it has, how many of them may be seen and which
 * id stands at an index, with the total of the normal map taken from a game parameter instead.
 */
#include "data/lobby/DicAreaDataParam.h"

#include "data/GameDataManager.h"
#include "data/Work.h"
#include "data/player/WorkUserInfo.h"

namespace Kd521 {

std::int32_t DicAreaDataParam::allStageCount() const {
    if (!stageData()) return 0;
    if (lobbyMapID() == WorkUserInfo::NORMAL_MAP) {
        return GameDataManager::GetParam(GameParamType::ID::NORMAL_LOBBY_STAGE_COUNT);
    }
    return static_cast<std::int32_t>(stageData().size());
}

bool DicAreaDataParam::hasHiddenStage() const {
    for (const DicStageDataParam stage : stageData()) {
        if (stage.hidden()) return true;
    }
    return false;
}

std::int32_t DicAreaDataParam::creatableStageCount() const {
    std::int32_t count = 0;
    for (const DicStageDataParam stage : stageData()) {
        if (stage.hidden()) {
            const std::int64_t cleared = Work::userInfo()->GetStage(lobbyMapID());
            const auto all = static_cast<std::int64_t>(stageData().size());
            // With 10 stages and the first hidden one at index 4, 6 cleared gives 7, 2 cleared
            // gives 4 and 10 cleared stays at 10.
            return static_cast<std::int32_t>(std::clamp<std::int64_t>(cleared + 1, count, all));
        }
        ++count;
    }
    return count;
}

std::string DicAreaDataParam::GetStageID(std::int32_t index) const {
    const auto stages = stageData();
    // An empty list has to leave here: last would be -1, and clamp needs a lower bound that does
    // not exceed the upper one.
    if (stages.empty()) return "";
    const auto last = static_cast<std::int32_t>(stages.size()) - 1;
    return stages[static_cast<std::size_t>(std::clamp(index, 0, last))].stageID();
}

}  // namespace Kd521
