// What SpinResultAnalyzer finds in a grid, without an analyzer at hand: always with the machine's normal
// reels, and with the threshold of three that most machines have. Also where a cell stands.
#pragma once

#include "data/slot/GridRules.h"
#include "data/slot/SpinResultParam.h"

namespace Kd521 {

class SpinResultUtil {
public:
    using RowsByColumn = Dictionary<std::int32_t, std::vector<std::int32_t>>;
    static constexpr std::int32_t THRESHOLD = 3;

    // --- cells ---
    static std::int32_t GetRowIndex(std::int32_t cell, std::int32_t column) { return cell / column; }
    static std::int32_t GetColumnIndex(std::int32_t cell, std::int32_t column) { return cell % column; }
    static bool HasSpecialSymbol(const SlotGrid& grid, const SlotSymbolExtendParam& specialSymbol,
                                 std::int32_t cell);
    // The ids of each column from the top; every column has an entry.
    static RowsByColumn ConvertResultListToDictionary(const SlotGrid& grid, std::int32_t column);
    // The rows of the given cells, columns in the order in which they first occur.
    static RowsByColumn ConvertValidSymbolListtoDictionary(const CellList& cells, std::int32_t column,
                                                           std::int32_t row);

    // --- symbols ---
    static SlotSymbolExtendParam GetExtendParam(const SlotMachineParam& machine, std::int32_t id);
    static CellList GetSpecialSymbolList(const SlotMachineParam& machine, const SlotGrid& grid,
                                         std::string_view counter);
    static CellList GetWildSymbolList(const SlotMachineParam& machine, const SlotGrid& grid);
    static CellList GetMostCollectedSymbolList(const SlotMachineParam& machine, const SlotGrid& grid);
    static CellList GetMostCollectedSpriteNameList(const SlotMachineParam& machine, const SlotGrid& grid);
    static std::vector<std::int32_t> GetCompletePayLineList(const SlotMachineParam& machine,
                                                            const PayLineList& payLineList,
                                                            const SlotGrid& grid);
    static std::pair<std::int32_t, std::int32_t> CalcReachNum(const SlotMachineParam& machine,
                                                              const SlotGrid& grid);

    // --- what the running play collects: definitions, and where they stand ---
    static std::vector<std::string> GetSymbolList();
    static std::vector<std::string> GetAttackSymbolList();
    static SymbolsByCell GetCollectedSymbolDic(const SlotMachineParam& machine, const SlotGrid& grid,
                                               const std::vector<std::string>& symbolList);
    static SymbolsByCell GetCollectedAttackSymbolDic(const SlotMachineParam& machine, const SlotGrid& grid,
                                                     const std::vector<std::string>& symbolList) {
        return GetCollectedSymbolDic(machine, grid, symbolList);
    }
    // The damage that the attack symbols do, without and with the player's cards.
    static std::int32_t GetCollectedAttackSymbolNum(const SlotMachineParam& machine, const SlotGrid& grid,
                                                    const std::vector<std::string>& symbolList,
                                                    bool isFreeSpin);
    static std::int32_t GetCollectedAttackSymbolNumWithSpecialEffect(
        const SlotMachineParam& machine, const SlotGrid& grid, const std::vector<std::string>& symbolList,
        bool isFreeSpin);

    // --- what the server has decided ---
    static std::int32_t CounterOf(const SlotSpinResultParam& result, const char* counter);
    static bool CanStartBonusGame(const SlotSpinResultParam& result) {
        return CounterOf(result, "BONUS") >= THRESHOLD;
    }
    static bool CanStartBossBattle(const SlotSpinResultParam& result) {
        return CounterOf(result, "BOSS") >= THRESHOLD;
    }
    static bool CanStartDebugBonusGame(const SlotMachineParam& machine, const SlotGrid& grid) {
        return std::ssize(GetSpecialSymbolList(machine, grid, "BONUS")) >= THRESHOLD;
    }
    static bool CanStartDebugBossBattle(const SlotMachineParam& machine, const SlotGrid& grid) {
        return std::ssize(GetSpecialSymbolList(machine, grid, "BOSS")) >= THRESHOLD;
    }
};

}  // namespace Kd521
