// The players who are always there.
#include "server/play/Residents.h"

#include <set>

#include <gtest/gtest.h>

#include "ServerTest.h"
#include "core/JsonDictionary.h"
#include "engine/TextTree.h"
#include "server/Days.h"
#include "server/GameServer.h"
#include "server/Wallet.h"
#include "server/play/Play.h"
#include "server/play/Return.h"

using namespace server;

namespace {

// Checks the residents, players whom the server itself keeps: that they move in once, and that
// what they play, win and reach follows from the time that is asked about. The tests work without
// a running server, on a World made from a database in a temporary folder and the present tables;
// just the last one starts a server on the same folder. ResidentsOf creates the accounts when
// first asked and finds them again later, and the other functions take one of its residents. The
// time here is noon in UTC, which the tests of waking hours count on.
constexpr std::int64_t NOON = 1'798'027'200'000;

class ResidentTest : public testing::Test {
protected:
    TemporaryFolder folder;
    Database database{folder / "players.db"};
    Accounts accounts{database};
    Bucket bucket{SOURCE_ROOT "/server/data"};
    MasterData data{bucket};
    engine::Random random{1};
    server::World world{database, accounts, data, random, "", "", {}, "", {}};

    ResidentTest() {
        for (const Topic& topic : AllTopics()) {
            for (const std::string& table : topic.tables) database.Run(table);
        }
    }

