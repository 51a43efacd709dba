// The pieces that the player has found in the puzzle of an event. An empty event id means the event that
// runs.
#pragma once

#include <limits>

#include "core/Dictionary.h"
#include "core/WorkBase.h"
#include "data/puzzle/PuzzleProgressParam.h"
#include "engine/Callback.h"
#include "engine/Task.h"

namespace Kd521 {

class GetPieceStolenHistoryResponseParam;
class GetUserPuzzleResponseParam;
class SlotPuzzleDataParam;

class WorkStageEventPuzzleProgress : public WorkBase {
public:
    using StolenHistory = Callback<GetPieceStolenHistoryResponseParam, bool, std::int64_t>;

    // --- what the server tells ---
    // Asks the server anew. When it does not answer, the callback gets an empty record.
    void UpdatePuzzleProgress(const std::string& eventID, Callback<GetUserPuzzleResponseParam> callback);
    // The same, but only while there has been no answer yet.
    Task<void> UpdatePuzzleProgressAsync(std::string eventID = {});
    bool isInitPuzzle() const { return isInitPuzzle_; }  // there has been an answer

    // Keeps a new record with the same counts. An empty record changes nothing.
    void SetProgress(const std::string& puzzleID, const PuzzleProgressParam& progress);
    void SetProgress(const PuzzleProgressParam& progress);

    // --- each sheet; the records themselves, or new ones when there are none ---
    PuzzleProgressParam GetPuzzleProgressParam(const std::string& puzzleID) const;
    // The sheet's progress before the last change.
    PuzzleProgressParam GetPrePuzzleProgressParam(const std::string& puzzleID) const;

    // --- the sheet on which the player is; an empty row while that is unknown, and no record ---
    // When a piece has just been found, a sheet that it completes still counts.
    SlotPuzzleDataParam GetCurrentPuzzle(bool isObtainedPiece = false, const std::string& eventID = {}) const;
    PuzzleProgressParam GetCurrentProgress(bool isObtainedPiece = false,
                                           const std::string& eventID = {}) const;

    // --- who has stolen from the player ---
    // The callback also gets whether this is the first answer, and the time of the one before, in UTC ticks.
    void UpdateStolenHistory(StolenHistory onSuccess, Callback<> onError = {});
    bool IsFirstGetStolen() const { return lastUpdateStloenHistoryTics_ == NEVER; }

private:
    static constexpr std::int64_t NEVER = std::numeric_limits<std::int64_t>::min();
    using Progress = Dictionary<std::string, PuzzleProgressParam>;  // by sheet

    static std::string EventOr(const std::string& eventID);
    void SetProgressDatas(const std::string& eventID, const GetUserPuzzleResponseParam& answer);

    bool isInitPuzzle_ = false;
    std::int64_t lastUpdateStloenHistoryTics_ = NEVER;
    Progress progressDic_;
    Progress preProgressDic_;
};

}  // namespace Kd521
