/*
 * Builds the sentence that describes a mission and works out what clearing a stage leads to: a
 * card, a new machine or the next stage. A sentence comes from the mission's icon row, then its
 * numbers are filled in, then the names of its symbols. The stage answers rest on the number
 * within a stage id.
 */
#include "data/mission/MissionUtil.h"

#include "core/Numbers.h"
#include "data/GameDataManager.h"
#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/lobby/WorkSceneLobby.h"
#include "data/mission/MissionIconDataManager.h"
#include "data/mission/SlotStageDataManager.h"
#include "data/player/WorkUserInfo.h"
#include "data/slot/SlotMachineDataManager.h"

namespace Kd521 {
namespace {

constexpr std::int32_t DIGITS = 4, DECIMALS = 3;  // of a threshold

// Some missions have another sentence for the threshold 1, such as "Defeat a boss".
std::string Sentence(const SlotStageMissionParam& mission) {
    const std::string id = MissionIconDataManager::GetMissionIconParam(mission).messageID();
    if (id.empty()) return "";
    // The special sentence is looked up under the id with "_ONE" added; if it has no text, the
    // ordinary one is used.
    const std::string one = mission.mission().threshold() == 1
                                ? MsgManager::GetText(id + "_ONE", MsgType::ID::MSG_TYPE_MISSION)
                                : "";
    return one.empty() ? MsgManager::GetText(id, MsgType::ID::MSG_TYPE_MISSION) : one;
}

// Fills in the names of the symbols that are collected.
std::string WithSymbols(std::string text, const SlotStageMissionParam& mission) {
    const StageMissionDetailParam detail = mission.mission();
    if (!detail || detail.type() != SlotMissionType::ID::SYMBOL || !detail.param()) return text;
    std::vector<std::string> names;
    for (const std::string& symbol : detail.param().Get<JsonList<std::string>>("symbols")) {
        names.push_back(MissionIconDataManager::GetSymbolCollectIcon(mission.slotID(), symbol).symbolName());
    }
    // A single symbol fills the plain name placeholder. Several fill numbered ones that count from
    // 1, so the second symbol goes into $$_NAME2_$$.
    if (names.size() == 1) return MsgManager::ReplaceName(std::move(text), names.front());
    for (std::size_t i = 0; i < names.size(); ++i) {
        text = MsgManager::Replace(std::move(text), fmt::format("$$_NAME{}_$$", i + 1), names[i]);
    }
    return text;
}

}  // namespace

std::string MissionUtil::GetMissionText(const SlotStageMissionParam& mission) {
    if (!mission || !mission.mission()) return {};
    // The number goes in before the names, so the text of a symbol's name is not searched for
    // number placeholders.
    return WithSymbols(
        MsgManager::ReplaceNumSIPrefix(Sentence(mission), DIGITS, DECIMALS, mission.mission().threshold()),
        mission);
}

std::string SlotStageMissionParam::missionText() const {
    const StageMissionDetailParam detail = mission();
    if (!detail) return {};
    for (const SlotMissionRestrictionParam restriction : detail.restrictions()) {
        // Limits and restrictions with the parameter 0 are passed over. The first one left
        // supplies the second number of the sentence, next to the threshold; if none is left, the
        // text is that of GetMissionText, with a shortened threshold.
        if (rules::IsLimit(restriction.type()) || restriction.param() == 0) continue;
        return WithSymbols(MsgManager::ReplaceNum(Sentence(*this), detail.threshold(), restriction.param()),
                           *this);
    }
    return MissionUtil::GetMissionText(*this);
}

std::int32_t MissionUtil::GetStageNum(const std::string& stageID) {
    std::string digits = stageID;
    // These letters are dropped wherever they stand, so "S12" gives 12 and "EX3" gives 3. An id
    // with other letters left over doesn't parse and gives -1.
    std::erase_if(digits, [](char letter) { return letter == 'S' || letter == 'E' || letter == 'X'; });
    std::int32_t number = 0;
    return ParseInteger(digits, number) == Parsed::Ok ? number : -1;
}

// ---- What a cleared mission opens

std::optional<CardDataParam> MissionUtil::GetMissionCardReward(const GetStageInfoResponseParam& stageInfo) {
    if (!stageInfo || stageInfo.isEmpty() || !stageInfo.stageParam()) return {};
    const auto missions = stageInfo.stageParam().missions();
    if (missions.empty()) return {};
    // Only the stage's first mission is asked for its card, and an unknown card gives no reward.
    const CardDataParam card = CardDataManager::GetCard(missions.front().rewardCard());
    return card.IsNull() ? std::nullopt : std::optional(card);
}

// The machine that has its first mission on the next stage.
SlotMachineParam MissionUtil::GetUnlockedNewSlot(const std::string& lobbyMapID,
                                                 const SlotMissionClearReport& report) {
    // Machines open along the normal map, so other maps give none. There, clearing stage 11 finds
    // a machine whose openStageNum is 12.
    if (lobbyMapID != WorkUserInfo::NORMAL_MAP) return nullptr;
    for (const auto& [slotID, machine] : SlotMachineDataManager::GetAllSlotMachineParam()) {
        if (machine.basic().openStageNum() == GetStageNum(report.StageID()) + 1) return machine;
    }
    return nullptr;
}

std::string MissionUtil::GetNextStageID(const SlotMissionClearReport& report) {
    const std::string& stageID = report.StageID();
    // Challenges have to be caught before the count of normal stages is compared, because their
    // numbers are counted separately.
    if (stageID.contains('X')) return stageID;  // challenges can be won again and again
    // With a count of 300, "S300" leads to the first challenge and "S299" does not. Ids without an
    // "S" skip this test, since the count belongs to the normal lobby.
    const bool isLast =
        stageID.contains('S') &&
        GetStageNum(stageID) >= GameDataManager::GetParam(GameParamType::ID::NORMAL_LOBBY_STAGE_COUNT);
    if (isLast) return SlotStageDataManager::GetChallengeStageID(1);
    // The number comes from the user's current open stage and not from the report plus one, so the
    // result is only as fresh as that value.
    return SlotStageDataManager::GetStageID(Work::lobby()->lobbyMapID(),
                                            static_cast<std::int32_t>(Work::userInfo()->curOpenStage()));
}

}  // namespace Kd521
