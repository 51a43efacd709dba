// Everything that is known of one slot machine: how it looks in the lobby, its reels, symbols and rules.
//
// A grid is a list of symbol ids, row by row from the top: cell = row * columns + column.
#pragma once

#include <vector>

#include "core/EnumUtil.h"
#include "core/JsonConverter.h"
#include "data/bonus/MiniGameParam.h"
#include "data/player/FlagID.h"
#include "data/slot/RateParam.h"

namespace Kd521 {

using SlotGrid = std::vector<std::int32_t>;

class SlotBasicParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, titleMessageID)
    JSON_FIELD(std::string, slotName)       // in the names of its assets
    JSON_FIELD(std::string, slotShortName)  // likewise
    JSON_FIELD(bool, enableFreePlay, "isEnterData")
    JSON_FIELD(std::int32_t, openStageNum, "stageNum")  // cleared stages that open it, unless it is for VIPs
    JSON_FIELD(std::int64_t, unlockGemCount)
    JSON_FIELD(std::string, termID)  // open for everybody while this term lasts; without one always
    JSON_FIELD(std::string, jackpotID)
    JSON_FIELD(std::string, sprite)
    JSON_FIELD(bool, enableRankingPlay)
    JSON_FIELD(bool, isVipSlot)
    JSON_FIELD(std::int32_t, requireVipRank)  // 0 is the lowest
    JSON_FIELD(bool, isBattleSlot)
    JSON_FIELD(std::string, symbolAtlas)
    JSON_FIELD(std::string, element)
    JSON_FIELD(bool, isAddressable)  // its assets are downloaded, not built in
};

class SlotReelSchemaParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::int32_t, row)
    JSON_FIELD(std::int32_t, column)
    JSON_LIST(JsonList<std::int32_t>, paylines)  // each with a row for every column
    JSON_FIELD(std::int32_t, reels)
    JSON_FIELD(std::string, memo)
};

// The symbols of one column, by name and weight.
class SlotSymbolRateParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_LIST(RateParam, rates)
};

class SlotReelRateParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_LIST(SlotSymbolRateParam, rates)  // a record for each column
};

class SlotReelParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(SlotReelSchemaParam, schema)
    JSON_FIELD(TypedJsonDictionary<SlotReelRateParam>, rates)  // by machine rate id
    JSON_FIELD(std::string, bgm)
    JSON_FIELD(std::string, prefab)
    JSON_FIELD(std::string, background)
    JSON_FIELD(std::string, specialReelShape)  // "3-4-5-4-3"; empty for a rectangle
    JSON_LIST(std::int32_t, invalidCells)      // that lie outside such a shape
    JSON_FIELD(std::string, memo)

    bool IsInvalidCell(std::int32_t cellIndex) const {
        const auto cells = invalidCells();
        return std::ranges::find(cells, cellIndex) != cells.end();
    }
};

class SlotSymbolOptionParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, counter)  // that the symbol counts toward: "BONUS", "FREE_SPIN" or "BOSS"
};

// What a symbol pays and stands for. Several symbols on the reels may share one definition.
class SlotSymbolDefineParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(JsonConverter, payTable)  // length of a run as a text -> multiplier
    JSON_LIST(std::string, wild)         // definitions that it stands in for
    JSON_FIELD(SlotSymbolOptionParam, option)
};

// A symbol as it stands on the reels.
class SlotSymbolExtendParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::int32_t, id)
    JSON_FIELD(std::string, define)
    JSON_FIELD(std::int32_t, num)       // how many symbols it counts for in a run
    JSON_FIELD(std::int32_t, vertical)  // cells that it covers; below 1 means 1
    JSON_FIELD(std::int32_t, horizontal)
    JSON_FIELD(bool, fix)  // a wide symbol starts at the first column, a tall one at the first row
    JSON_FIELD(std::string, sprite)
    JSON_FIELD(std::int32_t, multiplier)
};

class SlotSymbolParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(TypedJsonDictionary<SlotSymbolDefineParam>, define)
    JSON_FIELD(TypedJsonDictionary<SlotSymbolExtendParam>, extend)
    JSON_FIELD(std::string, memo)
};

class SlotCounterScope : public EnumHolder<SlotCounterScope> {
public:
    MEMBER_ENUM(ID, NULL_, SPIN, THRESHOLD, CHAIN)
};
class SlotCounterAction : public EnumHolder<SlotCounterAction> {
public:
    MEMBER_ENUM(ID, NULL_, FREE_SPIN, BONUS, INDIVIDUAL, BOSS)
};

class SlotCounterParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::int32_t, threshold)
    JSON_ENUM(SlotCounterScope::ID, scope, SlotCounterScope::ID::NULL_)
    JSON_ENUM(SlotCounterAction::ID, action, SlotCounterAction::ID::NULL_)
};

class SlotPoolParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::int32_t, max)
    JSON_FIELD(std::int32_t, min)
    JSON_FIELD(std::int32_t, ratio)
};

class SlotFreeSpinParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, counter)     // whose symbols win free spins
    JSON_FIELD(std::string, reel)        // the reel set of free spins
    JSON_LIST(std::int32_t, spinsTable)  // free spins by the number of such symbols
    JSON_LIST(std::int32_t, addTable)
    JSON_FIELD(std::string, memo)
};

class SlotChainType : public EnumHolder<SlotChainType> {
public:
    MEMBER_ENUM(ID, NULL_, FIX, REMOVE)
};

class SlotMachineParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, slotID)
    JSON_FIELD(SlotBasicParam, basic)
    JSON_FIELD(TypedJsonDictionary<SlotReelParam>, reels)  // "DEFAULT", "FREE_SPIN", "COME_BOSS"
    JSON_FIELD(SlotSymbolParam, symbols)
    JSON_LIST(RateParam, rates)  // machine rate ids
    JSON_FIELD(TypedJsonDictionary<SlotCounterParam>, counters)
    JSON_FIELD(TypedJsonDictionary<SlotPoolParam>, pools)
    JSON_ENUM(SlotChainType::ID, chain, SlotChainType::ID::NULL_)
    JSON_LIST(std::string, probs)
    JSON_FIELD(SlotFreeSpinParam, freeSpin)
    JSON_FIELD(MiniGameParam, miniGame)
    JSON_FIELD(std::string, bet)  // the bet list of free play
    JSON_FIELD(std::string, memo)

    // The user flag that notes that the player has opened this machine with gems.
    UserFlagID::ID GetUnlockSlotMachineWithGemUserFlagID() const {
        return UserFlagID::NAME_TO_ID("USER_FLAG_UNLOCK_WITH_GEM_" + slotID());
    }
    bool ExistsUnlockSlotMachineWithGemUserFlag() const {
        return GetUnlockSlotMachineWithGemUserFlagID() != UserFlagID::ID::USER_FLAG_NULL;
    }
};

}  // namespace Kd521
