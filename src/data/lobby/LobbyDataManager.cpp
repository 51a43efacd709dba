/*
 * Builds four tables from JSON and answers from them which stage the player is in, how the normal
 * stages follow one another and which machines stand where. A stage leads to its machines through
 * objectID, while the way from a machine back to its scene is a search over the stages. What
 * concerns the chain goes through NormalStages, which walks the links anew on each call. FindStage
 * and the look-ups of machines and decorations test instance() first and give an empty result
 * without one.
 */
#include "data/lobby/LobbyDataManager.h"

#include "data/event/EventScheduleManager.h"
#include "data/lobby/WorkSceneLobby.h"
#include "data/player/UserAccountWork.h"
#include "data/player/WorkPlayer.h"

namespace Kd521 {

bool LobbyStageParamData::isValid() const {
    return !isDisabled() && EventScheduleManager::IsValid(scheduleID());
}

// ---- Tables

void LobbyDataManager::ClearAllDic() {
    stages_.clear();
    objects_.clear();
    decorations_.clear();
    banners_.clear();
}

void LobbyDataManager::CreateDic(std::int32_t idx, const JsonValue& json) {
    if (idx == STAGE_PARAM) CreateParamData(stages_, json);
    if (idx == OBJECT_PARAM) CreateObjects(json);
    if (idx == DECORATION_PARAM) CreateDecorations(json);
    if (idx == BANNER_PARAM) CreateParamData(banners_, json);
}

void LobbyDataManager::CreateObjects(const JsonValue& json) {
    const auto rows = CastJsonList<LobbyObjectParamData>(json);
    objects_.clear();
    std::string group;
    // The last id seen is carried down to the rows without one, and rows before the first id are
    // dropped. An id that comes again further down adds to its group. Each kept row gets the id
    // written in, so that it still tells its group when taken alone.
    for (LobbyObjectParamData row : rows) {
        if (!row.objectID().empty()) group = row.objectID();
        if (group.empty()) continue;
        row.set_objectID(group);
        objects_[group].push_back(row);
    }
    // GetFirstNormalObject relies on this order: indexes 0, -1, 1 become -1, 0, 1. Rows with equal
    // indexes stay in the order of the table.
    for (auto&& [id, objects] : objects_) std::ranges::stable_sort(objects, {}, &LobbyObjectParamData::index);
}

void LobbyDataManager::CreateDecorations(const JsonValue& json) {
    const auto rows = CastJsonList<LobbyDecorationParamData>(json);
    decorations_.clear();
    // Parts before the first id are dropped, as this is still null then. When an id comes again,
    // try_emplace keeps the row already stored, and a list of parts that exists is added to, not
    // replaced.
    LobbyDecorationParamData current{nullptr};
    for (const LobbyDecorationParamData row : rows) {
        if (!row.IsNull()) current = decorations_.try_emplace(row.id(), row).first->second;
        if (!current) continue;
        if (!current.partNames()) current.set_partNames({});
        current.partNames().Add(row.partName());
    }
}

// ---- Stages

LobbyStageParamData LobbyDataManager::FindStage(
    const std::function<bool(const LobbyStageParamData&)>& holds) {
    if (!instance()) return nullptr;
    for (const auto& [id, stage] : instance()->stages_) {
        if (holds(stage)) return stage;
    }
    return nullptr;
}

LobbyStageParamData LobbyDataManager::GetStageParam() {
    if (!Work::lobby()) return nullptr;
    // A last scene decides alone: if no stage has it, the result is none and nothing else is
    // tried. The last played machine counts only when its stage is found; otherwise the index in
    // the chain decides.
    if (!Work::lobby()->lastSceneName().empty())
        return GetStageParamFromSceneName(Work::lobby()->lastSceneName());
    if (const std::string machine = Work::account()->GetLastPlayedID(); !machine.empty()) {
        if (const auto stage = GetStageParamFromSceneName(GetSceneName(machine))) return stage;
    }
    return GetNormalStage(Work::player()->latestLobbyIndex());
}
LobbyStageParamData LobbyDataManager::GetStageParam(const std::string& stageID) {
    return FindStage([&](const LobbyStageParamData& stage) { return stage.stageID() == stageID; });
}
LobbyStageParamData LobbyDataManager::GetStageParamFromSceneName(const std::string& sceneName) {
    return FindStage([&](const LobbyStageParamData& stage) { return stage.sceneName() == sceneName; });
}
LobbyStageParamData LobbyDataManager::GetStageParamFromObjectID(const std::string& objectID) {
    return FindStage([&](const LobbyStageParamData& stage) { return stage.objectID() == objectID; });
}

std::string LobbyDataManager::GetSceneName(const std::string& gameID) {
    const LobbyStageParamData found = FindStage([&](const LobbyStageParamData& stage) {
        const auto objects = GetObjectList(stage.objectID());
        return objects &&
               std::ranges::find(*objects, gameID, &LobbyObjectParamData::gameID) != objects->end();
    });
    return found ? found.sceneName() : "";
}

bool LobbyDataManager::IsOpenedStage(const std::string& stageID) {
    const LobbyStageParamData stage = GetStageParam(stageID);
    return stage && stage.isValid();
}

// ---- The chain of normal stages

// The chain ends at the latest where a stage would come a second time.
std::vector<LobbyStageParamData> LobbyDataManager::NormalStages() {
    std::vector<LobbyStageParamData> chain;
    // The links are followed by id alone, so a later stage need not be normal, enabled or in its
    // term. Links from A to B to C and back to B give A, B, C; without the test for a repeat the
    // loop would not end.
    for (auto stage = GetFirstNormalStage(); stage; stage = GetStageParam(stage.nextStageID())) {
        if (std::ranges::find(chain, stage.stageID(), &LobbyStageParamData::stageID) != chain.end()) break;
        chain.push_back(stage);
    }
    return chain;
}

LobbyStageParamData LobbyDataManager::GetFirstNormalStage() {
    return FindStage([](const LobbyStageParamData& stage) { return stage.isNormal() && stage.isFirst(); });
}
LobbyStageParamData LobbyDataManager::GetNormalStage(std::int32_t idx) {
    const auto chain = NormalStages();
    return idx >= 0 && idx < std::ssize(chain) ? chain[static_cast<std::size_t>(idx)]
                                               : LobbyStageParamData(nullptr);
}
std::int32_t LobbyDataManager::GetNormalStageCount() {
    return std::max(static_cast<std::int32_t>(NormalStages().size()), 1);
}

std::int32_t LobbyDataManager::GetNormalStageIndex(const std::string& sceneName) {
    const auto chain = NormalStages();
    if (sceneName.empty() || chain.empty()) return 0;
    const auto found = std::ranges::find(chain, sceneName, &LobbyStageParamData::sceneName);
    // A scene outside the chain gives the last index: in a chain of 3, find stops at 3 and min
    // makes it 2.
    return static_cast<std::int32_t>(std::min<std::ptrdiff_t>(found - chain.begin(), std::ssize(chain) - 1));
}

std::int32_t LobbyDataManager::CalcExistStageIdx(std::int32_t level) {
    std::int64_t covered = 1;
    std::int32_t idx = 0;
    const auto chain = NormalStages();
    for (const LobbyStageParamData& stage : chain) {
        // A stage covers locCount - 1 levels, counted from level 1. With a locCount of 11 for each
        // stage, covered is 11 and then 21, so level 10 gives index 0 and level 11 gives 1 if the
        // second stage is open.
        covered += stage.locCount() - 1;
        // The last test keeps idx inside the chain where its final stage links back to an open
        // one.
        if (covered > level || !IsOpenedStage(stage.nextStageID()) || idx + 1 == std::ssize(chain)) break;
        ++idx;
    }
    return idx;
}

// ---- Machines and decorations

std::optional<LobbyDataManager::Objects> LobbyDataManager::GetObjectList(const std::string& objectID) {
    if (!instance()) return Objects();
    const auto found = instance()->objects_.find(objectID);
    // Only an unknown id gives nullopt; without an instance the list is empty instead.
    return found == instance()->objects_.end() ? std::nullopt : std::optional(found->second);
}

LobbyDataManager::Objects LobbyDataManager::GetObjectListWithoutTutorial(const std::string& objectID) {
    Objects objects = GetObjectList(objectID).value_or(Objects());
    std::erase_if(objects, [](const LobbyObjectParamData& object) { return object.index() < 0; });
    return objects;
}

LobbyObjectParamData LobbyDataManager::GetFirstNormalObject() {
    const LobbyStageParamData stage = GetFirstNormalStage();
    const Objects objects = stage ? GetObjectList(stage.objectID()).value_or(Objects()) : Objects();
    // At most one machine is skipped: indexes -1, 0, 1 give the row at 0, and a group with nothing
    // but the tutorial's machine gives none.
    const std::size_t first = !objects.empty() && objects.front().index() < 0 ? 1 : 0;
    return first < objects.size() ? objects[first] : LobbyObjectParamData(nullptr);
}

LobbyObjectParamData LobbyDataManager::GetObjectParam(const std::string& gameID) {
    if (!instance()) return {};
    for (const auto& [id, objects] : instance()->objects_) {
        const auto found = std::ranges::find(objects, gameID, &LobbyObjectParamData::gameID);
        if (found != objects.end()) return *found;
    }
    return {};
}

LobbyDecorationParamData LobbyDataManager::GetDecorationParam(const std::string& decorationID) {
    if (!instance()) return {};
    const auto found = instance()->decorations_.find(decorationID);
    return found == instance()->decorations_.end() ? LobbyDecorationParamData(nullptr) : found->second;
}

}  // namespace Kd521
