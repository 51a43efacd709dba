// What the reels of one machine show and sound like while the server's grid is not the whole story: random
// grids to spin past, the sounds with which each column stops, and look-ups from ids to pictures and back.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/Dictionary.h"
#include "core/LotUtil.h"
#include "core/SoundNames.h"
#include "data/slot/SlotMachineParam.h"

namespace Kd521 {

class SlotMachineParamHandler {
public:
    using SpriteNames = std::vector<std::string>;
    using SymbolIDs = std::vector<std::int32_t>;
    using SoundsByColumn = Dictionary<std::int32_t, std::vector<std::string>>;

    static constexpr const char* SCATTER_SE_FIRST = SEName::Scatter01;
    static constexpr const char* SCATTER_SE_SECOND = SEName::Scatter02;
    static constexpr const char* SCATTER_SE_LAST = SEName::Scatter03;
    static constexpr const char* BONUS_SE_FIRST = SEName::Bonus01;
    static constexpr const char* BONUS_SE_SECOND = SEName::Bonus02;
    static constexpr const char* BONUS_SE_LAST = SEName::Bonus03;

    explicit SlotMachineParamHandler(SlotMachineParam machine, std::string machineRateID = {});

    void ChangeReel(std::string reelName);
    // The id under which the machine keeps its symbols' weights; drawn at random when it is first needed.
    const std::string& machineRateID();
    void set_machineRateID(std::string id);

    // --- grids as pictures, row by row ---
    SpriteNames GetReelPanel();  // a random one, which may show anything
    SpriteNames GetReelPanel(const SlotGrid& ids);

    // --- sounds of a grid on which the reels are about to stop; columns without any have no entry ---
    SoundsByColumn GetStopSEs(const SlotGrid& ids);
    // Whether a later column can still show such a symbol.
    bool FreeSpinPossibility(std::int32_t column);
    bool BonusPossibility(std::int32_t column);

    // --- pictures that no hidden cell may show ---
    void SetBlackList(const std::vector<std::string>& symbolNames) { InitSymbolChangeBlackList(symbolNames); }
    void InitSymbolChangeBlackList(const std::vector<std::string>& symbolNames);
    bool InBlackList(const std::string& sprite) const;

    // --- symbols; none or empty for unknown ones ---
    TypedJsonDictionary<SlotReelParam> reels() const { return param_.reels(); }
    SlotSymbolParam symbol() const { return param_.symbols(); }
    SlotReelParam GetReel(const std::string& name) const { return reels() ? reels().Get(name) : nullptr; }
    SlotSymbolExtendParam GetExtendSymbolParam(const std::string& name) const;
    SlotSymbolExtendParam GetExtendSymbolParam(std::int32_t id);
    std::vector<SlotSymbolExtendParam> GetExtendSymbolByDefine(const std::string& define) const;
    SlotSymbolExtendParam GetExtendSymbolbySprite(const std::string& sprite);
    SlotSymbolDefineParam GetDefinedSymbol(const std::string& name) const;
    SlotSymbolDefineParam GetDefinedSymbolbySprite(const std::string& sprite);
    std::string GetSymbolSpriteName(std::int32_t id);
    std::string GetSymbolSpriteName(const std::string& define) const;
    static std::int32_t GetPayoutMultiplier(std::int32_t count, const SlotSymbolDefineParam& symbol);

    // --- the symbols by id and by picture; of several with the same the first counts ---
    const Dictionary<std::int32_t, SlotSymbolExtendParam>& extendSymbolDic();
    const Dictionary<std::string, std::int32_t>& symbolIDs();  // by picture
    const SymbolIDs& freeSpinSymbolIDs();
    const SymbolIDs& bonusSymbolIDs();

    // Draws random grids of ids for one set of reels.
    class ReelCreater {
    public:
        static constexpr std::int32_t INVALID_SYMBOL_ID = -1;

        ReelCreater(const SlotReelParam& reel, const SlotSymbolParam& symbols,
                    const std::string& machineRateID);
        SlotGrid Create() const;

    private:
        struct Piece {
            std::int32_t id = INVALID_SYMBOL_ID;
            std::int32_t width = 1;
            std::int32_t height = 1;
            bool fix = false;
        };
        void Place(const Piece& piece, std::int32_t cell, SlotGrid& grid) const;

        std::vector<LotUtil<Piece>> lotList_;  // for each column
        std::int32_t column_;
        std::int32_t row_;
    };

private:
    SymbolIDs IDsOfCounter(const std::string& counter) const;
    JsonList<SlotSymbolRateParam> ColumnRates();
    bool IsPossibleAfter(std::int32_t column, const SymbolIDs& ids);
    std::int32_t ThresholdOf(const std::string& counter) const;

    SlotMachineParam param_;
    std::string machineRateID_;
    std::string reelName_;
    std::optional<ReelCreater> creater_;  // for the reels of `reelName_`
    Dictionary<std::int32_t, SlotSymbolExtendParam> extendSymbolDic_;
    Dictionary<std::string, std::int32_t> symbolIDs_;
    std::optional<SymbolIDs> freeSpinSymbolIDs_;
    std::optional<SymbolIDs> bonusSymbolIDs_;
    std::vector<std::string> symbolChangeBlackList_;
};

}  // namespace Kd521