    // Adding the account fills in its number, which is why `player` is not const and the number is
    // read afterwards.
    std::int64_t AddPlayer(const std::string& id) {
        Account player;
        player.userID = player.searchID = id;
        accounts.Add(player);
        return player.id;
    }
};

TEST_F(ResidentTest, MoveInOnce) {
    const std::int64_t player = AddPlayer("early");
    std::size_t count = 0;
    {
        // Never committed, so the end of this block takes back the accounts of the residents. The
        // same world has to notice that and let them move in anew, behind the player who comes
        // next.
        const Database::Transaction failed(database);
        count = ResidentsOf(world).size();
    }
    EXPECT_FALSE(accounts.Find(player + 1));
    const std::int64_t late = AddPlayer("late");

    std::set<std::string> names;
    std::int64_t before = late;
    for (const Resident& resident : ResidentsOf(world)) {
        const Account account = accounts.Find(resident.account).value();
        names.insert(account.name);
        // Their accounts follow one another without a gap, beginning right after the late player.
        EXPECT_EQ(resident.account, ++before);
        EXPECT_EQ(FindResident(world, resident.account), &resident);
        const auto bets = BetsOf(data, FindMachine(data, resident.slot).betList());
        EXPECT_EQ(std::ranges::count(bets, resident.bet, &Bet::price), 1) << account.name;
    }
    EXPECT_EQ(names.size(), count);
    EXPECT_FALSE(FindResident(world, player));

    // A second world on the same database finds the residents who are there and adds none.
    server::World next{database, accounts, data, random, "", "", {}, "", {}};
    EXPECT_EQ(ResidentsOf(next).front().account, late + 1);
    EXPECT_EQ(ResidentsOf(next).size(), count);

    std::size_t faceCount = 0, friendCount = 0;
    for (const engine::TextNode& person :
         engine::ReadTextTree(SOURCE_ROOT "/assets/Social/People.yaml", "").items) {
        if (const engine::TextNode* const faces = person.Find("faces")) {
            faceCount += faces->items.size();
            // An entry with faces is a list of pictures and no person, so it does not count among
            // the friends.
            continue;
        }
        ++friendCount;
        if (person.Find("plays")->text != "true") continue;
        // Erasing leaves in `names` just the residents who are not friends, so nobody is counted
        // twice when the faces are compared below.
        EXPECT_TRUE(names.erase(person.Find("first")->text + " " + person.Find("last")->text))
            << "a friend of the social network who plays";
    }
    EXPECT_EQ(faceCount, friendCount + names.size()) << "each friend there and each other resident has one";
}

// As a later version has left it, for whoever goes back to this one.
TEST_F(ResidentTest, KnowOnlyThemselvesInALaterFile) {
    const auto count = std::ssize(ResidentsOf(world));
    database.Run("INSERT INTO resident (account, number) VALUES (?, ?)", AddPlayer("later"), count + 1);
    // Makes the next call read the table again, which now holds one number more than there are
    // residents.
    world.residents.reset();
    const auto& residents = ResidentsOf(world);
    EXPECT_EQ(std::ssize(residents), count);
    EXPECT_EQ(&ResidentsOf(world), &residents) << "whoever holds them would lose them";
}

TEST_F(ResidentTest, PlayTheSameWheneverAsked) {
    std::int64_t spins = 0;
    for (const Resident& resident : ResidentsOf(world)) {
        const Played day = PlayBetween(world, resident, NOON, NOON + DAY);
        Played sum{};
        std::int64_t from = NOON;
        // Cuts the day into four uneven parts, one of them a single millisecond long. Each part
        // takes in its start and leaves out its end, so a spin on a cut is counted once and the
        // parts add up to the day.
        for (const std::int64_t to :
             {NOON + 1, NOON + 5 * HOUR + 12'345, NOON + 5 * HOUR + 12'346, NOON + DAY}) {
            const Played part = PlayBetween(world, resident, from, to);
            sum.spins += part.spins;
            sum.won += part.won;
            for (const BigWin& win : part.bigWins) {
                EXPECT_TRUE(from <= win.time && win.time < to);
                EXPECT_TRUE(IsPlaying(resident, win.time));
                EXPECT_GE(win.chips, 5 * resident.bet);
                sum.bigWins.push_back(win);
            }
            from = to;
        }
        spins += day.spins;
        EXPECT_EQ(sum.spins, day.spins);
        EXPECT_EQ(sum.won, day.won);
        EXPECT_EQ(sum.bigWins.size(), day.bigWins.size());
    }
    EXPECT_GT(spins, 500 * std::ssize(ResidentsOf(world)));

    Resident idle = ResidentsOf(world).front();
    // A resident whose machine is gone plays nothing, and asking does no harm.
    idle.slot = "SLOT_THAT_IS_GONE";
    EXPECT_EQ(PlayBetween(world, idle, NOON, NOON + DAY).spins, 0);
}

TEST_F(ResidentTest, LeaveNoHourAlone) {
    for (std::int64_t hour = NOON; hour < NOON + DAY; hour += HOUR) {
        // Whoever is awake at a moment was last awake at that very moment, so equality picks out
        // those who are up.
        const auto awake = std::ranges::count_if(
            ResidentsOf(world), [&](const Resident& resident) { return LastAwake(resident, hour) == hour; });
        EXPECT_GE(awake, 8) << hour / HOUR % 24;
    }
    const Resident resident{
        .account = 1, .seed = 1, .bet = 100, .slot = "SLOT_FAFNIR_01", .firstHour = 22, .hours = 4};
    // Four hours from 22:00 run past midnight to 02:00. Noon less ten hours is 02:00, and the last
    // waking millisecond lies just before it.
    EXPECT_EQ(LastAwake(resident, NOON), NOON - 10 * HOUR - 1);
    EXPECT_EQ(PlayBetween(world, resident, NOON - 10 * HOUR, NOON + 10 * HOUR).spins, 0);
}

// Nobody falls back, and in a month most of them get on. Some can be met on the first stages.
TEST_F(ResidentTest, GetOnWithTheDays) {
    std::int64_t newcomers = 0, moved = 0, liked = 0;
    std::set<std::int64_t> ranks;
    for (const Resident& resident : ResidentsOf(world)) {
        const Standing now = StandingOf(world, resident, NOON);
        const Standing later = StandingOf(world, resident, NOON + 30 * DAY);
        EXPECT_GE(later.stage, now.stage);
        EXPECT_GE(later.vip, now.vip);
        EXPECT_GE(later.friends, now.friends);
        EXPECT_GE(later.medals[0][0], now.medals[0][0]);
        newcomers += now.stage < 9 ? 1 : 0;
        moved += later.stage > now.stage ? 1 : 0;
        liked += later.likes > now.likes ? 1 : 0;
        Account account;
        account.freeVip = now.vip;
        ranks.insert(VipRank(data, account));
    }
    EXPECT_GE(newcomers, 5);
    EXPECT_GT(moved, 20);
    EXPECT_GT(liked, 30);
    EXPECT_GE(ranks.size(), 3U);

    // Before they came.
    EXPECT_GE(StandingOf(world, ResidentsOf(world).back(), 0).stage, 0);
}

// They win by the same reels as everybody.
TEST_F(ResidentTest, WinWhatTheMachinesGive) {
    std::map<std::string, std::pair<double, double>> chips;  // bet and won, in bets
    for (const Resident& resident : ResidentsOf(world)) {
        const Played played = PlayBetween(world, resident, NOON, NOON + 8 * DAY);
        chips[resident.slot].first += static_cast<double>(played.spins);
        // Divided by the resident's own bet, so that high and low bets weigh the same and the
        // quotient below is the share that the machine pays back.
        chips[resident.slot].second += static_cast<double>(played.won) / static_cast<double>(resident.bet);
    }
    for (const auto& [slot, sums] : chips) {
        EXPECT_GT(sums.first, 100'000) << slot;
        // Allows 0.89 to 1.01. So narrow a range needs the more than 100,000 spins asked for
        // above, as rare high wins would sway a shorter run.
        EXPECT_NEAR(sums.second / sums.first, 0.95, 0.06) << slot;
    }
}

TEST_F(ResidentTest, OpenTheirAccountsToNobody) {
    // Asked for before the server starts, so the residents are already in the file that it opens.
    const Account resident = accounts.Find(ResidentsOf(world).front().account).value();
    const GameOptions options = OptionsIn(folder);
    const GameServer game(options);
    TestClient client(options.settings, game.address());
    EXPECT_FALSE(client.Ask(LOGIN, R"({"token": ""})").Get<bool>("exist"));
    client.userID = resident.userID;  // which nobody is told
    EXPECT_GT(client.Refusal(GET_MY_DATA), ErrorCode::Unspecified);
}

}  // namespace
