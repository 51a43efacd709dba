// Rooms in which a few play side by side, each at a machine of their own. They see each other's wins and
// levels, drink to them and ask others to come over.
//
// Whatever happens in a room is written down once, in room_info. Each player is told with the next update of
// a play what has come since the last one.
#include <algorithm>

#include <fmt/format.h>

#include "core/rules/Spins.h"
#include "server/Days.h"
#include "server/play/Contest.h"
#include "server/play/Play.h"
#include "server/play/Residents.h"
#include "server/topics/Players.h"

namespace server {
namespace {

constexpr std::int64_t PLACES = 5;
constexpr std::int64_t FEWEST_RESIDENTS = 2, MOST_RESIDENTS = 3;  // beside a player and a friend
constexpr std::int64_t AWAY = 10 * MINUTE;            // without a word from a player the place is free again
constexpr std::int64_t WAITS_FOR_GUEST = 3 * MINUTE;  // how long residents stay in a room without any player
constexpr std::int64_t TIME_TO_COME = 5'000;          // of an invited resident
constexpr std::int64_t INVITES_EVERY = 4 * MINUTE;

constexpr const char* WINS[] = {"BIG_WIN", "MEGA_WIN", "EPIC_WIN"};
constexpr const char* LEVEL_UP = "LEVEL_UP";
constexpr const char* WINE = "SEND_WINE";
constexpr const char* INVITATION = "INVITE_ROOM";
constexpr const char* FULL = "ROOM_FULL";

// Where somebody sits, and what of that player's news is still to be told.
struct Seat {
    std::int64_t account = 0, room = 0, joined = 0;
    std::int64_t seen = 0;         // the last update; a resident's play is counted up to here
    std::int64_t read = 0;         // the last news that the player has been told
    std::int64_t level = 0;        // the last one that the others have heard of
    std::int64_t reports = 0;      // reports of wins that are still to be counted
    std::int64_t freeWin = 0;      // of the free spins that are running
    std::int64_t wanted = 0;       // the room to which the player goes with the next update
    std::int64_t invited = 0;      // when a resident has last invited the player
    std::int64_t invitations = 0;  // how many invitations residents have sent
};

std::optional<Seat> FindSeat(Call& call, std::int64_t account) {
    auto row = call.world.database.Query(
        R"(SELECT room, joined, seen, read, level, reports, free_win, wanted, invited, invitations
           FROM room_member WHERE account = ?)",
        account);
    if (!row.Next()) return std::nullopt;
    return Seat{account,    row.Int(0), row.Int(1), row.Int(2), row.Int(3), row.Int(4),
                row.Int(5), row.Int(6), row.Int(7), row.Int(8), row.Int(9)};
}

void Save(Call& call, const Seat& seat) {
    call.world.database.Run(
        R"(INSERT OR REPLACE INTO room_member (account, room, joined, seen, read, level, reports, free_win,
           wanted, invited, invitations) VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?))",
        seat.account, seat.room, seat.joined, seat.seen, seat.read, seat.level, seat.reports, seat.freeWin,
        seat.wanted, seat.invited, seat.invitations);
}

void Leave(Call& call, std::int64_t account) {
    call.world.database.Run("DELETE FROM room_member WHERE account = ?", account);
}

std::vector<std::int64_t> MembersOf(Call& call, std::int64_t room) {
    return call.world.database.Numbers(
        "SELECT account FROM room_member WHERE room = ? ORDER BY joined, account", room);
}

bool WantNothingToDoWith(Call& call, std::int64_t one, std::int64_t other) {
    return IsBlocked(call, one, other) || IsBlocked(call, other, one);
}

bool HasFoe(Call& call, std::int64_t room, std::int64_t account) {
    return std::ranges::any_of(MembersOf(call, room), [&](std::int64_t member) {
        return WantNothingToDoWith(call, account, member);
    });
}

bool HasPlace(Call& call, std::int64_t room) {
    const auto count = std::ssize(MembersOf(call, room));
    return 0 < count && count < PLACES;
}

