/*
 * Shows the result of a round and releases its chips when the player goes on, when the countdown
 * ends or when the window is removed. Button and countdown both lead to
 * OnClickCustomCloseButton(), which isProceed_ lets through once. It sends winners who are still
 * to be paid to CollectAsync() and the others to CollectNothingAsync(). Both set isReleased_
 * before they release, so that OnRemove() does not do it a second time.
 */
#include "event/UIQuickTournamentResult.h"

#include "app/sound/SoundManager.h"
#include "core/SoundNames.h"
#include "data/Work.h"
#include "data/store/WorkChip.h"
#include "engine/FieldReader.h"
#include "ui/widget/motion/AnimationNames.h"
#include "ui/widget/motion/UICoinFactoryEffect.h"
#include "ui/widget/pictures/UISpriteUtil.h"

namespace Kd521 {

REGISTER_COMPONENT(UIQuickTournamentResult)

// ---- Opening

Task<void> UIQuickTournamentResult::CreateUIAsync(QuickTournamentResultParam result) {
    const auto window = CreateUI(result);
    if (!window) co_return ReleaseReward();
    co_await window->WaitUntilClosed();
}

Ref<UIQuickTournamentResult> UIQuickTournamentResult::CreateUI(const QuickTournamentResultParam& result) {
    auto window = UICommonWindow::CreateUI<UIQuickTournamentResult>(WINDOW_NAME);
    if (!window) return window;
    // Not awaited: the countdown runs beside the open window.
    window->AutoProceedAsync({});
    // These are the values for an empty result: finished round 0, next round 1. SetResult()
    // replaces them if there is one.
    window->ShowRounds(0);
    if (result && !result.isEmpty()) window->SetResult(result);
    return window;
}

void UIQuickTournamentResult::SetResult(const QuickTournamentResultParam& result) {
    // The rank must be set before ShowRank() and ShowRounds(), which both read it.
    rank_ = result.rank();
    ShowRank();
    const Ref<WorkRankUser> player = result.GetPlayer();
    userContent_->object().SetActive(player.wasSet());
    if (player) userContent_->InitUserContent(player, false);
    reward_ = result.chip();
    rewardNumber_->SetText(reward_, 0);
    ShowRounds(result.GetRoundNum());
    if (rank_ > LAST_WINNER && animator_) animator_->Play("Rank4");
    // A result that is told again has been paid before, so the button only confirms and
    // OnClickCustomCloseButton() skips the collecting.
    isPaid_ = result.isToldAgain();
    if (isPaid_) buttonText_->SetMessageToUILabel("MSG_ID_GAME_COMMON_BTN_OK", MsgType::ID::MSG_TYPE_GAME);
}

// All places after the third share the fourth crown.
void UIQuickTournamentResult::ShowRank() {
    constexpr auto SIZE = UISpriteUtil::CHG_ATLAS_SPRITE_MODE::CHG_ORIGINAL_SIZE;
    // The number keeps the real rank: place 7 asks for number 7 but for crown 4.
    UISpriteUtil::ChangeSprite(rankSprite_, RankingUtil::GetRankNumberSpriteName(rank_), SIZE);
    UISpriteUtil::ChangeSprite(crownSprite_,
                               RankingUtil::GetCrownSpriteName(std::min(rank_, LAST_WINNER + 1)), SIZE);
}

// Who has not won begins again with the first round.
void UIQuickTournamentResult::ShowRounds(std::int32_t finishedRound) {
    for (const auto& label : roundLabels_) label->SetNumParams({finishedRound});
    const QuickTournamentResponse now = Work::QuickTournament()->GetCurrentPlayingRankingParam();
    // After round 2 a winner sees the label for round 3 if round 3 is running or no round is
    // known. If another round is running, the label is hidden.
    const bool isNext =
        rank_ <= LAST_WINNER && (!now || now.isEmpty() || now.GetRoundNum() == finishedRound + 1);
    nextRoundLabel_->SetNumParams({finishedRound + 1});
    nextRoundLabel_->object().SetActive(isNext);
}

// ---- Collecting

Task<void> UIQuickTournamentResult::AutoProceedAsync(Cancellation cancellation) {
    constexpr double UNTIL_IT_GOES_ON = 5;
    co_await RealSeconds(UNTIL_IT_GOES_ON).With(cancellation);
    // During the wait the window may have gone or the player may have pressed the button.
    if (alive() && !isProceed_) OnClickCustomCloseButton();
}

void UIQuickTournamentResult::OnClickCustomCloseButton() {
    // A second press, or the countdown after a press, ends here, so the collecting cannot start
    // twice.
    if (std::exchange(isProceed_, true)) return;
    if (closeButton()) closeButton()->Disable(true);
    if (rank_ <= LAST_WINNER && !isPaid_)
        CollectAsync();
    else
        CollectNothingAsync();
}

Task<void> UIQuickTournamentResult::CollectAsync() {
    constexpr float COUNT_SECONDS = 0.8F, FLIGHT = 0.5F;
    const auto tournament = Work::QuickTournament();
    if (animator_) animator_->Play("nt");
    SoundManager::Play(SEName::Collect01);
    headerChipObject_->SetActive(true);
    co_await NextFrame();
    // If the window goes during this frame, isReleased_ is still false and OnRemove() releases the
    // chips.
    if (!alive()) co_return;

    // Set to the full reward first, so that the count below runs from there down to 0.
    rewardNumber_->SetText(reward_, 0);
    isReleased_ = true;
    ReleaseReward();
    rewardNumber_->SetText(std::int64_t{0}, COUNT_SECONDS);
    // The chips are in the wallet already; the coins only show the way.
    UICoinFactoryEffect::CreateUIWorldPos(std::to_string(tournament->RewardRankingID()), FLIGHT,
                                          rewardChipIconTransform_, headerChipIconTransform_, {});
    // Waits as long as the number takes to reach 0 before the window slides out.
    co_await RealSeconds(COUNT_SECONDS);
    if (alive())
        co_await DelayCloseForOutAnimAsync(animator_, std::string(AnimationMotionName::QuickTournamentOut),
                                           "out");
}

Task<void> UIQuickTournamentResult::CollectNothingAsync() {
    // A winner gets here only if the reward was paid before; this merely chooses the animations.
    const bool isWinner = rank_ <= LAST_WINNER;
    if (animator_) animator_->Play(isWinner ? "nt" : "ntRank4");
    isReleased_ = true;
    // The buffers are released on this path too, although no chips are shown flying.
    ReleaseReward();
    co_await RealSeconds(0.01);
    if (!alive()) co_return;
    co_await DelayCloseForOutAnimAsync(animator_,
                                       std::string(isWinner ? AnimationMotionName::QuickTournamentOut
                                                            : AnimationMotionName::QuickTournamentRank4Out),
                                       isWinner ? "out" : "Rank4out");
}

void UIQuickTournamentResult::ReleaseReward() {
    const auto& tournament = Work::QuickTournament();
    if (!tournament) return;
    // Read once, so both calls below get the same id even if the first changes the tournament.
    const std::int32_t round = tournament->RewardRankingID();
    tournament->ReleaseRewardBuffers(round);
    tournament->OnGetRewardBuffers(round);
}

// A window that is removed with its scene must release the chips, too.
void UIQuickTournamentResult::OnRemove() {
    if (!std::exchange(isReleased_, true)) ReleaseReward();
    UICommonWindow::OnRemove();
}

}  // namespace Kd521
