/*
 * Shows the outcome of a finished ranking, or the help for the daily one, as steps of the lobby's
 * queue. The result is a chain of callbacks: UpdateInit asks for the ranking, OnRankUpdate opens
 * the first result window, ShowResult the second, and AskForRating may add a last one. Each branch
 * of the chain ends in SetStepFinish. The two windows exclude each other, since the help is valid
 * only while no ranking gifts wait.
 */
#include "event/InfoWindowRankings.h"

#include "data/Work.h"
#include "data/event/WorkDailyGroupRanking.h"
#include "data/lobby/WorkSceneLobby.h"
#include "data/mission/WorkTutorial.h"
#include "data/player/WorkFlag.h"
#include "data/player/WorkSystem.h"
#include "data/store/WorkChip.h"
#include "event/UIGroupRankingHelpWindow.h"
#include "event/UIRankingResultWindow.h"
#include "social/UIAreYouLovingWindow.h"
#include "ui/dialog/UIWaitForOrderWindow.h"

namespace Kd521 {

bool InfoWindow_RankingResult::IsValid(const InfoParamData&) {
    return !Work::lobby()->rankingGifts().empty();
}

Routine InfoWindow_RankingResult::CreateCoroutine() {
    if (!IsValid()) co_return;
    const Ref<InfoWindow_RankingResult> result = NewObject<InfoWindow_RankingResult>();
    // One Update starts the chain, and the callbacks carry it on from there. A new branch that
    // never reaches SetStepFinish would leave this loop waiting for good.
    result->Update();
    while (!result->isFinish()) co_await NextFrame();
}

void InfoWindow_RankingResult::UpdateInit() {
    InfoWindowBase::UpdateInit();
    const auto& lobby = Work::lobby();
    const std::int32_t rankingID = lobby->GetRankingIDForResult();
    const bool isError = lobby->isOnlyErrorRankingGift() || rankingID < 0;
    // The gifts are cleared only after the id and the error state have been read from the lobby.
    // They are cleared in the error case too, so that IsValid does not find the same ones again.
    lobby->ClearSpecialGift(UserMessageSenderType::ID::GROUP_RANKING);
    lobby->ClearSpecialGift(UserMessageSenderType::ID::GROUP_RANKING_RESULT);
    if (isError) return FinishWithoutResult();

    UIWaitForOrderWindow::CreateUI();
    Work::ranking()->RankUpdateFromRankingID({this, &InfoWindow_RankingResult::OnRankUpdate}, rankingID);
}

void InfoWindow_RankingResult::OnRankUpdate(bool isSucceeded) {
    // The overlay closes before the outcome is looked at, so a failed request does not leave it
    // standing.
    UIWaitForOrderWindow::CloseUI();
    if (!isSucceeded || !Work::ranking()->workRankPlayer()) return FinishWithoutResult();
    UIRankingResultWindowEx::CreateUI({this, &InfoWindow_RankingResult::ShowResult});
}

// The chips that the ranking has won appear in the wallet all the same.
void InfoWindow_RankingResult::FinishWithoutResult() {
    Work::chip()->ReleaseActingBuffer(UIRankingResultWindow::WINDOW_NAME);
    SetStepFinish();
}

void InfoWindow_RankingResult::ShowResult() {
    UIRankingResultWindow::CreateUI({this, &InfoWindow_RankingResult::AskForRating});
}

// Only players with a good rank are asked, and only once.
void InfoWindow_RankingResult::AskForRating() {
    constexpr std::int32_t LAST_GOOD_RANK = 3;
    const bool wasAsked = Work::flag()->GetFlag(UserFlagID::ID::USER_FLAG_DISPLAY_ARE_YOU_LOVING);
    // Rank 3 still leads to the question, rank 4 ends the step. OnRankUpdate has already checked
    // that workRankPlayer is there.
    if (wasAsked || Work::ranking()->workRankPlayer()->rank > LAST_GOOD_RANK) return SetStepFinish();
    UIAreYouLovingWindow::CreateUI({this, &InfoWindow_RankingResult::SetStepFinish});
}

bool InfoWindowRankingHelp::IsValid(const InfoParamData&) {
    return Work::lobby()->rankingGifts().empty() && Work::system()->isDailyFirstLogin() &&
           !Work::tutorial()->IsTutorial();
}

void InfoWindowRankingHelp::UpdateInit() {
    InfoWindowBase::UpdateInit();
    UIGroupRankingHelpWindow::CreateUI();
}

void InfoWindowRankingHelp::UpdateRun() {
    FinishAfter(UIGroupRankingHelpWindow::WINDOW_NAME);
}

}  // namespace Kd521
