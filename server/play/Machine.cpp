/*
 * Turns the record of a slot machine into tables, and draws and judges spins with them. The
 * constructor checks the record as it reads, so that drawing can index columns and cells without
 * further checks. Draw fills a grid by weighted chance, counts and pays it, and repeats this until
 * the spin suits the reels; a grid dealt elsewhere can be judged by itself. After construction
 * nothing in the machine changes: chance comes from the Random that the caller passes.
 */
#include "server/play/Machine.h"

#include <algorithm>

#include "core/Numbers.h"
#include "core/rules/Spins.h"
#include "engine/Log.h"

namespace server {
namespace {

constexpr const char* NORMAL_REELS = "DEFAULT";
constexpr const char* BOSS_REELS = "COME_BOSS";
constexpr const char* BLANK = "BLANK";
// MOST_ID keeps byID_ at no more than 1000 entries, MOST_REDRAWS ends the search for a fitting
// spin, and USUAL_THRESHOLD applies to a counter that the record does not list.
constexpr std::int32_t MOST_ID = 999, MOST_REDRAWS = 1000, USUAL_THRESHOLD = 3;

const std::vector<PjSystem::JsonEntries::Entry>& Entries(const Fields& record) {
    // The result is a reference, so an absent record needs an empty list that outlives the call.
    static const std::vector<PjSystem::JsonEntries::Entry> NONE;
    return record ? record.record().entries()->list : NONE;
}

[[noreturn]] void Reject(const std::string& machine, const std::string& fault) {
    throw engine::ArgumentError("machine " + machine + ": " + fault);
}

// The number may stand in quotes: the client reads it so, too.
std::int32_t Number(const std::string& machine, const JsonValue& value) {
    std::int32_t number = 0;
    if (PjSystem::ParseInteger(value.ToText(), number) != PjSystem::Parsed::Ok)
        Reject(machine, "something else in place of a number");
    return number;
}

std::vector<std::int32_t> Numbers(const std::string& machine, const std::vector<JsonValue>& values) {
    std::vector<std::int32_t> numbers;
    for (const JsonValue& value : values) numbers.push_back(Number(machine, value));
    return numbers;
}

std::int32_t Threshold(const Fields& counters, const char* name) {
    return counters.Has(name) ? static_cast<std::int32_t>(counters.Inner(name).Int("threshold"))
                              : USUAL_THRESHOLD;
}

// Each entry carries the sum of the weights up to it, and the first whose sum exceeds the number
// is drawn. Weights 5, 0 and 3 give the sums 5, 5 and 8: 0 to 4 draw the first, 5 to 7 the third,
// and the second cannot come. The total must be the last sum and positive, since the result of the
// search is used unchecked.
template <class Entry>
const Entry& Draw(const std::vector<Entry>& entries, std::int32_t total, auto sum, engine::Random& random) {
    const std::int32_t number = random.Range(0, total);
    return *std::ranges::find_if(entries, [&](const Entry& entry) { return number < sum(entry); });
}

}  // namespace

// ---- Reading the record

Machine::Machine(const Fields& record) : id_(record.Text("slotID")), betList_(record.Text("bet")) {
    // Symbols come first: ReadReels looks up names in symbols_ and needs blank_ for hidden cells.
    ReadSymbols(record.Inner("symbols"));
    for (const auto& reels : Entries(record.Inner("reels"))) {
        reels_.emplace(reels.key->text, ReadReels(reels.key->text, Fields(reels.value)));
    }
    if (!HasReels(NORMAL_REELS)) Reject(id_, "no DEFAULT reels");
    for (const JsonValue& rate : record.Items("rates")) {
        // Sums are kept instead of single weights, as the drawing expects: rates of 70 and 30
        // become 70 and 100.
        const std::int32_t before = rates_.empty() ? 0 : rates_.back().second;
        rates_.emplace_back(Fields(rate).Text("val"),
                            before + static_cast<std::int32_t>(Fields(rate).Int("rate")));
    }
    if (rates_.empty() || rates_.back().second <= 0) Reject(id_, "no machine rates");
    freeSpins_ = Numbers(id_, record.Inner("freeSpin").Items("spinsTable"));
    bonusThreshold_ = Threshold(record.Inner("counters"), "BONUS");
    bossThreshold_ = Threshold(record.Inner("counters"), "BOSS");
    // Without this entry bonusGame_ stays empty, and Draw then discards spins that would win a
    // bonus game.
    if (record.Has("miniGame")) bonusGame_.emplace(record.Inner("miniGame"), id_);
}

void Machine::ReadSymbols(const Fields& symbols) {
    const auto& definitions = Entries(symbols.Inner("define"));
    // All names are entered before a definition is read, so a wild may name a kind that is defined
    // further down. kinds_ and definitions keep the same order, which the loop below relies on.
    for (const auto& definition : definitions) kinds_.emplace_back().name = definition.key->text;
    const auto kindOf = [&](const std::string& name) {
        const auto kind = std::ranges::find(kinds_, name, &Kind::name);
        if (kind == kinds_.end()) Reject(id_, "no symbol definition " + name);
        return static_cast<std::int32_t>(kind - kinds_.begin());
    };

    // Built in the order of kinds_, because LinePay uses the kind of a found run as an index into
    // kinds_.
    std::vector<rules::SymbolRuns::Kind> runs;
    for (std::size_t i = 0; i < kinds_.size(); ++i) {
        const Fields definition(definitions[i].value);
        Kind& kind = kinds_[i];
        for (const auto& pay : Entries(definition.Inner("payTable"))) {
            std::uint8_t length = 0;
            if (PjSystem::ParseInteger(pay.key->text, length) != PjSystem::Parsed::Ok)
                Reject(id_, "no symbols in a row are " + pay.key->text);
            // Lengths may come in any order, and those not listed pay 0: with "3" and "5" alone
            // the table has six entries, and pay[4] is 0.
            if (kind.pay.size() <= length) kind.pay.resize(length + 1U);
            kind.pay[length] = Number(id_, pay.value);
        }
        auto& run = runs.emplace_back(kind.name);
        for (const JsonValue& name : definition.Items("wild")) {
            kindOf(name.text());  // rejects an unknown name
            run.wild.push_back(name.text());
        }
        kind.isWild = !run.wild.empty();
        const std::string& counter = definition.Inner("option").Text("counter");
        if (counter == "BONUS") kind.counts = Counts::Bonus;
        if (counter == "FREE_SPIN") kind.counts = Counts::FreeSpin;
        if (counter == "BOSS") kind.counts = Counts::Boss;
    }
    runs_ = rules::SymbolRuns(runs);

    for (const auto& entry : Entries(symbols.Inner("extend"))) {
        const Fields instance(entry.value);
        const std::int64_t id = instance.Int("id");
        // The id becomes an index, so a negative one must not get past here.
        if (id < 0 || id > MOST_ID) Reject(id_, "the id of symbol " + entry.key->text);
        auto symbol = std::make_unique<Symbol>();
        symbol->id = static_cast<std::int32_t>(id);
        symbol->kind = kindOf(instance.Text("define"));
        symbol->weightInRun = static_cast<std::int32_t>(instance.Int("num"));
        symbol->width = static_cast<std::int32_t>(std::max<std::int64_t>(instance.Int("horizontal"), 1));
        symbol->height = static_cast<std::int32_t>(std::max<std::int64_t>(instance.Int("vertical"), 1));
        symbol->isAnchored = instance.Bool("fix");
        if (byID_.size() <= static_cast<std::size_t>(id)) byID_.resize(static_cast<std::size_t>(id) + 1);
        // Grids hold nothing but ids, so two symbols with the same one could not be told apart.
        if (byID_[static_cast<std::size_t>(id)]) Reject(id_, "two symbols of one id");
        // symbols_ owns the symbol; byID_, blank_ and the columns of the reels only point at it.
        // Moving the unique_ptr into the map below leaves the symbol's address as it was.
        byID_[static_cast<std::size_t>(id)] = symbol.get();
        if (entry.key->text == BLANK) blank_ = symbol.get();
        symbols_.emplace(entry.key->text, std::move(symbol));
    }
}

Machine::Reels Machine::ReadReels(const std::string& name, const Fields& record) const {
    const Fields schema = record.Inner("schema");
    Reels reels;
    reels.columns = static_cast<std::int32_t>(schema.Int("column"));
    reels.rows = static_cast<std::int32_t>(schema.Int("row"));
    reels.hidden = Numbers(id_, record.Items("invalidCells"));
    if (!reels.hidden.empty() && !blank_) Reject(id_, "no symbol BLANK for the hidden cells of " + name);
    for (const std::int32_t cell : reels.hidden) {
        if (cell < 0 || cell >= reels.columns * reels.rows) Reject(id_, name + " hides a cell that it lacks");
    }

    for (const JsonValue& rows : schema.Items("paylines")) {
        if (rows.kind() != JsonValue::Kind::List) Reject(id_, "a pay line of " + name + " is no list");
        std::vector<std::int32_t> line;
        for (const std::int32_t row : Numbers(id_, rows.items()->values)) {
            // Cells are numbered row by row, and the column is the number of cells already in the
            // line: with 5 columns, row 1 as the third value is cell 1 * 5 + 2 = 7.
            const std::int32_t cell = row * reels.columns + static_cast<std::int32_t>(line.size());
            if (row < 0 || row >= reels.rows || std::ranges::find(reels.hidden, cell) != reels.hidden.end()) {
                Reject(id_, "a pay line of " + name + " leaves the grid");
            }
            line.push_back(cell);
        }
        if (std::ssize(line) != reels.columns) Reject(id_, "a pay line of " + name + " misses a column");
        reels.lines.push_back(std::move(line));
    }

    for (const auto& rate : Entries(record.Inner("rates"))) {
        std::vector<Column>& columns = reels.rates[rate.key->text];
        for (const JsonValue& column : Fields(rate.value).Items("rates")) {
            Column& drawn = columns.emplace_back();
            for (const JsonValue& entry : Fields(column).Items("rates")) {
                const auto symbol = symbols_.find(Fields(entry).Text("val"));
                if (symbol == symbols_.end()) Reject(id_, name + " draws an unknown symbol");
                drawn.total += static_cast<std::int32_t>(Fields(entry).Int("rate"));
                drawn.symbols.emplace_back(drawn.total, symbol->second.get());
            }
            if (drawn.total <= 0) Reject(id_, name + " has a column without symbols");
        }
        if (std::ssize(columns) != reels.columns) Reject(id_, name + " needs weights for every column");
    }
    return reels;
}

// ---- Playing

const std::string& Machine::DrawRate(engine::Random& random) const {
    // The qualified name is needed, since plain Draw would mean the member function. The result
    // refers to a string inside the machine.
    return server::Draw(
               rates_, rates_.back().second, [](const auto& rate) { return rate.second; }, random)
        .first;
}

Spin Machine::Draw(const std::string& reels, const std::string& rate, engine::Random& random,
                   bool canWinBonus) const {
    const Reels& drawn = ReelsOf(reels);
    const auto columns = drawn.rates.find(rate);
    if (columns == drawn.rates.end()) Reject(id_, "no weights for the rate " + rate);
    // If the machine lacks the boss reels, ReelsOf has given the normal ones, and the spin must
    // not bring a boss.
    const bool hasBoss = reels == BOSS_REELS && HasReels(reels);
    for (std::int32_t i = 0; i < MOST_REDRAWS; ++i) {
        // A fresh spin for each try, as Judge adds to the counts it finds.
        Spin spin;
        Fill(drawn, columns->second, random, spin.grid);
        Judge(drawn, spin);
        const bool winsBonus = spin.bonusSymbols >= bonusThreshold_;
        // A bonus that cannot be played leads to another draw; it is not stripped from the spin.
        // The test uses the requested name, so reels that fell back on the normal ones win no
        // bonus either.
        if (winsBonus && !(canWinBonus && bonusGame_ && reels == NORMAL_REELS)) continue;
        if (BringsBoss(spin.bossSymbols) == hasBoss) return spin;
    }
    Reject(id_, "no spin suits the reels " + reels);
}

Spin Machine::Judge(const std::string& reels, std::vector<std::int32_t> grid) const {
    const Reels& shape = ReelsOf(reels);
    // LinePay takes the cells of the lines as indexes into the grid without a check, so the size
    // has to fit.
    if (std::ssize(grid) != shape.columns * shape.rows) {
        Reject(id_, fmt::format("a grid of {} symbols does not fit", grid.size()));
    }
    Spin spin;
    spin.grid = std::move(grid);
    Judge(shape, spin);
    return spin;
}

std::int32_t Machine::FreeSpins(std::int64_t symbols) const {
    return rules::FreeSpins(freeSpins_, symbols);
}

// Counts cells, so a symbol that fills 2 by 2 cells counts as four. An unknown definition gives 0.
std::int32_t Machine::CountSymbols(const std::vector<std::int32_t>& grid,
                                   const std::string& definition) const {
    const auto kind = std::ranges::find(kinds_, definition, &Kind::name) - kinds_.begin();
    if (kind == std::ssize(kinds_)) return 0;
    // The grid may have been dealt before the machine was changed: symbols that are gone count for nothing.
    return static_cast<std::int32_t>(std::ranges::count_if(
        grid, [&](std::int32_t id) { return HasSymbol(id) && SymbolOf(id).kind == kind; }));
}

const Machine::Reels& Machine::ReelsOf(const std::string& name) const {
    const auto reels = reels_.find(name);
    return reels == reels_.end() ? reels_.at(NORMAL_REELS) : reels->second;
}

bool Machine::HasSymbol(std::int32_t id) const {
    return id >= 0 && id < std::ssize(byID_) && byID_[static_cast<std::size_t>(id)];
}

const Machine::Symbol& Machine::SymbolOf(std::int32_t id) const {
    if (!HasSymbol(id)) Reject(id_, "no symbol with the id " + std::to_string(id));
    return *byID_[static_cast<std::size_t>(id)];
}

// Fills the grid row by row. A large symbol covers what was drawn before it.
void Machine::Fill(const Reels& reels, const std::vector<Column>& columns, engine::Random& random,
                   std::vector<std::int32_t>& grid) const {
    constexpr std::int32_t OPEN = -1;
    grid.assign(static_cast<std::size_t>(reels.columns * reels.rows), OPEN);
    const auto hide = [&] {
        for (const std::int32_t cell : reels.hidden) grid[static_cast<std::size_t>(cell)] = blank_->id;
    };
    // Done before the drawing so that hidden cells take no draw, and again after it because a
    // large symbol may have covered them.
    hide();
    for (std::int32_t cell = 0; cell < std::ssize(grid); ++cell) {
        if (grid[static_cast<std::size_t>(cell)] != OPEN) continue;
        const std::int32_t column = cell % reels.columns, row = cell / reels.columns;
        const Column& weights = columns[static_cast<std::size_t>(column)];
        const Symbol& symbol =
            *server::Draw(
                 weights.symbols, weights.total, [](const auto& entry) { return entry.first; }, random)
                 .second;
        // An anchored symbol begins at the edge of the grid in each direction in which it is
        // longer than one cell. One that is 1 wide and 3 high, drawn in row 1 of column 2, covers
        // rows 0 to 2 of column 2.
        const std::int32_t left = symbol.isAnchored && symbol.width > 1 ? 0 : column;
        const std::int32_t top = symbol.isAnchored && symbol.height > 1 ? 0 : row;
        // The drawn cell is set by itself, since an anchored symbol may not reach it: 2 wide and
        // drawn in column 3, it covers columns 0 and 1.
        grid[static_cast<std::size_t>(cell)] = symbol.id;
        for (std::int32_t r = top; r < std::min(top + symbol.height, reels.rows); ++r) {
            for (std::int32_t c = left; c < std::min(left + symbol.width, reels.columns); ++c) {
                grid[static_cast<std::size_t>(r * reels.columns + c)] = symbol.id;
            }
        }
    }
    hide();
}

void Machine::Judge(const Reels& reels, Spin& spin) const {
    // Must run before the lines are paid: SymbolOf rejects an id that the machine does not know,
    // while LinePay reads byID_ unchecked.
    for (const std::int32_t id : spin.grid) {
        switch (kinds_[static_cast<std::size_t>(SymbolOf(id).kind)].counts) {
            case Counts::Nothing:
                break;
            case Counts::Bonus:
                ++spin.bonusSymbols;
                break;
            case Counts::FreeSpin:
                ++spin.freeSpinSymbols;
                break;
            case Counts::Boss:
                ++spin.bossSymbols;
                break;
        }
    }
    for (const auto& line : reels.lines) {
        const std::int64_t pay = LinePay(line, spin.grid);
        spin.payout += pay;
        spin.wonLines += pay > 0 ? 1 : 0;
    }
}

// What the run at the line's beginning pays. Wilds that begin it are worth no less for helping a cheap
// symbol.
std::int64_t Machine::LinePay(const std::vector<std::int32_t>& line,
                              const std::vector<std::int32_t>& grid) const {
    const auto at = [&](std::int32_t column) {
        const std::int32_t cell = line[static_cast<std::size_t>(column)];
        const Symbol& symbol = *byID_[static_cast<std::size_t>(grid[static_cast<std::size_t>(cell)])];
        return rules::SymbolRuns::Cell{symbol.kind, symbol.weightInRun};
    };
    const auto payOf = [&](std::int32_t columns) {
        const auto run = runs_.Find(columns, at);
        if (run.columns == 0) return 0;
        const auto& pay = kinds_[static_cast<std::size_t>(run.kind)].pay;
        const auto length = static_cast<std::size_t>(run.length);
        // A length beyond the table pays 0, and so does a negative entry.
        return length < pay.size() ? std::max(pay[length], 0) : 0;
    };
    const auto columns = static_cast<std::int32_t>(line.size());
    std::int32_t wilds = 0;
    while (wilds < columns && kinds_[static_cast<std::size_t>(at(wilds).kind)].isWild) ++wilds;
    // The line is judged whole and by its leading wilds alone, and the better result counts: after
    // three wilds, payOf(5) of 20 and payOf(3) of 50 pay 50.
    return wilds == 0 ? payOf(columns) : std::max(payOf(columns), payOf(wilds));
}

}  // namespace server
