/*
 * Finds the icon row that suits a mission. Loading splits the rows into a general table, an index
 * by machine and symbol, and one row for free missions; a look-up takes the free row first, then
 * the symbol index for symbol missions, and otherwise searches the general table by type,
 * restriction and parameter.
 */
#include "data/mission/MissionIconDataManager.h"

#include "core/Collections.h"
#include "data/MsgManager.h"

namespace Kd521 {

using Type = SlotMissionType::ID;

// ---- One row

std::string MissionIconParam::symbolName() const {
    return MsgManager::GetText(Get<std::string>("symbolName"), MsgType::ID::MSG_TYPE_MISSION);
}

bool MissionIconParam::IsEqualMissionRestriction(const StageMissionDetailParam& mission) const {
    const auto restrictions = mission.restrictions();
    // A row without a restriction suits only missions without one, so it can't stand in for a
    // restricted mission that has no row of its own.
    if (restrictType() == SlotMissionRestrictType::ID::NULL_) return restrictions.empty();
    return !restrictions.empty() && restrictions.front().type() == restrictType();
}

bool MissionIconParam::IsEqualMissionParam(Type type, const JsonConverter& param) const {
    const bool isPlain = !param || param.isEmpty();
    // When either side has no parameter, they match only if both have none: a row with a
    // missionParam never suits a plain mission, nor a plain row one with a parameter.
    if (missionParam().empty() || isPlain) return missionParam().empty() && isPlain;
    // A big win must name exactly the row's level. For a boss, any text in the row matches any
    // group that isn't empty, and other types with parameters never match.
    if (type == Type::BIG_WIN) return param.Get<std::string>("winLevel") == missionParam();
    return type == Type::DESTROY_BOSS && !param.Get<std::string>("bossGroupID").empty();
}

// ---- The table

void MissionIconDataManager::ClearAllDic() {
    dic_.clear();
    symbolCollectDic_.clear();
    freeMaxIconParam_ = {};
}

void MissionIconDataManager::CreateDic(std::int32_t idx, const JsonValue& json) {
    const auto rows = CastJsonList<MissionIconParam>(json);
    ClearAllDic();
    for (const MissionIconParam row : rows) {
        // Free rows stay out of the general table, so the search there can't return one. Of
        // several, the last is kept.
        if (row.isFree()) {
            freeMaxIconParam_ = row;
            continue;
        }
        dic_.insert_or_assign(row.id(), row);
        const bool isOfSymbol = row.mission() == Type::SYMBOL && !row.slot().empty() &&
                                !row.symbolDefine().empty() && !row.sprite().empty();
        // The first row for a symbol stays, whereas above a later row with the same id replaces
        // the earlier one.
        if (isOfSymbol) symbolCollectDic_[row.slot()].try_emplace(row.symbolDefine(), row);
    }
}

MissionIconParam MissionIconDataManager::GetSymbolCollectIcon(const std::string& slotID,
                                                              const std::string& symbol) {
    return GetValueOrDefault(GetRow(&MissionIconDataManager::symbolCollectDic_, slotID), symbol);
}

MissionIconParam MissionIconDataManager::GetMissionIconParam(const SlotStageMissionParam& mission) {
    if (!mission || !instance()) return {};
    // This comes before the detail is looked at, so a free mission gets its icon even without one.
    if (mission.isFree()) return instance()->freeMaxIconParam_;
    const StageMissionDetailParam detail = mission.mission();
    if (!detail) return {};
    if (detail.type() == Type::SYMBOL) {
        const auto symbols = detail.param() ? detail.param().Get<JsonList<std::string>>("symbols") : nullptr;
        // With several symbols the first one picks the icon. A symbol mission without a match gets
        // an empty row and doesn't go on to the general search.
        return symbols.empty() ? MissionIconParam() : GetSymbolCollectIcon(mission.slotID(), symbols.front());
    }
    for (const auto& [id, row] : instance()->dic_) {
        if (row.mission() == detail.type() && row.IsEqualMissionRestriction(detail) &&
            row.IsEqualMissionParam(detail.type(), detail.param()))
            return row;
    }
    return {};
}

}  // namespace Kd521
