/*
 * Translates the kinds of theft between text and id, and makes up answers for trying out the
 * revenge list and the theft log without a server.
 */
#include "data/puzzle/PuzzleResponseParams.h"

#include "core/Luck.h"
#include "core/TimeUtil.h"
#include "data/puzzle/DummyUserName.h"

namespace Kd521 {

PieceStolenHistoryType::ID PieceStolenHistoryType::StrToID(std::string_view text) {
    // The position in the table is the id, so the table and the enum must keep the same order:
    // "BROKE_GOLD_TRAP" is at 3. The maximum with 0 turns a failed search into NULL.
    return static_cast<ID>(
        std::max(PositionOf(text, STR_TABLE, [](std::string_view entry) { return entry; }), 0));
}

PieceStolenHistoryType::ID PieceStolenHistoryType::GetRandomID() {
    // Four entries give a draw of 0 to 2, shifted to 1 to 3.
    return static_cast<ID>(1 + DrawBelow(std::ssize(STR_TABLE) - 1));
}

GetRevengeUserListResponseParam GetRevengeUserListResponseParam::CreateDummyParam() {
    JsonList<PuzzleBattleTargetUserParam> targets;
    for (const char* const searchID : {"dummy1", "dummy2", "dummy3", "dummy4"})
        targets.Add(PuzzleBattleTargetUserParam::CreateDummyParam("", "", true, "", searchID));
    GetRevengeUserListResponseParam answer;
    answer.set_userList(targets);
    return answer;
}

GetPieceStolenHistoryResponseParam GetPieceStolenHistoryResponseParam::GetDebugResponseParam() {
    constexpr int ENTRIES = 15;
    JsonList<PieceStolenHistoryParam> log;
    for (int i = 0; i < ENTRIES; ++i) {
        PieceStolenHistoryParam entry;
        entry.set_name(DummyUserName::GetDummyUserName(DummyUserName::NameType::FULL_NAME));
        // Each entry is an hour older than the one before, so the newest comes first and the last
        // is 14 hours back.
        entry.set_time(TimeUtil::unixTime() - i * TimeUtil::MSEC_HOUR);
        entry.set_message(PieceStolenHistoryType::GetRandomStr());
        log.Add(entry);
    }
    GetPieceStolenHistoryResponseParam answer;
    answer.set_log(log);
    return answer;
}

}  // namespace Kd521
