// What players see of each other, and what they think of it.
#include <unicode/uchar.h>

#include "server/Calendar.h"
#include "server/Days.h"
#include "server/EventStages.h"
#include "server/Wallet.h"
#include "server/play/Contest.h"
#include "server/play/Residents.h"
#include "server/topics/Flags.h"
#include "server/topics/Players.h"

namespace server {
namespace {

// ---- Favourites

// Everybody in the room and on the rankings sees the favourites: a card that the player owns, a machine that
// exists, or none.
JsonValue SaveFavorites(Call& call) {
    std::string card = call.param.Text("favoriteCardID"), slot = call.param.Text("favoriteSlotID");
    // A choice that does not hold is cleared rather than refused, and the rest of the request is
    // still stored.
    if (!OwnsCard(call, card)) card.clear();
    if (!call.world.data.Find("slot/machine/slotParam_001", "slotID", slot)) slot.clear();
    // The row is replaced as a whole: a card that was cleared above also wipes the one stored
    // before. The answer is read back from this row, so the client learns what was really kept.
    call.world.database.Run("INSERT OR REPLACE INTO favorite (account, card, slot) VALUES (?, ?, ?)",
                            call.account.id, card, slot);
    return FavoritesOf(call, call.account.id).record();
}

// ---- Days

struct Attendance {
    // Both stay 0 for a player without a row in attendance.
    std::int64_t inRow = 0;
    std::int64_t total = 0;
};

// Hooked in as .newDay and meant to run once a day for each player: a second run on the same day
// would set the row of days back to 1 and count the day twice in the total.
void CountDay(Call& call, JsonValue&) {
    // The right-hand sides all see the old row, so "last" can be compared and replaced in one
    // statement. With today being day 100, a last day of 99 turns 4 days in a row into 5, while a
    // last day of 98 starts again at 1.
    call.world.database.Run(
        R"(INSERT INTO attendance (account, last, in_row, total) VALUES (?1, ?2, 1, 1)
           ON CONFLICT DO UPDATE SET in_row = iif(last = ?2 - 1, in_row + 1, 1), total = total + 1,
           last = ?2)",
        call.account.id, call.now / DAY);
}

Attendance AttendanceOf(Call& call, const Account& player) {
    if (FindResident(call.world, player.id)) {  // they come every day
        // The first day counts too: a resident created two and a half days ago has 2 + 1 = 3 days,
        // both in a row and in total.
        const std::int64_t days = (call.now - player.created) / DAY + 1;
        return {days, days};
    }
    auto row = call.world.database.Query("SELECT in_row, total FROM attendance WHERE account = ?", player.id);
    return row.Next() ? Attendance{row.Int(0), row.Int(1)} : Attendance();
}

// ---- Medals

constexpr std::int64_t LOWEST_MEDAL = 3;  // the third place

// For a day the place within the group counts, for an event those among all players, for chips and for items.
// Who has won nothing has no place.
void StorePlaces(Call& call, const Group& group) {
    const bool isDay = group.contest.name == DAY_CONTEST;
    // The scope decides the place: the same chips can be first in a group of the day and far down
    // among everybody in an event.
    std::vector<Score> chips =
        isDay ? ScoresOf(call, group.contest, group.members) : AllScores(call, group.contest);
    // Copied before sorting, because each list needs an order of its own. For a day it stays
    // empty, so no member gets a place for items.
    std::vector<Score> items = isDay ? std::vector<Score>() : chips;
    SortBy(chips, &Score::won);
    SortBy(items, &Score::items);
    for (const std::int64_t member : group.members) {
        // A row is written for each member, also for those without a place. It marks the ranking
        // as settled for them, so that StoreFinishedRankings does not pick it up again, and
        // members who ask later find their places ready. Rows that exist already are kept.
        call.world.database.Run(
            "INSERT OR IGNORE INTO medal (ranking, account, place, item_place) VALUES (?, ?, ?, ?)", group.id,
            member, PlaceOf(chips, member, &Score::won), PlaceOf(items, member, &Score::items));
    }
}

// A ranking that is over never changes, so its places are stored once: when somebody first asks for them.
void StoreFinishedRankings(Call& call, std::int64_t account) {
    // Finds the rankings in which the player took part but has no row in medal yet. Contests named
    // ROUND are left out and so bring no medals. Rankings that still run are in the result too and
    // are sorted out below.
    const std::vector<std::int64_t> unknown = call.world.database.Numbers(
        R"(SELECT id FROM ranking_member AS member JOIN ranking_group ON id = ranking
           WHERE account = ? AND contest <> 'ROUND'
           AND NOT EXISTS (SELECT 1 FROM medal WHERE medal.ranking = id AND medal.account = member.account))",
        account);
    for (const std::int64_t id : unknown) {
        const Group group = FindGroup(call, id).value();
        // A ranking that still runs is passed over without a trace, so the next request looks at
        // it again. Storing it now would freeze places that can still change.
        if (group.contest.span.end <= call.now) StorePlaces(call, group);
    }
}