std::string NameOf(std::int64_t room) {
    return fmt::format("r{:04}", room);
}

constexpr std::int64_t EVERYBODY = 0;  // else in the room

void Tell(Call& call, std::int64_t room, std::int64_t account, std::int64_t date, const char* type,
          std::int64_t value, std::int64_t receiver = EVERYBODY) {
    call.world.database.Run(
        "INSERT INTO room_info (room, account, receiver, date, type, value) VALUES (?, ?, ?, ?, ?, ?)", room,
        account, receiver, date, type, value);
}

// ---- Residents

// Residents who are awake and in no room, in another order each minute; those who are at a machine come
// first.
std::vector<std::int64_t> FreeResidents(Call& call) {
    std::vector<std::int64_t> free;
    for (const Resident& resident : ResidentsOf(call.world)) {
        const bool isFree = IsAwake(resident, call.now) && !FindSeat(call, resident.account) &&
                            !WantNothingToDoWith(call, call.account.id, resident.account);
        if (isFree) free.push_back(resident.account);
    }
    // With a seed of its own, so that this order changes nobody's luck.
    engine::Random random(static_cast<std::int32_t>(call.now / MINUTE));
    for (std::size_t i = free.size(); i > 1; --i) {
        std::swap(free[i - 1], free[static_cast<std::size_t>(random.Range(0, static_cast<std::int32_t>(i)))]);
    }
    std::ranges::stable_partition(
        free, [&](std::int64_t account) { return IsPlaying(*FindResident(call.world, account), call.now); });
    return free;
}

void SitDown(Call& call, std::int64_t account, std::int64_t room) {
    Save(call, {.account = account, .room = room, .joined = call.now, .seen = call.now});
}

std::int64_t FoundRoom(Call& call, std::int64_t residents) {
    const std::int64_t room =
        call.world.database.Number("SELECT coalesce(max(room), 0) + 1 FROM room_member");
    for (const std::int64_t resident : FreeResidents(call)) {
        if (residents-- > 0) SitDown(call, resident, room);
    }
    return room;
}

// A resident gains experience as players do.
void Learn(Call& call, const Resident& resident, std::int64_t room, std::int64_t spins) {
    Account account = call.world.accounts.Find(resident.account).value();
    const std::int64_t before = account.level;
    account.exp += spins * rules::ExpOf(resident.bet);
    for (const Fields& row : call.world.data.Rows("player/PlayerLevelTable")) {
        if (row.Int("exp") <= account.exp) account.level = std::max(account.level, row.Int("level"));
    }
    call.world.accounts.Save(account);
    if (account.level > before) Tell(call, room, account.id, call.now, LEVEL_UP, account.level);
}

// Plays for the room's residents up to now; those who have fallen asleep leave.
void LetResidentsPlay(Call& call, std::int64_t room) {
    for (const std::int64_t member : MembersOf(call, room)) {
        const Resident* const resident = FindResident(call.world, member);
        if (!resident) continue;
        if (!IsAwake(*resident, call.now)) {
            Leave(call, member);
            continue;
        }
        Seat seat = FindSeat(call, member).value();
        const Played played = PlayBetween(call.world, *resident, seat.seen, call.now);
        for (const BigWin& win : played.bigWins) {
            Tell(call, room, member, win.time, WINS[win.level - 1], win.chips);
            // The largest wins bring wine for everybody.
            if (win.level == std::ssize(WINS)) Tell(call, room, member, win.time, WINE, 1);
        }
        if (played.spins > 0) Learn(call, *resident, room, played.spins);
        seat.seen = call.now;
        Save(call, seat);
    }
}

