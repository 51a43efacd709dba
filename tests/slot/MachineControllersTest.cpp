// Machines with ways of their own: whatever they show first, the reels end on what the server has dealt.
#include "SlotGame.h"
#include "data/player/WorkFlag.h"
#include "slot/machines/MachineControllers.h"

namespace Kd521 {
namespace {

// Compares what the reels show after a spin with the symbols of the dealt grid. Both are lists of
// sprite names in the same order, row by row and from left to right within a row.
class MachineControllers : public SlotGame {
protected:
    // What stands in the grid, row by row.
    std::vector<std::string> Shown() {
        const auto panel = machine()->slotPanel();
        std::vector<std::string> sprites;
        // The panel can show different reels, so the number of rows is taken from those that it
        // shows now.
        const auto schema = machine()->machine().reels().Get(panel->reelName()).schema();
        for (std::int32_t row = 0; row < schema.row(); ++row) {
            for (const auto& reel : panel->reels()) {
                // A row of the grid is not the place of its symbol in the reel's list, hence the
                // conversion.
                const auto index = static_cast<std::size_t>(reel->ConvertCellIndexToSymbolIndex(row));
                sprites.push_back(reel->symbols().at(index)->spriteName());
            }
        }
        return sprites;
    }
};

TEST_F(MachineControllers, EndOnTheResult) {
    // A symbol that comes often, and wilds.
    constexpr const char* OF_3 = "3,4,2,5,6, 7,3,8,2,9, 3,10,11,3,10";
    // The same grid with a fourth row: 20 symbols for machines with four rows, where the others
    // have 15.
    constexpr const char* OF_4 = "3,4,2,5,6, 7,3,8,2,9, 3,10,11,3,10, 6,5,4,7,8";
    const std::pair<const char*, const char*> machines[] = {
        {"SLOT_ZIZORIV_01", OF_4}, {"SLOT_MFOUNTAIN_01", OF_4}, {"SLOT_HSTRIKE_01", OF_4},
        {"SLOT_TNINJA_01", OF_3},  {"SLOT_LORDSUN_01", OF_3},   {"SLOT_TPIRATES_01", OF_3},
    };
    Start();
    for (const auto& [slotID, grid] : machines) {
        SCOPED_TRACE(slotID);
        constexpr std::int32_t SPINS = 8;  // about every third one reveals something
        std::string results;
        // Doubled braces stand for single ones in the format. The first result gets no comma, the
        // others get one in front, so that the brackets below make a list of them.
        for (std::int32_t i = 0; i < SPINS; ++i)
            results += fmt::format(R"({}{{"reels": [[{}]]}})", i ? ", " : "", grid);
        Deal("[" + results + "]");
        Enter(slotID);
        std::vector<std::string> expected;
        // The grid holds ids and the reels show sprite names. The handler translates them, and
        // needs the machine that has been entered. Wrapping the grid in a small object lets the
        // JSON reader split it.
        SlotMachineParamHandler handler(machine()->machine(), "RATE01");
        for (const auto& id :
             JsonConverter(fmt::format(R"({{"a": [{}]}})", grid)).Get<JsonList<std::int32_t>>("a"))
            expected.push_back(handler.GetSymbolSpriteName(id));
        for (std::int32_t i = 0; i < SPINS; ++i) {
            Spin();
            // Checked after each spin, as a symbol left over from one reveal could be covered by
            // the next.
            ASSERT_EQ(Shown(), expected) << "spin " << i;
        }
        Leave();
        ExpectSameChips();
    }
}

TEST_F(MachineControllers, RememberTheFirstLargeWinOfANewPlayer) {
    constexpr auto FLAG = UserFlagID::ID::USER_FLAG_TUT_FIRST_BIGWIN;
    // The first result wins nothing and must leave the flag alone; the second has five 3s in its
    // first row.
    Deal(
        R"([{"reels": [[7,8,9,10,11, 5,6,7,8,9, 4,5,6,7,8]]}, {"reels": [[3,3,3,3,3, 4,5,6,7,8, 4,5,6,7,8]]}])");
    Enter();
    Spin();
    EXPECT_FALSE(Work::flag()->GetFlag(FLAG));
    Spin();
    EXPECT_TRUE(Work::flag()->GetFlag(FLAG));
}

TEST_F(MachineControllers, LeaveOutSomeQuestions) {
    Start();
    // Pairs of the number of questions and the first count that is too high: with 10 questions, 0
    // to 7 may be removed, and with none still 0 or 1. The first pair is spelled out because it
    // gives the others their type.
    for (const auto& [questions, end] : {std::pair(0, 2), {4, 2}, {5, 3}, {10, 8}}) {
        std::set<std::int32_t> counts;
        // So many draws make it nearly certain that both ends of the range turn up. The set is
        // sorted, so its first and last elements are those ends.
        for (std::int32_t i = 0; i < 400; ++i)
            counts.insert(SlotHandlerLordSky02::GetRandomRemoveQuestionCount(questions));
        EXPECT_EQ(*counts.begin(), 0);
        EXPECT_EQ(*counts.rbegin(), end - 1) << questions;
    }
}

}  // namespace
}  // namespace Kd521