// How often somebody has come first, second and third. Residents play in several groups of an event, and have
// the same place among all players in each.
JsonValue MedalsOf(Call& call, std::int64_t account) {
    // This has to come first: the query below reads nothing but stored places.
    StoreFinishedRankings(call, account);
    // Zeroed because the counts are added up: first what a resident's standing brings, then what
    // is stored.
    Medals medals{};
    if (const Resident* const resident = FindResident(call.world, account))
        medals = StandingOf(call.world, *resident, call.now).medals;
    // The first column is 0 for days and 1 for events. Days count once for each ranking, events
    // once for each contest, number and list, so a resident who is second by chips in three groups
    // of one event gets one medal and not three. Chips and items are separate lists, so an event
    // can bring a medal for each.
    auto rows = call.world.database.Query(
        R"(SELECT contest <> ?1, place, count(DISTINCT iif(contest = ?1, id, contest || number || list))
           FROM (SELECT ranking, place, ' chips' AS list FROM medal WHERE account = ?2
                 UNION ALL SELECT ranking, item_place, ' items' FROM medal WHERE account = ?2)
           JOIN ranking_group ON id = ranking WHERE place BETWEEN 1 AND ?3 GROUP BY 1, 2)",
        DAY_CONTEST, account, LOWEST_MEDAL);
    // Places begin at 1 and the array at 0: a row of 1, 2, 4 adds four second places in events to
    // medals[1][1].
    while (rows.Next())
        medals[static_cast<std::size_t>(rows.Int(0))][static_cast<std::size_t>(rows.Int(1)) - 1] +=
            rows.Int(2);
    const auto list = [](const auto& places) {
        return List(std::vector<JsonValue>(std::begin(places), std::end(places)));
    };
    return Record({{"DAILY", list(medals[0])}, {"EVENT", list(medals[1])}});
}

// ---- Profiles

std::int64_t CountLikes(Call& call, std::int64_t account) {
    // The primary key of relation begins with the account that likes, so the index relation_other
    // is what keeps this search by the liked player quick.
    return call.world.database.Number("SELECT count(*) FROM relation WHERE other = ? AND liked", account);
}

// The direction matters: "account" is the one who likes, "other" the one who is liked.
bool HasLiked(Call& call, std::int64_t account, std::int64_t other) {
    return call.world.database.Has("SELECT 1 FROM relation WHERE account = ? AND other = ? AND liked",
                                   account, other);
}

JsonValue GetProfile(Call& call) {
    auto player = call.world.accounts.FindBySearchID(call.param.Text("searchID"));
    if (!player) throw Refusal{ErrorCode::DataNotFound};
    const std::int64_t me = call.account.id;
    const Attendance days = AttendanceOf(call, *player);
    std::int64_t friends = CountFriends(call, player->id), likes = CountLikes(call, player->id);
    // What is stored for a resident is only part of the picture: stage and VIP are replaced by the
    // standing, friends and likes are added to those from real relations. The player here is a
    // copy, so the changes reach this answer and not the account. They must be made before VipRank
    // and the stage are read below.
    if (const Resident* const resident = FindResident(call.world, player->id)) {
        const Standing standing = StandingOf(call.world, *resident, call.now);
        player->stage = standing.stage;
        player->freeVip = standing.vip;
        friends += standing.friends;
        likes += standing.likes;
    }
    // The flags come in pairs that differ only in the order of the arguments: isFollowee asks
    // whether the other is on the caller's list, isFollower whether the caller is on the other's.
    // Blocking works the same way.
    return Record({
        {"searchID", player->searchID},
        {"facebookID", player->socialID},
        {"name", player->name},
        {"stageNum", player->stage + 1},
        {"vipLevel", VipRank(call.world.data, *player) - 1},  // ranks count from 0
        {"rankings", MedalsOf(call, player->id)},
        {"startDate", player->created},
        {"friendCount", friends},
        {"likeCount", likes},
        {"maxRound", 0},
        {"consecuitiveLoginDays", days.inRow},
        {"totalLoginDays", days.total},
        {"editableProps", FavoritesOf(call, player->id).record()},
        {"isFollowee", IsFriend(call, me, player->id)},
        {"isFollower", IsFriend(call, player->id, me)},
        {"isLiked", HasLiked(call, me, player->id)},
        {"isBlocking", IsBlocked(call, me, player->id)},
        {"isBlocked", IsBlocked(call, player->id, me)},
    });
}

