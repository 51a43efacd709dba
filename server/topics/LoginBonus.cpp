// What a player gets for coming: once as a welcome, then on every day, and more for days in a row.
#include "server/Days.h"
#include "server/Wallet.h"
#include "server/topics/Flags.h"
#include "server/topics/Untold.h"
#include "server/topics/UserRecord.h"

namespace server {
namespace {

// Flags: who has had the welcome bonus, and who has been here today as the client knows it.
constexpr std::int64_t WELCOMED = 110, HAS_COME_TODAY = 851;

JsonValue Welcome(Call& call) {
    if (!HasFlag(call, WELCOMED)) {
        TurnOnFlag(call, WELCOMED);
        AddFreeChips(call, call.world.data.Parameter("WELCOME_BONUS"));
    }
    return UserRecord(call);
}

// ---- The first login of a day

struct Amounts {
    std::int64_t chips, gems, vip;
};

// Adds base and bonus to the wallets. The client hides both until its window hands them out.
JsonValue Give(Call& call, const Amounts& base, const Amounts& bonus) {
    AddFreeChips(call, base.chips + bonus.chips);
    call.account.freeGems += base.gems + bonus.gems;
    call.account.freeVip += base.vip + bonus.vip;
    return Record({
        {"isChangeDate", true},
        {"chip", Record({{"baseChip", base.chips}, {"bonusChip", bonus.chips}})},
        {"gem", Record({{"baseGem", base.gems}, {"bonusGem", bonus.gems}})},
        {"vip", Record({{"baseVip", base.vip}, {"bonusVip", bonus.vip}})},
    });
}

JsonValue DailyBonus(Call& call) {
    constexpr std::int64_t VIP_POINTS = 5;
    MasterData& data = call.world.data;
    const auto rank = static_cast<std::size_t>(std::max<std::int64_t>(VipRank(data, call.account), 1) - 1);
    const std::int64_t chips = data.Parameter("VIP_LOGIN_BONUS_CHIPS_BASE");
    const std::int64_t more = chips * data.Rows("player/vipRankTable").at(rank).Int("loginBonus") / 100;
    return Give(call, {chips, data.Parameter("VIP_LOGIN_BONUS_GEMS_BASE"), VIP_POINTS}, {more, 0, 0});
}

// The calendar begins again after its last day, and after a day that was missed: without a login and without
// a spin. Each day counts once, from the first login on, also when the clock goes back over midnight.
std::int64_t DaysInARow(Call& call) {
    const std::int64_t today = call.now / DAY;
    return call.world.database.Number(
        R"(INSERT INTO login_streak (account, day, days) VALUES (?1, ?2, 0)
           ON CONFLICT DO UPDATE SET
               days = CASE WHEN day IN (?2, ?2 + 1) THEN days
                           WHEN max(day, played) BETWEEN ?2 - 1 AND ?2 + 1 THEN days + 1 ELSE 0 END,
               day = CASE day WHEN ?2 + 1 THEN day ELSE ?2 END,
               played = 0
           RETURNING days)",
        call.account.id, today);
}

// Whoever plays on over midnight and closes the game at the machine logs in on the day after next. The login
// forgets the day of the spins: by a wrong clock it may lie far ahead.
void NoteDay(Call& call, Play&, const std::vector<PlayedSpin>&, JsonValue&) {
    call.world.database.Run(
        "UPDATE login_streak SET played = ?2 WHERE account = ?1 AND max(day, played) = ?2 - 1",
        call.account.id, call.now / DAY);
}

JsonValue StreakBonus(Call& call, std::int64_t daysInARow) {
    const std::vector<Fields> days = call.world.data.Rows("reward/loginStreak");
    const std::int64_t index = daysInARow % std::ssize(days);
    const Fields& today = days[static_cast<std::size_t>(index)];
    JsonValue bonus = Give(call, {today.Int("chip"), today.Int("gem"), today.Int("vip")}, {});
    std::vector<JsonValue> calendar;
    for (const Fields& day : days) calendar.push_back(day.record());
    bonus.entries()->Put("bonusIndex", index);
    bonus.entries()->Put("bonusList", List(std::move(calendar)));
    return bonus;
}

void AddDailyBonus(Call& call, JsonValue& bonus) {
    if (!IsFirstToday(call, "loginBonus")) return;
    call.world.database.Run("UPDATE login_streak SET is_due = 1 WHERE account = ?", call.account.id);
    bonus.entries()->Put("loginBonus", DailyBonus(call));
}

// The gift of the calendar comes with the daily bonus or, if its table had a slip, with the next login after
// that was mended.
void AddStreakBonus(Call& call, JsonValue& bonus, std::int64_t daysInARow) {
    const bool isOn = call.world.data.Parameter("ENABLE_CONSECUTIVE_LOGIN_BONUS") != 0 &&
                      !call.world.data.Rows("reward/loginStreak").empty();
    const bool isDue = call.world.database.Has(
        "UPDATE login_streak SET is_due = 0 WHERE account = ? AND is_due = 1 RETURNING day", call.account.id);
    if (isOn && isDue) bonus.entries()->Put("consecutiveLoginBonus", StreakBonus(call, daysInARow));
}

// Players in the tutorial do not see the lobby's windows yet, and could not collect anything: today's bonus
// waits for the first login after the tutorial, and the calendar begins with it.
void Greet(Call& call, JsonValue& login) {
    if (call.account.stage < call.world.data.Parameter("TUTORIAL_STAGE_COUNT")) return;
    const std::int64_t daysInARow = DaysInARow(call);
    const std::vector<JsonValue> untold = TellAgain(call, "loginBonus");
    JsonValue bonus = Record();
    RunApart(call, [&] { AddDailyBonus(call, bonus); });
    RunApart(call, [&] { AddStreakBonus(call, bonus, daysInARow); });
    if (!bonus.entries()->list.empty()) {
        KeepUntold(call, "loginBonus", bonus);
    } else if (!untold.empty()) {
        bonus = untold.back();
        TurnOffFlag(call, HAS_COME_TODAY);  // so that all that greets a new day comes, too
    }
    for (const auto& entry : bonus.entries()->list) login.entries()->Put(entry.key->text, entry.value);
}

}  // namespace

Topic LoginBonusTopic() {
    return {
        {{21, "WELCOME_BONUS", Welcome, Operation::Is::Transaction}},
        {R"(CREATE TABLE IF NOT EXISTS login_streak (account INTEGER PRIMARY KEY REFERENCES account,
            day INTEGER, days INTEGER, is_due INTEGER, played INTEGER DEFAULT 0))"},
        {.login = Greet, .update = NoteDay},
    };
}

}  // namespace server
