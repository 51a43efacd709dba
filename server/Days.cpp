#include "server/Days.h"

namespace server {

bool IsFirstToday(Call& call, std::string_view mark) {
    return call.world.database
        .Query(
            "INSERT INTO day (account, mark, last) VALUES (?, ?, ?)"
            " ON CONFLICT DO UPDATE SET last = excluded.last WHERE last <> excluded.last RETURNING last",
            call.account.id, mark, call.now / DAY)
        .Next();
}

}  // namespace server