// Residents come whom players have invited, and others while there are too few.
void LetResidentsCome(Call& call, std::int64_t room) {
    const std::vector<std::int64_t> coming = call.world.database.Numbers(
        R"(SELECT receiver FROM room_info WHERE room = ? AND type = 'INVITE_ROOM' AND date <= ?
           AND receiver IN (SELECT account FROM resident) ORDER BY id)",
        room, call.now - TIME_TO_COME);
    for (const std::int64_t guest : coming) {
        call.world.database.Run("DELETE FROM room_info WHERE receiver = ?", guest);
        const bool isFree = IsAwake(*FindResident(call.world, guest), call.now) && !FindSeat(call, guest);
        if (isFree && HasPlace(call, room)) SitDown(call, guest, room);
    }
    const auto isResident = [&](std::int64_t member) { return FindResident(call.world, member) != nullptr; };
    std::int64_t missing = FEWEST_RESIDENTS - std::ranges::count_if(MembersOf(call, room), isResident);
    if (missing <= 0) return;
    for (const std::int64_t resident : FreeResidents(call)) {
        if (missing-- > 0 && HasPlace(call, room)) SitDown(call, resident, room);
    }
}

// Now and then a resident invites the player to another room. Some of these rooms are full, as if others had
// accepted first.
void LetResidentInvite(Call& call, Seat& seat) {
    constexpr std::int64_t SIZES[] = {3, PLACES, 2};
    if (call.now - std::max(seat.joined, seat.invited) < INVITES_EVERY) return;
    const std::int64_t room = FoundRoom(call, SIZES[seat.invitations % std::ssize(SIZES)]);
    const std::vector<std::int64_t> hosts = MembersOf(call, room);
    if (hosts.empty()) return;  // everybody sleeps or is elsewhere
    Tell(call, room, hosts.front(), call.now, INVITATION, 0, call.account.id);
    seat.invited = call.now;
    ++seat.invitations;
}

// ---- Players

// Another player's room that has a place, or a new one.
std::int64_t ChooseRoom(Call& call) {
    const std::vector<std::int64_t> rooms = call.world.database.Numbers(
        R"(SELECT DISTINCT room FROM room_member WHERE account NOT IN (SELECT account FROM resident)
           ORDER BY room)");
    for (const std::int64_t room : rooms) {
        if (!HasFoe(call, room, call.account.id) && HasPlace(call, room)) return room;
    }
    constexpr std::int64_t CHOICES = MOST_RESIDENTS - FEWEST_RESIDENTS + 1;
    return FoundRoom(call, FEWEST_RESIDENTS + (call.account.id + call.now / MINUTE) % CHOICES);
}

// Separates the player from whoever was blocked since they met, by either of the two. Residents leave the
// room; if others are left, the player does.
void PartFromFoes(Call& call, Seat& seat) {
    for (const std::int64_t member : MembersOf(call, seat.room)) {
        const bool goes = FindResident(call.world, member) && WantNothingToDoWith(call, seat.account, member);
        if (goes) Leave(call, member);
    }
    if (!HasFoe(call, seat.room, seat.account)) return;
    Leave(call, seat.account);
    seat.room = ChooseRoom(call);
    seat.joined = call.now;
}

void ClearUp(Call& call) {
    constexpr std::string_view PLAYERS = "account NOT IN (SELECT account FROM resident)";
    Database& database = call.world.database;
    database.Run(fmt::format("DELETE FROM room_member WHERE seen < ? AND {}", PLAYERS), call.now - AWAY);
    database.Run(fmt::format(R"(DELETE FROM room_member
                                WHERE joined < ? AND room NOT IN (SELECT room FROM room_member WHERE {}))",
                             PLAYERS),
                 call.now - WAITS_FOR_GUEST);
    database.Run("DELETE FROM room_info WHERE date < ?", call.now - AWAY);
}

// Deletes the invitations of players who have left the room since.
void TakeBackInvitations(Call& call) {
    call.world.database.Run(
        R"(DELETE FROM room_info WHERE type = 'INVITE_ROOM'
           AND NOT EXISTS (SELECT 1 FROM room_member AS host
                           WHERE host.account = room_info.account AND host.room = room_info.room))");
}

