// Prizes for an event's items, and bonuses that come back after a while.
#include "data/Work.h"
#include "data/event/WorkStageEvent.h"
#include "data/lobby/WorkSceneLobby.h"
#include "data/reward/ExchangePrizeDataManager.h"
#include "data/reward/ExchangePrizeOrderedCompleteQuest.h"
#include "data/reward/WorkExchangePrize.h"
#include "data/reward/WorkTimeBonus.h"
#include "tests/data/DataTest.h"

namespace Kd521 {
namespace {

using Prizes = DataTest;

// Checks that the client's record of prizes and timed bonuses follows what the server answers.
// Prize state is kept in Work::exchangePrize(), which needs the loaded prize table before
// InitByData can succeed; ExchangePrizeOrderedCompleteQuest walks a chain of prizes and consults
// that same record. Bonuses are kept in Work::timeBonus(), set from the server's times and run
// down by the test's clock.
TEST_F(Prizes, AreMarkedAsTheServerGivesThem) {
    tables["Item/ExchangePrizeData"] = R"([
        {"prizeID": "P2", "eventID": "E", "sortID": 2}, {"prizeID": "P1", "eventID": "E", "sortID": 1},
        {"prizeID": "P3", "eventID": "E", "sortID": 3}, {"prizeID": "X", "eventID": "F", "sortID": 1}])";
    // Without a loaded table there is nothing to build the records from, so the call has to be
    // repeated after Load.
    EXPECT_FALSE(Work::exchangePrize()->InitByData());
    Load<ExchangePrizeDataManager>();
    ASSERT_TRUE(Work::exchangePrize()->InitByData());
    Work::stageEvent()->SetCurrentStageEvent(CurrentStageEventResponceParam(
        R"({"eventList": [{"eventID": "E", "startDate": 0, "endDate": 3000000000000}]})"));
    const auto count = [](const char* id) {
        return Work::exchangePrize()->GetUserExchangePrizeParam(id).exchangeCount();
    };

    // The server names the number of prizes so far, from the first one on.
    script = [](const Call&) {
        // One answer serves two kinds of request: the first reads exchangeCount, the updates
        // further down read receivedPrizeIDList. A count of 1 marks the lowest sortID, P1, though
        // P2 comes first in the table.
        return R"({"result": {"exchangeCount": 1, "receivedPrizeIDList": ["P2", "?"]}})";
    };
    const auto first = Work::exchangePrize()->InitUserExchangePrizeIfNeededAsync();
    EXPECT_TRUE(Until([&] { return first.done(); }));
    EXPECT_EQ(count("P1"), 1);
    EXPECT_EQ(count("P2"), 0);
    EXPECT_TRUE(Work::exchangePrize()->InitUserExchangePrizeIfNeededAsync().done()) << "once in a run";

    // Being optional, it tells "not called yet" from "called with false".
    std::optional<bool> hasGifts;
    const auto hear = [&](bool canUpdateGift) { hasGifts = canUpdateGift; };
    Work::exchangePrize()->UpdateExchangePrize(hear);
    EXPECT_EQ(hasGifts, false) << "outside events nothing is asked";
    Work::lobby()->ChangeLobbyType("E", LobbyType::EventLobby);
    ASSERT_TRUE(Until([] { return Work::lobby()->isEventMap(); }));
    for (int i = 0; i < 2; ++i) {
        // Without this the second round would see the first one's true and not wait for its own
        // answer.
        hasGifts.reset();
        Work::exchangePrize()->UpdateExchangePrize(hear);
        EXPECT_TRUE(Until([&] { return hasGifts == true; }));
    }
    EXPECT_EQ(count("P2"), 1) << "each prize is given once";
    EXPECT_TRUE(Work::exchangePrize()->IsCompletePrizeIDLight(2));
    EXPECT_FALSE(Work::exchangePrize()->IsCompletePrizeIDLight(3));
    // An ID that the table lacks is passed over and gets no record.
    EXPECT_FALSE(Work::exchangePrize()->GetUserExchangePrizeParam("?"));
}

