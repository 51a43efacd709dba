// What clients report about themselves. The newest reports are kept, for developers and tests to read.
#include "core/JsonText.h"
#include "server/Operation.h"

namespace server {
namespace {

// Writes the parameters of each report as JSON into one row of client_log, whose code column tells
// the six operations apart, and then trims the table in the same call.
constexpr std::int64_t KEPT = 1000, KEPT_OF_EACH = 200;  // all who have no account yet count as one
// In bytes of the written JSON, so 65536 still fits.
constexpr std::size_t LONGEST = 64 * 1024;

JsonValue Keep(Call& call) {
    Database& database = call.world.database;
    std::string record = PjSystem::WriteJson(call.param.record());
    // A report of 70000 bytes leaves only {"tooLong": 70000}, so that it still shows that it came.
    if (record.size() > LONGEST) record = PjSystem::WriteJson(Record({{"tooLong", std::ssize(record)}}));
    database.Run("INSERT INTO client_log (code, account, time, record) VALUES (?, ?, ?, ?)", call.code,
                 call.account.id, call.now, record);
    // Goes by id, not by number of rows: if the newest is 1500, all up to 500 go.
    database.Run("DELETE FROM client_log WHERE id <= (SELECT max(id) FROM client_log) - ?", KEPT);
    // OFFSET 200 finds the account's 201st newest row. With 200 or fewer it finds none, the
    // comparison is with NULL, and nothing is deleted.
    database.Run(
        R"(DELETE FROM client_log WHERE account = ?1
           AND id <= (SELECT id FROM client_log WHERE account = ?1 ORDER BY id DESC LIMIT 1 OFFSET ?2))",
        call.account.id, KEPT_OF_EACH);
    return Record();
}

}  // namespace

Topic ClientLogTopic() {
    using enum Operation::For;
    using enum Operation::Is;
    return {
        {
            {20, "LOG_OUTPUT", Keep, Plain, Everybody},
            {64, "SEND_CLIENT_LOG", Keep, Transaction, Everybody},
            {69, "SEND_1000_ERROR_LOG", Keep, Transaction, Everybody},
            {79, "SEND_CLIENT_EXCEPTION_LOG", Keep, Transaction, Everybody},
            {84, "SEND_CLIENT_SLOT_LOG", Keep, Transaction, Everybody},
            {105, "SEND_PRIVACY_POLICY_LOG", Keep, Transaction, Everybody},
        },
        {R"(CREATE TABLE IF NOT EXISTS client_log (id INTEGER PRIMARY KEY AUTOINCREMENT, code INTEGER,
            account INTEGER, time INTEGER, record TEXT))"},
    };
}

}  // namespace server