// Takes the player to the room whose invitation was accepted.
void Move(Call& call, Seat& seat) {
    const std::int64_t wanted = std::exchange(seat.wanted, 0);
    if (wanted == 0 || wanted == seat.room) return;
    if (!HasPlace(call, wanted) || HasFoe(call, wanted, seat.account))
        return Tell(call, wanted, call.account.id, call.now, FULL, 0, call.account.id);
    seat.room = wanted;
    seat.joined = call.now;
    Save(call, seat);
}

// ---- The player's own news: the client says when, the server knows what

// Each win is told once it was both counted and reported, whichever comes first. A counted one that was not
// reported yet is kept for NOBODY_YET.
constexpr std::int64_t NOBODY_YET = -1;

void CountWin(Call& call, Seat& seat, std::int64_t chips, std::int64_t bet) {
    const std::int32_t level = rules::WinLevel(chips, bet);
    if (level == 0) return;
    const bool isReported = seat.reports > 0;
    if (isReported) --seat.reports;
    Tell(call, seat.room, seat.account, call.now, WINS[level - 1], chips,
         isReported ? EVERYBODY : NOBODY_YET);
}

void ReportWin(Call& call, Seat& seat) {
    std::string type;
    std::int64_t chips = 0;
    {
        auto counted = call.world.database.Query(
            R"(DELETE FROM room_info
               WHERE id = (SELECT max(id) FROM room_info WHERE account = ? AND receiver = ?)
               RETURNING type, value)",
            seat.account, NOBODY_YET);
        if (counted.Next()) {
            type = counted.Text(0);
            chips = counted.Int(1);
        }
    }
    if (type.empty())
        ++seat.reports;
    else
        Tell(call, seat.room, seat.account, call.now, type.c_str(), chips);
}

// Free spins count as one win, when they are over. What a bonus game wins is no news.
void CountWins(Call& call, Seat& seat, const Play& play, const std::vector<PlayedSpin>& spins) {
    const auto endFreeSpins = [&] { CountWin(call, seat, std::exchange(seat.freeWin, 0), play.bet.price); };
    for (const PlayedSpin& spin : spins) {
        if (spin.isFree) {
            seat.freeWin += spin.win;
        } else {
            endFreeSpins();
            CountWin(call, seat, spin.win - spin.bonusWin.value_or(0), spin.bet.price);
        }
    }
    if (play.freeSpins == 0) endFreeSpins();
}

// Residents are invited by anybody, players only by friends.
bool CanInvite(Call& call, const Seat& seat, std::int64_t guest) {
    return !HasFoe(call, seat.room, guest) &&
           (FindResident(call.world, guest) || AreFriends(call, seat.account, guest));
}

void Invite(Call& call, const Seat& seat, const std::string& searchID) {
    const auto guest = call.world.accounts.FindBySearchID(searchID);
    if (!guest || !CanInvite(call, seat, guest->id)) return;
    call.world.database.Run(
        "DELETE FROM room_info WHERE account = ? AND receiver = ? AND type = 'INVITE_ROOM'", seat.account,
        guest->id);
    Tell(call, seat.room, seat.account, call.now, INVITATION, 0, guest->id);
}

// Wine for everybody in the room, with a pause between two rounds: the others want to hear other news, too.
void SendWine(Call& call, const Seat& seat) {
    constexpr std::int64_t PAUSE = 10'000;
    const bool isStillDrinking = call.world.database.Has(
        "SELECT 1 FROM room_info WHERE account = ? AND type = 'SEND_WINE' AND date > ? AND date <= ?",
        seat.account, call.now - PAUSE, call.now);
    if (!isStillDrinking) Tell(call, seat.room, seat.account, call.now, WINE, 1);
}

// ---- Operations

JsonValue TakeNews(Call& call) {
    auto seat = FindSeat(call, call.account.id);
    if (!seat) return Record();  // there is nobody who could hear it
    const std::string& type = call.param.Text("type");
    if (std::ranges::count(WINS, type) > 0) {
        ReportWin(call, *seat);
    } else if (type == LEVEL_UP) {
        if (call.account.level > std::exchange(seat->level, call.account.level)) {
            Tell(call, seat->room, seat->account, call.now, LEVEL_UP, call.account.level);
        }
    } else if (type == WINE) {
        SendWine(call, *seat);
    } else if (type == INVITATION) {
        Invite(call, *seat, call.param.Text("searchID"));
    } else {
        throw Refusal{ErrorCode::InvalidRequest};
    }
    Save(call, *seat);
    return Record();
}

