// Films that a player watches for gems: a few a day at each place, with a pause after each.
#include "server/Days.h"
#include "server/Wallet.h"

namespace server {
namespace {

struct Place {
    Fields row;  // of the table reward/rewardedAd
    std::int64_t day = 0;
    std::int64_t watched = 0;  // on that day
    std::int64_t next = 0;     // from when on another film can be watched; 0 for at once

    const std::string& id() const { return row.Text("rewardID"); }
    std::int64_t left() const { return std::max<std::int64_t>(row.Int("views") - watched, 0); }
    bool isOpen() const { return left() > 0 && next == 0; }
};

std::int64_t Pause(Call& call) {
    return call.world.data.Parameter("AD_REWARD_WAIT_TIME") * MINUTE;
}

// As it is at that time.
Place Load(Call& call, const Fields& row, std::int64_t time) {
    Place place{row, time / DAY};
    auto known = call.world.database.Query(
        "SELECT day, watched, next FROM rewarded_ad WHERE account = ? AND place = ?", call.account.id,
        place.id());
    // A new day begins without a pause, as clients count it.
    if (!known.Next() || IsNewDay(known.Int(0), place.day)) return place;
    place.day = known.Int(0);
    place.watched = known.Int(1);
    if (!IsOver(known.Int(2), time, Pause(call))) place.next = known.Int(2);
    return place;
}

JsonValue RecordOf(Call& call, const Place& place) {
    return Record({
        {"rewardID", place.id()},
        {"maxCount", place.row.Int("views")},
        {"remainCount", place.left()},
        {"newAvailableTime", place.next},
        {"nextCountResetTime", (place.day + 1) * DAY},
    });
}

JsonValue GetRewardedAds(Call& call) {
    std::vector<JsonValue> places;
    for (const Fields& row : call.world.data.Rows("reward/rewardedAd"))
        places.push_back(RecordOf(call, Load(call, row, call.now)));
    return Record({{"rewardedAdParam", List(std::move(places))}});
}

// A film that ends too early, or beyond the day's number, pays nothing. Clients count whole seconds, by
// clocks of their own: a little early is in time, also for the first one of a day.
JsonValue FinishRewardedAd(Call& call) {
    constexpr std::int64_t A_LITTLE = MINUTE;
    const Fields row = call.world.data.Find("reward/rewardedAd", "rewardID", call.param.Text("rewardID"));
    if (!row) throw Refusal{ErrorCode::InvalidRequest};

    Place place = Load(call, row, call.now);
    if (!place.isOpen()) place = Load(call, row, call.now + A_LITTLE);
    std::int64_t gems = 0;
    if (place.isOpen()) {
        gems = row.Int("gems");
        call.account.freeGems += gems;
        ++place.watched;
        place.next = call.now + Pause(call);
        call.world.database.Run(
            "INSERT OR REPLACE INTO rewarded_ad (account, place, day, watched, next) VALUES (?, ?, ?, ?, ?)",
            call.account.id, place.id(), place.day, place.watched, place.next);
    }
    return Record({
        {"balance", BalanceRecord(call.account)},
        {"rewardedAdParam", RecordOf(call, place)},
        {"obtainedGem", gems},
    });
}

}  // namespace

Topic AdTopic() {
    using enum Operation::Is;
    return {
        {
            {86, "GET_REWARDED_AD_INFO", GetRewardedAds, Transaction},
            {87, "FINISH_REWARDED_AD", FinishRewardedAd, Transaction},
        },
        {R"(CREATE TABLE IF NOT EXISTS rewarded_ad (account INTEGER REFERENCES account, place TEXT,
            day INTEGER, watched INTEGER, next INTEGER, PRIMARY KEY (account, place)) WITHOUT ROWID)"},
    };
}

}  // namespace server
