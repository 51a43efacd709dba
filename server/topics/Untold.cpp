/*
 * Keeps records of what the player was given until a window has told of them, in rows that a later
 * login can bring back. Begin leaves a marker row at login, and KeepUntold stores records only
 * while that marker exists. Arriving in the lobby or starting a stage deletes all rows of the
 * account. Rows that survive until the next LOGIN become due, and TellAgain hands them out.
 */
#include "server/topics/Untold.h"

#include "core/JsonText.h"

namespace server {
namespace {

constexpr std::string_view ON_THE_WAY = "";  // the kind of a row for a player on the way into the lobby

// Only a new start of the game has to be told again: one that goes on over midnight still knows what it was
// told.
void Begin(Call& call, JsonValue&) {
    constexpr std::int32_t LOGIN = 2;
    Database& database = call.world.database;
    if (call.code == LOGIN) database.Run("UPDATE untold SET is_due = 1 WHERE account = ?", call.account.id);
    database.Run("INSERT INTO untold (account, kind, record, is_due) VALUES (?, ?, '', 0)", call.account.id,
                 ON_THE_WAY);
}

// Takes the marker of Begin away too, so KeepUntold stores nothing more until the next login.
void Forget(Call& call) {
    call.world.database.Run("DELETE FROM untold WHERE account = ?", call.account.id);
}

}  // namespace

// Without the marker the SELECT yields no row, and the call does nothing rather than fail.
void KeepUntold(Call& call, std::string_view kind, const JsonValue& record) {
    call.world.database.Run(
        R"(INSERT INTO untold (account, kind, record, is_due) SELECT ?1, ?2, ?3, 0
           WHERE EXISTS (SELECT 1 FROM untold WHERE account = ?1 AND kind = ?4))",
        call.account.id, kind, PjSystem::WriteJson(record), ON_THE_WAY);
}

// Needs no marker, since Forget has already removed it by the time a play ends.
void KeepUntoldAfterPlay(Call& call, std::string_view kind, const JsonValue& record) {
    call.world.database.Run("INSERT INTO untold (account, kind, record, is_due) VALUES (?, ?, ?, 0)",
                            call.account.id, kind, PjSystem::WriteJson(record));
}

std::vector<JsonValue> TellAgain(Call& call, std::string_view kind) {
    std::vector<JsonValue> records;
    {
        // The inner block closes the query before the same table is updated.
        auto rows = call.world.database.Query(
            "SELECT record FROM untold WHERE account = ? AND kind = ? AND is_due = 1 ORDER BY id",
            call.account.id, kind);
        while (rows.Next()) records.push_back(PjSystem::ReadJson(rows.Text(0)).value());
    }
    // Only the due flag is cleared. The rows stay, so if the game is closed again before Forget or
    // ForgetUntold, the next LOGIN makes them due once more.
    call.world.database.Run("UPDATE untold SET is_due = 0 WHERE account = ? AND kind = ?", call.account.id,
                            kind);
    return records;
}

// Leaves the marker and other kinds alone, so more can still be kept on the way in.
void ForgetUntold(Call& call, std::string_view kind) {
    call.world.database.Run("DELETE FROM untold WHERE account = ? AND kind = ?", call.account.id, kind);
}

Topic UntoldTopic() {
    return {
        {},
        {R"(CREATE TABLE IF NOT EXISTS untold (id INTEGER PRIMARY KEY, account INTEGER REFERENCES account,
            kind TEXT, record TEXT, is_due INTEGER))",
         "CREATE INDEX IF NOT EXISTS untold_account ON untold (account)"},
        {.login = Begin, .arrived = Forget, .start = [](Call& call, Play&, JsonValue&) { Forget(call); }},
    };
}

}  // namespace server
