// Friends inside the game and from the social network, and what is told of them.
//
// Whoever asks another player has that player on the own list at once. The other one sees the request, and
// says yes by asking back.
#include <algorithm>

#include "server/Calendar.h"
#include "server/Days.h"
#include "server/play/Residents.h"
#include "server/topics/Players.h"
#include "server/topics/UserRecord.h"

namespace server {
namespace {

// ---- The lists

void Befriend(Call& call, std::int64_t account, std::int64_t other, bool isSocial = false) {
    // A row holds one direction only: other stands on account's list, not the reverse. The smaller
    // social value wins when the pair is already there, so a friend from the network who is also
    // added in the game turns from 1 to 0 and stays 0 when the network names them again. That
    // keeps the row out of the DELETE in SetSocialFriends.
    call.world.database.Run(
        R"(INSERT INTO friend (account, other, social) VALUES (?, ?, ?)
           ON CONFLICT DO UPDATE SET social = min(social, excluded.social))",
        account, other, std::int64_t{isSocial});
    // Having other on the list counts as account's yes, so chips that other sent while waiting for
    // it can now be collected.
    DeliverFriendsChips(call, other, account);
}

// Residents say yes after some minutes.
void LetResidentsAnswer(Call& call) {
    ResidentsOf(call.world);
    // Both statements below must pick the same requests: those to residents whose time to think is
    // over.
    constexpr std::string_view DUE =
        " FROM friend_request JOIN resident ON resident.account = receiver WHERE due <= ?";
    Database& database = call.world.database;
    // The friendships are read from the requests, so this has to run before the DELETE. A row that
    // the resident already has for the sender stays as it is.
    database.Run(
        std::string("INSERT OR IGNORE INTO friend (account, other, social) SELECT receiver, sender, 0") +
            std::string(DUE),
        call.now);
    database.Run("DELETE FROM friend_request WHERE due <= ? AND receiver IN (SELECT account FROM resident)",
                 call.now);
}

std::vector<std::int64_t> FriendsOf(Call& call, std::int64_t account, bool isSocial) {
    // The rowid gives the order in which friends were first added, and an update in Befriend does
    // not change it. The table therefore can't become WITHOUT ROWID like the others.
    return call.world.database.Numbers(
        "SELECT other FROM friend WHERE account = ? AND social = ? ORDER BY rowid", account,
        std::int64_t{isSocial});
}

// Replaces the friends whom the social network has named before. They stay when it names nobody to a player
// who is in it: that is also what a client says whose network does not answer.
void SetSocialFriends(Call& call) {
    constexpr std::size_t MOST = 1'000;
    if (!call.param.Has("fbIDs") && !call.account.socialID.empty()) return;
    Database& database = call.world.database;
    // Only rows with social = 1 go. Friends made in the game are 0, even if the network names them
    // too.
    database.Run("DELETE FROM friend WHERE account = ? AND social = 1", call.account.id);
    std::size_t count = 0;
    for (const JsonValue& id : call.param.Items("fbIDs")) {
        if (id.kind() != JsonValue::Kind::Text) throw Refusal{ErrorCode::InvalidRequest};
        // Empty ids are skipped before they count, as an account outside the network has an empty
        // social id as well. Ids beyond the limit are ignored, not refused.
        if (id.text().empty() || ++count > MOST) continue;
        const std::int64_t me = call.account.id;
        const std::int64_t other = database.Number("SELECT id FROM account WHERE social_id = ?", id.text());
        // 0 means that no account has this id. A block in either direction is enough to leave the
        // other one out.
        if (other == 0 || other == me || IsBlocked(call, me, other) || IsBlocked(call, other, me)) continue;
        Befriend(call, me, other, true);
    }
}

JsonValue ListOf(Call& call, const std::vector<std::int64_t>& friends) {
    std::vector<JsonValue> users;
    for (const std::int64_t id : friends) {
        // Ids without an account are dropped, so the list can be shorter than what was passed in.
        if (const auto player = call.world.accounts.Find(id)) users.push_back(PublicRecord(call, *player));
    }
    return Record({{"users", List(std::move(users))}});
}

JsonValue GetFriends(Call& call) {
    LetResidentsAnswer(call);
    // The list from the network has to be stored before the two lists and the user record are
    // read, or the answer would show the former friends.
    SetSocialFriends(call);
    return Record({
        {"friends", ListOf(call, FriendsOf(call, call.account.id, false))},
        {"fbFriends", ListOf(call, FriendsOf(call, call.account.id, true))},
        {"user", UserRecord(call)},
    });
}

void DescribeFriends(Call& call, JsonValue& user) {
    // Counts both kinds of friends, and those who were asked but have not answered yet.
    user.entries()->Put("friendCount", CountFriends(call, call.account.id));
}

// ---- Requests

std::optional<Account> FindOther(Call& call) {
    const auto other = call.world.accounts.FindBySearchID(call.param.Text("searchID"));
    // An unknown search id and the player's own one look the same to the callers: nobody found.
    return other && other->id != call.account.id ? other : std::nullopt;
}

bool TakeRequest(Call& call, std::int64_t sender, std::int64_t receiver) {
    // Looks and deletes in one statement, so a request can be taken only once; a second try
    // returns false.
    return call.world.database.Has(
        "DELETE FROM friend_request WHERE sender = ? AND receiver = ? RETURNING sender", sender, receiver);
}

bool HasAsked(Call& call, std::int64_t sender, std::int64_t receiver) {
    // Ignores the due time: a request that a resident is still thinking about counts as asked.
    return call.world.database.Has("SELECT 1 FROM friend_request WHERE sender = ? AND receiver = ?", sender,
                                   receiver);
}

// Serves both asking and accepting. If the other one has asked before, that request is used up and
// the friendship stands on both sides; otherwise a new request is left for the other one.
JsonValue SendRequest(Call& call) {
    constexpr std::int64_t TIME_TO_THINK = 3 * MINUTE;  // of a resident, and more for some
    const auto other = FindOther(call);
    const std::int64_t me = call.account.id;
    if (!other || IsBlocked(call, me, other->id) || IsBlocked(call, other->id, me)) return Refused("");
    // A friend from the social network can ask in the game, too: that request is still to be answered.
    if (IsFriend(call, me, other->id) && !HasAsked(call, other->id, me)) return Refused("ALREADY_FRIEND");
    // Only friends made in the game count towards the limit, not those from the network. It holds
    // for accepting as well, since that also adds a row to the own list.
    if (std::ssize(FriendsOf(call, me, false)) >= call.world.data.Parameter("INGAME_FRIEND_COUNT_MAX")) {
        return Refused("FRIEND_MAX");
    }
    Befriend(call, me, other->id);
    if (!TakeRequest(call, other->id, me)) {
        const Resident* const resident = FindResident(call.world, other->id);
        // A resident with seed 7 answers after 3 + 7 % 5 = 5 minutes. For a player the request is
        // due now, so GetRequests shows it at once.
        const std::int64_t due = resident ? call.now + TIME_TO_THINK + resident->seed % 5 * MINUTE : call.now;
        call.world.database.Run(
            "INSERT OR REPLACE INTO friend_request (sender, receiver, due) VALUES (?, ?, ?)", me, other->id,
            due);
    }
    JsonValue answer = Agreed();
    answer.entries()->Put("userData", PublicRecord(call, *other));
    return answer;
}

JsonValue GetRequests(Call& call) {
    // Oldest first, and only requests that are due.
    const std::vector<std::int64_t> senders = call.world.database.Numbers(
        "SELECT sender FROM friend_request WHERE receiver = ? AND due <= ? ORDER BY due", call.account.id,
        call.now);
    std::vector<JsonValue> users;
    for (const std::int64_t id : senders) {
        const auto player = call.world.accounts.Find(id);
        if (!player) continue;
        users.push_back(Record({{"name", player->name},
                                {"vipPoint", player->purchasedVip},
                                {"searchID", player->searchID},
                                {"facebookID", player->socialID}}));
    }
    return Record({{"requestedUserList", List(std::move(users))}});
}

JsonValue RejectRequest(Call& call) {
    const auto other = FindOther(call);
    if (!other) return Refused("ALREADY_REJECTED");
    // A request that has been taken back meanwhile is gone as well.
    if (TakeRequest(call, other->id, call.account.id)) Part(call, call.account.id, other->id);
    return Agreed();
}

JsonValue DeleteFriend(Call& call) {
    const auto other = FindOther(call);
    // Looks at the own list only, which also holds players who were merely asked. Deleting one of
    // those takes the request back.
    if (!other || !IsFriend(call, call.account.id, other->id)) return Refused("ALREADY_DELETED");
    Part(call, call.account.id, other->id);
    return Agreed();
}

// Each day one of the residents asks to be the player's friend. It is drawn apart from the luck of the game.
void LetResidentAsk(Call& call, JsonValue&) {
    const std::vector<Resident>& residents = ResidentsOf(call.world);
    // The seed depends only on account and day, so the same player draws the same residents
    // however often this runs on one day.
    engine::Random random(static_cast<std::int32_t>(call.account.id * 1'000 + call.now / DAY));
    // Draws may repeat, so this can end without a request although some resident is still free.
    // With no residents the loop never draws from an empty range.
    for (std::size_t tries = 0; tries < residents.size(); ++tries) {
        const std::int64_t id =
            residents[static_cast<std::size_t>(random.Range(0, std::ssize(residents)))].account;
        // Either direction rules a resident out: one who has asked before already has the player
        // on the list, even if the player never answered.
        if (IsFriend(call, call.account.id, id) || IsFriend(call, id, call.account.id)) continue;
        if (IsBlocked(call, call.account.id, id)) continue;
        // Same two steps as in SendRequest with the roles swapped: the asker gets the friend at
        // once, the player gets a request that is due now.
        Befriend(call, id, call.account.id);
        call.world.database.Run(
            "INSERT OR REPLACE INTO friend_request (sender, receiver, due) VALUES (?, ?, ?)", id,
            call.account.id, call.now);
        return;
    }
}

// ---- Invitations

JsonValue NoticeInvitation(Call& call) {
    constexpr std::size_t MOST = 1'000;
    const auto& tokens = call.param.Items("tokens");
    // Tokens beyond the limit are ignored. Inviting somebody again replaces the time, so the
    // interval starts anew.
    for (std::size_t i = 0; i < std::min(tokens.size(), MOST); ++i) {
        if (tokens[i].kind() != JsonValue::Kind::Text) throw Refusal{ErrorCode::InvalidRequest};
        call.world.database.Run("INSERT OR REPLACE INTO invited (account, token, time) VALUES (?, ?, ?)",
                                call.account.id, tokens[i].text(), call.now);
    }
    return Record();
}

// Who has been invited lately.
JsonValue GetExcludedTokens(Call& call) {
    // The interval is in hours. With a value of 24, a token used exactly 24 hours ago is no longer
    // excluded, as the query asks for later times only.
    const std::int64_t since = call.now - call.world.data.Parameter("INVITE_INTERVAL") * HOUR;
    std::vector<JsonValue> tokens;
    auto rows = call.world.database.Query(
        "SELECT token FROM invited WHERE account = ? AND time > ? ORDER BY time", call.account.id, since);
    while (rows.Next()) tokens.emplace_back(rows.Text(0));
    return Record({{"tokens", List(std::move(tokens))}});
}

// ---- What others achieve in the next minutes

constexpr std::int64_t LOOK_AHEAD = 3 * MINUTE;
constexpr std::int32_t EPIC_WIN = 3;  // the level of such a win

// The meaning of value depends on type: chips for "EPIC_WIN", the number of the sheet for
// "PUZZLE_COMPLETE". The notices are filled by position, so the order of the fields matters.
struct Notice {
    std::int64_t time, account, value;
    const char* type;
};

void FindEpicWins(Call& call, const Resident& resident, std::vector<Notice>& notices) {
    for (const BigWin& win : PlayBetween(call.world, resident, call.now, call.now + LOOK_AHEAD).bigWins) {
        if (win.level >= EPIC_WIN) notices.push_back({win.time, resident.account, win.chips, "EPIC_WIN"});
    }
}

// A resident who is awake has a puzzle complete about once in ten hours.
void FindPuzzles(Call& call, const Resident& resident, std::vector<Notice>& notices) {
    // 600 minutes are the ten hours.
    constexpr std::int32_t SHEETS = 3, ONE_IN = 600;
    // Starts with the next full minute and stops before the end of the span. At 10:20 past the
    // hour it tries minutes 11, 12 and 13; at exactly 10:00 only 11 and 12.
    for (std::int64_t minute = call.now / MINUTE + 1; minute * MINUTE < call.now + LOOK_AHEAD; ++minute) {
        if (!IsAwake(resident, minute * MINUTE)) continue;
        // Seeded by minute and resident, so calls whose spans overlap, from whichever player, find
        // the same puzzles without anything being stored.
        engine::Random random(static_cast<std::int32_t>(minute * 64 + resident.seed + 1'000'003));
        if (random.Range(0, ONE_IN) != 0) continue;
        notices.push_back(
            {minute * MINUTE, resident.account, random.Range(1, SHEETS + 1), "PUZZLE_COMPLETE"});
    }
}

JsonValue GetPopUps(Call& call) {
    constexpr std::size_t MOST = 5;
    const auto event = CurrentStageEvent(call.world.data, call.now);
    // Puzzles are reported only while the round of a stage event runs; its end no longer belongs
    // to it.
    const bool isEventOn = event && call.now < event->round.span.end;
    std::vector<Notice> notices;
    for (const Resident& resident : ResidentsOf(call.world)) {
        if (IsBlocked(call, call.account.id, resident.account)) continue;
        FindEpicWins(call, resident, notices);
        if (isEventOn) FindPuzzles(call, resident, notices);
    }
    // Sorting comes before the cut, so the earliest notices remain. Those of the same time keep
    // the order in which they were found.
    std::ranges::stable_sort(notices, {}, &Notice::time);
    if (notices.size() > MOST) notices.resize(MOST);
    std::vector<JsonValue> list;
    for (const Notice& notice : notices) {
        // Each resident must have an account: value() throws if there is none, and the whole
        // answer fails.
        const Account player = call.world.accounts.Find(notice.account).value();
        list.push_back(Record({{"facebookID", player.socialID},
                               {"name", player.name},
                               {"type", notice.type},
                               {"time", notice.time},
                               {"value", notice.value}}));
    }
    return Record({{"popUpList", List(std::move(list))}});
}

}  // namespace

bool IsFriend(Call& call, std::int64_t account, std::int64_t other) {
    // One direction, of either kind, and true as soon as account has asked. Use AreFriends where
    // the other one's consent matters.
    return call.world.database.Has("SELECT 1 FROM friend WHERE account = ? AND other = ?", account, other);
}

// A friend who was asked counts only after answering. When A asks B, A has B on the list but the
// request waits and B lacks A, so this is false; once B asks back, the request is gone and it is
// true. A friend from the network without an open request counts even if B's list lacks A.
bool AreFriends(Call& call, std::int64_t account, std::int64_t other) {
    return IsFriend(call, account, other) &&
           (!HasAsked(call, account, other) || IsFriend(call, other, account));
}

std::vector<std::int64_t> FriendIds(Call& call, std::int64_t account) {
    // Includes those who have not answered yet, so senders of chips still check AreFriends for
    // each.
    return call.world.database.Numbers("SELECT DISTINCT other FROM friend WHERE account = ?", account);
}

std::int64_t CountFriends(Call& call, std::int64_t account) {
    return call.world.database.Number("SELECT count(*) FROM friend WHERE account = ?", account);
}

// Clears both lists and the requests in both directions, whoever calls it. A request left behind
// would still turn up in GetRequests. Where there is nothing to delete, nothing happens.
void Part(Call& call, std::int64_t account, std::int64_t other) {
    Database& database = call.world.database;
    for (const auto& [one, two] : {std::pair(account, other), {other, account}}) {
        database.Run("DELETE FROM friend WHERE account = ? AND other = ?", one, two);
        database.Run("DELETE FROM friend_request WHERE sender = ? AND receiver = ?", one, two);
    }
}

JsonValue Agreed() {
    return Record({{"isSuccess", true}, {"result", ""}});
}
// An ordinary answer that carries a reason, unlike the Refusal that is thrown for malformed
// parameters.
JsonValue Refused(const char* reason) {
    return Record({{"isSuccess", false}, {"result", reason}});
}

Topic FriendTopic() {
    using enum Operation::Is;
    // Sending and accepting share one handler because asking back is the yes. The primary keys
    // carry rules of the code above: one row for each direction of a friendship, one open request
    // for each sender and receiver, one time for each invited token. The upsert in Befriend and
    // the REPLACE statements rely on them.
    return {
        {
            {5, "NOTICE_INVITE", NoticeInvitation, Transaction},
            {6, "GET_FRIENDS", GetFriends},
            {7, "GET_EXCLUDE_TOKEN", GetExcludedTokens},
            {100, "GET_INGAME_POP_UP_INFO", GetPopUps},
            {106, "SEND_FRIEND_REQUEST", SendRequest, Transaction},
            {107, "GET_FRIEND_REQUESTS", GetRequests, Transaction},
            {108, "ACCEPT_FRIEND_REQUEST", SendRequest, Transaction},
            {109, "REJECT_FRIEND_REQUEST", RejectRequest, Transaction},
            {110, "DELETE_FRIEND", DeleteFriend, Transaction},
        },
        {R"(CREATE TABLE IF NOT EXISTS friend (account INTEGER REFERENCES account,
            other INTEGER REFERENCES account, social INTEGER, PRIMARY KEY (account, other)))",
         R"(CREATE TABLE IF NOT EXISTS friend_request (sender INTEGER REFERENCES account,
            receiver INTEGER REFERENCES account, due INTEGER, PRIMARY KEY (sender, receiver)))",
         R"(CREATE TABLE IF NOT EXISTS invited (account INTEGER REFERENCES account, token TEXT,
            time INTEGER, PRIMARY KEY (account, token)) WITHOUT ROWID)"},
        {.user = DescribeFriends, .newDay = LetResidentAsk},
    };
}

}  // namespace server
