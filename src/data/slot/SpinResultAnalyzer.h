// Looks at the grids of one machine for what is worth showing, with the machine's own thresholds, the reel
// set that turns now, and what the mission collects.
#pragma once

#include "data/slot/GridRules.h"
#include "data/slot/SpinResultParam.h"

namespace Kd521 {

class SpinResultAnalyzer {
public:
    static constexpr std::int32_t NO_REACH = GridRules::NO_REACH;

    explicit SpinResultAnalyzer(SlotMachineParam machine);

    // To be called when another reel set begins to turn.
    void SetPayLineData(PayLineList payLineList, std::int32_t column, std::int32_t row);

    // --- pay lines: their indexes, the highest multiplier first ---
    std::vector<std::int32_t> GetCompletePayLineList(const SlotGrid& grid);
    bool canStart5ofaKind() const { return canStart5ofaKind_; }  // of the last grid, like the next
    std::int32_t payout() const { return payout_; }              // the sum of the multipliers
    void set_payout(std::int32_t value) { payout_ = value; }

    // --- reach ---
    void CalcReachNum(const SlotGrid& grid);
    std::int32_t reachStartReelNum() const { return reach_.start; }
    std::int32_t reachEndReelNum() const { return reach_.end; }

    // --- cells, ascending ---
    CellList GetSpecialSymbolList(const SlotGrid& grid, std::string_view counter) const;
    CellList GetBonusSymbolList(const SlotGrid& grid) const { return GetSpecialSymbolList(grid, "BONUS"); }
    CellList GetFreeSpinSymbolList(const SlotGrid& grid) const {
        return GetSpecialSymbolList(grid, freeSpin_.name);
    }
    CellList GetWildSymbolList(const SlotGrid& grid) const {
        return GridRules::FindWildCells(symbols_, grid);
    }
    CellList CalcMostCollectedSymbolList(const SlotGrid& grid);
    CellList CalcMostCollectedSpriteNameList(const SlotGrid& grid);
    const std::string& mostCollectSymbolDefine() const { return mostCollectSymbolDefine_; }
    const std::string& mostCollectSpriteName() const { return mostCollectSpriteName_; }

    // --- what missions and bosses are after ---
    const std::vector<std::string>& targetSymbolList() const { return targetSymbolList_; }
    const std::vector<std::string>& targetAttackSymbolList() const { return targetAttackSymbolList_; }
    SymbolsByCell GetCollectedSymbolDic(const SlotGrid& grid) const;
    SymbolsByCell GetCollectedAttackSymbolDic(const SlotGrid& grid) const;
    std::int32_t GetCollectedAttackSymbolNum(const SlotGrid& grid, bool isFreeSpin) const;
    std::int32_t GetCollectedAttackSymbolNumWithSpecialEffect(const SlotGrid& grid, bool isFreeSpin) const;
    bool IsOnlyTargetSymbol(const SlotGrid& grid) const;  // another player stands behind the boss
    bool IsOnlyTrapSymbol(const SlotGrid& grid) const;

    // --- what the server has decided ---
    bool CanStartBonusGame(const SlotSpinResultParam& result) const;
    bool CanStartBossBattle(const SlotSpinResultParam& result) const;
    std::int32_t GetFreeSpinCounter(const SlotSpinResultParam& result) const;
    std::int32_t GetFreeSpinNum(std::int32_t count) const;  // free spins for so many symbols

    // --- the same from the grid alone, for developers ---
    bool CanStartDebugBonusGame(const SlotGrid& grid) const;
    bool CanStartDebugBossBattle(const SlotGrid& grid) const;
    std::int32_t GetDebugFreeSpinCounter(const SlotGrid& grid) const;

    // --- symbols; none for unknown ones ---
    SlotSymbolExtendParam GetExtendParam(std::int32_t id) const;
    SlotSymbolDefineParam GetDefinedParam(std::int32_t id) const;
    SlotSymbolDefineParam GetDefinedParam(const std::string& name) const;
    bool CanGetPayout(std::int32_t count, const SlotSymbolExtendParam& symbol) const;
    std::int32_t GetPayout(std::int32_t count, const SlotSymbolExtendParam& symbol) const;

private:
    SlotMachineParam machine_;
    MachineSymbols symbols_;
    PayLineList payLineList_;
    std::int32_t column_ = 0;
    std::int32_t row_ = 0;
    GridRules::Counter miniGame_;
    GridRules::Counter freeSpin_;
    std::int32_t bossBattleThreshold_;
    std::vector<std::string> targetSymbolList_;
    std::vector<std::string> targetAttackSymbolList_;

    bool canStart5ofaKind_ = false;
    std::int32_t payout_ = 0;
    GridRules::Reach reach_;
    std::string mostCollectSymbolDefine_;
    std::string mostCollectSpriteName_;
};

}  // namespace Kd521
