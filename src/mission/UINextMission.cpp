#include "mission/UINextMission.h"

#include "core/rules/Missions.h"
#include "data/GameDataManager.h"
#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/mission/MissionIconDataManager.h"
#include "data/mission/MissionUtil.h"
#include "data/mission/SlotStageDataManager.h"
#include "data/mission/WorkMissionProgress.h"
#include "data/player/WorkUserInfo.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "engine/FieldReader.h"
#include "mission/UIMissionButton.h"
#include "net/GameConnectionManager.h"

namespace Kd521 {

REGISTER_COMPONENT(UINextMission)

namespace {

// Of the stage's missions the one that has come furthest; the first one when none has begun.
SlotStageMissionParam FindMissionUnderWay(const GetStageInfoResponseParam& stageInfo) {
    const SlotStageParam stage = stageInfo.stageParam();
    const auto told = stageInfo.missionProgress();
    SlotStageMissionParam found = stage.missions().front();
    std::pair<float, std::int32_t> furthest{0, 0};  // in percent, and in spins that have brought nothing yet
    for (const SlotStageMissionParam mission : stage.missions()) {
        const std::string& slotID = mission.slotID();
        // The player's own record is newer than what the server has told.
        auto progress = Work::missionProgress()->GetMissionProgressParam(stage.stageID(), slotID);
        if (!progress && told) progress = told.Get(slotID);
        if (!progress) continue;
        const std::pair come{rules::ProgressPercent(progress.progress(), mission.mission().threshold()),
                             progress.spins()};
        if (come <= furthest) continue;
        furthest = come;
        found = mission;
    }
    return found;
}

}  // namespace

Task<void> UINextMission::ShowAsync() {
    // The map has one stage more than the quest counts.
    if (Work::userInfo()->stage() > GameDataManager::GetParam(GameParamType::ID::NORMAL_LOBBY_STAGE_COUNT)) {
        object().SetActive(false);
        co_return;
    }
    const std::int64_t number = Work::userInfo()->stage() + 1;
    const std::string stageID = SlotStageDataManager::GetNormalStageID(static_cast<std::int32_t>(number));
    play->SetStageID(stageID);
    title->SetText(fmt::format("{} {}", MsgManager::GetText("MSG_ID_GAME_COMMON_STAGE"),
                               MsgManager::ToCommaSeparatedStr(number)));

    GetStageInfoResponseParam stageInfo = Work::slotStageInfo()->GetStageInfoParamFromCache(stageID);
    if (stageInfo.isEmpty()) {  // not kept: the first tap on the stage must ask for free spins to go on with
        stageInfo = co_await GameConnectionManager::GetStageInfoAsync(stageID, {});
        if (!alive() || !stageInfo) co_return;
    }
    Show(stageInfo);
}

void UINextMission::Show(const GetStageInfoResponseParam& stageInfo) {
    const SlotStageParam stage = stageInfo.stageParam();
    if (!stage || stage.missions().empty()) return;
    const SlotStageMissionParam mission = FindMissionUnderWay(stageInfo);
    text->SetText(MissionUtil::GetMissionText(mission));
    sign->SetSprite(MissionIconDataManager::GetMissionIconParam(mission).sprite());
    reward->SetActive(true);
    rewards->Show(stageInfo);
}

}  // namespace Kd521
