// A map as its table draws it: the stages, the ways between them, and what lies around them. Places are in
// map units.
#pragma once

#include "core/EnumUtil.h"
#include "core/JsonConverter.h"
#include "engine/Geometry.h"

namespace Kd521 {

class StageSymbol {
public:
    MEMBER_ENUM(SymbolKind, NORMAL, BOSS, BONUS, NEW, MOVE, BONUS_INFO, EXTRA, CHALLENGE, ITEM_COLLECT,
                BATTLE, NONE = 100)

    static constexpr bool IsPlayable(SymbolKind kind) {
        return kind != SymbolKind::MOVE && kind != SymbolKind::NONE;
    }
};

class DicStageDataParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    StageSymbol::SymbolKind sym() const {
        return static_cast<StageSymbol::SymbolKind>(Get<std::int32_t>("sym"));
    }
    void set_sym(StageSymbol::SymbolKind kind) { Add("sym", static_cast<std::int32_t>(kind)); }
    JSON_FIELD(JsonList<std::int64_t>, pos)
    JSON_FIELD(std::string, iconName, "icnName")  // the machine that a stage brings
    JSON_FIELD(std::string, stageID, "stgID")     // empty for the usual one of its number
    JSON_FIELD(std::string, messageID, "msgID")
    JSON_FIELD(bool, hidden)  // until the player reaches it
    JSON_FIELD(std::string, atlas)

    Vec2 GetLocalPosition() const { return {static_cast<float>(pos()[0]), static_cast<float>(pos()[1])}; }
};

// From a stage to the next one, along a curve with two control points.
class DicRouteDataParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(JsonList<std::int64_t>, p)

    Vec2 GetCP(std::int32_t i) const {
        const std::size_t first = i == 0 ? 0 : 2;
        return {static_cast<float>(p()[first]), static_cast<float>(p()[first + 1])};
    }
};

class DicAreaDataParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(JsonList<DicStageDataParam>, stageData, "stageData_")
    JSON_FIELD(JsonList<DicRouteDataParam>, routeData, "routeData_")
    JSON_FIELD(std::string, lobbyMapID, "eventID_")
    JSON_FIELD(std::string, background, "background_")
    JSON_FIELD(std::string, foreground, "foreground_")
    JSON_FIELD(std::string, bgm, "bgm_")

    std::int32_t allStageCount() const;
    bool hasHiddenStage() const;
    // How many of the first stages can be seen: those before the first hidden one, or one more than the
    // player has cleared when that is further.
    std::int32_t creatableStageCount() const;
    std::string GetStageID(std::int32_t index) const;  // of the nearest stage that there is
};

}  // namespace Kd521
