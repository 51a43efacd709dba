/*
 * Draws random symbol grids from weighted tables, picks the sounds with which columns stop, and
 * resolves symbols between names, ids, sprites and definitions, all from one SlotMachineParam. The
 * reel name and the machine rate id select the weights: GetReelPanel() builds a ReelCreater from
 * them on first use and turns its ids into sprites, while GetStopSEs reads the same weights to
 * judge whether later columns can still add a symbol. ChangeReel chooses the reel for both, so it
 * has to be called before either is asked for. Symbol tables are filled on demand and kept from
 * then on.
 */
#include "data/slot/SlotMachineParamHandler.h"

#include <algorithm>

#include "core/Collections.h"

namespace Kd521 {

SlotMachineParamHandler::SlotMachineParamHandler(SlotMachineParam machine, std::string machineRateID)
    : param_(std::move(machine)), machineRateID_(std::move(machineRateID)) {}

// The ReelCreater holds the size and lotteries of the reel it was built for, so it is dropped here
// and GetReelPanel() builds the next one. The symbol tables stay, since they depend on the
// machine's symbols and not on the reel.
void SlotMachineParamHandler::ChangeReel(std::string reelName) {
    reelName_ = std::move(reelName);
    creater_.reset();
}

// An empty id means that none has been chosen. The drawn one is kept, so that panels and sounds go
// by the same weights; setting an empty id makes the next call draw afresh.
const std::string& SlotMachineParamHandler::machineRateID() {
    if (machineRateID_.empty()) {
        LotUtil<std::string> lottery;
        for (const RateParam rate : param_.rates()) lottery.Add(rate.rate(), rate.val());
        machineRateID_ = lottery.Lot();
    }
    return machineRateID_;
}

// The lotteries in an existing ReelCreater belong to the old id, hence the reset.
void SlotMachineParamHandler::set_machineRateID(std::string id) {
    machineRateID_ = std::move(id);
    creater_.reset();
}

// ---- Random grids

SlotMachineParamHandler::SpriteNames SlotMachineParamHandler::GetReelPanel() {
    // If building throws for lack of weights, creater_ stays empty and the next call tries again.
    if (!creater_) creater_.emplace(GetReel(reelName_), symbol(), machineRateID());
    return GetReelPanel(creater_->Create());
}

// Gives one entry per cell: an unknown id becomes an empty name, so positions still match the
// grid.
SlotMachineParamHandler::SpriteNames SlotMachineParamHandler::GetReelPanel(const SlotGrid& ids) {
    SpriteNames names;
    names.reserve(ids.size());
    for (const std::int32_t id : ids) names.push_back(GetSymbolSpriteName(id));
    return names;
}

SlotMachineParamHandler::ReelCreater::ReelCreater(const SlotReelParam& reel, const SlotSymbolParam& symbols,
                                                  const std::string& machineRateID)
    : column_(reel.schema().column()), row_(reel.schema().row()) {
    const SlotReelRateParam rates = reel.rates().Get(machineRateID);
    // Without weights no column could be drawn, so this throws instead of leaving lotList_ empty.
    if (!rates) throw ArgumentError("reels without weights for the machine rate " + machineRateID);
    for (const SlotSymbolRateParam column : rates.rates()) {
        LotUtil<Piece>& lottery = lotList_.emplace_back();
        for (const RateParam rate : column.rates()) {
            const SlotSymbolExtendParam symbol = symbols.extend().Get(rate.val());
            if (!symbol) throw ArgumentError("reels with an unknown symbol: " + rate.val());
            // A size of 0 or less counts as 1, so that each piece covers at least one cell.
            lottery.Add(rate.rate(), {symbol.id(), std::max(symbol.horizontal(), 1),
                                      std::max(symbol.vertical(), 1), symbol.fix()});
        }
    }
}

// Goes through the cells row by row; with 5 columns, cell 7 is column 2 of row 1 and draws from
// lotList_[2]. INVALID_SYMBOL_ID marks the cells still free, and those already covered by a larger
// symbol are skipped.
SlotGrid SlotMachineParamHandler::ReelCreater::Create() const {
    SlotGrid grid(static_cast<std::size_t>(column_ * row_), INVALID_SYMBOL_ID);
    for (std::int32_t cell = 0; cell < std::ssize(grid); ++cell) {
        if (grid[static_cast<std::size_t>(cell)] != INVALID_SYMBOL_ID) continue;
        // The checked at() throws if the weights have fewer columns than the reel.
        Place(lotList_.at(static_cast<std::size_t>(cell % column_)).Lot(), cell, grid);
    }
    return grid;
}

// A large symbol covers cells to its right and below, and whatever stood there.
void SlotMachineParamHandler::ReelCreater::Place(const Piece& piece, std::int32_t cell,
                                                 SlotGrid& grid) const {
    // A fixed piece moves to the left edge if it is at least 2 wide, and to the top if at least 2
    // high. On 5 columns and 3 rows, one that is 1 wide and 3 high, drawn at cell 7, gets left 2
    // and top 0 and fills cells 2, 7 and 12.
    const std::int32_t left = piece.fix && piece.width >= 2 ? 0 : cell % column_;
    const std::int32_t top = piece.fix && piece.height >= 2 ? 0 : cell / column_;
    // The bounds cut off what would stick out: on that grid a loose 2 by 2 piece drawn at cell 9
    // fills only 9 and 14.
    for (std::int32_t c = left; c < std::min(left + piece.width, column_); ++c) {
        for (std::int32_t r = top; r < std::min(top + piece.height, row_); ++r) {
            grid[static_cast<std::size_t>(r * column_ + c)] = piece.id;
        }
    }
    // A fixed piece 2 wide and 1 high drawn at cell 8 goes to cells 5 and 6; without this line
    // cell 8 would stay invalid.
    grid[static_cast<std::size_t>(cell)] = piece.id;  // also when its fixed place lies elsewhere
}

// ---- Sounds

std::int32_t SlotMachineParamHandler::ThresholdOf(const std::string& counter) const {
    const SlotCounterParam known = param_.counters() ? param_.counters().Get(counter) : nullptr;
    return known ? known.threshold() : 3;
}

// Follows the columns from left to right with a running count for each kind. With a threshold of 3
// and one free spin symbol in each of columns 0, 2 and 4, column 0 gets the first sound, column 2
// the second and column 4 the last, the earlier two only if a later column can still show such a
// symbol.
SlotMachineParamHandler::SoundsByColumn SlotMachineParamHandler::GetStopSEs(const SlotGrid& ids) {
    struct Kind {
        const SymbolIDs& ids;
        std::int32_t threshold;
        bool (SlotMachineParamHandler::*isPossibleLater)(std::int32_t);
        const char *first, *second, *last;
        std::int32_t count = 0;
    };
    // Without free spins the name is empty, IDsOfCounter finds no ids for it, and this kind stays
    // silent.
    const std::string freeSpinCounter = param_.freeSpin() ? param_.freeSpin().counter() : "";
    Kind kinds[] = {
        {freeSpinSymbolIDs(), ThresholdOf(freeSpinCounter), &SlotMachineParamHandler::FreeSpinPossibility,
         SCATTER_SE_FIRST, SCATTER_SE_SECOND, SCATTER_SE_LAST},
        {bonusSymbolIDs(), ThresholdOf("BONUS"), &SlotMachineParamHandler::BonusPossibility, BONUS_SE_FIRST,
         BONUS_SE_SECOND, BONUS_SE_LAST},
    };

    SoundsByColumn sounds;
    const std::int32_t columns = GetReel(reelName_).schema().column();
    for (std::int32_t column = 0; column < columns; ++column) {
        for (Kind& kind : kinds) {
            std::int32_t landed = 0;
            // Stepping by the number of columns walks down one column. Cells are counted, so a
            // symbol that fills two of them adds 2.
            for (std::int32_t cell = column; cell < std::ssize(ids); cell += columns) {
                landed += Contains(kind.ids, ids[static_cast<std::size_t>(cell)]) ? 1 : 0;
            }
            if (landed == 0) continue;
            kind.count += landed;
            // The count never falls, so further columns with such a symbol repeat the last sound.
            if (kind.count >= kind.threshold)
                sounds[column].emplace_back(kind.last);
            else if ((this->*kind.isPossibleLater)(column)) {
                // Two symbols in the first column that has any bring the count to 2 at once, and
                // the first sound is left out.
                sounds[column].emplace_back(kind.count == 1 ? kind.first : kind.second);
            }
        }
    }
    return sounds;
}

bool SlotMachineParamHandler::FreeSpinPossibility(std::int32_t column) {
    return IsPossibleAfter(column, freeSpinSymbolIDs());
}
bool SlotMachineParamHandler::BonusPossibility(std::int32_t column) {
    return IsPossibleAfter(column, bonusSymbolIDs());
}

// Gives null where the reel or its weights are missing, unlike the ReelCreater constructor, which
// throws.
JsonList<SlotSymbolRateParam> SlotMachineParamHandler::ColumnRates() {
    const SlotReelParam reel = GetReel(reelName_);
    const SlotReelRateParam rates = reel && reel.rates() ? reel.rates().Get(machineRateID()) : nullptr;
    return rates ? rates.rates() : nullptr;
}

// Asks whether a single such symbol can still come, not whether enough can to reach the threshold.
// Column 2 of 5 looks at columns 3 and 4; the last column gives false.
bool SlotMachineParamHandler::IsPossibleAfter(std::int32_t column, const SymbolIDs& ids) {
    const auto columns = ColumnRates();
    for (std::int32_t later = column + 1; later < std::ssize(columns); ++later) {
        for (const RateParam rate : columns[static_cast<std::size_t>(later)].rates()) {
            // Entries without a positive weight do not count as possible.
            const SlotSymbolExtendParam symbol = rate.rate() > 0 ? GetExtendSymbolParam(rate.val()) : nullptr;
            if (symbol && Contains(ids, symbol.id())) return true;
        }
    }
    return false;
}

// ---- Hidden cells

void SlotMachineParamHandler::InitSymbolChangeBlackList(const std::vector<std::string>& symbolNames) {
    symbolChangeBlackList_.clear();
    for (const std::string& name : symbolNames) {
        const SlotSymbolExtendParam symbol = GetExtendSymbolParam(name);
        if (symbol && !InBlackList(symbol.sprite())) symbolChangeBlackList_.push_back(symbol.sprite());
    }
}

bool SlotMachineParamHandler::InBlackList(const std::string& sprite) const {
    return Contains(symbolChangeBlackList_, sprite);
}

// ---- Symbols

const Dictionary<std::int32_t, SlotSymbolExtendParam>& SlotMachineParamHandler::extendSymbolDic() {
    // Being empty is the sign that the table is not filled yet, so with no symbols to enter each
    // call tries again.
    if (extendSymbolDic_.empty() && symbol() && symbol().extend()) {
        for (const auto& [name, value] : symbol().extend()) {
            const SlotSymbolExtendParam symbol = GetExtendSymbolParam(name);
            SafeAdd(extendSymbolDic_, symbol.id(), symbol);
        }
    }
    return extendSymbolDic_;
}

const Dictionary<std::string, std::int32_t>& SlotMachineParamHandler::symbolIDs() {
    if (symbolIDs_.empty() && symbol() && symbol().extend()) {
        for (const auto& [name, value] : symbol().extend()) {
            const SlotSymbolExtendParam symbol = GetExtendSymbolParam(name);
            SafeAdd(symbolIDs_, symbol.sprite(), symbol.id());
        }
    }
    return symbolIDs_;
}

SlotMachineParamHandler::SymbolIDs SlotMachineParamHandler::IDsOfCounter(const std::string& counter) const {
    SymbolIDs ids;
    // An empty name must stop here, or definitions whose option has an empty counter would match.
    if (counter.empty() || !symbol() || !symbol().define()) return ids;
    for (const auto& [name, value] : symbol().define()) {
        const SlotSymbolOptionParam option = GetDefinedSymbol(name).option();
        if (!option || option.counter() != counter) continue;
        // The counter belongs to the definition, but grids hold the ids of its instances.
        for (const auto& instance : GetExtendSymbolByDefine(name)) ids.push_back(instance.id());
    }
    return ids;
}

const SlotMachineParamHandler::SymbolIDs& SlotMachineParamHandler::freeSpinSymbolIDs() {
    // The optional tells "not looked up yet" from "none found", so an empty result is kept too.
    // GetStopSEs holds references to this list and the bonus one while it runs.
    if (!freeSpinSymbolIDs_)
        freeSpinSymbolIDs_ = IDsOfCounter(param_.freeSpin() ? param_.freeSpin().counter() : "");
    return *freeSpinSymbolIDs_;
}
const SlotMachineParamHandler::SymbolIDs& SlotMachineParamHandler::bonusSymbolIDs() {
    if (!bonusSymbolIDs_) bonusSymbolIDs_ = IDsOfCounter("BONUS");
    return *bonusSymbolIDs_;
}

SlotSymbolExtendParam SlotMachineParamHandler::GetExtendSymbolParam(const std::string& name) const {
    return symbol() && symbol().extend() ? symbol().extend().Get(name) : nullptr;
}
SlotSymbolExtendParam SlotMachineParamHandler::GetExtendSymbolParam(std::int32_t id) {
    return GetValueOrDefault(extendSymbolDic(), id, nullptr);
}

std::vector<SlotSymbolExtendParam> SlotMachineParamHandler::GetExtendSymbolByDefine(
    const std::string& define) const {
    std::vector<SlotSymbolExtendParam> instances;
    if (!symbol() || !symbol().extend()) return instances;
    for (const auto& [name, value] : symbol().extend()) {
        const SlotSymbolExtendParam instance = GetExtendSymbolParam(name);
        if (instance.define() == define) instances.push_back(instance);
    }
    return instances;
}

// Goes from sprite to id and from id to symbol, so a shared sprite leads to the first symbol that
// has it.
SlotSymbolExtendParam SlotMachineParamHandler::GetExtendSymbolbySprite(const std::string& sprite) {
    const auto id = symbolIDs().find(sprite);
    return id == symbolIDs().end() ? SlotSymbolExtendParam(nullptr) : GetExtendSymbolParam(id->second);
}

SlotSymbolDefineParam SlotMachineParamHandler::GetDefinedSymbol(const std::string& name) const {
    return symbol() && symbol().define() ? symbol().define().Get(name) : nullptr;
}
SlotSymbolDefineParam SlotMachineParamHandler::GetDefinedSymbolbySprite(const std::string& sprite) {
    const SlotSymbolExtendParam symbol = GetExtendSymbolbySprite(sprite);
    return symbol ? GetDefinedSymbol(symbol.define()) : nullptr;
}

std::string SlotMachineParamHandler::GetSymbolSpriteName(std::int32_t id) {
    const SlotSymbolExtendParam symbol = GetExtendSymbolParam(id);
    return symbol ? symbol.sprite() : "";
}
std::string SlotMachineParamHandler::GetSymbolSpriteName(const std::string& define) const {
    const auto instances = GetExtendSymbolByDefine(define);
    return instances.empty() ? "" : instances.front().sprite();
}

std::int32_t SlotMachineParamHandler::GetPayoutMultiplier(std::int32_t count,
                                                          const SlotSymbolDefineParam& symbol) {
    // The pay table is keyed by the count as text, so 3 symbols are looked up under "3". Without a
    // symbol or a table the multiplier is 0.
    const JsonConverter table = symbol ? symbol.payTable() : nullptr;
    return table ? static_cast<std::int32_t>(table.JsonDictionary::Get(std::to_string(count))) : 0;
}

}  // namespace Kd521
