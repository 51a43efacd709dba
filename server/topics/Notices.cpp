// What is announced to every player, and which announcements a player has read.
#include "server/topics/UserRecord.h"

namespace server {
namespace {

JsonValue NoticeInfo(Call& call) {
    const std::string& notice = call.world.notice;
    return Record({{"enable", !notice.empty()}, {"message", notice}});
}

JsonValue GetMaintenanceTime(Call& call) {
    const Term& term = call.world.maintenance;
    if (term.end <= call.now) return Record();
    return Record({{"maintenance", Record({{"start", term.start}, {"end", term.end}})}});
}

JsonValue MarkAsRead(Call& call) {
    call.world.database.Run("INSERT OR IGNORE INTO opened_info (account, info) VALUES (?, ?)",
                            call.account.id, call.param.Int("updateInfoID"));
    return UserRecord(call);
}

void DescribeRead(Call& call, JsonValue& user) {
    std::vector<JsonValue> read;
    auto rows = call.world.database.Query("SELECT info FROM opened_info WHERE account = ?", call.account.id);
    while (rows.Next()) read.push_back(rows.Int(0));
    user.entries()->Put("openedUpdateInfoIDs", List(std::move(read)));
}

}  // namespace

Topic NoticeTopic() {
    using enum Operation::For;
    using enum Operation::Is;
    return {
        {
            {46, "MARK_AS_READ_UPDATE_INFO", MarkAsRead},
            {97, "NOTICE_INFO", NoticeInfo, Plain, Everybody},
            {98, "GET_MAINTENANCE_TIME", GetMaintenanceTime, Plain, Everybody},
        },
        {R"(CREATE TABLE IF NOT EXISTS opened_info (account INTEGER REFERENCES account, info INTEGER,
            PRIMARY KEY (account, info)) WITHOUT ROWID)"},
        {.user = DescribeRead},
    };
}

}  // namespace server