// Friends who play elsewhere, and residents who are in no room.
JsonValue GetInvitablePlayers(Call& call) {
    ResidentsOf(call.world);
    const auto seat = FindSeat(call, call.account.id);
    std::vector<std::int64_t> invitable;
    for (const std::int64_t id : FriendIds(call, call.account.id)) {
        const auto other = FindResident(call.world, id) ? std::nullopt : FindSeat(call, id);
        if (other && seat && other->room != seat->room && CanInvite(call, *seat, id)) invitable.push_back(id);
    }
    std::vector<std::int64_t> residents = FreeResidents(call);
    std::ranges::stable_partition(residents,
                                  [&](std::int64_t id) { return IsFriend(call, call.account.id, id); });
    invitable.insert(invitable.end(), residents.begin(), residents.end());

    std::vector<JsonValue> users;
    for (const std::int64_t id : invitable) {
        const Account player = AsSeenByOthers(call.world, call.world.accounts.Find(id).value(), call.now);
        users.push_back(Record({{"name", player.name},
                                {"searchID", player.searchID},
                                {"facebookID", player.socialID},
                                {"vipPoint", player.purchasedVip},
                                {"freeVipPoint", player.freeVip}}));
    }
    return Record({{"users", List(std::move(users))}});
}

// Players can only go where somebody has invited them. Their own invitations are taken back, so that two who
// have invited each other meet. A repeated call changes nothing.
JsonValue AcceptInvitation(Call& call) {
    auto seat = FindSeat(call, call.account.id);
    if (!seat) throw Refusal{ErrorCode::InvalidRequest};
    const std::string& wanted = call.param.Text("roomID");
    if (wanted == NameOf(seat->wanted) || wanted == NameOf(seat->room)) return Record();
    TakeBackInvitations(call);
    {
        auto rows = call.world.database.Query(
            "SELECT room FROM room_info WHERE receiver = ? AND type = 'INVITE_ROOM'", seat->account);
        while (rows.Next() && NameOf(seat->wanted) != wanted) seat->wanted = rows.Int(0);
    }
    // The invitation has been taken back: the player stays, and need not be told.
    if (NameOf(seat->wanted) != wanted) throw Refusal{ErrorCode::InvalidRequest, Reaction::Entrust};
    call.world.database.Run("DELETE FROM room_info WHERE account = ? AND type = 'INVITE_ROOM'",
                            seat->account);
    Save(call, *seat);
    return Record();
}

// ---- The answer

JsonValue Users(Call& call, std::int64_t room) {
    std::vector<JsonValue> users;
    for (const Score& today : ScoresOf(call, DayAt(call.now), MembersOf(call, room))) {
        const bool isOwn = today.account == call.account.id;
        const Account player =
            isOwn ? call.account
                  : AsSeenByOthers(call.world, call.world.accounts.Find(today.account).value(), call.now);
        users.push_back(Record({{"name", player.name},
                                {"searchID", player.searchID},
                                {"facebookID", player.socialID},
                                {"favoriteCardID", FavoritesOf(call, player.id).card},
                                {"vipPoint", player.purchasedVip},
                                {"freeVipPoint", player.freeVip},
                                {"userLevel", player.level},
                                {"isFollowee", IsFriend(call, call.account.id, player.id)},
                                {"stageProgress", player.stage + 1},
                                {"todayPayout", today.won}}));
    }
    return List(std::move(users));
}

