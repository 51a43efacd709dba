// What the server deals, and what the client has counted of it meanwhile.
#include "tests/data/slot/SlotTest.h"

namespace Kd521 {
namespace {

using testing::ElementsAre;

// The tests feed a SlotResults of their own with server answers as text. Payouts serve as marks
// that tell which spins lie in a queue and in what order.
class Results : public SlotTest {
protected:
    SlotResults results;

    static std::vector<std::int32_t> Payouts(const SlotResults::Queue& queue) {
        std::vector<std::int32_t> payouts;
        for (const SlotSpinResultParam spin : queue) payouts.push_back(spin.payout());
        return payouts;
    }
    void Start(const std::string& start) { results.SetSlotStartResponseParam(SlotStartResponseParam(start)); }
    void Update(const std::string& update) { results.SetPlayUpdateResponse(PlayUpdateResponse(update)); }
};

TEST_F(Results, StartReplacesWhatItBrings) {
    constexpr auto START = R"({"playID": "p", "results": {"spinResults": {
        "DEFAULT": {"results": [{"payout": 1}, {"payout": 2}]}, "FREE_SPIN": {"results": [{"payout": 3}]}}}})";
    // A second start replaces a queue when its "results" are there, even as an empty list. A kind
    // that is missing, or that has no "results", leaves the queue as it was.
    const struct {
        const char *spins, *why;
        std::vector<std::int32_t> normal, free;
    } rows[] = {
        {R"({"DEFAULT": {"results": [{"payout": 7}]}})", "a missing kind stays", {7}, {3}},
        {R"({"DEFAULT": {}, "FREE_SPIN": {}})", "like one without a word", {1, 2}, {3}},
        {R"({"DEFAULT": {"results": []}, "FREE_SPIN": {"results": [{"payout": 8}]}})",
         "but none is none",
         {},
         {8}},
    };
    for (const auto& row : rows) {
        // Fills both queues again, since the row before may have changed them.
        Start(START);
        Start(fmt::format(R"({{"results": {{"spinResults": {}}}}})", row.spins));
        EXPECT_EQ(Payouts(results.defaultSpinResultList()), row.normal) << row.why;
        EXPECT_EQ(Payouts(results.freeSpinResultList()), row.free) << row.why;
    }
    // Unlike the queues, the play ID does not outlast a start that brings none.
    Start("{}");
    EXPECT_EQ(results.playID(), "");
    EXPECT_FALSE(results.inheritSlotPlayParams());
    Start(R"({"inheritSlotPlayParams": {"inheritPlayID": "q", "freeSpinCount": 4}})");
    EXPECT_EQ(results.inheritSlotPlayParams().freeSpinCount(), 4);
}

TEST_F(Results, AreTakenFromTheReelsThatTurn) {
    const auto machine = Sit();
    Start(R"({"results": {"spinResults": {"DEFAULT": {"results": [{"payout": 1, "reels": [[1], [2, 3]]}]},
                                          "FREE_SPIN": {"results": [{"payout": 5}, {"payout": 6}]}}}})");
    EXPECT_TRUE(results.lastSpinResultReel().empty());
    SlotSpinResultParam next = results.GetCurSpinResultParamFromWork();
    next.set_payout(99);  // a copy
    results.ConsumeSpinResultList();
    EXPECT_EQ(results.lastSpinResultParam().payout(), 1);
    // Of the grids in a result, the last one, here [2, 3], is what stays on the reels.
    EXPECT_THAT(results.lastSpinResultReel(), ElementsAre(2, 3));

    // The state of the machine chooses the queue that is read and consumed.
    machine->freeSpin = FreeSpinState::ID::FREE;
    EXPECT_EQ(results.GetCurSpinResultParamFromWork().payout(), 5);
    results.ConsumeSpinResultList();
    machine->freeSpin = FreeSpinState::ID::NORMAL;
    EXPECT_TRUE(results.IsDefaultSpinResultsEmpty());
    EXPECT_FALSE(results.GetCurSpinResultParamFromWork());
    // Consuming from an empty queue does not throw. It leaves an empty last result and does not
    // touch the other queue.
    results.ConsumeSpinResultList();
    EXPECT_FALSE(results.lastSpinResultParam());
    EXPECT_THAT(Payouts(results.freeSpinResultList()), ElementsAre(6));
}

TEST_F(Results, GrowWithPlayUpdates) {
    Start(R"({"results": {"spinResults": {"DEFAULT": {"results": [{"payout": 1}]}}}})");
    // An update adds to the end of the queues, where a start replaces them.
    Update(R"({"addedResults": {"spinResults": {"DEFAULT": {"results": [{"payout": 2}]},
                                                "FREE_SPIN": {"results": [{"payout": 3}]}},
                                "bonusResults": [{"payout": 40}]}, "bossStatus": {"bossID": "A", "name": "Ann"}})");
    EXPECT_THAT(Payouts(results.defaultSpinResultList()), ElementsAre(1, 2));
    EXPECT_THAT(Payouts(results.freeSpinResultList()), ElementsAre(3));
    EXPECT_EQ(results.curBossTargetUserName(), "Ann");
    Update(R"({"bossStatus": {"bossID": "B"}})");
    EXPECT_EQ(results.curBossStatus().bossID(), "B");
    results.ConsumeBossResult();
    EXPECT_FALSE(results.curBossStatus());

    // The start has brought no list of bonus games.
    EXPECT_FALSE(results.curBonusResult().isEmpty());
    results.ConsumeBonusResultList();
    // No call so far, so the first bonus game was one that the server had dealt. It is used up
    // now, and asking again gives NORMAL01 and a report to the server, which goes out later, hence
    // the wait.
    EXPECT_TRUE(calls.empty());
    EXPECT_EQ(results.curBonusResult().results().ToVector(), std::vector<std::string>{"NORMAL01"});
    ASSERT_TRUE(Until([&] { return !calls.empty(); }))
        << "the server is told of a bonus game that it has not dealt";
    EXPECT_EQ(calls.back().param.Get<std::string>("title"), "NO_BONUS_GAME_RESULTS");
}

TEST(ChipOffsets, CountUntilTheServerHasSettled) {
    ChipOffsetHandler offsets;
    offsets.Bet(200);
    offsets.Win(50);
    // The first two entries, -200 + 50 = -150, are now being reported, and the next bet makes it
    // -350. Once the report is settled, the -150 goes and the -200 stays for the next one.
    offsets.TransReflecting();
    offsets.Bet(200);  // a spin while the report is on its way
    EXPECT_EQ(offsets.difference(), -350);
    offsets.TransReflected();
    offsets.ResetReflected();
    EXPECT_EQ(offsets.difference(), -200);
    offsets.Win(std::numeric_limits<std::int64_t>::max());
    // The sum stops at the largest number, where a plain addition would overflow.
    offsets.Win(1);
    EXPECT_EQ(offsets.win(), std::numeric_limits<std::int64_t>::max());
}

}  // namespace
}  // namespace Kd521
