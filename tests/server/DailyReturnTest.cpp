// What a player gets for coming back, as the server counts it.
#include "ServerTest.h"
#include "core/JsonList.h"
#include "server/Days.h"

using namespace PjSystem;
using server::DAY, server::HOUR, server::MINUTE;

namespace {

// Follows the bonuses for coming back over hours and days: the roulette, the films, the login
// bonus and its row of days. The client sends the requests, now is moved between them, and Have
// reads the player's stored numbers to see what was really paid. The clock starts at one in the
// morning, so a test that needs midnight works out the distance to it.
class DailyReturnTest : public ServerTest {
protected:
    DailyReturnTest() {
        now += HOUR;  // 01:00 on 2026-01-01, a Thursday
        client.Login();
    }
    // Read from the server's own data and not by a request, so looking does not change anything.
    std::int64_t Have(const char* what) {
        return JsonDictionary(server.game().User()).Get<std::int64_t>(what);
    }

    TestClient client{settings, server.address()};
};

TEST_F(DailyReturnTest, SpinsTheRouletteEveryFourHoursAndOnceMoreForGems) {
    const std::int64_t before = Have("freeChip");
    EXPECT_GT(client.Refusal(RESPIN_BONUS_ROULETE_WITH_GEM), ErrorCode::Unspecified)
        << "before the first spin";
    const JsonDictionary spin = client.Ask(COLLECT_BONUS);
    EXPECT_TRUE(spin.Get<bool>("isSuccess"));
    const auto value = [](const JsonDictionary& answer, const char* ring) {
        return answer.Get<JsonDictionary>("rouletteResult")
            .Get<JsonDictionary>(ring)
            .Get<std::int64_t>("value");
    };
    // The prize is the product of both rings, and the chips must have grown by exactly that much.
    const std::int64_t first = value(spin, "REWARD") * value(spin, "SCALE");
    EXPECT_EQ(Have("freeChip"), before + first);

    // What a client might claim: a free spin that pays 99 times as much. The server goes by its
    // own numbers: it takes 5 gems, 120 - 115, and the scale is even and at most 20, twice a value
    // of up to 10.
    const char* const CHEAP =
        R"({"respinParam": {"canRespin": true, "requiredGemForRespin": 0, "respinMultiplier": 99}})";
    EXPECT_GT(client.Refusal(RESPIN_BONUS_ROULETE_WITH_GEM, CHEAP), ErrorCode::Unspecified) << "without gems";
    client.Ask(DEBUG_SAVE, R"({"freeGem": 120})");
    const JsonDictionary again = client.Ask(RESPIN_BONUS_ROULETE_WITH_GEM, CHEAP);
    EXPECT_LE(value(again, "SCALE"), 20);
    EXPECT_EQ(value(again, "SCALE") % 2, 0);
    EXPECT_EQ(Have("freeGem"), 115);
    EXPECT_GT(client.Refusal(RESPIN_BONUS_ROULETE_WITH_GEM, CHEAP), ErrorCode::Unspecified)
        << "once for each spin";

    // A minute too early nothing is paid, and the answer names the time that is left. At exactly
    // four hours the wheel is ready.
    now += 4 * HOUR - MINUTE;
    const std::int64_t chips = Have("freeChip");
    const JsonDictionary early = client.Ask(COLLECT_BONUS);
    EXPECT_FALSE(early.Get<bool>("isSuccess"));
    EXPECT_EQ(early.Get<JsonDictionary>("nextTimeBonus").Get<std::int64_t>("nextBonusTime"), now + MINUTE);
    EXPECT_EQ(Have("freeChip"), chips);
    now += MINUTE;
    EXPECT_TRUE(client.Ask(COLLECT_BONUS).Get<bool>("isSuccess"));

    // From Thursday to Saturday. The first request starts the new wait, and two hours are then
    // enough where four were needed before.
    now += 2 * DAY;  // a weekend on which it comes back sooner
    client.Ask(COLLECT_BONUS);
    now += 2 * HOUR;
    EXPECT_EQ(client.Ask(COLLECT_BONUS).Get<bool>("isSuccess"), true);
}

TEST_F(DailyReturnTest, PaysFilmsThatAreDue) {
    const auto watch = [&](const char* place = "RewardedAd001") {
        return client.Ask(FINISH_REWARDED_AD, std::string(R"({"rewardID": ")") + place + R"("})")
            .Get<std::int64_t>("obtainedGem");
    };
    EXPECT_EQ(watch(), 3);
    EXPECT_EQ(watch(), 0) << "too early";
    EXPECT_EQ(watch("RewardedAd002"), 3) << "each place for itself";
    for (int i = 0; i < 4; ++i) {
        // Two seconds less than half an hour are accepted. With the film from above these four
        // make the five of the day.
        now += 30 * MINUTE - 2000;  // a client counts so much faster
        EXPECT_EQ(watch(), 3);
    }
    now += 30 * MINUTE;
    EXPECT_EQ(watch(), 0) << "five a day";
    // Five films at the first place and one at the second, three gems each: 6 x 3 = 18.
    EXPECT_EQ(Have("freeGem"), 18);
    now += DAY;
    const auto places = client.Ask(GET_REWARDED_AD_INFO, R"({"target": "all"})")
                            .Get<JsonList<JsonDictionary>>("rewardedAdParam");
    EXPECT_EQ(places[0].Get<std::int64_t>("remainCount"), 5);
    // The next midnight less ten minutes. The film at midnight is then paid although only ten
    // minutes have passed.
    now = (now / DAY + 1) * DAY - 10 * MINUTE;
    EXPECT_EQ(watch(), 3);
    now += 10 * MINUTE;
    EXPECT_EQ(watch(), 3) << "a new day begins without a pause";
    for (int i = 0; i < 5; ++i) {
        now += 30 * MINUTE;
        // The film at midnight was the first of this day, so four more are paid and the fifth is
        // not.
        EXPECT_EQ(watch(), i < 4 ? 3 : 0);
    }
    // Two seconds before midnight the server already counts the next day. The five of the old day
    // are used up, and still this one is paid; the one after it has to wait.
    now = (now / DAY + 1) * DAY - 2000;
    EXPECT_EQ(watch(), 3) << "for the client the next day has begun";
    EXPECT_EQ(watch(), 0);
    EXPECT_GT(client.Refusal(FINISH_REWARDED_AD, R"({"rewardID": "Nowhere"})"), ErrorCode::Unspecified);
}

TEST_F(DailyReturnTest, GreetsOnceAndThenEachDay) {
    const std::int64_t before = Have("freeChip");
    client.Ask(WELCOME_BONUS);
    client.Ask(WELCOME_BONUS);
    // Asked for twice, paid once.
    EXPECT_EQ(Have("freeChip"), before + 300'000'000);

    const auto come = [&] { return client.Ask(USER_LOGIN); };
    now += DAY;
    EXPECT_FALSE(come().ContainsKey("loginBonus")) << "still led by the hand";
    server.game().Set("stage", 4);
    const JsonDictionary first = come();
    EXPECT_TRUE(first.ContainsKey("loginBonus")) << "also on the day of the fourth stage";
    EXPECT_EQ(first.Get<JsonDictionary>("consecutiveLoginBonus").Get<std::int32_t>("bonusIndex"), 0)
        << "the day before had nothing to collect";
    // Each day in a row adds one, a missed day (the 2) starts again at 0, and after index 6 the
    // row of seven days begins anew.
    const struct {
        std::int64_t later;
        std::int32_t index;
    } days[] = {{1, 1}, {1, 2}, {2, 0}, {1, 1}, {1, 2}, {1, 3}, {1, 4}, {1, 5}, {1, 6}, {1, 0}};
    for (const auto& day : days) {
        now += day.later * DAY;
        EXPECT_EQ(come().Get<JsonDictionary>("consecutiveLoginBonus").Get<std::int32_t>("bonusIndex"),
                  day.index);
        EXPECT_FALSE(come().ContainsKey("loginBonus")) << "once a day";
    }

    const std::string play = client.Ask(SLOT_START, R"({"id": "SLOT_FAFNIR_01"})").Get<std::string>("playID");
    now += DAY;
    // A spin without a login on this day. It keeps the row from breaking but does not move it: the
    // last index was 0, and the next login gets 1.
    client.Ask(PLAY_UPDATE, fmt::format(R"({{"playID": "{}", "spins": 1, "number": 1}})", play));
    now += DAY;
    EXPECT_EQ(come().Get<JsonDictionary>("consecutiveLoginBonus").Get<std::int32_t>("bonusIndex"), 1)
        << "who has played on over midnight has missed no day";

    now += 100 * DAY;  // by a wrong clock
    come();
    now += DAY;
    client.Ask(PLAY_UPDATE, fmt::format(R"({{"playID": "{}", "spins": 1, "number": 2}})", play));
    // The spin of the 101st day now lies ahead of the clock. The login after it starts a row, and
    // the one on the next day must find that row and not the spin.
    now -= 100 * DAY;
    come();
    now += DAY;
    EXPECT_EQ(come().Get<JsonDictionary>("consecutiveLoginBonus").Get<std::int32_t>("bonusIndex"), 1)
        << "a spin of days to come holds nobody back";
}

TEST_F(DailyReturnTest, TellsAgainWhatWasNotShownBeforeTheGameWasClosed) {
    server.game().Set("stage", 5);
    now += DAY;
    // Starts the game again as after a restart and returns the chips if both bonuses were told,
    // otherwise 0. Adopt makes the client go on with the new login.
    const auto chips = [&] {
        const JsonDictionary login = client.Ask(LOGIN);
        client.Adopt(login);
        return login.ContainsKey("loginBonus") && login.ContainsKey("consecutiveLoginBonus")
                   ? Have("freeChip")
                   : 0;
    };
    // The bonus is already in this number, so the second start must show the same one.
    const std::int64_t owned = chips();
    EXPECT_GT(owned, 0);
    EXPECT_EQ(chips(), owned) << "told twice, given once";
    // This request marks the bonuses as shown. Until it comes, each start tells them again without
    // paying again.
    client.Ask(GET_DAILY_MISSION_LIST);  // the lobby has shown it
    EXPECT_EQ(chips(), 0);
}

}  // namespace