// Hooked in as .user, so it describes the caller. The likes are those in relation alone, without
// the share that GetProfile adds for residents.
void DescribeProfile(Call& call, JsonValue& user) {
    const Favorites favorites = FavoritesOf(call, call.account.id);
    user.entries()->Put("favoriteCardID", favorites.card);
    user.entries()->Put("favoriteSlotID", favorites.slot);
    user.entries()->Put("likeCount", CountLikes(call, call.account.id));
}

// ---- Opinions

std::optional<Account> FindSomebodyElse(Call& call) {
    const auto player = call.world.accounts.FindBySearchID(call.param.Text("searchID"));
    // An unknown ID and the caller's own give the same empty result, so nobody can like or block
    // themselves, and both callers refuse with an empty reason.
    return player && player->id != call.account.id ? player : std::nullopt;
}

JsonValue BlockPlayer(Call& call) {
    // One operation does both: isReset asks to lift the block.
    const bool isBlocking = !call.param.Bool("isReset");
    const auto other = FindSomebodyElse(call);
    if (!other) return Refused("");
    // Compares the present state with the wanted one, which catches a repeated block and a
    // repeated unblock with one test. Without a row in relation nobody is blocked, so lifting a
    // block that never was is refused too.
    if (IsBlocked(call, call.account.id, other->id) == isBlocking) {
        return Refused(isBlocking ? "ALREADY_BLOCKED" : "ALREADY_UNBLOCKED");
    }
    // Likes and blocks share one row for each direction. On conflict only "blocked" changes, so an
    // earlier like stays and still counts.
    call.world.database.Run(
        R"(INSERT INTO relation (account, other, liked, blocked) VALUES (?1, ?2, 0, ?3)
           ON CONFLICT DO UPDATE SET blocked = ?3)",
        call.account.id, other->id, std::int64_t{isBlocking});
    // Blocking ends the friendship on both sides. Lifting the block later does not bring it back.
    if (isBlocking) Part(call, call.account.id, other->id);
    return Agreed();
}

JsonValue LikePlayer(Call& call) {
    const auto other = FindSomebodyElse(call);
    if (!other) return Refused("");
    if (HasLiked(call, call.account.id, other->id)) return Refused("ALREADY_LIKED");
    // The counterpart of the statement in BlockPlayer: on conflict only "liked" changes, and a
    // block stays in force.
    call.world.database.Run(
        R"(INSERT INTO relation (account, other, liked, blocked) VALUES (?, ?, 1, 0)
           ON CONFLICT DO UPDATE SET liked = 1)",
        call.account.id, other->id);
    return Agreed();
}

// ---- Names

// True for spaces of all widths, fillers, and signs that only change the letter before them.
bool ShowsNothing(UChar32 letter) {
    // Unicode files this sign under symbols, neither as white space nor as ignorable, so the two
    // tests would let a name of nothing but these through.
    constexpr UChar32 BRAILLE_WITHOUT_DOTS = 0x2800;
    return u_isUWhiteSpace(letter) || u_hasBinaryProperty(letter, UCHAR_DEFAULT_IGNORABLE_CODE_POINT) ||
           letter == BRAILLE_WITHOUT_DOTS;
}

// Takes off plain spaces only; other blanks stay and are left to LengthOfName. In "  Ann " the
// first letter is at 2 and the last at 4, so 3 characters are kept. A name of spaces only becomes
// empty.
std::string Trimmed(std::string name) {
    const auto first = name.find_first_not_of(' '), last = name.find_last_not_of(' ');
    return first == std::string::npos ? std::string() : name.substr(first, last - first + 1);
}