TEST_F(Prizes, FollowOneAnother) {
    tables["Item/ExchangePrizeData"] = R"([
        {"prizeID": "P1", "eventID": "E", "sortID": 1, "requiredNum": 10, "nextPrizeID": "P2"},
        {"prizeID": "P2", "eventID": "E", "sortID": 2, "requiredNum": 30, "nextPrizeID": "P3"},
        {"prizeID": "P3", "eventID": "E", "sortID": 3, "requiredNum": 60}])";
    Load<ExchangePrizeDataManager>();
    ASSERT_TRUE(Work::exchangePrize()->InitByData());
    ExchangePrizeOrderedCompleteQuest quest(ExchangePrizeDataManager::GetPrizeList("E"));
    const auto step = [&] { return std::pair(quest.CurMinItemCount(), quest.CurMaxItemCount()); };
    EXPECT_EQ(step(), std::pair(0L, 10L));
    // 12 is past P1's 10, so the span becomes 10 to P2's 30.
    quest.UpdateQuestProgress(12);
    EXPECT_EQ(step(), std::pair(10L, 30L));
    quest.UpdateQuestProgress(0);
    EXPECT_EQ(step(), std::pair(10L, 30L)) << "it never goes back";
    // This changes the record in Work, not the quest; the next UpdateQuestProgress takes it up, so
    // that even a count of 0 moves the target on.
    for (const char* const id : {"P1", "P2"}) Work::exchangePrize()->AddReceivedPrize(std::string(id));
    quest.UpdateQuestProgress(0);
    EXPECT_EQ(quest.CurTargetPrize().prizeID(), "P3") << "what the server has given counts";
    // Reaching the required number is enough. With no prize left, both ends of the span stay at
    // 60.
    quest.UpdateQuestProgress(60);
    EXPECT_TRUE(quest.IsCompleted());
    EXPECT_EQ(step(), std::pair(60L, 60L));
    // The next larger requirement is wanted, 30 after 10; past the last one the number stays as it
    // is.
    EXPECT_EQ(quest.GetNextRequireCount(10), 30);
    EXPECT_EQ(quest.GetNextRequireCount(60), 60);
    EXPECT_EQ(quest.GetNextPrize("P1").prizeID(), "P2");
    EXPECT_TRUE(quest.GetNextPrize("P3").IsNull());

    const ExchangePrizeOrderedCompleteQuest none({});
    EXPECT_TRUE(none.IsCompleted());
    EXPECT_EQ(none.CurMaxItemCount(), 0);
}

TEST_F(Prizes, ComeBackAfterATimeThatOnlyTheServerKnows) {
    constexpr std::int64_t HOUR = TimeUtil::MSEC_HOUR;
    WorkTimeBonus& bonuses = *Work::timeBonus();
    // A bonus that the server has not spoken of yet is available.
    EXPECT_TRUE(bonuses.Get("A").IsAvailableNow());
    bonuses.SetTimeBonusList(GetUserTimeBonusListResponse(fmt::format(
        R"({{"now": {}, "paramList": [{{"id": "A", "nextBonusTime": {}}}, {{"id": "B", "nextBonusTime": 5}}]}})",
        HOUR,
        3 * HOUR)));  // whatever the device's clock says
    // 3 hours less the server's now of 1 hour leaves 2. The server's times are in milliseconds,
    // the remainder in ticks of 100 nanoseconds.
    EXPECT_EQ(bonuses.Get("A").GetRemain100NanoTicks(), 2 * TimeUtil::NSEC_HOUR);
    EXPECT_TRUE(bonuses.Get("B").IsAvailableNow());
    clock().SetUtcTicks(TimeUtil::utcTicks() + 2 * TimeUtil::NSEC_HOUR);
    EXPECT_TRUE(bonuses.Get("A").IsAvailableNow());

    bonuses.Set(UserTimeBonusParam("A", 9 * HOUR), 8 * HOUR);
    EXPECT_EQ(bonuses.Get("A").GetRemain100NanoTicks(), TimeUtil::NSEC_HOUR);
    // Setting the device's clock back by a day must not lengthen the wait of 9 - 8 = 1 hour.
    clock().SetUtcTicks(TimeUtil::utcTicks() - TimeUtil::NSEC_DAY);
    EXPECT_EQ(bonuses.Get("A").GetRemain100NanoTicks(), TimeUtil::NSEC_HOUR);
}

}  // namespace
}  // namespace Kd521
