// What developers can change on the server.
#include "ServerTest.h"
#include "core/JsonList.h"

using namespace PjSystem;

namespace {

// Every test starts with a player who has logged in, as the operations change the account of
// whoever calls them.
class DebugOperations : public ServerTest {
protected:
    DebugOperations() : ServerTest(BeginOfPirates(1'790'000'000'000)) { client.Login(); }

    JsonDictionary User() { return client.Ask(GET_MY_DATA); }
    // Asks for the record anew each time, so a test sees what the server holds now and not an
    // earlier answer.
    std::int64_t Core(const char* key) { return User().Get<JsonDictionary>("core").Get<std::int64_t>(key); }

    TestClient client{settings, server.address()};
};

TEST_F(DebugOperations, SaveWhatIsGivenAndLeaveTheRest) {
    // The request and the record use different names: chip comes back as free in core, and
    // purchasedChip as purchased.
    client.Ask(
        DEBUG_SAVE,
        R"({"vip": 7, "exp": 8, "chip": 9, "purchasedChip": 10, "freeGem": 11, "purchasedGem": 12, "name": "Eve",
                         "flags": [0, 0, 2, 1]})");
    // Names a single value. Chips go from 9 to 90, while everything else must still be as the
    // first call left it.
    client.Ask(DEBUG_SAVE, R"({"chip": 90})");
    EXPECT_EQ(Core("free"), 90);
    EXPECT_EQ(Core("purchased"), 10);
    EXPECT_EQ(Core("freeGem"), 11);
    EXPECT_EQ(Core("purchasedGem"), 12);
    EXPECT_EQ(Core("vip"), 7);
    EXPECT_EQ(Core("exp"), 8);
    EXPECT_EQ(User().Get<JsonDictionary>("core").Get<std::string>("name"), "Eve");
    const auto flags = User().Get<JsonDictionary>("flag").Get<JsonList<std::int64_t>>("flags");
    EXPECT_EQ(flags[2], 2);
    EXPECT_EQ(flags[3], 1);
    // 256 is one more than a byte can hold. The whole call must be refused, leaving the 2 from
    // before in its place.
    EXPECT_GT(client.Refusal(DEBUG_SAVE, R"({"flags": [256]})"), ErrorCode::Unspecified);
    EXPECT_EQ((User().Get<JsonDictionary>("flag").Get<JsonList<std::int64_t>>("flags")[2]), 2)
        << "nothing of it was done";
}

TEST_F(DebugOperations, ForgetWhatThePlayerHasHad) {
    client.Ask(MARK_AS_READ_UPDATE_INFO, R"({"updateInfoID": 2})");
    EXPECT_TRUE(client.Ask(COLLECT_BONUS).Get<bool>("isSuccess"));
    EXPECT_FALSE(client.Ask(COLLECT_BONUS).Get<bool>("isSuccess"));
    client.Ask(
        DEBUG_SAVE,
        R"({"resetAchievement": true, "resetLoginBonus": true, "resetTimeStamps": true, "resetBank": true,
                         "resetVote": true, "resetUpdateInfoRead": true})");
    // The clock has not moved since the refusal above, so only the reset can have opened the bonus
    // again.
    EXPECT_TRUE(client.Ask(COLLECT_BONUS).Get<bool>("isSuccess"));
    EXPECT_TRUE(User().Get<JsonList<std::int64_t>>("openedUpdateInfoIDs").empty());
}

TEST_F(DebugOperations, SetStagesAndTakeThingsAway) {
    client.Ask(DEBUG_STAGE_SET, R"({"stageNo": 9, "eventID": ""})");
    EXPECT_EQ(User().Get<std::int64_t>("stage"), 9);
    EXPECT_TRUE(client.Ask(DEBUG_LOGIN).ContainsKey("loginBonus"));
    EXPECT_TRUE(client.Ask(DEBUG_LOGIN).ContainsKey("loginBonus")) << "each is the first one of a day";
    // With a stageNo of -1 the stage is chosen by its stageID, and a name that no stage has is
    // refused.
    client.Ask(DEBUG_STAGE_SET,
               R"({"stageNo": -1, "stageID": "S00001", "eventID": "", "missionID": "", "progress": 3})");
    EXPECT_GT(client.Refusal(DEBUG_STAGE_SET, R"({"stageNo": -1, "stageID": "nowhere"})"),
              ErrorCode::Unspecified);
    client.Ask(DEBUG_STAGE_RESET, R"({"eventID": ""})");
    EXPECT_EQ(User().Get<std::int64_t>("stage"), 0);

    server.game().Set("event_stage", 4);
    // Adds up the stages of all events, so the test need not know which event the 4 went to; a sum
    // of 0 afterwards means that none kept any.
    const auto eventStage = [&] {
        std::int64_t sum = 0;
        for (const JsonDictionary& event : User().Get<JsonList<JsonDictionary>>("eventStage"))
            sum += event.Get<std::int64_t>("stage");
        return sum;
    };
    EXPECT_EQ(eventStage(), 4);
    client.Ask(DEBUG_RESET_EVENT);
    EXPECT_EQ(eventStage(), 0);

    server.game().Set("CARD_ID_1", 2);
    EXPECT_EQ(User().Get<JsonDictionary>("cards").ToJSON(), R"({"CARD_ID_1":2})");
    client.Ask(DEBUG_RESET_CARD_COLLECTION);
    // Compares the whole text, so a card left behind with a count of 0 would fail too.
    EXPECT_EQ(User().Get<JsonDictionary>("cards").ToJSON(), "{}");
}

}  // namespace
