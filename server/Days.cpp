/*
 * Stores the last day seen for a player and mark, and answers true when a new one has come;
 * without a row, last is 0.
 */
#include "server/Days.h"

namespace server {

bool IsFirstToday(Call& call, std::string_view mark) {
    const std::int64_t today = call.now / DAY;
    const std::int64_t last = call.world.database.Number(
        "SELECT last FROM day WHERE account = ? AND mark = ?", call.account.id, mark);
    if (!IsNewDay(last, today)) return false;
    call.world.database.Run("INSERT OR REPLACE INTO day (account, mark, last) VALUES (?, ?, ?)",
                            call.account.id, mark, today);
    return true;
}

}  // namespace server
