// What is announced to every player, and which announcements a player has read.
#include "core/DateText.h"
#include "core/MsgText.h"
#include "core/TimeUtil.h"
#include "server/Calendar.h"
#include "server/Days.h"
#include "server/topics/Settings.h"
#include "server/topics/UserRecord.h"

namespace server {
namespace {

// Rows of notice/noticeData are told while their term runs, or always without one, to whoever has cleared so
// many stages; never while the term of "unless" runs. What is told changes at `change` at the latest.
std::string NoticeOf(Call& call, const Fields& row, std::int64_t& change) {
    const std::string& term = row.Text("termID");
    // The stage check and the term come first, and a row that fails them returns before it can
    // move the change.
    if (call.account.stage < row.Int("stage") || !IsOpen(call.world.data, term, call.now)) return {};
    const std::string& unless = row.Text("unless");
    if (!unless.empty() && IsOpen(call.world.data, unless, call.now)) return {};
    std::string message = TextFor(call, "game", row.Text("message"));
    const auto round = FindRound(call.world.data, term, call.now);
    // An end of 0 marks a term without end: it sets no moment of change, and its message has no
    // last day to fill in.
    if (round && round->span.end != 0) {
        change = std::min(change, round->span.end);
        // The end itself no longer belongs to the term, so one unit is taken off before the day is
        // named. A term that ends at midnight is thus announced with the day before.
        const PjSystem::DateTime lastDay(PjSystem::TimeUtil::ToDateTime100Nano(round->span.end - 1));
        message = Kd521::MsgText::ReplaceName(message, Kd521::DayText(lastDay, LanguageOf(call)));
    }
    return fmt::format("{}\n{}", TextFor(call, "game", row.Text("title")), message);
}

JsonValue NoticeInfo(Call& call) {
    std::string message = call.world.notice;
    // NoticeOf only looks at the ends of running terms, so the next midnight serves as the upper
    // bound that catches new ones. At two and a half days this gives the start of day 3; exactly
    // at midnight it gives the following one.
    std::int64_t change = (call.now / DAY + 1) * DAY;  // when most terms begin
    for (const Fields& row : call.world.data.Rows("notice/noticeData")) {
        const std::string notice = NoticeOf(call, row, change);
        // A blank line goes only between two texts, so rows that are not told leave no gap.
        if (!message.empty() && !notice.empty()) message += "\n\n";
        message += notice;
    }
    return Record({{"enable", !message.empty()}, {"message", message}, {"end", change}});
}

JsonValue GetMaintenanceTime(Call& call) {
    const Term& term = call.world.maintenance;
    // Only the end is compared, so a maintenance that is still ahead is announced as well.
    if (term.end <= call.now) return Record();
    return Record({{"maintenance", Record({{"start", term.start}, {"end", term.end}})}});
}

JsonValue MarkAsRead(Call& call) {
    // The primary key holds account and info together, so marking the same notice twice leaves one
    // row and is no error.
    call.world.database.Run("INSERT OR IGNORE INTO opened_info (account, info) VALUES (?, ?)",
                            call.account.id, call.param.Int("updateInfoID"));
    return UserRecord(call);
}

// Hooked in as .user below. Whoever has read nothing gets an empty list.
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
