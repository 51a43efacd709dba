/*
 * Runs a card bonus of two picks, the first on the left board and the second on the right.
 * pickCount_ steers it: 0 opens the left board, 1 the right, 2 closes both. A pick locks both
 * boards, and the events that CreateAllCards hangs on the cards open the next one once the turned
 * card has been seen. The full lists serve for enabling and shaking, while the unused lists shrink
 * with the picks and feed the reveal at the end.
 */
#include "bonus/ChipsMultiplier.h"

#include "bonus/Presentation.h"
#include "engine/FieldReader.h"
#include "engine/Game.h"
#include "ui/widget/motion/AnimatorExtension.h"

namespace Kd521 {

REGISTER_COMPONENT(ChipsMultiplierCard)
REGISTER_COMPONENT(ChipsMultiplier)

// ---- The card

const Ref<Sprite>& ChipsMultiplierCard::backGrayOut() {
    // Looked up on first use and kept. A card without the cover gives null, so callers have to
    // check.
    if (!backGrayOut_) backGrayOut_ = SafeGetComponentInChildren<Sprite>(&object(), LOC_BACK_GRAYOUT);
    return backGrayOut_;
}

// A picked card loses its cover at once, so that its face can be seen turning. A card revealed at
// the end keeps the cover until its animator reports an exit.
void ChipsMultiplierCard::TurnOver(const std::string& scoreName, bool isSelected) {
    OpenCardButton::TurnOver(scoreName, isSelected);
    if (!backGrayOut()) return;
    if (isSelected) return backGrayOut()->object().SetActive(false);
    NotifyOnExit<DeleNotify2>(GetAnimator(&object()), Callback<>(this, [](ChipsMultiplierCard& self) {
                                  if (self.backGrayOut()) self.backGrayOut()->SetEnabled(false);
                              }));
}

// ---- The boards

const RefList<SceneObject>& ChipsMultiplier::chipLocator() const {
    // The search waits for the model and a set number other than 0. An empty list is not taken as
    // final, so a call that comes too early does no harm and a later one searches again.
    if (chipLocator_.empty() && thisModel() && gameParam().setNum() != 0)
        chipLocator_ = FindLocators(SafeFindChildren(thisModel(), LOC_CHIP), boardCardCount());
    return chipLocator_;
}
const RefList<SceneObject>& ChipsMultiplier::multiLocator() const {
    if (multiLocator_.empty() && thisModel() && gameParam().setNum() != 0)
        multiLocator_ = FindLocators(SafeFindChildren(thisModel(), LOC_MULTI), boardCardCount());
    return multiLocator_;
}

const Ref<Animator>& ChipsMultiplier::leftAnim() {
    if (!leftAnim_ && thisModel())
        leftAnim_ = SafeGetComponent<Animator>(SafeFindChildren(thisModel(), ANIM_LEFT));
    return leftAnim_;
}
const Ref<Animator>& ChipsMultiplier::rightAnim() {
    if (!rightAnim_ && thisModel())
        rightAnim_ = SafeGetComponent<Animator>(SafeFindChildren(thisModel(), ANIM_RIGHT));
    return rightAnim_;
}

const ObjectRef& ChipsMultiplier::cardSample() const {
    if (!cardSample_) cardSample_ = FindCardSample<ChipsMultiplierCard>();
    return cardSample_;
}

void ChipsMultiplier::Setting() {
    OpenCardGame::Setting();
    ChangeSelectCardList();
    ChangeActiveBoard();
    // Comes last because ChangeSelectCardList has just enabled the left board. The covers stay as
    // they are.
    if (initAutoSkip_) SetEnableAllCardListNotColor(false);
}

// The boards change over when a card of chips has turned, but as soon as a card that multiplies shows its
// face.
void ChipsMultiplier::CreateAllCards() {
    if (!IsCanPlay()) return;
    cardList_.clear();
    usedCardList_.clear();
    cardSample()->SetActive(true);
    // Both steps read pickCount_, so the pick must be counted before a card's event fires. At 1
    // the right board flashes and can be used, at 2 neither does.
    const auto change = [](ChipsMultiplier& self) {
        if (!self.alive()) return;
        self.ChangeActiveBoard();
        self.ChangeSelectCardList();
    };
    for (const auto& place : chipLocator()) {
        const auto card = CreateCard(place);
        card->SetOnTurnEndEvent(Callback<std::string, bool, OpenCardButton::ScoreNames>(
            this, [change](ChipsMultiplier& self, const auto&, bool, const auto&) { change(self); }));
        chipList_.push_back(Cast<ChipsMultiplierCard>(card));
    }
    for (const auto& place : multiLocator()) {
        const auto card = CreateCard(place);
        // The handler draws the face for revealed cards too, but shows the score just for a picked
        // one.
        card->SetOnTurnOverEvent(Callback<Ref<OpenCardButton>, std::string, bool>(
            this, [change](ChipsMultiplier& self, const auto& one, const std::string& name, bool isSelected) {
                if (!self.alive()) return;
                self.SetCardFront(one, name, isSelected);
                if (isSelected) self.ShowScore(name);
                change(self);
            }));
        multiList_.push_back(Cast<ChipsMultiplierCard>(card));
    }
    // Copies, because UpdateCardList takes picked cards out of these while chipList_ and
    // multiList_ keep the whole boards.
    unUsedChipList_ = chipList_;
    unUsedMultiList_ = multiList_;
    cardSample()->SetActive(false);
}

void ChipsMultiplier::SetEnableCardListNotColor(const Board& cards, bool isEnable) {
    for (const auto& card : cards) card->set_canUse(isEnable);
}
void ChipsMultiplier::SetEnableCardList(const Board& cards, bool isEnable) {
    SetEnableCardListNotColor(cards, isEnable);
    for (const auto& card : cards) {
        if (card->backGrayOut()) card->backGrayOut()->object().SetActive(!isEnable && !card->isUsed());
    }
}
void ChipsMultiplier::SetEnableAllCardList(bool isEnable) {
    SetEnableCardList(chipList_, isEnable);
    SetEnableCardList(multiList_, isEnable);
}
void ChipsMultiplier::SetEnableAllCardListNotColor(bool isEnable) {
    SetEnableCardListNotColor(chipList_, isEnable);
    SetEnableCardListNotColor(multiList_, isEnable);
}

// Works on multiList_, so it has an effect only after CreateAllCards. Cards without that part are
// passed over.
void ChipsMultiplier::ChangeMultiPicture(const std::string& part, const std::string& sprite) {
    for (const auto& card : multiList_) {
        if (const auto picture = SafeGetComponentInChildren<Sprite>(&card->object(), part))
            picture->SetSprite(sprite);
    }
}

void ChipsMultiplier::ChangeSelectCardList() {
    // At 2 both calls disable their board, which puts the cover over the cards that were not
    // turned.
    if (pickCount_ < 0 || pickCount_ > 2) return;
    SetEnableCardList(chipList_, pickCount_ == 0);
    SetEnableCardList(multiList_, pickCount_ == 1);
}

void ChipsMultiplier::ChangeActiveBoard() {
    if (pickCount_ < 0 || pickCount_ > 2) return;
    SetActiveBoard(leftAnim(), ANIM_LEFT, pickCount_ == 0);
    SetActiveBoard(rightAnim(), ANIM_RIGHT, pickCount_ == 1);
}

void ChipsMultiplier::SetActiveBoard(const Ref<Animator>& board, const std::string& name, bool isActive) {
    // With the empty default of slotShortName(), the left board plays "baseL_flash_on" or
    // "baseL_flash_off".
    if (board) board->Play(slotShortName() + name + "_flash_" + (isActive ? "on" : "off"));
}

// ---- A pick

void ChipsMultiplier::PickOneCard(const Ref<OpenCardButton>& card) {
    if (!HasNextName()) return;
    OpenCardGame::PickOneCard(card);
    // Keeps a second card from being pressed while the first still turns. ChangeSelectCardList
    // lifts the lock from the card's event.
    SetEnableAllCardList(false);
}

// The card may lie on either board, so both are searched. One that is in neither list changes
// nothing, which keeps a card from entering usedCardList_ twice.
void ChipsMultiplier::UpdateCardList(const Ref<OpenCardButton>& card) {
    for (Board* const board : {&unUsedChipList_, &unUsedMultiList_}) {
        const auto found = std::ranges::find(*board, card);
        if (found == board->end()) continue;
        board->erase(found);
        usedCardList_.push_back(card);
        return;
    }
}

Routine ChipsMultiplier::CardShakeCrc() {
    constexpr std::int32_t SHAKEN = 3;  // the first ones of a board, however many it has
    while (pickCount_ != 2) {
        const Board& board = pickCount_ == 0 ? chipList_ : multiList_;
        const auto index = static_cast<std::size_t>(Game::current().devices().random->Range(0, SHAKEN));
        // The index is 0, 1 or 2. On a board with fewer cards a draw beyond the end just skips
        // that shake.
        if (index < board.size()) board[index]->CardShake();
        co_await GameSeconds(SHAKE_INTERVAL_TIME);
    }
}

Routine ChipsMultiplier::AutoSelectCoroutine() {
    constexpr float LOOK = 2;
    SetEnableAllCardList(false);
    co_await GameSeconds(LOOK);
    if (!chipList_.empty()) PickOneCard(chipList_.front());
    // canOpenCard() is asked after the first pick, so the second goes ahead only if the game still
    // takes a card.
    if (!multiList_.empty() && canOpenCard()) PickOneCard(multiList_.front());
}

// ---- The result

bool ChipsMultiplier::IsAwesome() const {
    return ContainsCard(usedCardList_, maxScoreName_) && ContainsCard(usedCardList_, maxMultiName_);
}
// Also true whenever IsAwesome() is, so the better grade has to be asked first. The best chips
// with the poorest multiplier are great, yet not good.
bool ChipsMultiplier::IsGreat() const {
    return ContainsCard(usedCardList_, maxScoreName_) || ContainsCard(usedCardList_, maxMultiName_);
}
bool ChipsMultiplier::IsGood() const {
    return !ContainsCard(usedCardList_, minScoreName_) && !ContainsCard(usedCardList_, minMultiName_);
}

void ChipsMultiplier::ResultPerformance() {
    for (const Board* const board : {&unUsedChipList_, &unUsedMultiList_}) {
        for (const auto& card : *board) EnableWithSetTrigger(GetAnimator(&card->object()), ANIM_GRAY);
    }
}

void ChipsMultiplier::UnusedCardTurnOver() {
    UnusedCardGroupTurnOver(unUsedChipList_, PickCardType::ID::NORMAL);
    UnusedCardGroupTurnOver(unUsedMultiList_, PickCardType::ID::MULTI);
}

// Each board shows what is left of its own kind.
void ChipsMultiplier::UnusedCardGroupTurnOver(const Board& cards, PickCardType::ID type) {
    // Shown names leave the list, so the next card gets the next one of its kind. With two NORMAL
    // names around a MULTI one, the left board shows the first and third, the right board the
    // second. When a kind runs out, the remaining cards stay face down.
    auto names = pickResults_.results();
    for (const auto& card : cards) {
        const auto left = names.ToVector();
        const auto next =
            std::ranges::find_if(left, [&](const std::string& name) { return TypeOf(name) == type; });
        if (next == left.end()) return;
        names.RemoveAt(static_cast<std::size_t>(next - left.begin()));
        card->TurnOver(*next, false);
    }
}

}  // namespace Kd521
