/*
 * Holds the lobby's maps, lengthens the normal one and fetches those of events. CreateDic checks a
 * map before it is stored, which lets later code read positions and control points without asking.
 * CreateNormalAreaData works on the loaded records and joins "NORMAL" and the template once per
 * load. An event map is fetched on demand, after the stored files of older events have been
 * removed.
 */
#include "data/lobby/DicAreaDataManager.h"

#include "core/Numbers.h"
#include "data/GameDataManager.h"
#include "data/lobby/LobbyMapNewSlotListDataManager.h"
#include "data/mission/SlotStageDataManager.h"
#include "data/player/LocalDataManager.h"
#include "data/player/WorkUserInfo.h"

namespace Kd521 {

namespace {

constexpr const char* TEMPLATE_AREA = "ADDITIONAL";
// EventMapPath joins these parts and RemoveOlderEvents takes them off again: "EVENT_12" stands for
// "Json/lobby/map/EVENT_12/areaData01".
constexpr std::string_view EVENT = "EVENT_", EVENT_MAPS = "Json/lobby/map/", EVENT_MAP_FILE = "/areaData01";

std::string EventMapPath(const std::string& lobbyMapID) {
    return fmt::format("{}{}{}", EVENT_MAPS, lobbyMapID, EVENT_MAP_FILE);
}

// The number of an event map; none for any other. The id becomes part of an address, so only digits may
// follow its prefix.
std::optional<std::int32_t> EventNumber(std::string_view lobbyMapID) {
    if (!lobbyMapID.starts_with(EVENT)) return std::nullopt;
    const std::string_view digits = lobbyMapID.substr(EVENT.size());
    std::int32_t number = 0;
    // Turns away signs and slashes: "EVENT_7" gives 7, "EVENT_-7" and "EVENT_7/x" give none.
    if (digits.find_first_not_of("0123456789") != std::string_view::npos) return std::nullopt;
    return ParseInteger(digits, number) == Parsed::Ok ? std::optional(number) : std::nullopt;
}

// A straight way, whose control points divide it in three.
DicRouteDataParam RouteBetween(const DicStageDataParam& from, const DicStageDataParam& to) {
    // From (0, 0) to (300, 90) the points are (100, 30) and (200, 60), stored as x, y, x, y. The
    // casts cut off fractions.
    const Vec2 a = from.GetLocalPosition(), b = to.GetLocalPosition();
    const Vec2 first = (a * 2.F + b) / 3.F, second = (b * 2.F + a) / 3.F;
    DicRouteDataParam route;
    route.set_p({static_cast<std::int64_t>(first.x), static_cast<std::int64_t>(first.y),
                 static_cast<std::int64_t>(second.x), static_cast<std::int64_t>(second.y)});
    return route;
}

}  // namespace

// ---- Loading

void DicAreaDataManager::ClearAllDic() {
    dic_.clear();
    // The reloaded record is short again, so it has to be composed anew.
    isNormalAreaComposed_ = false;
}

void DicAreaDataManager::CreateDic(std::int32_t, const JsonValue& json) {
    if (json.kind() != JsonValue::Kind::Dictionary) throw FormatError("this is no map");
    const auto area = JsonConverter::Of<DicAreaDataParam>(json);
    // ComposeNormalArea takes the last stage of a map and its position, hence at least one stage,
    // and two numbers for each.
    if (!area || area.stageData().empty()) throw FormatError("this is no map");
    for (const DicStageDataParam stage : area.stageData()) {
        if (stage.pos().size() < 2) throw FormatError("a stage stands nowhere");
    }
    for (const DicRouteDataParam route : area.routeData()) {
        if (route.p().size() < 4) throw FormatError("a route lacks control points");
    }
    // The key is the id within the file, not the path. A map already stored under it stays.
    dic_.try_emplace(area.lobbyMapID(), area);
}

DicAreaDataParam DicAreaDataManager::GetAreaData(const std::string& lobbyMapID) {
    if (!instance()) return nullptr;
    const auto& areas = instance()->dic_;
    const auto found = areas.find(lobbyMapID);
    return found == areas.end() ? nullptr : found->second;
}

std::string DicAreaDataManager::GetAreaStageID(const std::string& lobbyMapID, std::int32_t stageNum) {
    // SlotStageDataManager is asked with numbers from 1, so stage 0 here is its 1.
    return instance() ? SlotStageDataManager::GetStageID(lobbyMapID, stageNum + 1) : "";
}

bool DicAreaDataManager::IsMissingLoadNormalAreaJson() {
    const DicAreaDataParam normal = GetAreaData(WorkUserInfo::NORMAL_MAP);
    return !normal || normal.isEmpty();
}

Task<void> DicAreaDataManager::RecreateDicWithAPIAsync() {
    constexpr std::int32_t NORMAL = 0, ADDITIONAL = 1;
    // The numbers are places in the list of GetURL. The instance is asked for again each time, as
    // it may have gone during the wait.
    for (const std::int32_t map : {NORMAL, ADDITIONAL}) {
        if (instance()) co_await instance()->RecreateDicAsync(map);
    }
}

// ---- Events

Task<void> DicAreaDataManager::LoadEventAreaDataFromServerAsync(std::string lobbyMapID) {
    // Other ids are ignored here, which RemoveOlderEvents relies on: it reads the number of this
    // id without a check.
    if (instance() && EventNumber(lobbyMapID)) co_await instance()->LoadEventAreaAsync(lobbyMapID);
}

Task<void> DicAreaDataManager::LoadEventAreaAsync(std::string lobbyMapID) {
    if (dic_.contains(lobbyMapID)) co_return;
    RemoveOlderEvents(lobbyMapID);
    co_await LoadFileAsync(EventMapPath(lobbyMapID), [this](const JsonValue& json) { CreateDic(0, json); });
    LocalDataManager::SaveJsonCaches();
}

void DicAreaDataManager::RemoveOlderEvents(const std::string& lobbyMapID) {
    // Collected first, because removing entries during the loop would change the index being
    // walked.
    std::vector<std::string> older;
    for (const auto& [key, value] : LocalDataManager::GetJsonIndexes()) {
        std::string_view path = key;
        if (!path.starts_with(EVENT_MAPS) || !path.ends_with(EVENT_MAP_FILE)) continue;
        path.remove_prefix(EVENT_MAPS.size());
        path.remove_suffix(EVENT_MAP_FILE.size());
        // Compared as numbers, since as text "EVENT_9" would come after "EVENT_12". Going to 12
        // removes 9 and keeps 12 and 13.
        if (const auto number = EventNumber(path); number && *number < *EventNumber(lobbyMapID))
            older.emplace_back(key);
    }
    for (const std::string& path : older) {
        LocalDataManager::RemoveJsonIndex(path);
        LocalDataManager::RemoveJsonText(path);
    }
}

// ---- The whole normal map

DicAreaDataParam DicAreaDataManager::CreateNormalAreaData() {
    const DicAreaDataParam normal = GetAreaData(WorkUserInfo::NORMAL_MAP);
    // The flag is set only when the normal map is there, so a call before loading leaves the work
    // to a later one.
    if (normal && !std::exchange(instance()->isNormalAreaComposed_, true))
        instance()->ComposeNormalArea(normal);
    return normal;
}

std::int64_t DicAreaDataManager::GetNormalStageCount() {
    // The parameter can only lengthen the map, never cut into its own 260 stages.
    return std::max<std::int64_t>(GameDataManager::GetParam(GameParamType::ID::NORMAL_LOBBY_STAGE_COUNT),
                                  BaseStageCount);
}

void DicAreaDataManager::ComposeNormalArea(const DicAreaDataParam& normal) {
    constexpr std::int64_t TO_THE_NEXT_AREA = 300;
    const DicAreaDataParam pattern = GetAreaData(TEMPLATE_AREA);
    auto stages = normal.stageData();
    auto routes = normal.routeData();
    const std::int64_t last = GetNormalStageCount();
    // The loop below takes stages 0 to 299 of the template, so a shorter one is not used and the
    // map ends behind its own stages.
    const bool goesOn =
        pattern && pattern.stageData().size() >= static_cast<std::size_t>(AdditionalStageCount);
    if (stages.empty()) return;

    const auto add = [&](const DicStageDataParam& stage) {
        // The route comes first, while the last stage in the list is still the one before.
        routes.Add(RouteBetween(stages.back(), stage));
        stages.Add(stage);
    };
    const std::int64_t width = stages.back().pos()[0];
    const std::int64_t blockWidth = goesOn ? pattern.stageData().back().pos()[0] : 0;
    // Counted from 0 and with `last` included, hence one stage more than there are to clear. For i
    // = 560, block is 1 and the source is stage 0 again, moved right by the map's own width and
    // one width of the template.
    for (std::int32_t i = BaseStageCount; goesOn && i <= last; ++i) {
        const std::int32_t block = (i - BaseStageCount) / AdditionalStageCount;
        const auto source =
            pattern.stageData()[static_cast<std::size_t>((i - BaseStageCount) % AdditionalStageCount)];
        // A new record from the JSON, as the template's stage serves again in later blocks and
        // must keep its position.
        DicStageDataParam stage(source.ToJSON());
        stage.set_pos({width + block * blockWidth + source.pos()[0], source.pos()[1]});
        // Looked up by the place in the whole map, so the repeats of one template stage can differ
        // in their marks.
        const auto mark = LobbyMapNewSlotListDataManager::GetNewSlotSpriteParam(
            LobbyMapNewSlotListDataManager::NORMAL_LOBBY_KEY, i);
        if (!mark.isEmpty()) {
            stage.set_sym(StageSymbol::SymbolKind::NEW);
            stage.set_iconName(mark.sprite());
        }
        add(stage);
    }

    // The way out to the next area closes the map with or without the template, 300 to the right
    // of the last stage.
    DicStageDataParam end;
    end.set_pos({stages.back().pos()[0] + TO_THE_NEXT_AREA, 0});
    end.set_sym(StageSymbol::SymbolKind::MOVE);
    add(end);
}

}  // namespace Kd521
