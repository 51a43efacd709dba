/*
 * Windows are fed in two ways here: made-up records go to them as arguments, or into the Work
 * stores that they read for themselves. Helpers at the top build the products, the event, the
 * rankings and the puzzle pieces, and the openers below combine them. Where a store already holds
 * real data, that data is shown and left as it is. The ranking, the login bonus and the
 * maintenance term outlive the call, so their openers hand the window a callback that empties what
 * was made up. A store has to be filled before its window is created.
 */
#include "debug/DebugWindowSamples.h"

#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/event/WorkDailyGroupRanking.h"
#include "data/event/WorkQuickTournament.h"
#include "data/event/WorkStageEvent.h"
#include "data/info/UpdateInfoDataManager.h"
#include "data/player/UserAccountWork.h"
#include "data/player/WorkUserInfo.h"
#include "data/puzzle/SlotPuzzleDataManager.h"
#include "data/reward/CardDataManager.h"
#include "data/store/VIPDataManager.h"
#include "data/store/WorkChip.h"
#include "data/store/WorkExpVip.h"
#include "data/store/WorkGem.h"
#include "data/store/WorkPlayerLevel.h"
#include "data/store/WorkVipPoint.h"
#include "event/UIEventLeaderBoard.h"
#include "event/UIEventRewardsDetailWindow.h"
#include "event/UIQuickTournamentResult.h"
#include "event/UIRankingResultWindow.h"
#include "net/GameConnectionManager.h"
#include "net/GameResponseParam.h"
#include "net/WorkNoticeInfo.h"
#include "puzzle/UIPuzzleBattleWindow.h"
#include "puzzle/UIPuzzleTrapWindow.h"
#include "reward/UIExchangeStore.h"
#include "reward/UIVipLoginBonusWindow.h"
#include "social/UIEditNameWindow.h"
#include "social/UIUserProfileWindow.h"
#include "store/UIItemCollectWindow.h"
#include "store/UIPlayerLevelUpWindow.h"
#include "store/UIVipRankUp.h"
#include "ui/dialog/info/UIUpdateInfoWindow.h"

