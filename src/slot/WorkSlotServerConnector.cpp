/*
 * Carries a slot play through its exchanges with the server: the start, the reports of spins, new
 * spin results, purchases with gems and the end. The answers come back in lambdas, which write
 * them into the shared Work objects, such as chips, gems, user, stage and log. PlayUpdate numbers
 * its reports and fixes what the chips should have changed by; OnPlayUpdate applies the answer and
 * compares the totals. OnStageStart sets the count of reported spins to zero, while ResetParam
 * does the same for the report number at the end of a play.
 */
#include "slot/WorkSlotServerConnector.h"

#include "app/scene/GameSceneTransition.h"
#include "app/sound/SoundManager.h"
#include "battle/BossBattleHandler.h"
#include "core/Collections.h"
#include "data/GameDataManager.h"
#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/event/WorkDailyGroupRanking.h"
#include "data/event/WorkEventGroupRanking.h"
#include "data/event/WorkQuickTournament.h"
#include "data/event/WorkStageEvent.h"
#include "data/gift/WorkGift.h"
#include "data/gift/WorkSlotWithOthers.h"
#include "data/lobby/WorkSceneLobby.h"
#include "data/lobby/WorkSlotLobby.h"
#include "data/mission/WorkDailyMission.h"
#include "data/mission/WorkMissionProgress.h"
#include "data/player/WorkUserInfo.h"
#include "data/puzzle/WorkStageEventPuzzleProgress.h"
#include "data/slot/SlotMachineDataManager.h"
#include "data/slot/WorkSlot.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "data/store/WorkChip.h"
#include "data/store/WorkGem.h"
#include "data/store/WorkPlayerLevel.h"
#include "lobby/UILobbySlotsMenuWindow.h"
#include "mission/UIMissionComplete.h"
#include "net/GameConnectionManager.h"
#include "net/GameResponseParam.h"
#include "slot/WorkSlotLog.h"
#include "ui/dialog/UISimpleMessageWindow.h"
#include "ui/dialog/UIWaitForOrderWindow.h"
#include "ui/window/BoardManager.h"

