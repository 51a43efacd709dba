// The rankings beside the reels, between two answers of the server.
#include <gmock/gmock.h>

#include "data/event/EventDataManager.h"
#include "data/event/WorkDailyGroupRanking.h"
#include "data/event/WorkEventGroupRanking.h"
#include "data/event/WorkEventList.h"
#include "data/event/WorkQuickTournament.h"
#include "data/gift/WorkSpecialGift.h"
#include "data/lobby/WorkSceneLobby.h"
#include "data/player/WorkUserInfo.h"
#include "data/store/WorkChip.h"
#include "data/store/WorkGem.h"
#include "tests/data/DataTest.h"

namespace Kd521 {
namespace {

using testing::ElementsAre;

class Rankings : public DataTest {
protected:
    // The player's ID has to be known before an answer is read, because it tells which entrant is
    // the player's own.
    Rankings() { Work::userInfo()->SetUserInfo(UserDataParam(R"({"id": "me"})")); }

    // The end lies far ahead, so the ranking is still running whenever the tests are.
    static constexpr const char* TERM = R"("start": 0, "end": 99999999999999, "groupRank": 1)";

    template <class T>
    static T Block(const std::string& fields, const std::string& entrants) {
        // The first two of the three braces make a literal one, the third opens a placeholder. The
        // fields are joined with commas, so they must not be empty.
        return T(fmt::format(R"({{{}, {}, "entrants": [{}]}})", TERM, fields, entrants));
    }
    static std::string Entrant(const char* id, std::int64_t score) {
        return fmt::format(R"({{"searchID": "{}", "name": "{} Smith", "score": {}}})", id, id, score);
    }
    // The list is taken by value, so sorting it leaves the ranking's own order alone. It is sorted
    // by the rank the game has assigned, not by score, so wrong ranks show up as a wrong order.
    static std::vector<std::string> InRankOrder(RankUsers users) {
        std::ranges::sort(users, {}, [](const auto& user) { return user->rank; });
        std::vector<std::string> shown;
        for (const auto& user : users)
            shown.push_back(fmt::format("{} {}", user->searchID(), user->rankScore()));
        return shown;
    }
};

TEST_F(Rankings, OwnWinsCountAtOnceAndTheServerHasTheLastWord) {
    const auto& day = Work::ranking();
    const std::string group = Entrant("a", 50) + "," + Entrant("me", 30) + "," + Entrant("b", 30);
    day->UpdateRanking(Block<DailyGroupRankingResponse>(R"("rankingID": 4)", group), true, false);
    EXPECT_THAT(InRankOrder(day->workRankUsers()), ElementsAre("a 50", "me 30", "b 30"));
    // The entrant was sent as "me Smith"; the part before the space is what the ranking uses as
    // the name.
    EXPECT_EQ(day->workRankPlayer()->name(), "me");

    // The win counts without an answer: 30 + 40 = 70 passes the 50 of a.
    day->AddPlayerTotalPayoutScore(40);
    EXPECT_THAT(InRankOrder(day->workRankUsers()), ElementsAre("me 70", "a 50", "b 30"));
    EXPECT_TRUE(day->canUpdate());

    const std::string later =
        Entrant("a", 90) + "," + Entrant("me", 31) + "," + Entrant("b", 30) + "," + Entrant("c", 1);
    // With these arguments the others' scores and the new entrant c are taken over, but the
    // player's own 70 stays, being ahead of the 31 that the server knows. The call after it, with
    // the arguments of the first one, lets the 31 stand.
    day->UpdateRanking(Block<DailyGroupRankingResponse>(R"("rankingID": 4)", later), false, true, {}, true);
    EXPECT_THAT(InRankOrder(day->workRankUsers()), ElementsAre("a 90", "me 70", "b 30", "c 1"));
    EXPECT_FALSE(day->canResetUI);
    day->UpdateRanking(Block<DailyGroupRankingResponse>(R"("rankingID": 4)", later), true, false);
    EXPECT_THAT(InRankOrder(day->workRankUsers()), ElementsAre("a 90", "me 31", "b 30", "c 1"));

    // Another rankingID means another group: the 70 is not carried over, and the display may start
    // anew.
    day->UpdateRanking(Block<DailyGroupRankingResponse>(R"("rankingID": 5)", Entrant("me", 0)), false, true,
                       {}, true);
    EXPECT_THAT(InRankOrder(day->workRankUsers()), ElementsAre("me 0"));
    EXPECT_TRUE(day->canResetUI);
}

TEST_F(Rankings, EventsCountOnTheirOwnMapOnly) {
    const auto& events = Work::eventGroupRanking();
    // The group becomes the rankingID within the same event, so a new number stands for a new
    // round of it.
    const auto tell = [&](std::int32_t group, const std::string& entrants) {
        events->UpdateRanking(
            EventGroupRankingResponse(fmt::format(
                R"({{"eventID": "EVENT_1", "end": 99999999999999, "isGrouped": true, "groupRankingList": [
                {{"rankingType": "ITEM_COLLECT", "rankingID": {}, "entrants": [{}]}}]}})",
                group, entrants)),
            true);
    };
    tell(1, Entrant("a", 5) + "," + Entrant("me", 3));
    // One of the three calls counts, 3 + 4 = 7. "NORMAL" is not the event's map, and the event has
    // no ranking by payout, so no such list arises either.
    events->AddPlayerItemCollectScore("EVENT_1", 4);
    events->AddPlayerItemCollectScore("NORMAL", 4);
    events->AddPlayerTotalPayoutScore("EVENT_1", 4);
    EXPECT_THAT(InRankOrder(events->GetWorkRankUserList("EVENT_1", "ITEM_COLLECT")),
                ElementsAre("me 7", "a 5"));
    EXPECT_TRUE(events->GetWorkRankUserList("EVENT_1", "TOTAL_PAYOUT").empty());

    // The 4 that was counted belongs to group 1 and is not added to the new 0.
    tell(2, Entrant("b", 1) + "," + Entrant("me", 0));
    EXPECT_THAT(InRankOrder(events->GetWorkRankUserList("EVENT_1", "ITEM_COLLECT")),
                ElementsAre("b 1", "me 0"))
        << "the event has come again";
}

