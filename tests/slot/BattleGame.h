// A player in a stage where bosses come.
#pragma once

#include "SlotGame.h"
#include "battle/BossBattleHandler.h"
#include "data/store/WorkGem.h"
#include "data/store/WorkItem.h"

namespace Kd521 {

// Moments in two of the events.
inline constexpr std::int64_t PIRATES = 1'736'244'000'000, HARVEST = 1'738'317'600'000;
inline constexpr const char* TWO_SWORDS = "12,7,8,12, 4,5,6,7, 8,9,10,11";
inline constexpr const char* NOTHING = "9,7,8,5, 4,5,6,7, 8,9,10,11";

class BattleGame : public SlotGame {
protected:
    // Missions begin with a bet of two millions.
    explicit BattleGame(std::int64_t chips = 301'000'000) {
        device_.unixTime = PIRATES;
        device_.SetParam("CHIPS_INIT", chips);
    }

    // The only boss there is, in the event of the pirates unless another item is given. Its grade says what
    // follows when it falls.
    void MakeBoss(std::int64_t hp, std::int32_t spins, std::int32_t grade = 1,
                  const char* item = "ITEM_CITEM_0010") {
        device_.SetTable(
            "battle/bossData",
            fmt::format(
                R"([{{"bossID": "BOSS_0001", "name": "Rival", "maxLevel": 1, "HPMin": {0}, "HPMax": {0},
                                          "rewardItemID": "{3}", "rewardNumMin": 7, "rewardNumMax": 7,
                                          "spinCountMin": {1}, "spinCountMax": {1}, "grade": {2}, "spriteName": "Rival",
                                          "isAddressable": 1, "weight": 1, "slotID": ""}}])",
                hp, spins, grade, item));
    }

    void StartStage(const SlotStageParam& stage) {
        const auto& play = Work::slotStageInfo();
        Work::lobby()->set_lobbyMapID(stage.areaID());
        play->StartMissionPlayMode(stage, stage.missions()[0], nullptr, 0);
        play->SetCachedProgressToProperty(stage.stageID(), play->curSlotID());
        Work::lobby()->ChangeGameSceneDirect(play->curSlotID(), {});
    }
    void EnterStage(const std::string& stageID) {
        if (!game_) Start();
        Work::slotStageInfo()->GetStageInfoParamFromServer(
            stageID, [this](const GetStageInfoResponseParam& info) { StartStage(info.stageParam()); });
        ASSERT_TRUE(Until([&] { return machine() && machine()->isClosedMissionStartEffect(); }));
        ASSERT_TRUE(Until([] { return !SceneTransitionManager::IsRun(); }));
        ASSERT_TRUE(Until([&] { return CanSpin(); }));
    }

    // Deals a spin without a payout on each of these grids.
    void DealGrids(const std::vector<std::string>& grids) {
        std::string results;
        for (const std::string& grid : grids) {
            results += fmt::format(R"({}{{"payout": 0, "reels": [[{}]]}})", results.empty() ? "" : ",", grid);
        }
        Deal("[" + results + "]");
    }

    Ref<BossBattleHandler> boss() const { return machine()->bossBattleHandler(); }
    static std::int64_t Progress() { return Work::slotStageInfo()->CurProgressNum(); }

    // Leaves the machine and compares what the client has counted with what the server says.
    void LeaveAndCompare() {
        const std::int64_t gems = Work::gem()->displayNum();
        const std::int64_t items = Work::item()->Get("ITEM_CITEM_0010").count();
        Leave();
        EXPECT_EQ(Work::gem()->Total(), gems);
        EXPECT_EQ(Work::item()->Get("ITEM_CITEM_0010").count(), items);
        ExpectSameChips();
    }
    void Answer(const std::string& window, const std::string& button) {
        constexpr int OPENING = 20;
        ASSERT_TRUE(Until([&] { return BoardManager::IsOpen(window); }));
        for (int i = 0; i < OPENING; ++i) game_->Frame();
        const ObjectRef board = BoardManager::GetMessageParam(window)->obj;
        ASSERT_TRUE(board) << window;
        ObjectRef answer = SafeFindChildren(board, button);
        for (std::int32_t i = 1; answer && !answer->active(); ++i)
            answer = SafeFindChildren(board, button, i);
        ASSERT_TRUE(answer) << DbgTree(board);
        answer->SetName("answer");
        game_->Tap("answer");
        answer->SetName(button);
    }
    void GiveGems(std::int64_t gems) {
        Start();
        server_->game().Set("gems", gems);
        Start();
    }
};

}  // namespace Kd521
