// Clients of another make, which ask for what the game never does.
#include "ServerTest.h"
#include "core/JsonList.h"

using namespace PjSystem;

namespace {

// Each test starts with a client that has already logged in to the server of ServerTest. The
// member is built before the constructor's body runs, so Login has an address to go to.
class LyingClient : public ServerTest {
protected:
    LyingClient() { client.Login(); }

    TestClient client{settings, server.address()};
};

TEST_F(LyingClient, WinsNoChallengeBeforeTheQuest) {
    // Plays the stage's first mission from start to end and tells whether the reply to the end
    // holds a clear report. On the way a bet of 2,000,000 must be refused.
    const auto isPaid = [&] {
        const std::string play =
            client.Ask(STAGE_START, R"({"id": "X00002", "missionIndex": 0})").Get<std::string>("playID");
        EXPECT_EQ(client.Refusal(BET_CHANGE,
                                 fmt::format(R"({{"playID": "{}", "bet": {{"price": 2000000}}}})", play)),
                  ErrorCode::InvalidRequest)
            << "the prize is the same for every bet";
        for (std::int32_t number = 1; number <= 10; ++number)
            client.Ask(PLAY_UPDATE,
                       fmt::format(R"({{"playID": "{}", "spins": 10, "number": {}}})", play, number));
        return client.Ask(PLAY_END, fmt::format(R"({{"playID": "{}", "missionState": 1}})", play))
            .ContainsKey("missionClearReport");
    };
    server.game().Set("chips", 100'000'000'000);
    EXPECT_FALSE(isPaid());
    // Only the stage differs from the call before, so this is what turns the answer from false to
    // true.
    server.game().Set("stage", 100'000);  // the whole quest
    EXPECT_TRUE(isPaid());
    EXPECT_TRUE(isPaid()) << "again and again";
}

TEST_F(LyingClient, StopsNobodyElse) {
    // Packs the calls into one combined message. With 20 it is answered, with 21 the whole reply
    // carries an error.
    const auto isRefused = [&](std::size_t calls) {
        return client.Send(client.WriteCombined(std::vector(calls, GET_MY_DATA)))->ContainsKey("error");
    };
    EXPECT_FALSE(isRefused(20));
    EXPECT_TRUE(isRefused(21));

    TestClient nobody(settings, server.address());
    client.Ask(SEND_CLIENT_LOG, R"({"title": "mine"})");
    nobody.Ask(SEND_CLIENT_LOG, R"({"title": ")" + std::string(100'000, 'x') + R"("})");
    for (int i = 0; i < 250; ++i) nobody.Ask(SEND_CLIENT_LOG);
    const auto logs = server.game().Logs(static_cast<std::int32_t>(SEND_CLIENT_LOG));
    // One report of the first client and 200 of the 251 that the other sent: the limit counts by
    // client.
    EXPECT_EQ(logs.size(), 201U);
    EXPECT_TRUE(logs.front().contains("mine")) << "others lose no report";
    EXPECT_LT(std::ranges::max(logs, {}, &std::string::size).size(), 100U);
}

TEST_F(LyingClient, PlaysAtOpenMachinesOnly) {
    const auto canPlay = [&](const char* slot) {
        return client.Ask(SLOT_START, fmt::format(R"({{"id": "{}"}})", slot)).Get<bool>("playEnable");
    };
    const char* const PAY = R"({"slotID": "SLOT_TPIRATES_01", "useGem": 200, "userFlagBit": 506})";
    // Enough for two payments of 200, so the second refusal cannot come from a lack of gems.
    server.game().Set("gems", 500);
    EXPECT_TRUE(canPlay("SLOT_FAFNIR_01"));
    EXPECT_FALSE(canPlay("SLOT_TPIRATES_01"));
    client.Ask(UNLOCK_SLOT_WITH_GEM, PAY);
    EXPECT_TRUE(canPlay("SLOT_TPIRATES_01"));
    EXPECT_EQ(client.Refusal(UNLOCK_SLOT_WITH_GEM, PAY), ErrorCode::InvalidRequest) << "paid for twice";

    EXPECT_FALSE(canPlay("SLOT_TNINJA_01"));
    server.game().Set("stage", 8);
    EXPECT_TRUE(canPlay("SLOT_TNINJA_01"));

    server.game().Set("vip", 999);
    // One point short of the rank, then exactly on it, which pins the limit to 1000.
    EXPECT_FALSE(canPlay("SLOT_RIZOZAZ_01"));
    server.game().Set("vip", 1000);  // the third rank
    EXPECT_TRUE(canPlay("SLOT_RIZOZAZ_01"));
}

TEST_F(LyingClient, ShowsOnlyWhatItOwns) {
    const std::string id = client.Ask(GET_MY_DATA).Get<std::string>("id");
    // Saves the profile, then reads it back by search. A name that was not accepted comes back
    // empty, so only the space between the two remains of it.
    const auto shown = [&](const std::string& card, const std::string& slot) {
        client.Ask(SAVE_USER_EDITABLE_PROFILE_DATA,
                   fmt::format(R"({{"favoriteCardID": "{}", "favoriteSlotID": "{}"}})", card, slot));
        const auto props = client.Ask(GET_USER_PROFILE_DATA, fmt::format(R"({{"searchID": "{}"}})", id))
                               .Get<JsonDictionary>("editableProps");
        return props.Get<std::string>("favoriteCardID") + " " + props.Get<std::string>("favoriteSlotID");
    };
    EXPECT_EQ(shown("CARD_ID_fox", "SLOT_FAFNIR_01"), " SLOT_FAFNIR_01") << "a card of somebody else";
    EXPECT_EQ(shown(std::string(100'000, 'x'), "anything"), " ");
    server.game().Set("CARD_ID_fox", 1);
    EXPECT_EQ(shown("CARD_ID_fox", ""), "CARD_ID_fox ");
}

}  // namespace