JsonValue Rename(Call& call) {
    constexpr std::size_t SHORTEST = 3;
    constexpr std::int64_t KEEPS_NAME = 941;  // the flag of players who may not change it
    const auto refuse = [](const char* message) {
        return Record(
            {{"success", false}, {"newName", ""}, {"messageID", message}, {"faildReasonMessage", ""}});
    };
    const std::string name = Trimmed(call.param.Text("newUserName"));
    const auto length = LengthOfName(name);
    // The test for a missing length must stand before the comparisons that read it. Lengths of 3
    // and of 20 are both still allowed. Players with the flag get the same message as for a bad
    // name.
    if (HasFlag(call, KEEPS_NAME) || !length || *length < SHORTEST || *length > LONGEST_NAME)
        return refuse("MSG_ID_GAME_EDIT_NAME_BAD");
    // The caller's own row is left out, so that a player can change just the case of the present
    // name. NOCASE folds only the letters A to Z: "ANN" collides with "Ann", but names that differ
    // in the case of an accented letter do not.
    const bool isTaken = call.world.database.Has(
        "SELECT 1 FROM account WHERE name = ? COLLATE NOCASE AND id <> ?", name, call.account.id);
    if (isTaken) return refuse("MSG_ID_GAME_EDIT_NAME_TAKEN");
    call.account.name = name;
    return Record({{"success", true}, {"newName", name}, {"messageID", ""}, {"faildReasonMessage", ""}});
}

}  // namespace

// Counts as the client does: characters beyond the basic plane for two. None for what others could not read
// as a name: signs that labels take for colours or places to fill in, whatever breaks or turns a line, piles
// of accents that reach into the lines of others, and nothing but blanks.
std::optional<std::size_t> LengthOfName(std::string_view name) {
    constexpr std::size_t MOST_ACCENTS = 3;  // on one letter; no language needs more
    // Lies within the first range below but is let through, since it binds several emoji into one.
    // It is ignorable, so on its own it does not count as showing something.
    constexpr UChar32 JOINS_EMOJI = 0x200D;
    if (name.find_first_of("[]") != std::string_view::npos || name.contains("$$")) return std::nullopt;
    std::size_t length = 0, accents = 0;
    bool showsSomething = false;
    const auto end = static_cast<std::int32_t>(name.size());
    for (std::int32_t i = 0; i < end;) {
        UChar32 letter = 0;  // negative for bytes that are none
        // Reads one character and moves i past its bytes, which is why the loop has no step of its
        // own. Malformed bytes give a negative letter and are refused below.
        U8_NEXT(name.data(), i, end, letter);
        // Zero-width signs and direction marks, then line and paragraph separators with the
        // direction embeddings, then invisible operators and isolates, and last the byte order
        // mark.
        const bool turnsLine = (0x200B <= letter && letter <= 0x200F) ||
                               (0x2028 <= letter && letter <= 0x202E) ||
                               (0x2060 <= letter && letter <= 0x206F) || letter == 0xFEFF;
        if (letter < 0 || u_isISOControl(letter) || (turnsLine && letter != JOINS_EMOJI)) return std::nullopt;
        if (u_charType(letter) == U_NON_SPACING_MARK) {
            if (++accents > MOST_ACCENTS) return std::nullopt;
        } else if (!ShowsNothing(letter)) {
            // Only a visible letter starts the count anew. A blank does not, so a letter with
            // three accents, a space and one more accent is refused: the fourth still belongs to
            // the same pile.
            accents = 0;
            showsSomething = true;
        }
        // One unit up to U+FFFF and two beyond, so ten simple emoji fill the 20 that a name may
        // have. Accents and blanks within the name count as well.
        length += U16_LENGTH(letter);
    }
    // An empty name also ends here without a length, as nothing in it was shown.
    return showsSomething ? std::optional(length) : std::nullopt;
}

