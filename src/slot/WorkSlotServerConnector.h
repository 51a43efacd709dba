// A slot play with the game server. The server decides every spin: it deals finished results ahead of time,
// the client shows them and reports how many it has shown, and the answer settles the wallet and deals more.
//
//     SlotStart or StageStart      results, balance; then the machine's scene opens
//     PlayUpdate                   after every few spins, and whenever both sides must agree
//     PlayEnd                      the outcome of the mission
//
// When to send what is the business of the machine's controller. Answers are applied in the order of the
// calls, also when the scene that asked has gone.
#pragma once

#include "core/WorkBase.h"
#include "data/slot/ChipOffsetHandler.h"
#include "data/slot/SlotResults.h"
#include "net/RequestCallback.h"

namespace Kd521 {

class WorkSlotServerConnector : public WorkBase {
public:
    using Results = std::shared_ptr<SlotResults>;
    using Offsets = std::shared_ptr<ChipOffsetHandler>;

    // --- the start; `info` takes the results, and without it nothing happens ---
    void StageStart(const std::string& stageID, const std::string& slotID, std::int32_t missionIndex,
                    Results info, bool gotoSlotScene);
    void SlotStart(const std::string& slotID, Results info, bool gotoSlotScene);
    // Tells why a machine stays closed. After the message the player is led to where play is possible.
    static void DisplayRestriction(SlotRestrictionCode::ID code);
    // On the map of an event that has ended: tells the player that no stage can be played any more. False
    // anywhere else.
    static bool RefuseAfterEvent();

    // --- during the play ---
    // The callback runs after the answer, whatever it held.
    void PlayUpdate(const std::string& playId, std::int32_t spinNumSinceLastPlayUpdate, Results reqResultinfo,
                    Offsets chipOffsetHandler, bool doAddSpinResult, std::function<void()> callback);
    // Asks for a fresh queue in place of the present one. When the server refuses, both sides keep the old
    // one.
    void RegenerateFreeSpinResults();
    void RegenerateDefaultSpinResults();
    // The number of the last play update in this play; 0 before the first one.
    std::int32_t playUpdateNumber() const { return playUpdateNumber_; }
    // How many spins of this play all of them together have told of, also those still on their way.
    std::int32_t reportedSpins() const { return reportedSpins_; }
    // Whether the event of the stage is over, as a play update has told, or a window that was refused.
    bool isEventEnded() const { return isEventEnded_; }
    void EndEvent() { isEventEnded_ = true; }

    // --- purchases ---
    // After an error the callback gets a record without success.
    void ExtendFreeSpinWithGem(std::int64_t useGem, std::int32_t freeSpinCnt,
                               std::function<void(ExtendFreeSpinWithGemResponseParam)> callback);
    // The caller has counted the spins as bought already. When the server does not sell them, they are taken
    // back, the gems are returned, and `onRefused` runs.
    void ExtendSpinsLeftWithGem(std::int64_t useGem, std::int32_t obtainedSpinsLeft, bool hasSpinsLeft,
                                std::function<void()> onSuccess, std::function<void()> onRefused = {});

    // --- the end ---
    // After an error the callback gets an empty response.
    void PlayEnd(const std::string& playID, SlotMissionEndState::ID endState,
                 std::function<void(PlayEndResponse)> callback);

    // Whether a machine has to wait for an answer. Never outside the slot scene.
    bool IsConnecting() const;

private:
    struct PreUpdateChips {
        std::int64_t preTotal;
        std::int64_t differenceChip;
    };

    void OnStageStart(const GameResponseParam& response, SlotResults& info, const std::string& slotID,
                      bool gotoSlotScene);

    static std::int64_t BetUnderWay(const ChipOffsetHandler& offsets);
    static PreUpdateChips GetPreUpdateChips(std::int64_t difference);
    void OnPlayUpdate(const GameResponseParam& response, SlotResults& results, ChipOffsetHandler& offsets,
                      bool doAddSpinResult, std::int64_t difference);
    static void UpdateChips(ChipOffsetHandler& offsets, const PlayUpdateResponse& response,
                            std::int64_t difference, std::int64_t heldBefore);
    static void UpdateBossStatus(const PlayUpdateResponse& response);
    static void UpdatePuzzleProgress(const PlayUpdateResponse& response);
    void CheckEventEnd(const PlayUpdateResponse& response);
    void Regenerate(const char* reelName, void (SlotResults::*set)(const SlotSpinResultParamList&));

    void OnPlayEnd(const GameResponseParam& response, SlotMissionEndState::ID endState,
                   const std::function<void(PlayEndResponse)>& callback);
    // Gives true when the callback will run later.
    static bool ApplyPlayEnd(const PlayEndResponse& response, SlotMissionEndState::ID endState,
                             const std::function<void(PlayEndResponse)>& callback);
    static void SetServerMissionProgress(const std::string& stageID,
                                         std::function<void(PlayEndResponse)> callback,
                                         PlayEndResponse response);
    void ResetParam();

    std::int32_t playUpdateNumber_ = 0;
    std::int32_t reportedSpins_ = 0;
    bool isEventEnded_ = false;
};

}  // namespace Kd521
