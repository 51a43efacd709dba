#include "data/slot/GridRules.h"

#include "TestMachines.h"
#include "server/play/Return.h"

using namespace PjSystem;

namespace {

// Letters name the symbols: W stands for A, B and D; V, a wild too, for B, D and E; U for D and E; X counts
// twice; S wins free spins and O the bonus game; lower-case a has a definition of its own that differs from
// A's in case alone. One number stands in quotes, as an edited table may have it.
constexpr const char* LETTERS = R"({"slotID": "LETTERS",
    "reels": {"DEFAULT": {"schema": {"column": 5, "row": 3,
        "paylines": [[1, 1, 1, 1, 1], [0, 0, 0, 0, 0], [2, 2, 2, 2, 2], [0, 1, 2, 1, 0]]}}},
    "rates": [{"val": "ANY", "rate": 1}],
    "symbols": {
        "define": {
            "A": {"payTable": {"3": "10", "4": 20, "5": 30}}, "B": {"payTable": {"3": 5, "4": 15}},
            "a": {"payTable": {"3": 11, "4": 21, "5": 31}}, "D": {"payTable": {"3": 7, "5": 70}},
            "E": {"payTable": {"3": 0, "4": 8, "5": 9}}, "X": {"payTable": {"4": 40, "6": 60}},
            "W": {"wild": ["A", "B", "D"], "payTable": {"3": 100, "5": 500}},
            "V": {"wild": ["B", "D", "E"], "payTable": {"3": 200}}, "U": {"wild": ["D", "E"], "payTable": {"3": 300}},
            "S": {"option": {"counter": "FREE_SPIN"}}, "O": {"option": {"counter": "BONUS"}}},
        "extend": {
            "A": {"id": 65, "define": "A", "num": 1}, "B": {"id": 66, "define": "B", "num": 1},
            "a": {"id": 97, "define": "a", "num": 1}, "D": {"id": 68, "define": "D", "num": 1},
            "E": {"id": 69, "define": "E", "num": 1}, "X": {"id": 88, "define": "X", "num": 2},
            "W": {"id": 87, "define": "W", "num": 1}, "V": {"id": 86, "define": "V", "num": 1},
            "U": {"id": 85, "define": "U", "num": 1}, "S": {"id": 83, "define": "S", "num": 1},
            "O": {"id": 79, "define": "O", "num": 1}, "second A": {"id": 65, "define": "B", "num": 1}}}})";

const MachineSymbols& Letters() {
    static const MachineSymbols symbols{SlotMachineParam(LETTERS)};
    return symbols;
}

// A grid from its letters, row by row, with spaces between the rows.
SlotGrid Grid(std::string_view letters) {
    SlotGrid grid(letters.begin(), letters.end());
    std::erase(grid, ' ');
    return grid;
}

TEST(GridRules, PaysRunsFromTheLeft) {
    const struct {
        const char* line;
        std::int32_t pay;
    } rows[] = {
        {"AAABA", 10},
        {"AABAA", 0},
        {"AAAAA", 30},
        {"AA?AA", 0},
        {"?AAAA", 0},
        {"WAABA", 10},
        {"BBWBA", 15},
        // A length without an entry, or with one of 0, pays nothing.
        {"BBBBB", 0},
        {"EEEAA", 0},
        // Wilds alone have a table of their own.
        {"WWWWW", 500},
        {"WWWS?", 100},
        {"WWABA", 10},
        {"SWWWA", 0},
        // Names may differ in case alone.
        {"AAaBB", 11},
        {"aaAAB", 20},
        {"XXBAA", 40},
        {"XXXBA", 60},
        {"XBAAA", 0},
        // Wilds of equal rank go on as the first of them, or as the one that stands for less.
        {"WVWAA", 30},
        {"WVAAA", 30},
        {"WVBAA", 5},
        {"WUUAA", 300},
        {"UWUAA", 300},
        {"WUDAA", 7},
    };
    const PayLineList line = {{0, 0, 0, 0, 0}};
    for (const auto& row : rows) {
        EXPECT_EQ(GridRules::FindPayLines(Letters(), line, 5, Grid(row.line)).payout, row.pay) << row.line;
    }
}

TEST(GridRules, OrdersPayLinesByWhatTheyPay) {
    const PayLineList lines = {{1, 1, 1, 1, 1}, {0, 0, 0, 0, 0}, {0, 1, 1, 1, 1}, {1, 1, 1, 1, 0}};
    const auto found = GridRules::FindPayLines(Letters(), lines, 5, Grid("BBWBA WAABA"));
    EXPECT_EQ(found.indexes, (std::vector<std::int32_t>{1, 0, 3}));
    EXPECT_EQ(found.payout, 35);
    EXPECT_FALSE(found.hasFullRun);

    EXPECT_TRUE(GridRules::FindPayLines(Letters(), lines, 5, Grid("BBBBB AABAA")).hasFullRun)
        << "though it pays nothing";
    EXPECT_FALSE(GridRules::FindPayLines(Letters(), {{0, 0, 0, 0}}, 4, Grid("AAAA")).hasFullRun);
}

TEST(GridRules, FindsReach) {
    const struct {
        const char* grid;
        std::int32_t start, end;
    } rows[] = {
        {"OOAOA AAAAA", 1, 3},
        {"SOSOA AAASO", 2, 3},
        {"AAAAO AAAOO", -1, 4},
        {"OAAAA OAAAA", 0, -1},
        {"AAAAA AAAAA", -1, -1},
        // The last reel leaves nothing to hope for.
        {"OAAAO AAAAA", -1, -1},
    };
    for (const auto& row : rows) {
        const auto reach = GridRules::FindReach(Letters(), 5, Grid(row.grid), {"BONUS", 3}, {"FREE_SPIN", 3});
        EXPECT_EQ(reach.start, row.start) << row.grid;
        EXPECT_EQ(reach.end, row.end) << row.grid;
    }
    EXPECT_EQ(GridRules::FindReach(Letters(), 0, {}, {"BONUS", 3}, {"FREE_SPIN", 3}).end,
              GridRules::NO_REACH);
}