// Residents have chosen nothing: theirs are the machine at which they play, and a card that follows from the
// seed.
Favorites FavoritesOf(Call& call, std::int64_t account) {
    auto row = call.world.database.Query("SELECT card, slot FROM favorite WHERE account = ?", account);
    // A stored row wins even if both of its fields are empty: that player has chosen to show none.
    if (row.Next()) return {row.Text(0), row.Text(1)};
    const Resident* const resident = FindResident(call.world, account);
    if (!resident) return {};
    const auto cards = call.world.data.Rows("card/cardData");
    if (cards.empty()) return {"", resident->slot};
    // The remainder keeps the index within the table and gives the same card each time while the
    // table stays as it is. With 100 cards, a seed of 1234567 leads to the card at index 67.
    return {cards[static_cast<std::size_t>(resident->seed) % cards.size()].Text("cardID"), resident->slot};
}

bool IsBlocked(Call& call, std::int64_t account, std::int64_t other) {
    return call.world.database.Has("SELECT 1 FROM relation WHERE account = ? AND other = ? AND blocked",
                                   account, other);
}

JsonValue PublicRecord(Call& call, const Account& account) {
    // Everything below is taken from this view and not from the account passed in, so that
    // whatever it changes for others holds for the whole record.
    const Account player = AsSeenByOthers(call.world, account, call.now);
    const Resident* const resident = FindResident(call.world, player.id);
    // A resident's chips follow from the score of the day, so they are worked out at each request
    // instead of being read from the account.
    const std::int64_t freeChips =
        resident ? ChipsOf(*resident, ScoresOf(call, DayAt(call.now), {player.id}).front())
                 : player.freeChips;
    std::vector<JsonValue> eventStages;
    std::int64_t eventItems = 0;
    // Without an event the list stays empty and the items stay 0. Otherwise there is one entry,
    // for the current event.
    if (const auto event = CurrentStageEvent(call.world.data, call.now)) {
        eventStages.push_back(
            Record({{"eventId", event->id}, {"stage", EventStages::ClearedBy(call, *event, player.id)}}));
        eventItems = ScoresOf(call, ContestOf(*event), {player.id}).front().items;
    }
    const JsonValue core = Record({
        {"name", player.name},
        {"free", freeChips},
        {"purchased", player.purchasedChips},
        {"freeGem", player.freeGems},
        {"purchasedGem", player.purchasedGems},
        {"freeVip", player.freeVip},
        {"vip", player.purchasedVip},
        {"exp", player.exp},
        {"level", player.level},
    });
    return Record({
        {"id", player.searchID},
        {"fbID", player.socialID},
        {"lastLogin", resident ? LastAwake(*resident, call.now) : player.lastLogin},
        {"created", player.created},
        {"stage", player.stage},
        {"eventStage", List(std::move(eventStages))},
        {"favoriteCardID", FavoritesOf(call, player.id).card},
        {"eventItemNum", eventItems},
        {"core", core},
    });
}

// Besides the operations this hooks CountDay and DescribeProfile into the day and the user record.
// Operations that check relations or names before changing them are marked Transaction. The keys
// of the tables carry rules used above: one row of relation for each direction between two
// players, and one medal row for each player and ranking.
Topic ProfileTopic() {
    using enum Operation::Is;
    return {
        {
            {50, "GET_USER_PROFILE_DATA", GetProfile},
            {51, "SAVE_USER_EDITABLE_PROFILE_DATA", SaveFavorites},
            {91, "EDIT_USER_NAME", Rename, Transaction},
            {111, "BLOCK_USER", BlockPlayer, Transaction},
            {112, "LIKE_PROFILE", LikePlayer, Transaction},
        },
        {R"(CREATE TABLE IF NOT EXISTS favorite (account INTEGER PRIMARY KEY REFERENCES account, card TEXT,
            slot TEXT))",
         R"(CREATE TABLE IF NOT EXISTS relation (account INTEGER REFERENCES account,
            other INTEGER REFERENCES account, liked INTEGER, blocked INTEGER,
            PRIMARY KEY (account, other)) WITHOUT ROWID)",
         "CREATE INDEX IF NOT EXISTS relation_other ON relation (other)",
         R"(CREATE TABLE IF NOT EXISTS attendance (account INTEGER PRIMARY KEY REFERENCES account,
            last INTEGER, in_row INTEGER, total INTEGER))",
         R"(CREATE TABLE IF NOT EXISTS medal (ranking INTEGER, account INTEGER REFERENCES account,
            place INTEGER, item_place INTEGER, PRIMARY KEY (account, ranking)) WITHOUT ROWID)"},
        {.user = DescribeProfile, .newDay = CountDay},
    };
}

}  // namespace server
