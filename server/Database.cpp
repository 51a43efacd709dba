/*
 * Wraps one SQLite connection: opens and checks the file, adds missing columns to older tables and
 * keeps prepared statements for reuse. A query takes its statement out of statements_, binds the
 * values and hands it to a Rows object, which steps through the result and puts the statement back
 * when it is destroyed. Outside the destructors, Check turns SQLite's errors into exceptions. A
 * Rows or Transaction must not outlive its Database.
 */
#include "server/Database.h"

#include <fcntl.h>
#include <sqlite3.h>
#include <unistd.h>

#include "engine/Log.h"

namespace server {

struct DatabaseError : engine::Error {
    explicit DatabaseError(const std::string& text) : Error("DatabaseError", text) {}
};

Database::Database(const std::filesystem::path& file) : connection_(nullptr, sqlite3_close) {
    std::filesystem::create_directories(file.parent_path());
    // SQLite gives its side files the rights of the main one.
    const int created = open(file.c_str(), O_CREAT | O_RDWR | O_CLOEXEC, 0600);
    if (created < 0) throw DatabaseError("cannot write " + file.string());
    close(created);

    sqlite3* connection = nullptr;
    const int result = sqlite3_open(file.c_str(), &connection);
    // sqlite3_open usually hands out a connection even when it fails, so it is owned before the
    // result is checked. Check also needs it for the message.
    connection_.reset(connection);
    Check(result);
    Check(sqlite3_busy_timeout(connection, 5000));
    Run("PRAGMA journal_mode = WAL");
    // An answer leaves the server only after its transaction is on the disk.
    Run("PRAGMA synchronous = FULL");
    // SQLite keeps this setting per connection, not in the file, so it is made at each opening.
    Run("PRAGMA foreign_keys = ON");
    // A damaged file is refused at once: otherwise it would fail the same calls for ever.
    auto fault = Query("PRAGMA quick_check(1)");
    if (fault.Next() && fault.Text(0) != "ok") {
        throw DatabaseError(fmt::format("{} is damaged: {}", file.string(), fault.Text(0)));
    }
}

Database::Rows::~Rows() {
    sqlite3_reset(statement_);
    sqlite3_clear_bindings(statement_);
    // If the same query was asked meanwhile, its statement may already be back. The insert then
    // refuses this one, and the rejected node finalizes it.
    database_.statements_.insert(std::move(entry_));
}

bool Database::Rows::Next() {
    const int result = sqlite3_step(statement_);
    if (result == SQLITE_ROW) return true;
    // SQLITE_DONE is kept from Check, which takes whatever is not SQLITE_OK for a failure.
    if (result != SQLITE_DONE) database_.Check(result);
    return false;
}

std::int64_t Database::Rows::Int(int column) const {
    return sqlite3_column_int64(statement_, column);
}

std::string Database::Rows::Text(int column) const {
    // This call may convert the value to UTF-8, so it has to come before the byte count. NULL
    // gives an empty string.
    const auto* const text = reinterpret_cast<const char*>(sqlite3_column_text(statement_, column));
    return {text ? text : "", static_cast<std::size_t>(sqlite3_column_bytes(statement_, column))};
}

void Database::Declare(const std::string& sql) {
    constexpr std::string_view CREATE = "CREATE TABLE IF NOT EXISTS ";
    const std::string table = sql.starts_with(CREATE) ? sql.substr(CREATE.size()) : "";
    const std::string name = table.substr(0, table.find_first_of(" ("));
    // Must be asked before the table is created: afterwards it would exist either way.
    const bool isOld = Has("SELECT 1 FROM sqlite_schema WHERE type = 'table' AND name = ?", name);
    Run(sql);
    if (!isOld) return;

    Run("CREATE TEMP TABLE " + table);  // as it would be in a new file
    std::vector<std::string> missing;
    {
        // Finds columns that the temporary table has and the stored one lacks, written out for
        // ALTER TABLE: score INTEGER NOT NULL becomes "score" INTEGER NOT NULL DEFAULT (0). SQLite
        // adds a NOT NULL column only with a default other than NULL.
        auto columns = Query(
            R"(SELECT name, pk > 0 OR hidden > 0, printf('"%w" %s%s DEFAULT (%s)', name, type,
                   iif("notnull", ' NOT NULL', ''), coalesce(dflt_value, iif(type = 'TEXT', '''''', 0)))
               FROM pragma_table_xinfo(?1, 'temp')
               WHERE name NOT IN (SELECT name FROM pragma_table_xinfo(?1, 'main')))",
            name);
        while (columns.Next()) {
            if (columns.Int(1) != 0) {
                throw DatabaseError(
                    fmt::format("the table {} cannot get {} later: it is in the key or generated", name,
                                columns.Text(0)));
            }
            missing.push_back(columns.Text(2));
        }
    }
    Run("DROP TABLE temp." + name);
    for (const std::string& column : missing) Run("ALTER TABLE " + name + " ADD COLUMN " + column);
}

Database::Transaction::~Transaction() {
    // Fails only when SQLite has rolled back by itself, as it does when the disk is full.
    if (open_) sqlite3_exec(database_.connection_.get(), "ROLLBACK", nullptr, nullptr, nullptr);
}

void Database::Transaction::Commit() {
    database_.Run("COMMIT");
    // Comes after the COMMIT: if that throws, the destructor still tries to roll back.
    open_ = false;
}

Database::Statements::node_type Database::Prepare(std::string_view sql) {
    // With the statement taken out, a nested query of the same text gets one of its own and does
    // not disturb the rows still being read.
    if (auto known = statements_.extract(std::string(sql))) return known;
    sqlite3_stmt* statement = nullptr;
    Check(sqlite3_prepare_v3(connection_.get(), sql.data(), static_cast<int>(sql.size()),
                             SQLITE_PREPARE_PERSISTENT, &statement, nullptr));
    return statements_.extract(
        statements_.emplace(sql, Statements::mapped_type(statement, sqlite3_finalize)).first);
}

void Database::Bind(sqlite3_stmt* statement, int position, std::int64_t value) {
    Check(sqlite3_bind_int64(statement, position, value));
}

void Database::Bind(sqlite3_stmt* statement, int position, std::string_view value) {
    // SQLITE_TRANSIENT makes SQLite copy the text, so the caller's string need not live until the
    // step.
    Check(
        sqlite3_bind_text64(statement, position, value.data(), value.size(), SQLITE_TRANSIENT, SQLITE_UTF8));
}

void Database::Check(int result) const {
    if (result == SQLITE_OK) return;
    // sqlite3_errmsg tells of the latest call on the connection, so Check has to follow the failed
    // one directly.
    sqlite3* const connection = connection_.get();
    throw DatabaseError(
        fmt::format("{}: {}", sqlite3_db_filename(connection, "main"), sqlite3_errmsg(connection)));
}

}  // namespace server
