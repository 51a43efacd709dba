// What the player does for the missions of the day, and how their rewards reach the wallets.
#include "data/mission/WorkDailyMission.h"

#include "core/TimeUtil.h"
#include "data/GameDataManager.h"
#include "data/store/WorkChip.h"
#include "tests/data/DataTest.h"

namespace Kd521 {
namespace {

using testing::ElementsAre;

class DailyMissions : public DataTest {
protected:
    // TODAY is a mark that the scripts replace with a date. "done" was cleared and rewarded
    // before, and "all" already counts it, so both start with a progress of 1.
    static constexpr const char* LIST = R"({"result": {"dateID": "TODAY", "dailyMissions": [
        {"dailyMissionID": "big", "missionType": "GET_BIG_WIN", "requiredNum": 3},
        {"dailyMissionID": "mega", "missionType": "GET_MEGA_WIN", "requiredNum": 3},
        {"dailyMissionID": "done", "missionType": "GET_BIG_WIN", "requiredNum": 1, "progress": 1, "cleared": true,
         "rewarded": true},
        {"dailyMissionID": "chips", "missionType": "PAYOUT_CHIP", "requiredNum": 100, "rewardChips": 70},
        {"dailyMissionID": "all", "missionType": "COMPLETE_DAILY_MISSIONS", "requiredNum": 3, "progress": 1}]}})";

    // Leaves each test with today's list loaded and no calls on record. The order matters: the
    // parameter has to be in the table before it is loaded, and the script in place before the
    // list is asked for.
    DailyMissions() {
        tables["game/gameParam"] = R"([{"type": "ENABLE_DAILY_MISSION", "valueType": "INT", "value": 1}])";
        Load<GameDataManager>();
        script = [](const Call& call) -> std::string {
            if (call.code == GameRequestCode::ID::GET_DAILY_MISSION_LIST) {
                std::string list = LIST;
                // The date is filled in when the call comes, so the list fits the day on the
                // test's clock. The 5 is the length of the mark.
                return list.replace(list.find("TODAY"), 5, WorkDailyMission::GetDateStr());
            }
            // The balance of 170 already includes the reward of 70.
            if (call.code == GameRequestCode::ID::GET_DAILY_MISSION_REWARD)
                return R"({"result": {"balance": {"freeChip": 170}, "rewardList": [{"dailyMissionID": "chips",
                    "missionType": "PAYOUT_CHIP", "rewardChips": 70, "rewarded": true, "cleared": true,
                    "progress": 100, "isSuccess": true}]}})";
            return R"({"result": {}})";
        };
        missions().GetServerDailyMissionListAsync(false);
        // EXPECT and not ASSERT, since googletest's fatal checks return from the function and
        // cannot be used in a constructor.
        EXPECT_TRUE(Until([] { return missions().IsExist(); }));
        // Else the tests that count calls would count this first request, too.
        calls.clear();
    }

    static WorkDailyMission& missions() { return *Work::dailyMission(); }
    // The numbers come in the order of the list: big, mega, done, chips, all.
    static std::vector<std::int64_t> Progress() {
        std::vector<std::int64_t> progress;
        for (const auto& mission : missions().GetDailyMissionProgressList())
            progress.push_back(mission.progress());
        return progress;
    }
};

TEST_F(DailyMissions, AreCountedHereAndToldToTheServer) {
    // "done" is of the same type as "big" but cleared, so it stays at 1.
    missions().AddBigWinProgressNum(WIN_LEVEL::LV1);
    EXPECT_THAT(Progress(), ElementsAre(1, 0, 1, 0, 1));
    missions().AddBigWinProgressNum(WIN_LEVEL::LV3);
    EXPECT_THAT(Progress(), ElementsAre(2, 1, 1, 0, 1)) << "a larger win is also a smaller one";
    // No mission of the day has this type, so this adds no call, and the last one is still that of
    // the second win.
    missions().AddProgressNum(DailyMissionType::TAME_CAT);
    ASSERT_TRUE(Until([&] { return calls.size() == 2; }));
    // What is sent is the step and not the total: "big" stands at 2 by now, but the call adds 1.
    // The rest of the parameters is left open.
    EXPECT_THAT(calls.back().param.ToJSON(),
                testing::StartsWith(R"({"params":[{"dailyMissionID":"big","add":1,"index":0},)"
                                    R"({"dailyMissionID":"mega","add":1,"index":0}])"));
    // The list is dropped when the next win finds that the day has changed, not by the clock
    // alone.
    clock().SetUtcTicks(clock().utcTicks() + TimeUtil::NSEC_DAY);
    missions().AddBigWinProgressNum(WIN_LEVEL::LV1);
    EXPECT_TRUE(Progress().empty()) << "the next day has missions of its own";
}

