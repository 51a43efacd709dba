/*
 * Gives the server players who seem to play by themselves. A fixed roster is turned once into
 * ordinary accounts, and the database keeps only which account belongs to which roster row. All
 * else is worked out on request: ResidentsOf builds the list that FindResident searches,
 * StandingOf derives progress from level and age, and PlayBetween replays spins minute by minute
 * where IsPlaying says so. Random generators there are seeded from the time and the resident's
 * number alone, so two requests about the same moment agree. A change to seeds, to the order of
 * draws or to the roster therefore also changes what has already been shown.
 */
#include "server/play/Residents.h"

#include <algorithm>

#include "core/CipherManager.h"
#include "core/rules/Spins.h"
#include "server/Days.h"
#include "server/play/Play.h"
#include "server/play/Return.h"

namespace server {
namespace {

constexpr std::int64_t FIRST_DAY = 1'735'689'600'000;  // 2025-01-01, a day before the first resident came

constexpr const char* FAFNIR = "SLOT_FAFNIR_01";
constexpr const char* ZIZORIV = "SLOT_ZIZORIV_01";
constexpr const char* ROREVIRIZE = "SLOT_ROREVIRIZE_01";

// A resident's number is its place in this list, from 1: so new ones come at the end. Their faces are those
// that the social network has for the ids; the first five are the friends whom a player finds there.
constexpr struct {
    // Social ID, name and level are copied into the account when the resident moves in, so a later
    // edit here does not reach accounts that exist. Slot, bet and hours are read from here each
    // time, and an edit changes past play, too.
    const char* socialID;
    const char* name;
    std::int64_t level;
    const char* slot;
    std::int64_t bet;
    // The stretch may run past midnight: 18 and 8 mean awake from 18:00 until 02:00 UTC.
    std::int32_t firstHour, hours;
} ROSTER[] = {
    {"10001", "Mia Lindqvist", 8, FAFNIR, 2'000'000, 17, 7},
    {"10002", "Jonas Weber", 20, FAFNIR, 5'000'000, 18, 8},
    {"10003", "Aiko Mori", 16, ZIZORIV, 2'000'000, 10, 12},
    {"10004", "Lucía Serrano", 38, ROREVIRIZE, 10'000'000, 19, 4},
    {"10005", "Tom Ashcombe", 39, FAFNIR, 10'000'000, 18, 8},
    {"20001", "Aino Sammalkivi", 5, ROREVIRIZE, 2'000'000, 16, 6},
    {"20002", "Dag Fjellmo", 9, FAFNIR, 2'000'000, 17, 6},
    {"20003", "Ingrid Havbrink", 23, ZIZORIV, 5'000'000, 5, 3},
    {"20004", "Søren Klitager", 12, ROREVIRIZE, 2'000'000, 18, 10},
    {"20005", "Sjoerd Polderwijn", 23, FAFNIR, 10'000'000, 19, 12},
    {"20006", "Chloé Vertbois", 8, ZIZORIV, 2'000'000, 18, 12},
    {"20007", "Bastien Clairval", 3, ROREVIRIZE, 2'000'000, 7, 5},
    {"20008", "Greta Sternbusch", 12, FAFNIR, 2'000'000, 6, 5},
    {"20009", "Leopold Tannhofer", 14, ZIZORIV, 2'000'000, 17, 9},
    {"20010", "Giada Lunatesta", 11, ROREVIRIZE, 2'000'000, 19, 4},
    {"20011", "Tiziano Pontemare", 7, FAFNIR, 2'000'000, 21, 9},
    {"20012", "Inês Valdoura", 55, ZIZORIV, 20'000'000, 20, 4},
    {"20013", "Bruno Marvento", 59, ROREVIRIZE, 20'000'000, 22, 4},
    {"20014", "Itziar Mendilore", 20, FAFNIR, 5'000'000, 18, 6},
    {"20015", "Alejo Ríoclaro", 49, ZIZORIV, 20'000'000, 23, 6},
    {"20016", "Ximena Tresluces", 9, ROREVIRIZE, 2'000'000, 1, 5},
    {"20017", "Caio Beiraflor", 18, FAFNIR, 5'000'000, 22, 5},
    {"20018", "Jussara Ipêbranco", 16, ZIZORIV, 2'000'000, 0, 6},
    {"20019", "Zofia Brzozogaj", 15, ROREVIRIZE, 2'000'000, 6, 8},
    {"20020", "Ondřej Jezernický", 17, FAFNIR, 10'000'000, 16, 8},
    {"20021", "Réka Nádfalvi", 29, ZIZORIV, 5'000'000, 18, 5},
    {"20022", "Mirela Codrușan", 22, ROREVIRIZE, 5'000'000, 17, 3},
    {"20023", "Živa Potočan", 37, FAFNIR, 10'000'000, 5, 8},
    {"20024", "Luka Morovinić", 6, ZIZORIV, 2'000'000, 20, 9},
    {"20025", "Злата Зимоцвет", 22, ROREVIRIZE, 10'000'000, 15, 5},
    {"20026", "Тарас Вербодуб", 9, FAFNIR, 2'000'000, 16, 3},
    {"20027", "Калина Росенец", 39, ZIZORIV, 10'000'000, 4, 10},
    {"20028", "Δανάη Κυματοπούλου", 33, ROREVIRIZE, 10'000'000, 18, 10},
    {"20029", "Deniz Yıldıztepe", 6, FAFNIR, 2'000'000, 16, 8},
    {"20030", "Tuna Gümüşova", 4, ZIZORIV, 2'000'000, 8, 4},
    {"20031", "ნინო ვარსკვლაძე", 22, ROREVIRIZE, 5'000'000, 14, 6},
    {"20032", "Անի Լուսաբերդյան", 14, FAFNIR, 2'000'000, 15, 7},
    {"20033", "נועה גלכוכב", 9, ZIZORIV, 2'000'000, 17, 6},
    {"20034", "سلمى قمرزاد", 25, ROREVIRIZE, 5'000'000, 16, 3},
    {"20035", "یاسمن گلدشت", 9, FAFNIR, 2'000'000, 14, 8},
    {"20036", "आरव तारावन", 18, ZIZORIV, 5'000'000, 13, 10},
    {"20037", "মিতালী চাঁদপুকুর", 25, ROREVIRIZE, 5'000'000, 12, 6},
    {"20038", "கயல் நிலவூர்", 14, FAFNIR, 2'000'000, 13, 8},
    {"20039", "ใบเตย ดาวทะเล", 3, ZIZORIV, 2'000'000, 11, 12},
    {"20040", "Ngọc Trăngvàng", 52, ROREVIRIZE, 50'000'000, 12, 6},
    {"20041", "Putu Bintangsari", 26, FAFNIR, 5'000'000, 11, 8},
    {"20042", "Aisyah Lautbiru", 9, ZIZORIV, 2'000'000, 10, 8},
    {"20043", "Dalisay Alonbughaw", 9, ROREVIRIZE, 2'000'000, 9, 10},
    {"20044", "ゆい 星川原", 22, FAFNIR, 5'000'000, 11, 7},
    {"20045", "하늘 별무리", 22, ZIZORIV, 10'000'000, 12, 6},
    {"20046", "小满 云溪", 9, ROREVIRIZE, 2'000'000, 13, 8},
    {"20047", "Emeka Oduvie", 16, FAFNIR, 2'000'000, 8, 12},
    {"20048", "Zuri Mwezikali", 10, ZIZORIV, 2'000'000, 15, 8},
    {"20049", "Amahle Langazulu", 9, ROREVIRIZE, 2'000'000, 17, 5},
    {"20050", "Tama Whetūmarama", 11, FAFNIR, 2'000'000, 7, 6},
    {"20051", "Rhys Llynarian", 16, ZIZORIV, 2'000'000, 19, 12},
    {"20052", "Saoirse Glasmhuir", 22, ROREVIRIZE, 5'000'000, 20, 6},
    {"20053", "Callum Thistlemere", 31, FAFNIR, 10'000'000, 3, 8},
    {"20054", "Maple Winterford", 19, ZIZORIV, 5'000'000, 2, 9},
    {"20055", "Dakota Pinehollow", 28, ROREVIRIZE, 10'000'000, 4, 3},
};

// The number doubles as the seed of all draws. It must lie between 1 and the size of the roster,
// as it is not checked here.
Resident Describe(std::int64_t account, std::int64_t number) {
    const auto& habits = ROSTER[number - 1];
    return {account, number, habits.bet, habits.slot, habits.firstHour, habits.hours};
}

// All that opens an account is drawn and never told to anybody.
void MoveIn(World& world, std::int64_t number, engine::Random& random) {
    using PjSystem::CipherManager;
    const auto& habits = ROSTER[number - 1];
    Account account;
    account.userID = CipherManager::GUID();
    account.searchID = world.accounts.NewSearchID(random);
    account.terminalID = CipherManager::GUID();
    account.connectID = CipherManager::GUID();
    account.encryptKey = CipherManager::GetRandomString(40);
    account.socialID = habits.socialID;
    account.name = habits.name;
    account.created = account.lastLogin = FIRST_DAY + number * DAY;
    account.loginCount = 1;
    // The purse depends on the bet alone, so account 0 will do before there is an ID: a bet of
    // 2'000'000 gives 2'000'000'000 chips.
    account.freeChips = Describe(0, number).purse();
    account.level = habits.level;
    // Experience has to match the level; without a row for that level it keeps its default.
    for (const Fields& row : world.data.Rows("player/PlayerLevelTable")) {
        if (row.Int("level") == habits.level) account.exp = row.Int("exp");
    }
    // The account goes first, because the resident's row refers to it by its ID.
    world.accounts.Add(account);
    world.database.Run("INSERT INTO resident (account, number) VALUES (?, ?)", account.id, number);
}

std::int64_t CountResidents(Database& database) {
    return database.Number("SELECT count(*) FROM resident");
}

// Nobody plays all day: whoever is awake sits down for half an hour now and then, on some days more often
// than on others.
constexpr std::int64_t SITTING = 30 * MINUTE;
// A day's mood is drawn from 0 to this, as the number of half hours in ten that are played on
// average.
constexpr std::int32_t MOST_OF_TEN = 8;

}  // namespace

const std::vector<Resident>& ResidentsOf(World& world) {
    // The residents are counted each time: if the call that moved them in has failed, they are gone again.
    // The file of a later version can have more of them.
    const std::int64_t known = CountResidents(world.database);
    // After a restart the count is full but the list is not there yet: then nobody moves in and
    // the list is only read.
    if (known >= std::ssize(ROSTER) && world.residents) return *world.residents;

    engine::Random random(1);  // of their own: moving in changes nobody's luck
    // Numbers are given without gaps, so the count is also the last number in use: with 58 of 60
    // present, 59 and 60 move in.
    for (std::int64_t number = known + 1; number <= std::ssize(ROSTER); ++number) {
        MoveIn(world, number, random);
    }
    world.residents = std::make_shared<std::vector<Resident>>();
    // The order by account is what FindResident's binary search relies on. Numbers beyond the
    // roster are left out, since Describe would read past its end.
    auto rows = world.database.Query(
        "SELECT account, number FROM resident WHERE number <= ? ORDER BY account", std::ssize(ROSTER));
    while (rows.Next()) world.residents->push_back(Describe(rows.Int(0), rows.Int(1)));
    return *world.residents;
}

// May move residents in, as it goes through ResidentsOf. The pointer leads into the shared list,
// so don't keep it: a rebuild replaces that list.
const Resident* FindResident(World& world, std::int64_t account) {
    const auto& all = ResidentsOf(world);
    const auto found = std::ranges::lower_bound(all, account, {}, &Resident::account);
    return found != all.end() && found->account == account ? &*found : nullptr;
}

// A new player meets a few residents on the first stages of the quest; those of high levels are far ahead.
Standing StandingOf(World& world, const Resident& resident, std::int64_t now) {
    constexpr std::int64_t MOST_FRIENDS = 50, HIGH_BET = 20'000'000;
    const Account account = world.accounts.Find(resident.account).value();
    // Whole days since the account was created, and 0 if the clock is before that, so that nothing
    // becomes negative.
    const std::int64_t level = account.level, days = std::max<std::int64_t>(now - account.created, 0) / DAY;
    // Products are formed before the division, so that slow growth isn't rounded away. Level 20
    // after 100 days: stage 2 + 100 * 18 / 500 = 5, 80 VIP points, 10 likes, and with seed 19 10 +
    // 5 = 15 friends.
    Standing standing{
        .stage = std::min(level / 8 + days * std::max<std::int64_t>(level - 2, 0) / 500,
                          world.data.Parameter("NORMAL_LOBBY_STAGE_COUNT")),
        .vip = days * level * level * level / 10'000,
        .friends = std::min(level / 2 + days * (1 + resident.seed % 5) / 100, MOST_FRIENDS),
        .likes = days * level / 200,
        .medals = {},
    };
    // Residents who play for many hours win medals of days, and those who bet high win medals of events, too.
    auto& [inDays, inEvents] = standing.medals;
    for (std::int64_t place = 0; place < std::ssize(inDays); ++place) {
        // The last factor runs from 5 to 8 and shifts with the place, so the three counts differ.
        // Seed 17 with 4 hours after 300 days has 7'200, 8'400 and 9'600, which makes 6, 7 and 8
        // medals of days but none of events yet.
        const std::int64_t luck = days * resident.hours * (5 + (resident.seed + place) % 4);
        inDays[static_cast<std::size_t>(place)] = luck / 1'200;
        if (resident.bet >= HIGH_BET) inEvents[static_cast<std::size_t>(place)] = luck / 12'000;
    }
    return standing;
}

// Works on its own copy, so the derived values don't get into the stored account by this.
Account AsSeenByOthers(World& world, Account account, std::int64_t now) {
    if (const Resident* const resident = FindResident(world, account.id)) {
        const Standing standing = StandingOf(world, *resident, now);
        account.stage = standing.stage;
        account.freeVip = standing.vip;
    }
    return account;
}

bool IsAwake(const Resident& resident, std::int64_t time) {
    const std::int64_t sinceFirst = time / HOUR % 24 - resident.firstHour;
    // Adding 24 carries the stretch over midnight. From 18 for 8 hours: at 01:00 it is -17 + 24 =
    // 7, still awake; at 02:00 it is 8, asleep.
    return (sinceFirst + 24) % 24 < resident.hours;
}

bool IsPlaying(const Resident& resident, std::int64_t time) {
    if (!IsAwake(resident, time)) return false;
    // A resident's day begins on waking up, not at midnight, so one mood holds for the whole
    // stretch.
    const std::int64_t day = (time - resident.firstHour * HOUR) / DAY;
    // The factor 64 keeps the seeds of neighbouring days and sittings apart for up to 64
    // residents.
    engine::Random mood(static_cast<std::int32_t>(day * 64 + resident.seed));
    engine::Random random(static_cast<std::int32_t>(time / SITTING * 64 + resident.seed));
    return random.Range(0, 10) < mood.Range(0, MOST_OF_TEN + 1);
}

Played PlayBetween(World& world, const Resident& resident, std::int64_t from, std::int64_t to) {
    const auto machine = FindWorkingMachine(world.data, resident.slot);
    if (!machine) return {};  // without a working machine the resident has not played
    const auto mostSpins = static_cast<std::int32_t>(10 + resident.seed % 7);  // in a minute

    Played played{};
    // The answer is the same throughout a half hour, so a span that begins in the middle of a
    // sitting agrees with one that covers it all.
    bool isPlaying = IsPlaying(resident, from);
    for (std::int64_t minute = from / MINUTE; minute * MINUTE < to; ++minute) {
        if (minute * MINUTE % SITTING == 0) isPlaying = IsPlaying(resident, minute * MINUTE);
        if (!isPlaying) continue;
        // Every minute is drawn from its beginning, however little of it counts.
        engine::Random random(static_cast<std::int32_t>(minute * 64 + resident.seed));
        const std::int32_t spins = random.Range(0, mostSpins + 1);
        for (std::int32_t i = 0; i < spins; ++i) {
            // Spins are spread evenly over the minute: of 7, the fourth comes after 25'714 ms.
            const std::int64_t time = minute * MINUTE + i * MINUTE / spins;
            if (time >= to) return played;
            std::int64_t won = 0, wins = 0;
            // Payouts are percent of the bet. Free spins are added to the paid spin that led to
            // them, and share its time.
            PlayOut(*machine, random, [&](const Spin& spin, bool) {
                won += rules::PercentOf(resident.bet, spin.payout + spin.bonusPayout);
                wins += spin.payout + spin.bonusPayout > 0 ? 1 : 0;
            });
            // Spins before the span are still played out above, because the later ones of the
            // minute depend on the draws they use up.
            if (time < from) continue;
            ++played.spins;
            played.won += won;
            played.wins += wins;
            // The level is judged on the paid spin and its free spins together.
            const std::int32_t level = rules::WinLevel(won, resident.bet);
            if (level > 0) played.bigWins.push_back({time, level, won});
        }
    }
    return played;
}

std::int64_t LastAwake(const Resident& resident, std::int64_t now) {
    std::int64_t time = now;
    while (time > 0 && !IsAwake(resident, time)) time = time / HOUR * HOUR - 1;
    return time;
}

// The unique number makes a second move of the same resident fail instead of doubling them.
Topic ResidentTopic() {
    return {
        {},
        {R"(CREATE TABLE IF NOT EXISTS resident (account INTEGER PRIMARY KEY REFERENCES account,
            number INTEGER UNIQUE))"},
    };
}

}  // namespace server
