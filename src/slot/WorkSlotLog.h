// A diary of the play: every spin, every exchange with the server, and every time when the two did not count
// the same chips. It leaves the device only inside reports.
#pragma once

#include "core/WorkBase.h"
#include "data/slot/SlotLogParam.h"
#include "data/slot/SlotPlayParam.h"
#include "net/ClientLogCode.h"
#include "net/ExceptionLogDetailParam.h"
#include "net/RequestCallback.h"

namespace Kd521 {

class SlotBattleAttackLogParam;
class SlotResults;

class WorkSlotLog : public WorkBase {
public:
    using Logs = JsonList<JsonConverter>;  // the oldest first

    void ClearAllLogs();
    void ClearTempSpinResultLog() { tempSpinResultLogList_ = {}; }

    // --- entries ---
    void AddSpinResultLog(const SlotResults& slotResults, std::int32_t leftFreeSpinCount);
    void AddPrePlayUpdateLog(std::int32_t spinCount);
    void AddPlayUpdateLog(const PlayUpdateResponse& response, std::int64_t beforeBossHP,
                          std::int64_t afterBossHP);
    // The client expected `preChip + differenceChip`.
    void AddNotMatchedChipLog(std::int64_t preChip, std::int64_t differenceChip, std::int64_t serverPostChip,
                              const PlayUpdateResponse& response);
    void AddRerollBossLog(const GameResponseParam& response) { AddBossLog("REROLL_BOSS", response); }
    void AddChangeAttackScaleLog(const GameResponseParam& response) {
        AddBossLog("UPDATE_SCALE_ATTACK", response);
    }
    void AddExtendFreeSpinLog(std::int32_t leftFreeSpinCount,
                              const ExtendFreeSpinWithGemResponseParam& response);

    // --- reports: what is sent is forgotten here. With nothing to send the callback runs at once ---
    void SendNotMatchedChipLog(std::function<void()> callback);
    void SendSpinResultLog(ClientLogCode::ID id, RequestResultCallback callback = {});
    void SendSpinResultLog(ClientLogCode::ID id, const JsonConverter& log,
                           RequestResultCallback callback = {});
    void SendExceptionLog(const ExceptionLogDetailParam& detail, RequestResultCallback callback = {});

    const Logs& spinLogList() const { return spinLogList_; }
    const Logs& notMatchedChipLogList() const { return notMatchedChipLogList_; }

private:
    static void Append(Logs& logs, const JsonConverter& entry);
    void AddBossLog(const char* requestCode, const GameResponseParam& response);
    static SlotBattleAttackLogParam GetBattleAttackLog();

    Logs spinLogList_;
    Logs tempSpinResultLogList_;  // since the chips were compared last
    Logs notMatchedChipLogList_;
};

}  // namespace Kd521