namespace Kd521 {
namespace {

// OnPlayUpdate takes this before and after it applies an answer, for the log. Without a handler it
// is 0.
std::int64_t BossHP() {
    const auto handler = Work::slotStageInfo()->bossBattleHandler();
    return handler ? handler->hp() : 0;
}

// Whatever the reason, the player must be able to go on in the lobby.
void Refuse(SlotRestrictionCode::ID reason) {
    BoardManager::AllBoardToEnable();
    WorkSlotServerConnector::DisplayRestriction(reason);
}

// The server may have machines and bonus games that came after this client. No play begins there.
bool RefuseUnknown(const std::string& slotID) {
    // A machine with a bonus game needs two known scenes: for a slotID "X" these are "X" and
    // "BONUS_GAME_X". The first missing one ends the search, so the player is refused only once.
    std::vector<std::string> scenes{slotID};
    const SlotMachineParam machine = SlotMachineDataManager::GetSlotMachineParam(slotID);
    if (machine && machine.miniGame()) scenes.push_back("BONUS_GAME_" + slotID);
    for (const std::string& scene : scenes) {
        if (Rododivi_Name_Type::NAME_TO_ID(scene) != Rododivi_Name_Type::ID::NONE) continue;
        LogError(scene + " is missing in Rododivi_Name_Type");
        Refuse(SlotRestrictionCode::ID::NULL_);
        return true;
    }
    return false;
}

}  // namespace

// ---- The start

void WorkSlotServerConnector::StageStart(const std::string& stageID, const std::string& slotID,
                                         std::int32_t missionIndex, Results info, bool gotoSlotScene) {
    // Without a change of scene the names need no check. Missing results end the call silently,
    // with no request and no message.
    if (!info || (gotoSlotScene && RefuseUnknown(slotID))) return;
    // The lambda holds a reference to this object and a copy of the pointer to the results, as
    // both are used when the answer comes.
    GameConnectionManager::StageStart(stageID, missionIndex,
                                      [=, this, work = Ref(this)](const auto& response) {
                                          OnStageStart(response, *info, slotID, gotoSlotScene);
                                      });
}

// Differs from StageStart only in the request, which names a machine instead of a stage and a
// mission; the answer takes the same path.
void WorkSlotServerConnector::SlotStart(const std::string& slotID, Results info, bool gotoSlotScene) {
    if (!info || (gotoSlotScene && RefuseUnknown(slotID))) return;
    GameConnectionManager::SlotStart(slotID, [=, this, work = Ref(this)](const auto& response) {
        OnStageStart(response, *info, slotID, gotoSlotScene);
    });
}

void WorkSlotServerConnector::OnStageStart(const GameResponseParam& response, SlotResults& info,
                                           const std::string& slotID, bool gotoSlotScene) {
    const auto start = response.result<SlotStartResponseParam>();
    // An answer that is missing or unreadable has no reason of its own and is refused with NULL_,
    // which leads to the lobby without a message.
    if (!start || !start.playEnable())
        return Refuse(start ? start.restrictionCode() : SlotRestrictionCode::ID::NULL_);

    // With 1 the summon is on and the player cannot change it; with 0, for instance, it is off and
    // can be changed.
    Work::slot()->set_isAutoSummon(start.autoSummon() == 1);
    Work::slot()->set_canChangeAutoSummonOn(start.autoSummon() != 1);
    SoundManager::StopAllBGM_USUALLY(SoundManager::DefaultBGMFadeTime);
    info.SetSlotStartResponseParam(start);
    reportedSpins_ = 0;
    // The old ranking is cleared only when a new one has come, but UpdateRanking is called in both
    // cases.
    if (start.groupRankingResponse()) Work::ranking()->Clear();
    Work::ranking()->UpdateRanking(start.groupRankingResponse(), true, false);
    Work::eventGroupRanking()->UpdateRanking(start.eventGroupRankingResponse(), true);
    if (const QuickTournamentResponse tournament = start.quickTournamentResponse())
        Work::QuickTournament()->RegistRewardBuffers(tournament.result());
    Work::userInfo()->SetBalance(start.balance());
    // Asked for last, when the results, the rankings and the balance of this play are in place.
    if (gotoSlotScene)
        GameSceneTransition::ReqNextScene(Rododivi_Name_Type::NAME_TO_ID(slotID), std::nullopt, true);
}

// True means that the message is already on its way, so the caller has to stop and show nothing
// more.
bool WorkSlotServerConnector::RefuseAfterEvent() {
    if (!WorkStageEvent::IsAfterEvent()) return false;
    DisplayRestriction(SlotRestrictionCode::ID::EVENT_ENDED);
    return true;
}

// Shows why a play cannot go on and leads the player away from it. Two codes have a message and
// act when it is closed; the others act at once. It needs no object, which lets Refuse call it.
void WorkSlotServerConnector::DisplayRestriction(SlotRestrictionCode::ID code) {
    const auto text = [](const char* id) { return MsgManager::GetText(id); };
    // The onClose functions below capture nothing from here, because the window outlives this
    // call.
    const auto show = [&](const char* title, const char* message, std::function<void()> onClose) {
        UISimpleMessageWindow::CreateUI(
            {.text = text(title) + "\n\n" + text(message), .onClose = std::move(onClose)});
    };
    // In the event case the state of the machine is read when the window closes, not when it
    // opens, so a play that ends in between is taken into account.
    switch (code) {
        case SlotRestrictionCode::ID::NEED_VIP_RANK:
            show("MSG_ID_GAME_CANNOT_PLAY_FREE_SLOT_TITLE", "MSG_ID_GAME_CANNOT_PLAY_FREE_SLOT_LACK_VIP", [] {
                UIWaitForOrderWindow::CloseUI();
                UILobbySlotsMenuWindow::CreateUI();
            });
            break;
        case SlotRestrictionCode::ID::EVENT_ENDED:
            show("MSG_ID_GAME_CANNOT_PLAY_MISSION_TITLE", "MSG_ID_GAME_CANNOT_PLAY_MISSION_END_EVENT", [] {
                constexpr auto LOBBY = Rododivi_Name_Type::ID::LOBBY;
                UIWaitForOrderWindow::CloseUI();
                // At a machine, the end of the play reports what the last spins have won.
                if (Work::slot()->GetMachineState() != SlotMachineState::ID::NULL_)
                    Work::slot()->ToOtherSceneEndPocessing(LOBBY);
                else
                    Work::lobby()->ChangeMapAsync("NORMAL", LobbyType::MainLobby, LOBBY);
            });
            break;
        default:
            UIWaitForOrderWindow::CloseUI();
            Work::slot()->ChangeToLobbyScene();  // a player at a machine has ended the play there
    }
}

// ---- Play updates

void WorkSlotServerConnector::PlayUpdate(const std::string& playId, std::int32_t spinNumSinceLastPlayUpdate,
                                         Results reqResultinfo, Offsets chipOffsetHandler,
                                         bool doAddSpinResult, std::function<void()> callback) {
    // The caller waits for the callback, so it is called even when there is nothing to send.
    if (!reqResultinfo || !chipOffsetHandler) {
        if (callback) callback();
        return;
    }
    // Raised before the log entry and the request, so that both carry the same number.
    ++playUpdateNumber_;
    // Counted when the report is sent, not when the server has confirmed it.
    reportedSpins_ += spinNumSinceLastPlayUpdate;
    // Gives back the bet of a spin still turning, as the server does not know of it yet. If a bet
    // of 100 is the only change so far, the offset is -100, and -100 + 100 reports 0. The value is
    // fixed here and travels in the lambda, so spins made before the answer do not alter it.
    const std::int64_t difference =
        SaturatedSum(chipOffsetHandler->difference(), BetUnderWay(*chipOffsetHandler));
    chipOffsetHandler->TransReflecting(BetUnderWay(*chipOffsetHandler));
    Work::slotLog()->AddPrePlayUpdateLog(spinNumSinceLastPlayUpdate);
    GameConnectionManager::PlayUpdate(playId, spinNumSinceLastPlayUpdate, playUpdateNumber_,
                                      [=, this, work = Ref(this)](const auto& response) {
                                          Guarded("a play update", [&] {
                                              OnPlayUpdate(response, *reqResultinfo, *chipOffsetHandler,
                                                           doAddSpinResult, difference);
                                          });
                                          // Called after the answer has been applied, and also
                                          // when the answer held no update and OnPlayUpdate
                                          // returned early.
                                          if (callback) callback();
                                      });
}

// The bet of a spin under way is paid already, but that spin is not reported yet.
std::int64_t WorkSlotServerConnector::BetUnderWay(const ChipOffsetHandler& offsets) {
    return Work::slot()->IsSpinning() ? offsets.lastBet() : 0;
}

// The chips that the server should have counted, too. They are read when its answer is here, as answers
// before it may have brought some.
WorkSlotServerConnector::PreUpdateChips WorkSlotServerConnector::GetPreUpdateChips(std::int64_t difference) {
    // The total cannot pass the maximum, so the expectation is capped. With a maximum of 1000, a
    // total of 900 and a difference of 200 give {1000, 0}; a difference of 100 just fits and stays
    // {900, 100}. SaturatedSum keeps the test itself from overflowing.
    const std::int64_t total = Work::chip()->Total(), most = Work::chip()->max();
    if (SaturatedSum(total, difference) > most) return {most, 0};
    return {total, difference};
}

// Applies one answer in a fixed order: old values are read, rewards are held back, chips are
// compared, then boss, puzzle and event follow, and the log comes last.
void WorkSlotServerConnector::OnPlayUpdate(const GameResponseParam& response, SlotResults& results,
                                           ChipOffsetHandler& offsets, bool doAddSpinResult,
                                           std::int64_t difference) {
    const auto update = response.result<PlayUpdateResponse>();
    // Without an update the chips, the boss and the puzzle keep their state, and only an empty
    // answer is written down.
    if (!update) {
        Work::slotLog()->AddPlayUpdateLog(nullptr, 0, 0);
        return;
    }
    // Both have to be read before anything is applied. The level rewards registered below would
    // otherwise be part of heldBefore and vanish from the comparison.
    const std::int64_t hpBefore = BossHP(),
                       heldBefore = Work::chip()->GetActingBuffer(WorkPlayerLevel::GetRewardBufferKey());
    if (doAddSpinResult) results.SetPlayUpdateResponse(update);

    // Rewards are held back before the chips are compared: they are part of what the server counts.
    if (GameDataManager::IsEnableGameFlag(GameParamType::ID::ENABLE_PLAYER_LEVEL)) {
        Work::PlayerLevel()->SetServerDataResistBuffer(update.exp(), update.level(), true);
        Work::PlayerLevel()->RegistRewardBuffers(update.levelUpRewards());
    }
    if (GameDataManager::IsEnableGameFlag(GameParamType::ID::ENABLE_QUICK_TOURNAMENT)) {
        const QuickTournamentResponse tournament = update.quickTournamentResponse();
        Work::QuickTournament()->RegistRewardBuffers(tournament ? tournament.result() : nullptr);
        Work::QuickTournament()->UpdateRanking(tournament);
    }
    if (GameDataManager::IsEnableGameFlag(GameParamType::ID::ENABLE_SLOT_WITH_OTHERS)) {
        Work::SlotWithOthers()->SetSlotWithOthersResponse(update.slotWithOthers());
    }
    Work::ranking()->UpdateRanking(update.groupRankingResponse(), false, true, {}, true);
    Work::eventGroupRanking()->UpdateRanking(update.eventGroupRankingResponse(), false);

    // Has to follow the reward calls above, since it reads the buffers that they fill.
    UpdateChips(offsets, update, difference, heldBefore);
    UpdateBossStatus(update);
    UpdatePuzzleProgress(update);
    CheckEventEnd(update);
    // Stands last so that the second HP is the one after UpdateBossStatus.
    Work::slotLog()->AddPlayUpdateLog(update, hpBefore, BossHP());
}

// Replaces the client's chips with the server's and checks whether the client would have come to
// the same total. The server's numbers win in any case; a mismatch is only logged.
void WorkSlotServerConnector::UpdateChips(ChipOffsetHandler& offsets, const PlayUpdateResponse& response,
                                          std::int64_t difference, std::int64_t heldBefore) {
    // Read first, because SetChip below overwrites the total that the expectation starts from.
    const PreUpdateChips preChips = GetPreUpdateChips(difference);
    offsets.TransReflected();
    offsets.ResetReflected();

    const auto& chip = Work::chip();
    chip->SetChip(response.freeChips(), response.purchasedChips());
    // Chips of a new level or a tournament are news only in the update that has brought them, though they may
    // be held back for longer.
    const QuickTournamentResponse tournament = response.quickTournamentResponse();
    const QuickTournamentResultParam round = tournament ? tournament.result() : nullptr;
    // The buffer of the level may still hold chips from earlier updates, so what was there before
    // is taken off: 50 before and 350 now count as 300. The buffer of a tournament has the ranking
    // id as its key and counts in full, but only when this answer brings the result.
    const std::int64_t rewards = chip->GetActingBuffer(WorkPlayerLevel::GetRewardBufferKey()) - heldBefore +
                                 (round && WorkQuickTournament::IsEnableGameFlag()
                                      ? chip->GetActingBuffer(std::to_string(round.rankingID()))
                                      : 0);
    // With 1000 chips before, a difference of -200 and 300 new reward chips the server should
    // report 1100.
    const std::int64_t expected = preChips.preTotal + preChips.differenceChip + rewards;
    // Either way the list of temporary spins is empty afterwards, as AddNotMatchedChipLog clears
    // it, too. The next comparison covers only newer spins.
    if (expected == chip->Total())
        Work::slotLog()->ClearTempSpinResultLog();
    else
        Work::slotLog()->AddNotMatchedChipLog(preChips.preTotal, preChips.differenceChip, chip->Total(),
                                              response);
}

void WorkSlotServerConnector::UpdateBossStatus(const PlayUpdateResponse& response) {
    // An answer may arrive when the battle is over, or may carry no status. In both cases the
    // handler is left alone.
    if (!Work::slotStageInfo()->IsInBossBattle() || IsNullOrEmpty(response.bossStatus())) return;
    const auto handler = Work::slotStageInfo()->bossBattleHandler();
    handler->SetCurrentBossHP(response);
    handler->SetCurrentBossSpinCount(response.bossStatus());
}

void WorkSlotServerConnector::UpdatePuzzleProgress(const PlayUpdateResponse& response) {
    const auto progress = PuzzleProgressParam::CreatePuzzleProgressFromServerResponse(response.puzzle());
    // The stage gets the server's progress even when it is empty, while the player's own progress
    // is changed only by one with content.
    Work::slotStageInfo()->set_serverPuzzleProgress(progress);
    if (!IsNullOrEmpty(progress)) Work::puzzleProgress()->SetProgress(progress);
}

// The machine tells the player between two spins.
void WorkSlotServerConnector::CheckEventEnd(const PlayUpdateResponse& response) {
    // Only kept here. ResetParam takes it back at the end of the play.
    isEventEnded_ = response.isEventEnded();
}

void WorkSlotServerConnector::RegenerateFreeSpinResults() {
    Regenerate(SlotResults::FREE_SPIN, &SlotResults::SetFreeSpinResults);
}
void WorkSlotServerConnector::RegenerateDefaultSpinResults() {
    Regenerate(SlotResults::DEFAULT, &SlotResults::SetDefaultSpinResults);
}
// Asks for new results for one reel and stores them with the given setter, so that both kinds of
// spins share this path. If the answer has none, the old results stay.
void WorkSlotServerConnector::Regenerate(const char* reelName,
                                         void (SlotResults::*set)(const SlotSpinResultParamList&)) {
    // Held by the lambda, so the new spins go to the play that asked for them even if the stage
    // has other results by then.
    const Results results = Work::slotStageInfo()->slotResults();
    // Asks for enough spins to last for two report intervals: an interval of 10 would ask for 20.
    GameConnectionManager::RegenerateSpinResults(
        results->playID(), reelName, 2 * ISlotHandler::PLAY_UPDATE_INTERVAL,
        [results, set](const GameResponseParam& response) {
            const auto fresh = response.result<RegenerateSpinResultsResponse>();
            if (fresh) ((*results).*set)(fresh.spinResults());
        });
}

// ---- Purchases

void WorkSlotServerConnector::ExtendFreeSpinWithGem(
    std::int64_t useGem, std::int32_t freeSpinCnt,
    std::function<void(ExtendFreeSpinWithGemResponseParam)> callback) {
    // The gems are not touched here; the balance comes with the user data of the answer.
    GameConnectionManager::ExtendFreeSpinWithGem(
        Work::slotStageInfo()->slotResults()->playID(), useGem, freeSpinCnt,
        [callback](const GameResponseParam& response) {
            auto extension = response.result<ExtendFreeSpinWithGemResponseParam>();
            // A failed request is turned into an object that says so, so the callback can read
            // isSuccess without a null check.
            if (extension)
                Work::userInfo()->SetUserInfo(extension.user());
            else
                extension = ExtendFreeSpinWithGemResponseParam(R"({"isSuccess": false})");
            if (callback) callback(extension);
        });
}

// Expects that the caller has already counted the extension and its spins in the stage and has
// taken the gems. Success leaves that as it is, and a refusal undoes it.
void WorkSlotServerConnector::ExtendSpinsLeftWithGem(std::int64_t useGem, std::int32_t obtainedSpinsLeft,
                                                     bool hasSpinsLeft, std::function<void()> onSuccess,
                                                     std::function<void()> onRefused) {
    // Mirrors what the caller has booked, and both have to change together. For 10 gems and 5
    // spins, a count of 2 goes back to 1, a total of 10 spins to 5, and 10 gems are returned.
    const auto takeBack = [useGem, obtainedSpinsLeft] {
        const auto& stage = Work::slotStageInfo();
        stage->set_curSpinsLeftExtensionCount(stage->curSpinsLeftExtensionCount() - 1);
        stage->set_curTotalExtendedSpinsLeft(stage->curTotalExtendedSpinsLeft() - obtainedSpinsLeft);
        Work::gem()->Add(useGem);
    };
    GameConnectionManager::ExtendSpinsLeftWithGem(
        Work::slotStageInfo()->slotResults()->playID(), useGem, obtainedSpinsLeft, !hasSpinsLeft,
        [takeBack, onSuccess, onRefused](const GameResponseParam& response) {
            const auto extension = response.result<ExtendSpinsLeftWithGemResponseParam>();
            if (!extension) {
                // Undone before onRefused runs, so that it sees the old gems and counts.
                takeBack();
                if (onRefused) onRefused();
                return;
            }
            // The server's user data is stored first, so onSuccess already works with it.
            Work::userInfo()->SetUserInfo(extension.user());
            if (onSuccess) onSuccess();
        });
}

// ---- The end

void WorkSlotServerConnector::PlayEnd(const std::string& playID, SlotMissionEndState::ID endState,
                                      std::function<void(PlayEndResponse)> callback) {
    // The reference keeps this object alive until the answer is here, even if the play is gone by
    // then.
    GameConnectionManager::PlayEnd(playID, endState, [=, this, work = Ref(this)](const auto& response) {
        OnPlayEnd(response, endState, callback);
    });
}

// Makes sure that the callback is not called twice: ApplyPlayEnd returns true when it has passed
// it on to a further request, and otherwise it is called here.
void WorkSlotServerConnector::OnPlayEnd(const GameResponseParam& response, SlotMissionEndState::ID endState,
                                        const std::function<void(PlayEndResponse)>& callback) {
    // Comes before the answer is looked at, so a failed request also leaves the connector ready
    // for the next play.
    ResetParam();
    // Whatever the answer, the mission goes on from here the next time. In free play the stage that is still
    // known was played before, maybe at the same machine, and must not change.
    const auto& stage = Work::slotStageInfo();
    if (!stage->isFreePlayMode())
        Work::missionProgress()->SetClientMissionProgress(stage->stageParam().stageID(), stage->curSlotID());
    const auto end = response.result<PlayEndResponse>();
    bool isCalledLater = false;
    if (end) Guarded("the end of a play", [&] { isCalledLater = ApplyPlayEnd(end, endState, callback); });
    if (!isCalledLater && callback) callback(end);
}

// Applies the user data and the rewards, then decides whether the mission progress has to be
// fetched from the server. True means that the callback runs after that fetch.
bool WorkSlotServerConnector::ApplyPlayEnd(const PlayEndResponse& response, SlotMissionEndState::ID endState,
                                           const std::function<void(PlayEndResponse)>& callback) {
    const auto& stage = Work::slotStageInfo();
    const auto& user = Work::userInfo();
    const std::string& map = Work::lobby()->lobbyMapID();
    const std::string stageID = stage->stageParam().stageID();
    // Read before SetUserInfo replaces the user; the comparison with stageAfter shows whether this
    // play has opened a new stage.
    const std::int64_t stageBefore = user->GetStage(map);
    user->SetUserInfo(response.user());

    if (const SlotMissionClearReport report = response.missionClearReport(); !IsNullOrEmpty(report)) {
        Work::dailyMission()->AddProgressNum(DailyMissionType::CLEAR_MISSION);
        if (const SlotMissionClearRewardReport reward = report.Reward()) {
            // Chips and gems are held back under the name of the window, and whoever releases them
            // needs the same key.
            Work::chip()->RegistActingBuffer(UIMissionComplete::WINDOW_NAME,
                                             reward.GetBonusScaleAppliedChips());
            Work::gem()->RegistActingBuffer(UIMissionComplete::WINDOW_NAME,
                                            reward.GetBonusScaleAppliedGems());
        }
    }

    const std::int64_t stageAfter = user->GetStage(map);
    // Set to false first, because the early returns below do not touch it again.
    Work::slotLobby()->set_isClearStage(false);
    if (endState == SlotMissionEndState::ID::TIME_OUT) stage->OnMissionFailed();
    // A time-out comes through here as well, after OnMissionFailed. An unfinished play outside the
    // mission mode falls to the next test and needs no fetch.
    if (endState != SlotMissionEndState::ID::COMPLETE && stage->isMissionPlayMode()) {
        // The server counts what the player has not waited for: a boss that falls, a large win, a bonus game.
        SetServerMissionProgress(stageID, callback, response);
        return true;
    }
    if (endState != SlotMissionEndState::ID::COMPLETE) return false;

    // From here on the mission is complete, so its stored progress is no longer needed.
    Work::missionProgress()->ClearStageProgress(stageID);
    // The stage did not move, for instance when an older one was played again: 7 before and 7
    // after. Then its progress is fetched from the server. The last stage of an event cannot move
    // on either, and is told apart by its id.
    if (stageBefore == stageAfter) {
        const bool isLastOfEvent = Work::lobby()->isEventMap() &&
                                   stageID == Work::stageEvent()->GetStageEventParam(map).endEventStageID();
        if (!isLastOfEvent) {
            SetServerMissionProgress(stageID, callback, response);
            return true;
        }
        stage->SetNextStageDic();
    }
    // True only for a real step, such as from 7 to 8.
    Work::slotLobby()->set_isClearStage(stageBefore < stageAfter);
    // What free spins have won that were left in the stage waits in the gift box.
    if (stageBefore < stageAfter) Work::gift()->UpdateReceivedGift();
    return false;
}

// Fetches the progress of one stage and then passes on the answer of the play end, not the one
// received here. Both the callback and that answer are taken by value, as they have to last until
// then.
void WorkSlotServerConnector::SetServerMissionProgress(const std::string& stageID,
                                                       std::function<void(PlayEndResponse)> callback,
                                                       PlayEndResponse response) {
    GameConnectionManager::GetStageMissionProgress(stageID, [=](const GameResponseParam& answer) {
        const auto progress = answer.result<TypedJsonDictionary<UserMissionProgressParam>>();
        Work::slotStageInfo()->SetUserMissionProgress(progress, stageID);
        // Runs even if no progress could be read, so the end of the play does not get stuck here.
        if (callback) callback(response);
    });
}

void WorkSlotServerConnector::ResetParam() {
    // The next report is then number 1. The count of reported spins is kept and goes back to 0
    // only at the next start.
    playUpdateNumber_ = 0;
    isEventEnded_ = false;
    Work::slot()->ResetParam();
}

bool WorkSlotServerConnector::IsConnecting() const {
    // Waiting for the next connection counts as connecting, too. Without a slot handler the answer
    // is false, even if other requests are running.
    return Work::slot()->HasSlotHandler() &&
           (GameConnectionManager::IsConnecting() || GameConnectionManager::IsWaitingNextConnect());
}

}  // namespace Kd521
