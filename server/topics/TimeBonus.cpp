// The bonus roulette: free every few hours, and once more for gems after each free spin.
#include "core/rules/Roulette.h"
#include "server/Calendar.h"
#include "server/Days.h"
#include "server/Wallet.h"
#include "server/topics/UserRecord.h"

namespace server {
namespace {

constexpr const char *ROULETTE = "LOGIN_RLT_DAILY", *FASTER = "EVT_TBB_ID_BONUS_ROULETTE_FAST_RECOVERY";

// ---- When the next one is free

std::int64_t UsualInterval(Call& call) {
    // The table counts in hours: a value of 4 gives 4 * HOUR.
    return call.world.data.Parameter("TIMEBONUS_INTERVAL") * HOUR;
}

// Gives 0, which lets CollectBonus go on at once, where the account has no row yet or IsOver drops
// the stored time. The usual interval is passed even during an event, since Interval only divides
// it by 1 or more and so never stores a longer wait.
std::int64_t NextFreeSpin(Call& call) {
    auto known = call.world.database.Query("SELECT next FROM time_bonus WHERE account = ?", call.account.id);
    return known.Next() && !IsOver(known.Int(0), call.now, UsualInterval(call)) ? known.Int(0) : 0;
}

JsonValue NextBonusRecord(Call& call) {
    return Record({{"id", ROULETTE}, {"nextBonusTime", NextFreeSpin(call)}});
}

// On some weekends the free spin comes back sooner.
std::int64_t Interval(Call& call) {
    MasterData& data = call.world.data;
    const std::int64_t usual = UsualInterval(call);
    if (!IsEventOpen(data, FASTER, call.now)) return usual;
    // The event row leads by its detailID to the row that holds the ratio. A ratio of 2 halves the
    // wait; one below 1 counts as 1, so the division can neither fail on 0 nor lengthen the wait.
    const Fields event = data.Find("event/eventParam", "name", FASTER);
    const Fields detail = data.Find("event/tbBoostEventParam", "detailID", event.Text("detailID"));
    return usual / std::max<std::int64_t>(detail.Int("ratio"), 1);
}

JsonValue GetTimeBonuses(Call& call) {
    return Record({{"paramList", List({NextBonusRecord(call)})}, {"now", call.now}});
}

// ---- Spinning

// Draws a piece of a ring, each as likely as its rate says.
Fields Draw(Call& call, std::string_view ring) {
    std::vector<Fields> pieces;
    std::int64_t rates = 0;
    for (const Fields& row : call.world.data.Rows("bonusRoulette/bonusRouletteParam")) {
        if (row.Text("dataType") != ring) continue;
        pieces.push_back(row);
        rates += row.Int("rate");
    }
    // Walks down the pieces, taking off each rate that the drawn number passes. With rates 50, 30
    // and 20, a draw of 60 passes the first, leaves 10, and falls into the second. A piece with
    // rate 0 is never drawn.
    std::int64_t drawn = call.world.random.Range(0, static_cast<std::int32_t>(rates));
    for (const Fields& piece : pieces) {
        if (drawn < piece.Int("rate")) return piece;
        drawn -= piece.Int("rate");
    }
    // Reached when the table has no row for this ring.
    throw engine::ArgumentError(fmt::format("the roulette has no {}", ring));
}

// Draws both rings and pays. The answer names the pieces.
JsonValue Spin(Call& call, std::int64_t multiplier) {
    const Fields reward = Draw(call, "REWARD"), scale = Draw(call, "SCALE");
    // The multiplier of a paid spin goes into the scale: a scale of 3 with a multiplier of 2 pays,
    // and is shown to the client, as 6. A free spin passes 1.
    const std::int64_t factor = scale.Int("value") * multiplier;
    // Ranks count from 1 and rows from 0, so rank 3 reads row 2. Rank 0 is lifted to 1 and shares
    // the first row.
    const auto rank =
        static_cast<std::size_t>(std::max<std::int64_t>(VipRank(call.world.data, call.account), 1) - 1);
    const std::int64_t percent = call.world.data.Rows("player/vipRankTable").at(rank).Int("loginBonus");
    // Paid before the answer is put together, because UserRecord below reads the account as it
    // then stands.
    AddFreeChips(call, rules::RouletteChips(reward.Int("value"), factor, static_cast<float>(percent)));
    return Record({
        {"isSuccess", true},
        {"user", UserRecord(call)},
        {"rouletteResult",
         Record({
             {"REWARD", Record({{"value", reward.Int("value")}, {"winName", reward.Text("name")}})},
             {"SCALE", Record({{"value", factor}, {"winName", scale.Text("name")}})},
         })},
        {"nextTimeBonus", NextBonusRecord(call)},
        {"now", call.now},
    });
}

JsonValue CollectBonus(Call& call) {
    // Coming too early is not refused with an error: the client gets the right time to wait for.
    if (NextFreeSpin(call) > call.now) {
        return Record({{"isSuccess", false}, {"nextTimeBonus", NextBonusRecord(call)}, {"now", call.now}});
    }
    // Must be stored before Spin, whose answer reads the next time back from this row. Replacing
    // the row sets respin to 1 again, so unused paid spins do not add up.
    call.world.database.Run("INSERT OR REPLACE INTO time_bonus (account, next, respin) VALUES (?, ?, 1)",
                            call.account.id, call.now + Interval(call));
    return Spin(call, 1);
}

// Price and multiplier are the table's, whatever the client has sent.
JsonValue SpinAgain(Call& call) {
    const Fields roulette = call.world.data.Find("bonusRoulette/bonusRouletteParam", "dataType", "ROOT");
    // Checks and uses up the offer in one statement: a row comes back only where respin was still
    // 1, so a second request finds nothing. The time of the next free spin stays as it is.
    const bool isOffered = call.world.database.Has(
        "UPDATE time_bonus SET respin = 0 WHERE account = ? AND respin = 1 RETURNING next", call.account.id);
    // PayGems stands last, so no gems are taken unless the spin is offered and the table allows
    // it.
    if (!isOffered || !roulette.Bool("canRespin") ||
        !PayGems(call.account, roulette.Int("requiredGemForRespin")))
        throw Refusal{ErrorCode::InvalidRequest};
    return Spin(call, roulette.Int("respinMultiplier"));
}

// Called through the user hook by UserRecord, and so also while Spin builds its own answer.
void DescribeTimeBonus(Call&, JsonValue& user) {
    user.entries()->Put("timeBonus", Record({{"time", 0}}));
}

}  // namespace

Topic TimeBonusTopic() {
    using enum Operation::Is;
    // Both spins change the row and the balance and are marked Transaction; the list only reads.
    return {
        {
            {34, "COLLECT_BONUS", CollectBonus, Transaction},
            {45, "RESPIN_BONUS_ROULETE_WITH_GEM", SpinAgain, Transaction},
            {47, "GET_USER_TIME_BONUS_LIST", GetTimeBonuses},
        },
        {R"(CREATE TABLE IF NOT EXISTS time_bonus (account INTEGER PRIMARY KEY REFERENCES account,
            next INTEGER, respin INTEGER))"},
        {.user = DescribeTimeBonus},
    };
}

}  // namespace server
