/*
 * Plays rounds in which a picked card has to beat the number on a basis card; the difference is
 * the number of rows climbed on a ladder of rewards. The first name in pickResults_ fixes the
 * final row beforehand, and the numbers are drawn to lead there. A round opens the basis card,
 * takes a pick, plays the result, turns the other cards and then either builds a new area or ends
 * the game. usedScoreList_ holds the numbers of the current round with the basis number in front,
 * so it must be emptied before a new basis card is drawn.
 */
#include "bonus/ChooseHigherGame.h"

#include "core/Step.h"
#include "data/MsgManager.h"
#include "engine/FieldReader.h"
#include "engine/Game.h"
#include "ui/widget/motion/AnimatorExtension.h"

namespace Kd521 {

REGISTER_COMPONENT(ChooseHigherButton)
REGISTER_COMPONENT(ChooseHigherBasisButton)
REGISTER_COMPONENT(ChooseHigherGame)

using Constant = ChooseHigherGameConstant;

namespace {

// Upper bounds are exclusive throughout, so cards bear 1 to 9.
constexpr std::int32_t LOWEST = 1, BEYOND_HIGHEST = 10;

std::string GameText(const char* id) {
    return MsgManager::GetText(id);
}
std::int32_t NumberOf(const std::string& scoreName) {
    // Leading zeros do no harm: "03" gives 3. Text that does not begin with a number gives 0, as
    // an empty one does.
    return scoreName.empty() ? 0 : std::atoi(scoreName.c_str());
}
std::int32_t AnyOf(std::int32_t low, std::int32_t high) {
    return Game::current().devices().random->Range(low, high);
}

}  // namespace

// ---- The buttons

void ChooseHigherButton::FrameUpdate() {
    if (!hand_) hand_ = SafeFindChildren(&object(), "Hand00");
    if (!hand_ || !checkCanPlayBonusGameEvent_) return;
    const bool isShown = checkCanPlayBonusGameEvent_() && !isUsed_;
    // Switches the hand only on a change, as this runs every frame.
    if (hand_->active() != isShown) hand_->SetActive(isShown);
}

void ChooseHigherBasisButton::OnPress(bool bCheck) {
    if (bCheck && canUse_ && checkCanPlayBonusGameEvent_ && checkCanPlayBonusGameEvent_())
        onPressEvent_(this);
}

void ChooseHigherBasisButton::TurnOver(const std::string& scoreName, bool isSelected,
                                       const ScoreNames& names) {
    OpenCardButton::TurnOver(scoreName, isSelected, names);
    // Cleared after the base call, so that turning the basis card does not leave it marked as
    // used.
    isUsed_ = false;
}

void ChooseHigherBasisButton::OnTurnOver(const std::string& scoreName, bool isSelected) {
    OpenCardButton::OnTurnOver(scoreName, isSelected);
    // PickBasisCard turns this card as not selected, and the handler set in InitBasisCard needs
    // the turn end to set PLAY. Without this call the round would wait in READY.
    if (!isSelected) OnTurnEnd(scoreName, isSelected, {});
}

// ---- The start

void ChooseHigherGame::Init(PickCardsResultParam result, std::int64_t bet,
                            std::shared_ptr<ChipOffsetHandler> chipOffsetHandler, Callback<> finishEvent) {
    OpenCardGame::Init(std::move(result), bet, std::move(chipOffsetHandler), std::move(finishEvent));
    if (!canOpenCard()) return;  // OpenCardGame::Init has ended the game already
    gameFlow_ = MINI_GAME_FLOW::READY;
    StartRoutine(BonusGameStartEffectCoroutine(Callback<>(this, [](ChooseHigherGame& self) {
        if (self.alive()) self.StartRoutine(self.OpenBasisCardCoroutine(true));
    })));
}

bool ChooseHigherGame::IsCanPlay() const {
    return BonusGame::IsCanPlay() && gameAreaForm && gameAreaLocator && cardSample();
}

// Calls BonusGame::Setting directly, not that of OpenCardGame. The area has to exist before the
// basis card and the other cards, since both are looked up inside it.
void ChooseHigherGame::Setting() {
    BonusGame::Setting();
    usedScoreList_.clear();
    InitCardName();
    InitFinalWinLevel();
    InitRewardsTable();
    InitGameArea();
    InitBasisCard();
    CreateAllCards();
}

void ChooseHigherGame::InitGameArea() {
    SafeDestroy(gameArea_);
    gameAreaForm->SetActive(true);
    gameArea_ = AddCopy(*gameAreaForm, gameAreaLocator);
    gameAreaForm->SetActive(false);
    // Remembers the row at the start of the round. The cards left over are numbered after
    // curWinLevel_ has moved, and GetCardScore needs the earlier value for them.
    tempWinLevel_ = curWinLevel_;
}

void ChooseHigherGame::InitBasisCard() {
    if (basisCard_) SafeDestroy(&basisCard_->object());
    basisCard_ = SafeGetComponentInChildren<ChooseHigherBasisButton>(gameArea_, "BasisCard");
    if (!basisCard_) return;
    basisCard_->Init();
    basisCard_->SetOnPressEvent(Callback<Ref<OpenCardButton>>(
        this, [](ChooseHigherGame& self, const auto& card) { self.PickBasisCard(card); }));
    basisCard_->SetCheckCanPlayBonusGameEvent([] { return true; });
    basisCard_->SetOnTurnOverEvent(Callback<Ref<OpenCardButton>, std::string, bool>(
        this, [](ChooseHigherGame& self, const auto& card, const std::string& name, bool) {
            if (self.alive()) self.SetBasisCardFront(card, name);
        }));
    basisCard_->SetOnTurnEndEvent(Callback<std::string, bool, OpenCardButton::ScoreNames>(
        this, [](ChooseHigherGame& self, const auto&, bool, const auto&) {
            // A turn that ends late must not reopen a game that already shows its result.
            if (self.gameFlow_ != MINI_GAME_FLOW::RESULT) self.gameFlow_ = MINI_GAME_FLOW::PLAY;
        }));
}

// Each round opens its basis card here, but GameStart and the shaking belong to the first round
// alone. If the area has no basis card, no turn end will come, so PLAY is set directly.
Routine ChooseHigherGame::OpenBasisCardCoroutine(bool isFirst) {
    constexpr float PAUSE = 0.5F;
    co_await GameSeconds(PAUSE);
    if (basisCard_)
        PickBasisCard(basisCard_);
    else
        gameFlow_ = MINI_GAME_FLOW::PLAY;
    co_await GameSeconds(PAUSE);
    if (!isFirst) co_return;
    GameStart();
    StartCardShake();
}

// ---- The cards of a round

const RefList<SceneObject>& ChooseHigherGame::cardLocator() const {
    if (!cardLocator_.empty()) return cardLocator_;
    // Places are numbered from 00 without gaps; the first missing number ends the list. The result
    // is kept, so it has to be cleared whenever gameArea_ is replaced.
    for (std::int32_t i = 0;; ++i) {
        const ObjectRef place = SafeFindChildren(gameArea_, fmt::format("{}{:02}{}", CARD, i, LOCATOR));
        if (!place) return cardLocator_;
        cardLocator_.push_back(place);
    }
}

void ChooseHigherGame::CreateAllCards() {
    cardList_.clear();
    unUsedCardList_.clear();
    cardSample()->SetActive(true);
    cardLocator_.clear();
    for (const auto& place : cardLocator()) {
        const auto card = CreateCard(place);
        card->SetCheckCanPlayBonusGameEvent([self = Ref(this)] { return self && self->CanPlayBonusGame(); });
        // This event carries the round on: the result effect plays first, and its callback decides
        // between another round and the end.
        card->SetOnTurnEndEvent(Callback<std::string, bool, OpenCardButton::ScoreNames>(
            this, [](ChooseHigherGame& self, const std::string& name, bool, const auto&) {
                if (!self.alive()) return;
                self.PlayResultEffect(name, Callback<bool>(&self, [](ChooseHigherGame& game, bool isWin) {
                                          game.OnPlayResultEffect(isWin);
                                      }));
            }));
        cardList_.push_back(card);
    }
    unUsedCardList_ = cardList_;
    cardSample()->SetActive(false);
}

void ChooseHigherGame::PickBasisCard(const Ref<OpenCardButton>& card) {
    // Must be the first draw of a round, because the front of usedScoreList_ is what the other
    // cards are measured against.
    const std::int32_t number = Keep(GetBasisCardScore());
    gameFlow_ = MINI_GAME_FLOW::READY;
    card->TurnOver(std::to_string(number), false);
}

void ChooseHigherGame::PickOneCard(const Ref<OpenCardButton>& card, bool isSelected) {
    // Drawn before curWinLevel_ moves, so the number fits the rows still to climb. A card turned
    // at the end is numbered here too, but neither counts as a pick nor leaves the unused list.
    const std::int32_t number = Keep(GetCardScore(isSelected));
    if (isSelected) {
        UpdateCardList(card);
        ++pickCount_;
    }
    gameFlow_ = MINI_GAME_FLOW::READY;
    card->TurnOver(std::to_string(number), isSelected);
}

void ChooseHigherGame::UnusedCardTurnOver() {
    for (const auto& card : CardList(unUsedCardList_)) PickOneCard(card, false);
}

void ChooseHigherGame::SetBasisCardFront(const Ref<OpenCardButton>& card, const std::string& scoreName) {
    SetCardImage(card, scoreName);
    SetCardFrontState(card, scoreName, "", true, true, false);
}

void ChooseHigherGame::SetCardFront(const Ref<OpenCardButton>& card, const std::string& scoreName,
                                    bool isSelected) {
    SetCardImage(card, scoreName);
    // Against a basis of 4, a 3 gets the miss colour, a 5 the win colour and a 7 the big win
    // colour. Cards turned at the end are coloured the same way, but are not marked as valid.
    const std::int32_t sub = GetSub(scoreName);
    SetCardFrontState(card, scoreName, sub < 1 ? SE_HAZURE : SE_ATARI, true, true, isSelected && sub >= 1);
    const auto number = SafeGetComponentInChildren<Label>(card->cardNumberObj(), true);
    if (!number) return;
    TextStyle style = number->style();
    style.outlineColor = WHITE;
    style.top = style.bottom = sub < 1    ? Constant::MissColor
                               : sub == 1 ? Constant::WinColor
                                          : Constant::BigWinColor;
    number->SetStyle(style);
}

void ChooseHigherGame::ResultPerformance() {
    for (const auto& card : cardList_) {
        if (!card->isUsed()) EnableWithSetTrigger(GetAnimator(&card->object()), ANIM_GRAY);
    }
}

bool ChooseHigherGame::IsGameOver(const std::string& scoreName) {
    return curWinLevel_ >= finalWinLevel_ || !IsWin(scoreName);
}

// ---- Numbers

std::int32_t ChooseHigherGame::Keep(std::int32_t number) {
    usedScoreList_.push_back(number);
    return number;
}

// Draws from low up to high - 1 without repeating a number of this round. From 5 to 7 with 5 used,
// only 6 is left. If the range is used up, an unused number from 1 to 9 serves, and a repeat is
// allowed only when none remains.
std::int32_t ChooseHigherGame::DrawUnused(std::int32_t low, std::int32_t high) const {
    const auto left = [this](std::int32_t from, std::int32_t to) {
        std::vector<std::int32_t> numbers;
        for (std::int32_t n = from; n < to; ++n) {
            if (std::ranges::find(usedScoreList_, n) == usedScoreList_.end()) numbers.push_back(n);
        }
        return numbers;
    };
    std::vector<std::int32_t> numbers = left(low, high);
    if (numbers.empty()) numbers = left(LOWEST, BEYOND_HIGHEST);
    if (numbers.empty()) return AnyOf(low, high);
    return numbers[static_cast<std::size_t>(AnyOf(0, static_cast<std::int32_t>(numbers.size())))];
}

std::int32_t ChooseHigherGame::GetBasisCardScore() {
    // Gives 3 to 6 at first, later 2 to 8, and 5 to 8 near the top. Neither 1 nor 9 can come up,
    // so there is room for a win and for a miss.
    if (pickCount_ == 0) return AnyOf(3, 7);
    return curWinLevel_ < topLevel() - 2 ? AnyOf(2, 9) : AnyOf(5, 9);
}

std::int32_t ChooseHigherGame::GetCardScore(bool isSelected) {
    const std::int32_t basis = usedScoreList_.empty() ? LOWEST : usedScoreList_.front();
    if (isSelected) {
        // The pick may not climb past the goal. With 3 rows to go and a basis of 5 it is 6, 7 or
        // 8; with a basis of 8 only 9 is possible. With no rows to go it is drawn below the basis,
        // which makes it a miss.
        const std::int32_t way = goal() - curWinLevel_;
        return way >= 1 ? DrawUnused(basis + 1, std::min(basis + 1 + way, BEYOND_HIGHEST))
                        : DrawUnused(LOWEST, basis);
    }
    // The cards that lie open in the end are neither all higher nor all lower.
    const std::int32_t left = topLevel() - tempWinLevel_;
    // The list also holds the basis number, so the sizes match when one card is left, and that
    // card breaks the pattern. With three places, a basis of 5 and 7 and 8 shown, it gets 1 to 4.
    // Plain AnyOf cannot repeat a number here, as none on that side has been used.
    if (usedScoreList_.size() == cardLocator().size()) {
        if (IsAllWin()) return AnyOf(LOWEST, basis);
        if (IsAllMiss()) return AnyOf(basis + 1, std::min(basis + 1 + left, BEYOND_HIGHEST));
    }
    // With a top of 5, a start at row 3 and a basis of 4, the range is 1 to 6, so a card left over
    // does not promise more rows than there were.
    return DrawUnused(LOWEST, std::min(basis + left + 1, BEYOND_HIGHEST));
}

// Above 0 it is a win and the number of rows gained; 0 or less is a miss.
std::int32_t ChooseHigherGame::GetSub(const std::string& scoreName) const {
    return usedScoreList_.empty() ? 0 : NumberOf(scoreName) - usedScoreList_.front();
}

// The list must already hold the basis number, or begin() + 1 is invalid. With nothing after it,
// this and IsAllMiss are both true.
bool ChooseHigherGame::IsAllWin() const {
    return std::all_of(usedScoreList_.begin() + 1, usedScoreList_.end(),
                       [&](std::int32_t number) { return number > usedScoreList_.front(); });
}
bool ChooseHigherGame::IsAllMiss() const {
    return std::all_of(usedScoreList_.begin() + 1, usedScoreList_.end(),
                       [&](std::int32_t number) { return number < usedScoreList_.front(); });
}

// ---- The ladder

// "NORMAL03" stands for the third row.
void ChooseHigherGame::InitFinalWinLevel() {
    const std::string name = HasNextName() ? pickResults_.results().front() : "";
    // A missing name, or one with another beginning, gives row 0.
    finalWinLevel_ =
        name.starts_with(CARD_NAME_NORMAL) ? NumberOf(name.substr(std::strlen(CARD_NAME_NORMAL))) : 0;
}

void ChooseHigherGame::InitRewardsTable() {
    rewardLocatorList_.clear();
    for (std::int32_t row = 1;; ++row) {
        const ObjectRef place = SafeFindChildren(&object(), fmt::format("ScoreFrame_{:02}", row));
        if (!place) return;
        const std::int64_t chips =
            rules::CardChips(CardOf(fmt::format("{}{:02}", CARD_NAME_NORMAL, row)).value, bet_);
        if (const auto label = SafeGetComponentInChildren<Label>(place, true))
            label->SetText(MsgManager::ToSIPrefixStr(chips, NOMAL_DIGIT, 0, false, true));
        // Added even without a label, so that row n stays at index n - 1, where the cursor looks
        // for it.
        rewardLocatorList_.push_back(place);
    }
}

void ChooseHigherGame::AddWinLevel(std::int32_t num) {
    // From row 2 with a goal of 4, a gain of 3 still ends at 4.
    curWinLevel_ = std::min(curWinLevel_ + num, goal());
}

Routine ChooseHigherGame::MoveCursorCoroutine(Vec3 endPos, float time) {
    if (!cursor_) co_return;
    const Vec3 start = cursor_->position();
    for (float elapsed = 0; elapsed < time;) {
        elapsed += FrameDeltaTime();
        // The share of the way is capped at 1, so a long frame cannot carry the cursor past its
        // target. With a time of 0 the loop is skipped and the cursor jumps there.
        cursor_->SetPosition(start + (endPos - start) * std::min(elapsed / time, 1.0F));
        co_await NextFrame();
    }
    cursor_->SetPosition(endPos);
}

// ---- Rounds

float ChooseHigherGame::ClipLength(const Ref<Animator>& animator, const char* clip) const {
    return AnimUtil::GetAnimationMotionLength(animator, MsgManager::ReplaceName(clip, shortName()));
}

void ChooseHigherGame::ShowBanner(const std::string& text, const Color& color) {
    if (resultEffectLabel) {
        resultEffectLabel->SetText(text);
        resultEffectLabel->SetColor(color);
    }
    if (resultEffect) resultEffect->SetActive(true);
    if (resultEffectAnimator) resultEffectAnimator->Play("in");
}

void ChooseHigherGame::PlayResultEffect(const std::string& scoreName, Callback<bool> callback) {
    StartRoutine(PlayResultEffectCoroutine(scoreName, std::move(callback)));
}

// The name is taken by value, because the coroutine outlives the call that passed it.
Routine ChooseHigherGame::PlayResultEffectCoroutine(std::string scoreName, Callback<bool> callback) {
    constexpr float PAUSE = 0.5F, CURSOR_TIME = 0.3F;
    const std::int32_t sub = GetSub(scoreName);
    const bool isWin = sub >= 1;
    co_await GameSeconds(PAUSE);
    if (isWin) {
        ShowBanner(fmt::format("{}  +{}", GameText(Constant::WinMessageID), sub),
                   sub >= Constant::BigWinThreshold ? Constant::BigWinColor : Constant::WinColor);
        co_await GameSeconds(ClipLength(resultEffectAnimator, Constant::ResultInAnimation) / 2);
        AddWinLevel(sub);
        // Row 0 has no place on the ladder, and the list begins with row 1.
        if (curWinLevel_ >= 1 && curWinLevel_ <= topLevel())
            co_await MoveCursorCoroutine(
                rewardLocatorList_[static_cast<std::size_t>(curWinLevel_ - 1)]->position(), CURSOR_TIME);
    } else {
        ShowBanner(GameText(Constant::MissMessageID), Constant::MissColor);
        co_await GameSeconds(PAUSE);
    }
    co_await GameSeconds(PAUSE);
    if (resultEffectAnimator) resultEffectAnimator->Play("out");
    co_await GameSeconds(ClipLength(resultEffectAnimator, Constant::ResultOutAnimation));
    ResultPerformance();
    UnusedCardTurnOver();
    co_await GameSeconds(RESULT_PERFORM_TIME);
    // Comes last, since the next round destroys the area whose cards have just been turned.
    callback(isWin);
}

void ChooseHigherGame::OnPlayResultEffect(bool isWin) {
    // Reaching the goal below the top still leads to another round. GetCardScore then finds no
    // rows to go and makes that pick miss, which ends the game.
    if (isWin && curWinLevel_ < topLevel()) return PlayNextGame();
    OnGameOver();
}

void ChooseHigherGame::PlayNextGame() {
    StartRoutine(PlayNextGameCoroutine());
}

// The old cards leave below, the new ones come from above.
Routine ChooseHigherGame::PlayNextGameCoroutine() {
    constexpr float PAUSE = 0.3F, OUT_OF_SIGHT = 1000;
    ShowBanner(GameText(Constant::NextMessageID), WHITE);
    co_await GameSeconds(ClipLength(resultEffectAnimator, Constant::ResultInAnimation));
    co_await GameSeconds(PAUSE);
    if (const auto area = GetAnimator(gameArea_)) {
        area->Play("out");
        co_await GameSeconds(ClipLength(area, Constant::GameOutAnimation));
    }
    // Both lists belong to the old area. Kept numbers would leave the old basis in front and spoil
    // the comparisons of the new round.
    cardLocator_.clear();
    usedScoreList_.clear();
    InitGameArea();
    InitBasisCard();
    // Hidden while it is moved out of sight, so the new area is not seen in its final place before
    // the "in" animation brings it down.
    gameArea_->SetActive(false);
    gameArea_->SetPosition({gameArea_->position().x, OUT_OF_SIGHT, 0});
    co_await NextFrame();
    gameArea_->SetActive(true);
    CreateAllCards();
    if (const auto area = GetAnimator(gameArea_)) {
        area->Play("in");
        co_await GameSeconds(ClipLength(area, Constant::GameAreaInAnimation));
    }
    if (resultEffectAnimator) resultEffectAnimator->Play("out");
    co_await OpenBasisCardCoroutine(false);
}

// ---- The end

std::int64_t ChooseHigherGame::GetResultChip() const {
    // Paid by the final row that was fixed at the start, not by the rows climbed: row 3 looks up
    // "NORMAL03".
    return rules::CardChips(CardOf(fmt::format("{}{:02}", CARD_NAME_NORMAL, finalWinLevel_)).value, bet_);
}

Routine ChooseHigherGame::DisplayGameResult(std::int64_t resultChips) {
    co_await NextFrame();
    DisplayGrade(resultChips);
}

Routine ChooseHigherGame::AutoSelectCoroutine() {
    constexpr std::int32_t CHOICES = 3;
    // Asks anew every frame, because rounds are separated by effects of varying length. The choice
    // is among the first three unused cards, or fewer if fewer are left.
    while (gameFlow_ != MINI_GAME_FLOW::RESULT) {
        const auto count = std::min(static_cast<std::int32_t>(unUsedCardList_.size()), CHOICES);
        // A copy: the pick takes the card off the list.
        if (canOpenCard() && count > 0)
            PickOneCard(Ref(unUsedCardList_[static_cast<std::size_t>(AnyOf(0, count))]));
        co_await NextFrame();
    }
}

}  // namespace Kd521
