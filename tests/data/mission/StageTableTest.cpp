// Stages by their maps and numbers.
#include "data/mission/SlotStageDataManager.h"

#include "core/JsonText.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "tests/data/DataTest.h"

namespace Kd521 {
namespace {

using Stages = SlotStageDataManager;

// Looks stages up by map and number, and checks where a stage's record comes from. A small table
// is handed to the manager directly and questioned, then a server answer is stored for one stage
// and takes the place of its table row. Logs counts the log requests among the recorded calls,
// which shows that asking for an untold stage was reported.
class StageTable : public DataTest {
protected:
    std::size_t Logs() const {
        return static_cast<std::size_t>(
            std::ranges::count(calls, GameRequestCode::ID::SEND_CLIENT_LOG, &Call::code));
    }
};

TEST_F(StageTable, KnowsWhatItWasGivenUntilTheServerSaysMore) {
    const auto manager = Load<Stages>();
    EXPECT_EQ(Stages::GetStageNum("M", "S2"), -1);
    // S1 is listed twice for M and S2 reaches M through its eventID, so M counts 3 entries and S2
    // is number 2.
    manager->CreateDic(0, ReadJson(R"([{"stageID": "S1", "areaID": "M", "memo": "first"},
        {"stageID": "S2", "areaID": "X", "eventID": "M"}, {"stageID": "S1", "areaID": "M"}])")
                              .value());
    EXPECT_EQ(Stages::GetStageCount("M"), 3);
    EXPECT_EQ(Stages::GetStageNum("M", "S2"), 2);
    const struct {
        const char* map;
        int number;
        const char* id;
    } rows[] = {
        {"NORMAL", 7, "S00007"},
        {"EXP_0001", 1, "X00001"},
        {"EVENT_NONE", 1, ""},
        {"M", 2, "S2"},
        {"M", 0, ""},
        {"M", 4, ""},
    };
    // Numbers begin at 1, so 0 and 4 are outside the three entries of M and give an empty ID.
    for (const auto& row : rows)
        EXPECT_EQ(Stages::GetStageID(row.map, row.number), row.id) << row.map << row.number;

    EXPECT_EQ(Stages::GetSlotStageParam("S1").memo(), "first");
    EXPECT_TRUE(Until([&] { return Logs() == 1; })) << "a stage that the server has not told is reported";
    Work::slotStageInfo()->AddStageInfo("S1",
                                        GetStageInfoResponseParam(R"({"stageParam": {"memo": "server"}})"));
    EXPECT_EQ(Stages::GetSlotStageParam("S1").memo(), "server");
    manager->ClearAllDic();
    EXPECT_TRUE(Stages::GetSlotStageParam("S2").isEmpty());
}

}  // namespace
}  // namespace Kd521