TEST(GridRules, FindsCellsOfAKind) {
    const SlotGrid grid = Grid("BAS?A WBVAO");
    EXPECT_EQ(GridRules::FindWildCells(Letters(), grid), (CellList{5, 7}));
    EXPECT_EQ(GridRules::FindCounterCells(Letters(), grid, "FREE_SPIN"), CellList{2});
    EXPECT_EQ(GridRules::FindCounterCells(Letters(), grid, ""), CellList());
    EXPECT_EQ(GridRules::FindNamedCells(Letters(), grid, {"B"}).size(), 2U);
    EXPECT_EQ(GridRules::FindMostFrequent(Letters(), grid, &MachineSymbols::Symbol::name).cells,
              (CellList{1, 4, 8}));
    EXPECT_EQ(GridRules::FindMostFrequent(Letters(), Grid("BAAB"), &MachineSymbols::Symbol::name).text, "B");
    EXPECT_EQ(GridRules::FindMostFrequent(Letters(), {}, &MachineSymbols::Symbol::name).text, "");
}

// The machine of the letters without "second A": the server takes none with two symbols of one id.
TestMachine LetterMachine() {
    const JsonValue record = ReadJson(LETTERS).value();
    const server::Fields fields(record);
    fields.Inner("symbols").Inner("extend").record().entries()->Remove("second A");
    return {SlotMachineParam(WriteJson(record)), std::make_shared<const server::Machine>(fields)};
}

// Client and server read the machines for themselves. That of the letters has three kinds of wild.
class Machines : public testing::TestWithParam<TestMachine> {
public:
    static std::vector<TestMachine> All() {
        std::vector<TestMachine> machines = ShippedMachines();
        machines.push_back(LetterMachine());
        return machines;
    }
};
INSTANTIATE_TEST_SUITE_P(, Machines, testing::ValuesIn(Machines::All()), testing::PrintToStringParamName());

TEST_P(Machines, AreJudgedAlikeByClientAndServer) {
    constexpr int GRIDS = 100'000;
    Random random(1);
    const TestMachine& machine = GetParam();
    const MachineSymbols symbols(machine.client);
    const SlotReelParam reel = machine.client.reels().Get("DEFAULT");
    const PayLineList lines = GridRules::ToPayLineList(reel);
    std::vector<std::int32_t> ids;
    for (const auto& [name, value] : machine.client.symbols().extend()) {
        ids.push_back(machine.client.symbols().extend().Get(name).id());
    }
    SlotGrid grid(static_cast<std::size_t>(reel.schema().row() * reel.schema().column()));
    std::int32_t wins = 0;
    for (int i = 0; i < GRIDS; ++i) {
        // Few kinds at a time make for long runs.
        const std::int32_t kinds = random.Range(2, static_cast<std::int32_t>(ids.size()) + 1);
        const std::int32_t first = random.Range(0, static_cast<std::int32_t>(ids.size()));
        for (std::int32_t& id : grid) {
            id = ids[static_cast<std::size_t>(first + random.Range(0, kinds)) % ids.size()];
        }
        const auto found = GridRules::FindPayLines(symbols, lines, reel.schema().column(), grid);
        const server::Spin spin = machine.server->Judge("DEFAULT", grid);
        // Wilds on the first reel can bring more by themselves, which only the server counts.
        const bool beginsWithWild =
            std::ranges::any_of(GridRules::FindWildCells(symbols, grid),
                                [&](std::int32_t cell) { return cell % reel.schema().column() == 0; });
        ASSERT_TRUE(beginsWithWild ? found.payout <= spin.payout : found.payout == spin.payout)
            << machine.server->id() << " " << JsonList<std::int32_t>(grid).ToJSON();
        ASSERT_EQ(std::ssize(GridRules::FindCounterCells(symbols, grid, "FREE_SPIN")), spin.freeSpinSymbols);
        for (const char* const item : {"SYMBOL_CITEM_0010", "SYMBOL_CITEM_0008"}) {
            ASSERT_EQ(std::ssize(GridRules::FindNamedCells(symbols, grid, {item})),
                      machine.server->CountSymbols(grid, item));
        }
        wins += found.payout > 0 ? 1 : 0;
    }
    EXPECT_GT(wins, GRIDS / 5) << machine.server->id();
}

TEST(ServerMachine, PaysWildsNoLessForHelpingACheapSymbol) {
    const struct {
        const char* grid;
        std::int64_t pay;
    } rows[] = {{"SSSSS WWWAA SSSSS", 100}, {"SSSSS WWAAA SSSSS", 30}, {"SSSSS UUUEE SSSSS", 300}};
    for (const auto& row : rows)
        EXPECT_EQ(LetterMachine().server->Judge("DEFAULT", Grid(row.grid)).payout, row.pay) << row.grid;
}

// bench_Return plays ten million spins; so few are only near the truth.
TEST(ShippedMachines, GiveBackMostOfWhatTheyTake) {
    constexpr int SPINS = 200'000;
    for (const TestMachine& machine : ShippedMachines()) {
        Random random(1);
        server::ReturnCount count;
        for (int i = 0; i < SPINS; ++i) count.Play(*machine.server, random);
        EXPECT_GT(count.Percent(), 88) << machine.server->id();
        EXPECT_LT(count.Percent(), 101) << machine.server->id();
    }
}

}  // namespace