// The news since the last update, each under a key that never comes back.
JsonValue News(Call& call, Seat& seat) {
    struct Entry {
        std::int64_t id, room, account, date, value;
        std::string type;
    };
    std::vector<Entry> entries;
    {
        auto rows = call.world.database.Query(
            R"(SELECT id, room, account, date, value, type FROM room_info
               WHERE id > ? AND (receiver = ? OR receiver = 0 AND room = ? AND account <> ? AND date >= ?)
               ORDER BY date, id)",
            seat.read, seat.account, seat.room, seat.account, seat.joined);
        while (rows.Next()) {
            entries.push_back(
                {rows.Int(0), rows.Int(1), rows.Int(2), rows.Int(3), rows.Int(4), rows.Text(5)});
        }
    }
    JsonValue infos = Record();
    for (const Entry& entry : entries) {
        seat.read = std::max(seat.read, entry.id);
        if (entry.type == INVITATION && HasFoe(call, entry.room, seat.account)) continue;
        const Account player = call.world.accounts.Find(entry.account).value();
        const JsonValue info =
            Record({{"date", entry.date}, {"searchID", player.searchID}, {"type", entry.type}});
        if (entry.type == INVITATION) {
            info.entries()->Put("roomID", NameOf(entry.room));
            info.entries()->Put("name", player.name);
            info.entries()->Put("facebookID", player.socialID);
        } else {
            info.entries()->Put("value", entry.value);
        }
        infos.entries()->Put(JsonKey(fmt::format("{}-{}", entry.date, entry.id)), info);
    }
    return infos;
}

void PlayTogether(Call& call, Play& play, const std::vector<PlayedSpin>& spins, JsonValue& answer) {
    if (!play.stage.empty() || call.world.data.Parameter("ENABLE_SLOT_WITH_OTHERS") != 1) return;
    ResidentsOf(call.world);
    ClearUp(call);
    TakeBackInvitations(call);
    auto seat = FindSeat(call, call.account.id);
    if (seat) PartFromFoes(call, *seat);
    if (!seat) {
        seat = {.account = call.account.id,
                .room = ChooseRoom(call),
                .joined = call.now,
                .level = call.account.level};
    }
    seat->seen = call.now;
    CountWins(call, *seat, play, spins);
    Move(call, *seat);
    Save(call, *seat);
    LetResidentsPlay(call, seat->room);
    LetResidentsCome(call, seat->room);
    LetResidentInvite(call, *seat);
    answer.entries()->Put("slotWithOthers", Record({{"roomID", NameOf(seat->room)},
                                                    {"users", Users(call, seat->room)},
                                                    {"isJoined", true},
                                                    {"infos", News(call, *seat)}}));
    Save(call, *seat);
}

// Whoever leaves the machine leaves the room, and every play begins in a new one.
void LeaveRoom(Call& call, Play&, JsonValue&) {
    Leave(call, call.account.id);
    call.world.database.Run(
        "DELETE FROM room_info WHERE receiver IN (?, ?) AND (receiver > 0 OR account = ?)", call.account.id,
        NOBODY_YET, call.account.id);
}

}  // namespace

Topic RoomTopic() {
    using enum Operation::Is;
    return {
        {
            {122, "GET_INVITABLE_FRIENDS", GetInvitablePlayers, Transaction},
            {124, "SEND_ROOM_INFO", TakeNews, Transaction},
            {125, "ACCEPT_INVITE_ROOM", AcceptInvitation},
        },
        {R"(CREATE TABLE IF NOT EXISTS room_member (account INTEGER PRIMARY KEY REFERENCES account,
            room INTEGER, joined INTEGER, seen INTEGER, read INTEGER, level INTEGER, reports INTEGER,
            free_win INTEGER, wanted INTEGER, invited INTEGER, invitations INTEGER))",
         R"(CREATE TABLE IF NOT EXISTS room_info (id INTEGER PRIMARY KEY AUTOINCREMENT, room INTEGER,
            account INTEGER REFERENCES account, receiver INTEGER, date INTEGER, type TEXT, value INTEGER))"},
        {.start = LeaveRoom, .update = Apart<PlayTogether>, .end = LeaveRoom},
    };
}

}  // namespace server