namespace Kd521 {

namespace {

constexpr std::int64_t HOUR = 3'600'000, DAY = 24 * HOUR;  // milliseconds

// ---- Stores

ShopListResponseParam SampleProducts() {
    // Read once, so that the products and the list as a whole end at the very same moment.
    const std::int64_t now = TimeUtil::unixTime();
    JsonList<ShopProductParam> products;
    // One card comes twice, as products with an equal itemID; they differ in shopID, price and
    // limit.
    for (const char* const id : {"CARD_ID_corsair", "CARD_ID_sphinx", "CARD_ID_corsair"}) {
        // Taken before the product is added, so it runs 0, 1, 2 and gives SAMPLE_0 to SAMPLE_2 at
        // prices of 300, 600 and 900.
        const auto number = static_cast<std::int32_t>(products.size());
        const CardDataParam card = CardDataManager::GetCard(id);
        ShopProductParam product;
        product.set_shopID(fmt::format("SAMPLE_{}", number));
        product.set_sortID(number);
        product.set_category(ItemCategory::ID::CARD);
        product.set_itemID(id);
        product.set_desc(MsgManager::GetText(card.cardName(), MsgType::ID::MSG_TYPE_CARD));
        product.set_type(ExchangeStoreType::ANNIV_3RD);
        product.set_requiredNum(300 * (number + 1));
        product.set_startDate(now - DAY);
        product.set_endDate(now + 3 * DAY);
        // The first two products get a limit of 1 and the third gets 0, so that both cases can be
        // seen in one list.
        product.set_userLimit(number == 2 ? 0 : 1);
        products.Add(product);
    }
    ShopListResponseParam answer;
    answer.Add("shopList", products);
    answer.set_end(now + 3 * DAY);
    return answer;
}

// ---- Events

// The event that is shown in these days, or else a made-up one that began yesterday.
StageEventParam ShownEvent() {
    // Without a stage event an empty param stands in, so the one test below covers both this case
    // and an event store with nothing to show.
    const StageEventParam shown =
        Work::stageEvent() ? Work::stageEvent()->GetValidDisplayParam() : StageEventParam();
    if (!shown.isEmpty()) return shown;
    StageEventParam event;
    event.set_eventID("EVENT_0017");
    event.set_itemID("ITEM_CITEM_0010");
    event.Add("startDate", TimeUtil::unixTime() - DAY);
    event.Add("endDate", TimeUtil::unixTime() + 9 * DAY);
    return event;
}

// The names in made-up rankings. The empty one stands for the player.
constexpr const char* ENTRANTS[] = {"Nora", "Felix", "",      "Maya", "Oskar",
                                    "Ines", "Theo",  "Clara", "Ravi", "Ella"};

// Makes up a ranking while nobody is ranked, and tells whether it did.
bool FillRanking() {
    // Work::ranking() and Work::userInfo() must exist by now. A ranking that has users is left
    // untouched, and the false returned for it keeps EndOfRanking from clearing it later.
    const auto& ranking = Work::ranking();
    if (!ranking->workRankUsers().empty()) return false;
    const std::string own = Work::userInfo()->searchID();
    std::int64_t score = 920'000'000;
    for (const char* const name : ENTRANTS) {
        GroupRankingUserParam entrant;
        entrant.set_name(*name ? name : Work::userInfo()->UserName());
        // The nameless entrant carries the player's own searchID, the others an ID made from their
        // name, such as SAMPLE_Nora.
        entrant.set_searchID(*name ? fmt::format("SAMPLE_{}", name) : own);
        entrant.set_score(score);
        ranking->CreateWorkRankUser({}, entrant);
        // Multiplied before dividing, since 7 / 10 alone is 0 in integers. The first product,
        // 6'440'000'000, needs the 64 bits. Scores fall from 920'000'000 to 644'000'000 and then
        // to 450'800'000, which is the player's.
        score = score * 7 / 10;
    }
    // Comes after the loop because the entrants were given no rank of their own, unlike those in
    // SampleRankings.
    ranking->UpdateUserRank();
    return true;
}

// Makes the callback for the window's end. It looks the ranking up again when it runs, as the
// store may be gone by then, and does nothing for a ranking that was real.
Callback<> EndOfRanking(bool isMadeUp) {
    return [isMadeUp] {
        if (isMadeUp && Work::ranking()) Work::ranking()->Clear();
    };
}

LeaderBoardResponseParam SampleRankings() {
    using enum StageEventRankingType::ID;
    LeaderBoardResponseParam answer;
    JsonList<JsonConverter> rankings;
    // The pair is a copy, so score can serve as the running value. Item counts go 2'400, 1'680,
    // 1'176, 823, the last one rounded down from 823.2.
    for (auto [type, score] : {std::pair(TOTAL_PAYOUT, std::int64_t{920'000'000}), {ITEM_COLLECT, 2'400}}) {
        JsonList<ScoreRankingUserParam> entrants;
        // A std::string rather than a pointer, so that "SAMPLE_" + name below joins texts.
        for (const std::string name : ENTRANTS) {
            ScoreRankingUserParam entrant;
            entrant.set_name(name.empty() ? Work::userInfo()->UserName() : name);
            entrant.set_searchID(name.empty() ? Work::userInfo()->searchID() : "SAMPLE_" + name);
            // The size before adding, plus one: ranks run from 1 to 10 and the player, third in
            // ENTRANTS, gets rank 3. This fits the scores because they fall with each entrant.
            entrant.set_rank(static_cast<std::int32_t>(entrants.size()) + 1);
            entrant.set_score(score);
            entrants.Add(entrant);
            score = score * 7 / 10;
        }
        ScoreRankingListParam ranking;
        ranking.set_rankingType(StageEventRankingType::ID_TO_NAME(type));
        ranking.set_entrants(entrants);
        rankings.Add(ranking);
    }
    answer.set_groupRankingList(rankings);
    return answer;
}

// Shared by the progress and the puzzle data, which must name the same puzzle.
constexpr const char* PUZZLE = "PUZZLE_01_1";

// The seed is fixed, so equal counts ask for the same pieces each time.
PuzzleProgressParam SamplePieces(std::int32_t count, std::int32_t traps) {
    constexpr std::int32_t SEED = 7;
    return PuzzleProgressParam::CreatePuzzleProgress(PUZZLE, SEED, count, traps, 0);
}

}  // namespace

// ---- Stores and rewards

void WindowSamples::OpenCardStore() {
    UISpecialCardStoreWindow::CreateWindow(SampleProducts());
}
void WindowSamples::OpenExchangeStore() {
    UIExchangeStoreWindow::CreateUI(SampleProducts());
}

void WindowSamples::OpenItemCollection() {
    constexpr std::int64_t CHIPS = 1'000'000;
    // Both bonuses come from the player's own VIP record and are worked out from the same base
    // amount that the window is given.
    const auto& vip = Work::expVip();
    UIItemCollectWindow::CreateUI(
        {.bufferKey = "ItemCollectSample",
         .itemCategory = ItemCategory::ID::CHIP,
         .message = MsgManager::GetText("MSG_ID_GAME_GIFT_FRIEND_TITLE"),
         .baseAmount = CHIPS,
         .vipBonus = vip->CalcGiftBonus(ItemCategory::ID::CHIP, CHIPS),
         .nextRankVipBonus = vip->CalcNextRankGiftBonus(ItemCategory::ID::CHIP, CHIPS)});
}

void WindowSamples::OpenLevelUp() {
    const auto& level = Work::PlayerLevel();
    // Rewards that are already waiting are kept; made-up ones are registered only into an empty
    // buffer, and before the window is created.
    if (level->GetRewardBuffers().empty()) {
        PlayerLevelUpRewardParam reward;
        reward.set_chipValue(1'000);
        reward.set_gemValue(2);
        JsonList<PlayerLevelUpRewardParam> rewards;
        rewards.Add(reward);
        level->RegistRewardBuffers(rewards);
    }
    // A level-up that is already buffered is kept too. At server level 1 none is registered, as
    // there is no lower level to come from.
    if (!level->HasLevelUpBuffer() && level->serverLevel() > 1) level->RegistLevelActingBuffer(1);
    UIPlayerLevelUpWindow::CreateUIAsync();
}

void WindowSamples::OpenVipLoginBonus() {
    const auto& account = Work::account();
    // A real bonus is waiting: the window opens without the callback below, so closing it does not
    // clear that bonus.
    if (account->loginBonus()) {
        UIVipLoginBonusWindow::CreateUI();
        return;
    }
    constexpr int CHIPS = 10'000;
    // The rank's loginBonus is taken as a percentage: a share of 50 makes 10'000 * 50 / 100 =
    // 5'000 bonus chips.
    const auto share = static_cast<int>(VIPDataManager::GetRankParam(Work::expVip()->level()).loginBonus());
    // Doubled braces are fmt's way to write a single one; the two plain pairs take the chip
    // amounts.
    account->SetLoginBonus(LoginBonusDataParam(fmt::format(
        R"({{"isChangeDate": true, "chip": {{"baseChip": {}, "bonusChip": {}}}, "gem": {{"baseGem": 2}}, "vip": {{"baseVip": 1}}}})",
        CHIPS, CHIPS * share / 100)));
    UIVipLoginBonusWindow::CreateUI([] {  // needed when the window was closed without collecting
        // The account may be gone when the window closes; then there is nothing to clear or
        // release.
        if (!Work::account()) return;
        Work::account()->ClearLoginBonus();
        Work::chip()->ReleaseActingBuffer(UIVipLoginBonusWindow::WINDOW_NAME);
        Work::gem()->ReleaseActingBuffer(UIVipLoginBonusWindow::WINDOW_NAME);
        Work::vipPoint()->ReleaseActingBuffer(UIVipLoginBonusWindow::WINDOW_NAME);
    });
}

void WindowSamples::OpenVipRankUp() {
    const std::int32_t rank = Work::expVip()->level(), before = Work::expVip()->prevlevel();
    // The new rank goes first. Level 5 after 4 shows that real step; with 5 and 5 there is none,
    // so a rise from 2 to 3 is shown.
    rank > before ? UIVipRankUp::CreateUI(rank, before) : UIVipRankUp::CreateUI(3, 2);
}

// The window reads the times from this record, which is emptied again when the window has closed.
void WindowSamples::OpenMaintenanceNotice() {
    // Only this local is written, so it has to share its data with the record in Work::term(). A
    // term that already has times is neither changed nor cleared.
    MiliTermParam term = Work::term()->sersverMaintenanceTerm();
    const bool isMadeUp = term && term.isEmpty();
    if (isMadeUp) {
        term.set_start(TimeUtil::unixTime() + HOUR);
        term.set_end(TimeUtil::unixTime() + 3 * HOUR);
    }
    // The callback owns a copy of the term; mutable is needed because Clear changes it.
    UIUpdateInfoWindow::CreateUI(UpdateInfoDataManager::GetUpdateInfoParam(1), [=]() mutable {
        if (isMadeUp) term.Clear();
    });
}

// ---- Rankings

void WindowSamples::OpenEventLeaderBoard() {
    // The rankings are made up even when the event is a real one.
    UIEventLeaderBoard::CreateUI(ShownEvent(), {}, SampleRankings());
}
void WindowSamples::OpenEventRewards() {
    UIEventRewardsDetailWindow::CreateUI({}, ShownEvent().eventID());
}
void WindowSamples::OpenRankingResult() {
    // Arguments are evaluated before the call, so the ranking is filled by the time the window is
    // created.
    UIRankingResultWindow::CreateUI(EndOfRanking(FillRanking()));
}
void WindowSamples::OpenRankingScene() {
    UIRankingResultWindowEx::CreateUI(EndOfRanking(FillRanking()));
}

void WindowSamples::OpenTournamentResult() {
    const QuickTournamentResultParam result = Work::QuickTournament()->GetCurrentRewardParam();
    UIQuickTournamentResult::CreateUIAsync(
        result ? result
               : QuickTournamentResultParam(R"({"chip": 50000000, "winCount": 1, "rank": 2, "rankingID": 0,
                                                "users": [{"payout": 81000000}, {"payout": 64000000}]})"));
}

// ---- Puzzles

void WindowSamples::OpenPuzzleBattle() {
    auto somebody = PuzzleBattleTargetUserParam::CreateDummyParam("", "", true, "", "");
    somebody.set_progress(SamplePieces(9, 0));
    UIPuzzleBattleWindow::CreateUI(SlotPuzzleDataManager::GetPuzzleDataParam(PUZZLE), somebody, {});
}

void WindowSamples::OpenTrap() {
    UIPuzzleTrapWindow::CreateUI(SlotPuzzleDataManager::GetPuzzleDataParam(PUZZLE), SamplePieces(6, 1), {});
}

// ---- The player

void WindowSamples::OpenProfile() {
    // The window is built from the answer, so nothing opens until it arrives. The function
    // captures nothing and depends on no object that could die meanwhile.
    GameConnectionManager::GetUserProfileData(
        Work::userInfo()->searchID(), [](const GameResponseParam& answer) {
            UIUserProfileWindow::CreateMyProfileUI(answer.result<UserProfileParam>(), true, false, {});
        });
}

void WindowSamples::OpenNameEditor() {
    UserProfileParam profile;
    profile.set_name(Work::userInfo()->UserName());
    UIEditNameWindow::CreateUI(profile, {});
}

}  // namespace Kd521