// Else the machines would count for yesterday's all day, and nobody would ask again.
TEST_F(DailyMissions, AreAskedForAgainWhenMidnightComesBeforeTheAnswer) {
    // Rounds down to the start of the day, goes two days on and one tick back. From day 10 that is
    // the last tick of day 11: the list at hand is already old, and the next tick brings midnight.
    clock().SetUtcTicks((clock().utcTicks() / TimeUtil::NSEC_DAY + 2) * TimeUtil::NSEC_DAY - 1);
    script = [](const Call&) {  // of the day on which it was asked
        std::string list = LIST;
        return list.replace(list.find("TODAY"), 5, WorkDailyMission::GetDateStr());
    };
    missions().GetServerDailyMissionListAsync(false);
    ASSERT_TRUE(Until([] { return missions().IsExist(); }));
    // The script dates its answer by the day of the question, so this can hold only if the list
    // was asked for again after midnight.
    EXPECT_EQ(missions().CurrentDateID(), WorkDailyMission::GetDateStr());
}

// A device's clock can be ahead by minutes or by a day.
TEST_F(DailyMissions, AreClearedAndRenewedThoughTheServerIsInAnotherDay) {
    // Forgets the list that the constructor has loaded, so that the next one comes with the
    // server's date.
    missions().Init();
    std::string day = "20260131";
    // The day is held by reference: changing it below changes the later answers.
    script = [&](const Call& call) -> std::string {
        if (call.code == GameRequestCode::ID::ACHIEVEMENT_DAILY_MISSION)
            return R"({"result": {"achievementList": [{"dailyMissionID": "mega", "progress": 3, "cleared": true,
                "isSuccess": true}]}})";
        std::string list = LIST;
        return list.replace(list.find("TODAY"), 5, day);
    };
    missions().GetServerDailyMissionListAsync(false);
    ASSERT_TRUE(Until([] { return missions().IsExist(); }));
    // One win is far from the 3 that "mega" needs. It is cleared because the server's answer says
    // so, even though the list carries another date than the device.
    missions().AddBigWinProgressNum(WIN_LEVEL::LV2);
    EXPECT_TRUE(Until([] { return missions().HasCurrentClearMissions(); }));

    day = WorkDailyMission::GetDateStr();  // the server has followed
    // A list is there already, but it is not of the device's day, so the server is asked again.
    // With a list of the same day this call would send nothing.
    missions().GetServerDailyMissionListAsync(false);
    EXPECT_TRUE(Until([&] { return missions().CurrentDateID() == day; }));
}

// By that the server knows that the greetings have been seen. The player may win a reward before.
TEST_F(DailyMissions, AreAskedForOnceMoreAfterALogin) {
    // Marks that the list has to be asked for once more, although today's is at hand. The request
    // for rewards that follows must not use up this mark.
    missions().OnLogin();
    missions().GetServerDailyMissionRewardListAsync();
    missions().GetServerDailyMissionListAsync(false);
    ASSERT_TRUE(Until([&] { return calls.size() == 2; }));
    EXPECT_EQ(calls.front().param.Get<std::string>("dateID"), WorkDailyMission::GetDateStr());
    EXPECT_EQ(calls.back().code, GameRequestCode::ID::GET_DAILY_MISSION_LIST);
    Frames(3);
    // The mark is used up now, so this sends nothing. The frames after it give a wrong call time
    // to show.
    missions().GetServerDailyMissionListAsync(false);
    Frames(3);
    EXPECT_EQ(calls.size(), 2U);
}

TEST_F(DailyMissions, HoldTheirRewardsBackUntilTheyAreCollected) {
    // One chip short of the 100 required. The next one clears the mission at once, with no frame
    // and no answer between.
    missions().AddPayoutProgressNum(99);
    EXPECT_FALSE(missions().HasCurrentClearMissions());
    missions().AddPayoutProgressNum(1);
    EXPECT_TRUE(missions().HasCurrentClearMissions());
    EXPECT_THAT(Progress(), ElementsAre(0, 0, 1, 100, 2)) << "it counts as one that is complete";
    // The two are "done" and "chips"; the mission for completing the others does not count itself.
    EXPECT_EQ(missions().currentCleardCount().value(), 2);

    missions().GetServerDailyMissionRewardListAsync();
    ASSERT_TRUE(Until([] { return !missions().GetCurrentRewardList().empty(); }));
    // The wallet takes the server's balance at once, but the reward is held back from what is
    // shown: 170 - 70 = 100. Releasing it brings the shown sum up to 170.
    EXPECT_EQ(Work::chip()->Total(), 170);
    EXPECT_EQ(Work::chip()->TotalSubtractedBuffer(), 100);
    // The reward is taken from the list, so it has to be released before the list is emptied.
    missions().ReleaseRewardBuffer(missions().GetCurrentRewardList().front());
    missions().ResetCurrentClearFlag();
    EXPECT_EQ(Work::chip()->TotalSubtractedBuffer(), 170);
    EXPECT_FALSE(missions().HasCurrentClearMissions());
    EXPECT_TRUE(missions().GetCurrentRewardList().empty());
}

}  // namespace
}  // namespace Kd521
