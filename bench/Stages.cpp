// What the stages are worth to somebody who plays all of their missions at the lowest bet, by the server's
// own answers. Those that can be won again and again must not be worth more in an hour than a day's gifts.
#include <algorithm>

#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include "core/rules/Roulette.h"
#include "server/Days.h"
#include "server/EventStages.h"
#include "server/Wallet.h"
#include "server/play/Mission.h"
#include "server/play/Return.h"
#include "tests/engine/TemporaryFolder.h"

namespace {

using namespace server;

// It moves the visitor's clock on and also turns spins into hours: 1,800 spins are one hour.
constexpr std::int64_t SPIN = 2'000;  // a quick one, in milliseconds
// Progress is looked at only after each report, so a round can run a few spins past the one that
// decided it.
constexpr std::int64_t REPORT = 5;    // spins

struct Worth {
    double chips = 0, gems = 0;
};

// Sums over all rounds of one mission, the failed ones included, since their spins cost time and
// chips as well.
struct Rounds {
    std::int64_t won = 0, failed = 0;
    std::int64_t spins = 0;  // free ones, too
    double lost = 0;         // chips, as the machine takes them in the long run
    std::int64_t chips = 0, gems = 0;

    // Gains less the expected loss, per hour of play. With 900 spins, which are half an hour, 10M
    // chips won and 4M lost make 12M an hour. It needs at least one spin, or it divides by zero
    // hours.
    Worth InAnHour() const {
        const double hours = static_cast<double>(spins * SPIN) / static_cast<double>(HOUR);
        return {(static_cast<double>(chips) - lost) / hours, static_cast<double>(gems) / hours};
    }
};

// One player with a server of his own, without a network: requests go straight to the handlers of
// the topics. The account, the clock and the database are carried on from one round to the next.
class Visitor {
public:
    // The topics' tables are made and their handlers filed under the names that Ask looks up. The
    // account table exists by then, because accounts_ makes it in its constructor.
    Visitor() {
        for (const Topic& topic : AllTopics()) {
            for (const std::string& table : topic.tables) database_.Run(table);
            for (const Operation& operation : topic.operations) handlers_[operation.name] = operation.handler;
            world_.hooks.push_back(topic.hooks);
        }
        // Both ids are unique in the table, which a single account cannot break. Add also writes
        // the row's id into player_, and the calls hand that on.
        player_.userID = player_.searchID = "visitor";
        accounts_.Add(player_);
    }

    MasterData& data() { return data_; }

    // Plays a mission until it is won so often, each time as if all stages before it were cleared.
    Rounds Play(const std::string& stage, std::int64_t mission, std::int64_t times) {
        // Ten failures are allowed for each win that is wanted, so a mission that is hardly ever
        // won still ends: for 100 wins, after 1,000 failures.
        Rounds rounds;
        while (rounds.won < times && rounds.failed < 10 * times) PlayOnce(stage, mission, rounds);
        return rounds;
    }

    // What somebody is given who comes back all day.
    Worth GiftsOfADay() {
        constexpr std::int64_t HOURS_AWAKE = 16;
        // Mean divides whole numbers, so the factor is taken a hundredfold to keep two decimals:
        // 1.5 becomes 150. The division by 100 below takes this out again.
        const std::int64_t scale = Mean("bonusRoulette/bonusRouletteParam", "value", "SCALE", 100);
        const double roulette =
            static_cast<double>(rules::RouletteChips(
                Mean("bonusRoulette/bonusRouletteParam", "value", "REWARD", 1), scale, 0)) /
            100;
        // Whole intervals only: if it is 3 hours, 16 hours awake give 5 turns of the roulette.
        Worth day{roulette * static_cast<double>(HOURS_AWAKE / data_.Parameter("TIMEBONUS_INTERVAL")), 0};
        Add(day, data_.Parameter("VIP_LOGIN_BONUS_CHIPS_BASE"), data_.Parameter("VIP_LOGIN_BONUS_GEMS_BASE"),
            1);
        // One row of the streak is due each day, so in the mean a day has one share of them all:
        // with 7 rows, a seventh of each.
        const auto streak = data_.Rows("reward/loginStreak");
        for (const Fields& row : streak) Add(day, row.Int("chip"), row.Int("gem"), std::ssize(streak));
        const auto missions = data_.Rows("mission/dailyMission");
        // Sets are numbered from 0, so the highest number plus one is how many there are. Each
        // mission then counts for one day in that many. Starting from 1 keeps the divisor above
        // zero.
        std::int64_t sets = 1;
        for (const Fields& row : missions) sets = std::max(sets, row.Int("set") + 1);
        for (const Fields& row : missions) Add(day, row.Int("rewardChips"), row.Int("rewardGems"), sets);
        for (const Fields& row : data_.Rows("reward/rewardedAd"))
            Add(day, 0, row.Int("views") * row.Int("gems"), 1);
        return day;
    }

private:
    // The share is the number of days over which a gift is spread; 1 stands for a gift of every
    // day.
    static void Add(Worth& worth, std::int64_t chips, std::int64_t gems, std::int64_t share) {
        worth.chips += static_cast<double>(chips) / static_cast<double>(share);
        worth.gems += static_cast<double>(gems) / static_cast<double>(share);
    }

