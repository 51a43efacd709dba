/*
 * Turns the server's single record, which names the current sheet and its counts, into one
 * progress record for each sheet of the event, and works out from these where the player is. Two
 * dictionaries run side by side, the latest state and the one before the last change, so that the
 * two can be compared. While they are still empty, the current sheet is unknown. The time of the
 * last theft history is kept apart from all this.
 */
#include "data/puzzle/WorkStageEventPuzzleProgress.h"

#include "core/Collections.h"
#include "core/TimeUtil.h"
#include "data/Work.h"
#include "data/event/WorkStageEvent.h"
#include "data/lobby/WorkSceneLobby.h"
#include "data/puzzle/PuzzleResponseParams.h"
#include "data/puzzle/SlotPuzzleDataManager.h"
#include "net/GameConnectionManager.h"
#include "net/GameResponseParam.h"

namespace Kd521 {

// The running event's; right after its end, the player can still be on its map.
std::string WorkStageEventPuzzleProgress::EventOr(const std::string& eventID) {
    if (!eventID.empty()) return eventID;
    const std::string running = Work::stageEvent()->GetValidParam().eventID();
    return running.empty() && Work::lobby()->isEventMap() ? Work::lobby()->lobbyMapID() : running;
}

// ---- What the server tells

void WorkStageEventPuzzleProgress::UpdatePuzzleProgress(const std::string& eventID,
                                                        Callback<GetUserPuzzleResponseParam> callback) {
    // The event is settled when the request is made, so an answer that comes after the event's end
    // is still stored under the right sheets.
    const auto onAnswer = [self = Ref(this), event = EventOr(eventID),
                           callback](const GameResponseParam& answer) {
        const auto puzzle = answer.result<GetUserPuzzleResponseParam>();
        // Without a record isInitPuzzle_ stays as it was, so after a failed first request
        // UpdatePuzzleProgressAsync asks again.
        if (!puzzle) return callback({});
        self->isInitPuzzle_ = true;
        self->SetProgressDatas(event, puzzle);
        callback(puzzle);
    };
    GameConnectionManager::GetUserPuzzle(onAnswer);
}

Task<void> WorkStageEventPuzzleProgress::UpdatePuzzleProgressAsync(std::string eventID) {
    if (isInitPuzzle_) co_return;
    // The flag is shared because the callback and the waiting coroutine both need it. It is set by
    // an empty answer too, so the end of the wait does not prove that progress was loaded.
    const auto isAnswered = std::make_shared<bool>(false);
    UpdatePuzzleProgress(eventID, [isAnswered](const GetUserPuzzleResponseParam&) { *isAnswered = true; });
    co_await Until([isAnswered] { return *isAnswered; });
}

void WorkStageEventPuzzleProgress::SetProgressDatas(const std::string& eventID,
                                                    const GetUserPuzzleResponseParam& answer) {
    const auto puzzle =
        IsNullOrEmpty(answer) ? GetUserPuzzleResponseParam::CreateEmptyPuzzleProgress() : answer;
    const auto create = [&](const SlotPuzzleDataParam& sheet) {
        // The server tells only of the current sheet; the others follow from their place. If it
        // names sheet 2, sheet 1 is filled in as completed, sheet 2 gets the counts, and sheet 3
        // starts empty.
        if (sheet.sheet() < puzzle.sheet())
            return PuzzleProgressParam::CreateCompletedPuzzleProgress(sheet, 0);
        if (sheet.sheet() > puzzle.sheet())
            return PuzzleProgressParam::CreateEmptyPuzzleProgress(sheet.puzzleID());
        return PuzzleProgressParam::CreatePuzzleProgress(sheet.puzzleID(), puzzle.seedNum(), puzzle.num(),
                                                         puzzle.bronzeTrapCount(), puzzle.goldTrapCount());
    };
    for (const SlotPuzzleDataParam& sheet :
         SlotPuzzleDataManager::GetPuzzleDataParamListFromEventID(eventID)) {
        progressDic_.insert_or_assign(sheet.puzzleID(), create(sheet));
        // Both dictionaries get the same state, so a load does not look like a change.
        preProgressDic_.insert_or_assign(sheet.puzzleID(), create(sheet));
    }
}

void WorkStageEventPuzzleProgress::SetProgress(const std::string& puzzleID,
                                               const PuzzleProgressParam& progress) {
    if (IsNullOrEmpty(progress)) return;
    // This must come before the new record is stored, or the old state would be lost. Setting the
    // same progress twice makes both states equal.
    preProgressDic_.insert_or_assign(puzzleID, GetPuzzleProgressParam(puzzleID));
    progressDic_.insert_or_assign(puzzleID, PuzzleProgressParam::CreatePuzzleProgress(
                                                puzzleID, progress.seed(), progress.num(),
                                                progress.bronzeTrapCount(), progress.goldTrapCount()));
}
void WorkStageEventPuzzleProgress::SetProgress(const PuzzleProgressParam& progress) {
    if (!IsNullOrEmpty(progress)) SetProgress(progress.puzzleID(), progress);
}

// ---- Questions

PuzzleProgressParam WorkStageEventPuzzleProgress::GetPuzzleProgressParam(const std::string& puzzleID) const {
    return GetValueOrDefault(progressDic_, puzzleID);
}
PuzzleProgressParam WorkStageEventPuzzleProgress::GetPrePuzzleProgressParam(
    const std::string& puzzleID) const {
    return GetValueOrDefault(preProgressDic_, puzzleID);
}

SlotPuzzleDataParam WorkStageEventPuzzleProgress::GetCurrentPuzzle(bool isObtainedPiece,
                                                                   const std::string& eventID) const {
    auto sheets = SlotPuzzleDataManager::GetPuzzleDataParamListFromEventID(EventOr(eventID));
    if (sheets.empty() || progressDic_.empty()) return {};
    // The checks below compare neighbours, so the sheets must be in playing order, which the table
    // does not promise.
    std::ranges::stable_sort(sheets, {}, [](const SlotPuzzleDataParam& sheet) { return sheet.sheet(); });

    const auto progress = [&](std::size_t i) { return GetPuzzleProgressParam(sheets[i].puzzleID()); };
    const std::size_t last = sheets.size() - 1;
    if (progress(0).num() == 0) return sheets.front();
    if (progress(last).IsComplete()) return sheets.back();
    // With sheet 1 complete and sheet 2 still without pieces, the player has just finished sheet
    // 1: a call for a found piece gets sheet 1, any other goes on to the loop below and gets sheet
    // 2.
    for (std::size_t i = 0; isObtainedPiece && i < last; ++i) {
        if (progress(i).IsComplete() && progress(i + 1).num() == 0) return sheets[i];
    }
    for (std::size_t i = 0; i < last; ++i) {
        if (!progress(i).IsComplete()) return sheets[i];
    }
    return sheets.back();
}
PuzzleProgressParam WorkStageEventPuzzleProgress::GetCurrentProgress(bool isObtainedPiece,
                                                                     const std::string& eventID) const {
    // A plain search, unlike GetPuzzleProgressParam, so that an unknown sheet gives a null record
    // and not a new one.
    const auto found = progressDic_.find(GetCurrentPuzzle(isObtainedPiece, eventID).puzzleID());
    return found == progressDic_.end() ? PuzzleProgressParam(nullptr) : found->second;
}

void WorkStageEventPuzzleProgress::UpdateStolenHistory(StolenHistory onSuccess, Callback<> onError) {
    const auto onAnswer = [self = Ref(this), onSuccess](const ResultRecord& answer, bool isFirst,
                                                        std::int64_t last) {
        onSuccess(answer, isFirst, last);
        // The time moves on only after the callback, so IsFirstGetStolen still holds during the
        // first one. An error leaves it unchanged, and the next request covers the same span.
        self->lastUpdateStloenHistoryTics_ = TimeUtil::utcTicks();
    };
    GameConnectionManager::GetPieceStplenHistory(onAnswer, IsFirstGetStolen(), lastUpdateStloenHistoryTics_,
                                                 std::move(onError));
}

}  // namespace Kd521
