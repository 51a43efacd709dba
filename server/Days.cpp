#include "server/Days.h"

namespace server {

bool IsFirstToday(Call& call, std::string_view mark) {
    const std::int64_t today = call.now / DAY;
    auto row = call.world.database.Query("SELECT last FROM day WHERE account = ? AND mark = ?",
                                         call.account.id, mark);
    if (row.Next() && !IsNewDay(row.Int(0), today)) return false;
    call.world.database.Run("INSERT OR REPLACE INTO day (account, mark, last) VALUES (?, ?, ?)",
                            call.account.id, mark, today);
    return true;
}

}  // namespace server
