/*
 * Fills the boards of the day from a single answer of the server. UpdateInit() sends the request,
 * and the answer reaches the virtual ShowRankings(), where the leader board adds one list to the
 * three of its base class. Show() then picks the ranking for a list, sorts it and numbers the
 * places.
 */
#include "event/UILeaderBoardWindow.h"

#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/slot/WorkSlot.h"
#include "engine/FieldReader.h"
#include "net/GameConnectionManager.h"
#include "net/GameResponseParam.h"
#include "ui/dialog/OpenAsync.h"

namespace Kd521 {

REGISTER_COMPONENT(UIDailyRankingBoard)
REGISTER_COMPONENT(UILeaderBoardWindow)
REGISTER_COMPONENT(UITopNWindow)
REGISTER_COMPONENT(UITopNButton)

using Ranking = StageEventRankingType::ID;

// ---- Opening

Task<void> UILeaderBoardWindow::CreateUI(Callback<> onClose) {
    co_await OpenAsync<UILeaderBoardWindow>(WINDOW_NAME, {.maskCollider = false}, onClose);
}
Task<void> UITopNWindow::CreateUI(Callback<> onClose) {
    co_await OpenAsync<UITopNWindow>(WINDOW_NAME, {}, onClose);
}
void UITopNButton::OnClickButton() {
    Work::slot()->ProhibitSlotButton();
    UILeaderBoardWindow::CreateUI();
}

void UIDailyRankingBoard::UpdateInit() {
    // The answer can come after the window has gone, so the callback holds a Ref and tests it
    // before use. An answer without rankings closes the board.
    GameConnectionManager::GetDailyLeaderBoard([board = Ref(this)](const GameResponseParam& answer) {
        if (!board) return;
        const auto rankings = answer.result<LeaderBoardResponseParam>();
        rankings ? board->ShowRankings(rankings) : board->Close();
    });
    UICommonWindow::UpdateInit();
}

void UILeaderBoardWindow::UpdateInit() {
    const std::string page = MsgManager::GetText("MSG_ID_GAME_PAGE");
    const Callback<std::int32_t> turn{
        this, [](UILeaderBoardWindow& self, std::int32_t index) { self.viewHandler->EnableView(index); }};
    // The entries carry 1 and 2 but stand for the indexes 0 and 1, which is what turn passes to
    // EnableView().
    selectBox->Init(std::make_shared<SelectBoxModel>(std::vector{page + " 1", page + " 2"}, 0), turn, turn);
    UIDailyRankingBoard::UpdateInit();
}

// ---- The lists

void UIDailyRankingBoard::Show(const Ref<UIScoreTopNScrollView>& list,
                               const LeaderBoardResponseParam& rankings, Ranking type,
                               std::int32_t rankingID) {
    // A window that lacks one of the lists just leaves it out.
    if (!list) return;
    std::vector<ScoreRankingUserParam> entrants;
    for (const JsonConverter one : rankings.groupRankingList()) {
        const ScoreRankingListParam ranking(one);
        // The type is compared by its name. An id of -1 accepts the first ranking of the type.
        const bool isMeant = ranking.rankingType() == StageEventRankingType::ID_TO_NAME(type) &&
                             (rankingID == NOT_USE_RANKING_ID || ranking.rankingID() == rankingID);
        if (!isMeant) continue;
        entrants = ranking.entrants().ToVector();
        break;
    }
    // Entrants with equal scores keep the order of the answer but get different places: 500, 500
    // and 300 become 1, 2 and 3.
    std::ranges::stable_sort(entrants, std::greater(), &ScoreRankingUserParam::score);
    for (std::size_t i = 0; i < entrants.size(); ++i) entrants[i].set_rank(static_cast<std::int32_t>(i) + 1);
    // Without a matching ranking the list is still set, with no entrants.
    list->SetDataList(entrants, false);
}

void UIDailyRankingBoard::ShowRankings(const LeaderBoardResponseParam& rankings) {
    Show(balanceRankingScrollview, rankings, Ranking::BALANCE_RANKING, NOT_USE_RANKING_ID);
    Show(prevDailyPayoutRankingScrollview, rankings, Ranking::DAILY_TOTAL_PAYOUT, PRE_DAILY_RANKING_ID);
    Show(dailyPayoutRankingScrollview, rankings, Ranking::DAILY_TOTAL_PAYOUT, DAILY_RANKING_ID);
}

void UILeaderBoardWindow::ShowRankings(const LeaderBoardResponseParam& rankings) {
    UIDailyRankingBoard::ShowRankings(rankings);
    Show(dailyWinCountRankingScrollview, rankings, Ranking::DAILY_WIN_COUNT, DAILY_RANKING_ID);
}

}  // namespace Kd521