TEST_F(Rankings, NoTournamentRewardStaysHidden) {
    const auto& tournament = Work::QuickTournament();
    Work::chip()->SetChip(1'000, 0);
    // The reward is held back from the chips shown until the player is told of it, under its
    // rankingID written as text.
    tournament->RegistRewardBuffers(QuickTournamentResultParam(R"({"rankingID": 7, "chip": 300})"));
    EXPECT_EQ(Work::chip()->GetActingBuffer("7"), 300);
    // A new result lets go of the one before it: buffer "7" drops from 300 to 0, so those chips
    // are shown even though nobody collected them.
    tournament->RegistRewardBuffers(QuickTournamentResultParam(R"({"rankingID": 8, "chip": 20})"));
    EXPECT_EQ(Work::chip()->GetActingBuffer("7"), 0);
    EXPECT_EQ(tournament->GetCurrentRewardParam().chip(), 20);
    // Releasing shows the chips, and the second call ends the reward, after which no rankingID is
    // waiting.
    tournament->ReleaseRewardBuffers(8);
    tournament->OnGetRewardBuffers(8);
    EXPECT_EQ(Work::chip()->GetActingBuffer("8"), 0);
    EXPECT_EQ(tournament->RewardRankingID(), WorkQuickTournament::NoRrankingID);
    tournament->RegistRewardBuffers(
        QuickTournamentResultParam(R"({"rankingID": 8, "chip": 20, "isToldAgain": true})"));
    EXPECT_FALSE(tournament->GetCurrentRewardParam()) << "the player has seen it";
}

TEST_F(Rankings, OnlyTheChipsOfTheLatestWaitForItsResult) {
    Work::chip()->SetChip(10'000, 0);
    // Of the two chip gifts the later, from sender 102, is held back. The 300 of 101 are shown at
    // once, so 10,000 - 50 = 9,950 remain visible. The card has no part in this, and the gems wait
    // in a buffer of their own.
    Work::specialGift()->SetUpdateSpecialGifts(SpecialGifts(R"({"gift": [
        {"sender": "101", "senderType": 5, "cate": 1, "itemID": "ITEM_FCHIP", "num": 300},
        {"sender": "102", "senderType": 5, "cate": 1, "itemID": "ITEM_FCHIP", "num": 50},
        {"sender": "102", "senderType": 5, "cate": 9, "itemID": "CARD", "num": 1},
        {"sender": "102", "senderType": 5, "cate": 6, "itemID": "ITEM_FGEM", "num": 2}]})"));
    EXPECT_EQ(Work::chip()->GetActingBuffer(WorkSpecialGift::RANKING), 50);
    EXPECT_EQ(Work::chip()->TotalSubtractedBuffer(), 9'950);
    EXPECT_EQ(Work::gem()->GetActingBuffer(WorkSpecialGift::GEMS), 2);
    EXPECT_FALSE(Work::specialGift()->CanUpdateSpecialGift()) << "there is nothing new before the next hour";
}

TEST_F(Rankings, OfAGroupOfTimedEventsTheMostImportantIsOpen) {
    // CLOSED has the highest priority of group G but no valid term, so it may not block the
    // others: HIGH wins with 7 against 5. ALONE has no group and competes with nobody, and OTHER
    // is of a type that is not asked for.
    tables["event/eventParam"] = R"([
        {"name": "LOW", "type": "SP_OFFER", "group": "G", "priority": 5},
        {"name": "HIGH", "type": "SP_OFFER", "group": "G", "priority": 7},
        {"name": "CLOSED", "type": "SP_OFFER", "group": "G", "priority": 9, "termID": "NEVER"},
        {"name": "ALONE", "type": "SP_OFFER"}, {"name": "OTHER", "type": "TIMEBONUS_BOOST"}])";
    // Both tables of details are given as empty lists, so the events are judged by eventParam
    // alone.
    tables["event/spOfferEventParam"] = tables["event/tbBoostEventParam"] = "[]";
    Load<EventDataManager>();
    EXPECT_TRUE(Work::events()->InitByData());
    std::vector<std::string> open;
    for (const auto& event : Work::events()->GetValidEventWorks(EventParamType::ID::SP_OFFER)) {
        open.push_back(event->eventRootID());
    }
    // The order is checked too: ALONE comes first although it stands after HIGH in the table.
    EXPECT_THAT(open, ElementsAre("ALONE", "HIGH"));
}

}  // namespace
}  // namespace Kd521