    // The mean value of a ring's pieces, each weighed by how often it comes.
    std::int64_t Mean(const char* table, const char* key, std::string_view ring, std::int64_t scale) {
        // A value of 100 at rate 3 and one of 500 at rate 1 give (300 + 500) / 4 = 200. The ring
        // needs at least one row with a rate above 0, since the sum of the rates is the divisor.
        std::int64_t sum = 0, rates = 0;
        for (const Fields& row : data_.Rows(table)) {
            if (row.Text("dataType") != ring) continue;
            sum += row.Int(key) * row.Int("rate") * scale;
            rates += row.Int("rate");
        }
        return sum / rates;
    }

    // What a machine gives back: single rounds differ by much more than they cost.
    double ReturnOf(const std::string& slot) {
        // The entry is created as 0, which means not yet measured. The reference stays valid while
        // the map grows, so the result can be written through it at the end.
        double& known = returns_[slot];
        if (known > 0) return known;
        constexpr std::int64_t SPINS = 3'000'000;
        const Machine machine = FindMachine(data_, slot);
        // The fixed seed gives the same figure for a machine in each run, so two runs can be
        // compared.
        engine::Random random(1);
        ReturnCount count;
        for (std::int64_t i = 0; i < SPINS; ++i) count.Play(machine, random);
        return known = count.Percent() / 100;
    }

    // Runs an operation as a request of the visitor at the present time. What the handler did to
    // the account is kept in player_ and is where the next request starts. An unknown name throws,
    // by at().
    Fields Ask(const char* operation, std::initializer_list<std::pair<JsonKey, JsonValue>> param) {
        Call call{world_, 0, now_, Fields(Record(param)), {}, player_};
        const JsonValue answer = handlers_.at(operation)(call);
        player_ = call.account;
        return Fields(answer);
    }

    // Takes the player to where the mission can be played, and pays.
    void GoTo(const Mission& mission, const std::string& stage) {
        // The first character of a stage's id is dropped and the rest must be a number: x12 gives
        // 12.
        const std::int64_t number = std::stoll(stage.substr(1));
        // Set anew before each round, so that bets do not run out. Rewards are read from the
        // server's answers, not from this balance.
        player_.freeChips = 1'000'000'000'000;
        // A mission that can be replayed finds the whole normal map cleared. For any other, only
        // the stages before it are: 11 for stage 12.
        player_.stage = mission.canReplay() ? data_.Parameter("NORMAL_LOBBY_STAGE_COUNT") : number - 1;
        if (mission.event().empty()) return;
        for (const StageEvent& event : StageEvents(data_, now_)) {
            if (event.id != mission.event()) continue;
            // If the event is closed at this time, the clock jumps to one millisecond after its
            // round begins and stays there for the rounds that follow.
            if (!IsOpen(data_, event.id, now_)) now_ = event.round.span.start + 1;
            Call call{world_, 0, now_, {}, {}, player_};
            // Events count their cleared stages from their own first one: if that is number 101,
            // stage 104 needs 3.
            EventStages(call, event.id)
                .Set(number - std::stoll(event.row.Text("startEventStageID").substr(1)));
        }
    }

    // A round as a client plays it: start, choose the bet, report spins until the mission is
    // decided, end. The playID from the first answer ties the other requests to it.
    void PlayOnce(const std::string& stage, std::int64_t index, Rounds& rounds) {
        const Mission mission(data_, stage, index);
        GoTo(mission, stage);
        const JsonValue play = Ask("STAGE_START", {{"id", stage}, {"missionIndex", index}}).Text("playID");
        const Bet lowest = BetsOf(data_, mission.betList()).front();
        Ask("BET_CHANGE", {{"playID", play}, {"bet", BetRecord(lowest)}});
        // No handler gets this call; it only serves to read the progress after each report.
        Call look{world_, 0, now_, {}, {}, player_};
        bool isReached = false, isOver = false;
        for (std::int64_t number = 1; !isReached && !isOver; ++number) {
            const Fields answer =
                Ask("PLAY_UPDATE", {{"playID", play}, {"spins", REPORT}, {"number", number}});
            for (const JsonValue& spin : answer.Inner("history").Items("spin")) {
                // The expected loss is added instead of the real one: a bet of 2,000 on a machine
                // that returns 0.95 costs 100, whatever the spin won.
                rounds.lost += static_cast<double>(Fields(spin).Int("bet")) * (1 - ReturnOf(mission.slot()));
                ++rounds.spins;
                now_ += SPIN;
            }
            const MissionProgress progress = LoadProgress(look, stage, mission.slot());
            isReached = mission.IsReached(progress);
            // A mission without a limit has no number of spins left; the 1 in its place keeps the
            // round going.
            isOver = mission.SpinsLeft(progress).value_or(1) <= 0;
        }
        // If the last spin that was left also reaches the goal, both flags are set and the round
        // counts as won.
        const Fields end = Ask("PLAY_END", {{"playID", play}, {"missionState", isReached ? 1 : 2}});
        ++(isReached ? rounds.won : rounds.failed);
        for (const JsonValue& row : end.Inner("missionClearReport").Inner("reward").Items("rewardItems")) {
            const Fields reward(row);
            if (reward.Int("category") == CHIP) rounds.chips += reward.Int("num");
            if (reward.Int("category") == GEM) rounds.gems += reward.Int("num");
        }
    }

