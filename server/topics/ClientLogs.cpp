// What clients report about themselves. The newest reports are kept, for developers and tests to read.
#include "core/JsonText.h"
#include "server/Operation.h"

namespace server {
namespace {

constexpr std::int64_t KEPT = 1000;

JsonValue Keep(Call& call) {
    Database& database = call.world.database;
    database.Run("INSERT INTO client_log (code, account, time, record) VALUES (?, ?, ?, ?)", call.code,
                 call.account.id, call.now, PjSystem::WriteJson(call.param.record()));
    database.Run("DELETE FROM client_log WHERE id <= (SELECT max(id) FROM client_log) - ?", KEPT);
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
        {"CREATE TABLE IF NOT EXISTS client_log (id INTEGER PRIMARY KEY AUTOINCREMENT, code INTEGER, account "
         "INTEGER,"
         " time INTEGER, record TEXT)"},
    };
}

}  // namespace server
