// The normal map, put together from its own stages and the block that repeats.
#include "data/GameDataManager.h"
#include "data/lobby/DicAreaDataManager.h"
#include "data/player/WorkUserInfo.h"
#include "tests/data/DataTest.h"

namespace Kd521 {
namespace {

class Areas : public DataTest {
protected:
    // Fills the tables first, since the managers read them when they are loaded. A test that wants
    // another length of the map has to call this before it asks for an area.
    void LoadWith(int stageCount) {
        // The doubled braces are how fmt writes a single one; the lone pair takes the stage count.
        tables["game/gameParam"] = fmt::format(
            R"([{{"type": "NORMAL_LOBBY_STAGE_COUNT", "valueType": "INT", "value": {}}}])", stageCount);
        for (const char* const path : {"lobbyMap/normal/normalAreaData", "lobbyMap/normal/additionalLobbyMap",
                                       "lobby/map/normal/challengeMissionAreaData01"}) {
            tables[path] = Shipped(path);
        }
        Load<GameDataManager>();
        Load<DicAreaDataManager>();
    }
    // The first coordinate of a stage, which is the one that grows along the map.
    static std::int64_t X(const DicAreaDataParam& area, std::size_t index) {
        return area.stageData()[index].pos()[0];
    }
};

// The map has 260 stages of its own and the block has 300, so 260 + 2 * 300 = 860 stages can be
// cleared. Index 860 begins a third copy, and index 861 is the way on, 300 further along. That
// makes 862 stages and, with one route between neighbours, 861 routes.
TEST_F(Areas, RepeatTheBlockAsOftenAsItTakes) {
    LoadWith(860);
    const std::int64_t width = X(DicAreaDataManager::GetAreaData("NORMAL"), 259);
    const DicAreaDataParam block = DicAreaDataManager::GetAreaData("ADDITIONAL");
    const std::int64_t blockWidth = X(block, 299);
    const DicAreaDataParam area = DicAreaDataManager::CreateNormalAreaData();
    EXPECT_EQ(area.stageData().size(), 862U) << "one more than can be cleared, and the way on";
    EXPECT_EQ(area.routeData().size(), 861U);
    // A copy is shifted by the position of the last stage before it: index 260 by the width of the
    // map's own part, index 560 by one block more.
    EXPECT_EQ(X(area, 260), width + X(block, 0));
    EXPECT_EQ(X(area, 560), width + blockWidth + X(block, 0));
    EXPECT_EQ(X(area, 861), X(area, 860) + 300);
    EXPECT_EQ(area.stageData().back().sym(), StageSymbol::SymbolKind::MOVE);
    // A second call must not append the blocks to the finished map again.
    EXPECT_EQ(DicAreaDataManager::CreateNormalAreaData().stageData().size(), 862U) << "it is made once";
    // The copies are shifted, but the block they are taken from has to keep its own stages.
    EXPECT_EQ(block.stageData().size(), 300U);
}

// One table has no stages, the other is a list where an object is expected. Neither may stop the
// loading, and an area that could not be read is simply absent.
TEST_F(Areas, ATableThatIsNoMapLeavesTheOthers) {
    tables["lobbyMap/normal/normalAreaData"] = R"({"eventID_": "NORMAL", "stageData_": []})";
    tables["lobby/map/normal/challengeMissionAreaData01"] = "[]";
    tables["lobbyMap/normal/additionalLobbyMap"] = Shipped("lobbyMap/normal/additionalLobbyMap");
    Load<DicAreaDataManager>();
    EXPECT_FALSE(DicAreaDataManager::GetAreaData("NORMAL"));
    EXPECT_TRUE(DicAreaDataManager::GetAreaData("ADDITIONAL"));
}

// Nothing beyond the hidden third stage shows before it is reached, so 2 of 4 can be made at
// first. With 2 cleared it is the next one and appears, but the fourth, though not hidden itself,
// waits until 3 are cleared. With 4 cleared the count stays at the 4 there are.
TEST_F(Areas, ShowAHiddenStageOnceItIsReached) {
    DicAreaDataParam area(R"({"eventID_": "EVENT_0001", "stageData_": [{}, {}, {"hidden": true}, {}]})");
    EXPECT_EQ(area.creatableStageCount(), 2);
    for (const auto& [cleared, seen] : {std::pair(1, 2), {2, 3}, {3, 4}, {4, 4}}) {
        // The progress counts because its eventId is that of the area.
        Work::userInfo()->SetEventStage(
            {EventStageProgressParam(fmt::format(R"({{"eventId": "EVENT_0001", "stage": {}}})", cleared))});
        EXPECT_EQ(area.creatableStageCount(), seen) << cleared;
    }
}

}  // namespace
}  // namespace Kd521