    // The order of the members matters: each is built from those above it, and they are destroyed
    // from the last to the first.
    engine::TemporaryFolder folder_;
    Database database_{folder_ / "players.db"};
    Accounts accounts_{database_};
    // It has to follow accounts_, whose constructor opens and commits a transaction of its own.
    // Nothing in this class commits this one.
    Database::Transaction transaction_{database_};
    Bucket bucket_{SOURCE_ROOT "/server/data"};
    MasterData data_{bucket_};
    engine::Random random_{1};
    World world_{database_, accounts_, data_, random_, {}, {}, {}, {}, {}};
    std::map<std::string, Handler> handlers_;
    std::map<std::string, double> returns_;  // of the machines, by their ids
    Account player_;
    // A fixed midnight in Unix milliseconds, so that the events that are open do not depend on the
    // day of the run.
    std::int64_t now_ = 20'820 * DAY;
};

void Print(const std::string& stage, std::int64_t mission, const Rounds& rounds) {
    // Figures are for each won round, with the failed ones in them: 5,000 spins for 100 wins are
    // 50 each. A mission that was never won is divided by 1 and shows its totals.
    const double won = static_cast<double>(std::max<std::int64_t>(rounds.won, 1));
    const Worth hour = rounds.InAnHour();
    fmt::print(
        "{} {}: {:4.0f} spins, costs {:6.1f}M, brings {:5.1f}M and {} gems; an hour {:6.0f}M and {:3.0f} "
        "gems\n",
        stage, mission, static_cast<double>(rounds.spins) / won, rounds.lost / won / 1e6,
        static_cast<double>(rounds.chips) / won / 1e6, rounds.gems / std::max<std::int64_t>(rounds.won, 1),
        hour.chips / 1e6, hour.gems);
}

// The first mission decides for the whole stage.
bool IsEndless(MasterData& data, const Fields& stage) {
    return Mission(data, stage.Text("stageID"), 0).canReplay();
}

void Endless(benchmark::State& state) {
    Visitor visitor;
    const Worth day = visitor.GiftsOfADay();
    fmt::print("a day's gifts: {:.0f}M and {:.0f} gems\n", day.chips / 1e6, day.gems);
    for (auto _ : state) {
        for (const Fields& stage : visitor.data().Rows("stage/stageData")) {
            if (!IsEndless(visitor.data(), stage)) continue;
            for (std::int64_t index = 0; index < std::ssize(stage.Items("missions")); ++index) {
                const Rounds rounds = visitor.Play(stage.Text("stageID"), index, 100);
                Print(stage.Text("stageID"), index, rounds);
                // Chips and gems are compared separately, and one of them above the day's gifts is
                // enough to fail.
                const Worth hour = rounds.InAnHour();
                if (hour.chips > day.chips || hour.gems > day.gems)
                    state.SkipWithError("a stage is worth more in an hour than a day's gifts");
            }
        }
    }
}
BENCHMARK(Endless)->Iterations(1)->Unit(benchmark::kSecond);

// Stages that can be won only once.
void Once(benchmark::State& state) {
    Visitor visitor;
    for (auto _ : state) {
        for (const Fields& stage : visitor.data().Rows("stage/stageData")) {
            if (IsEndless(visitor.data(), stage)) continue;
            // Three wins of a stage that can be won once are possible because GoTo sets the player
            // back to just before it each time. They suffice for a printed figure, as nothing is
            // judged here.
            for (std::int64_t index = 0; index < std::ssize(stage.Items("missions")); ++index)
                Print(stage.Text("stageID"), index, visitor.Play(stage.Text("stageID"), index, 3));
        }
    }
}
BENCHMARK(Once)->Iterations(1)->Unit(benchmark::kSecond);

}  // namespace
