/*
 * Runs a picking game in which boxes give out pieces and the first full picture ends the picks.
 * Setting turns the drawn results into a shuffled list of pieces, then builds the boxes and
 * prepares the pictures. Each pick takes one name off that list, sends a piece to the picture of
 * that name and checks for the end. The pictures' counters decide when picking stops, while their
 * completion events decide when the result is shown. The prize is worked out before the first pick
 * and does not depend on the order of the pieces.
 */
#include "bonus/PuzzleGame.h"

#include "data/Work.h"
#include "data/bonus/BonusGameImageDataManager.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "engine/FieldReader.h"
#include "engine/Game.h"
#include "ui/widget/motion/AnimatorExtension.h"

namespace Kd521 {

REGISTER_COMPONENT(PuzzleButton)
REGISTER_COMPONENT(PuzzleGame)

void PuzzleButton::DummyTurnOver() {
    // Only plays the animation. TurnOver is not called, so the box does not count as picked.
    EnableWithSetTrigger(GetAnimator(&object()), selectedAnimeName());
}

// ---- What the template holds

const RefList<SceneObject>& PuzzleGame::boxLocatorList() const {
    if (!boxLocatorList_.empty()) return boxLocatorList_;
    for (std::int32_t i = 0;; ++i) {
        const ObjectRef place = SafeFindChildren(thisModel(), fmt::format("box{:02}{}", i, LOCATOR));
        if (!place) return boxLocatorList_;
        boxLocatorList_.push_back(place);
    }
}

// The search stops at the first number that has no object or whose object has no PuzzleCard. A
// card behind such a gap takes no part in the game.
const RefList<PuzzleCard>& PuzzleGame::puzzleCardList() const {
    if (!puzzleCardList_.empty()) return puzzleCardList_;
    for (std::int32_t i = 0;; ++i) {
        const auto card =
            SafeGetComponent<PuzzleCard>(SafeFindChildren(thisModel(), fmt::format("{}{:02}", CARD, i)));
        if (!card) return puzzleCardList_;
        puzzleCardList_.push_back(card);
    }
}

bool PuzzleGame::IsCanPlay() const {
    return BonusGame::IsCanPlay() && !puzzleCardList().empty() && pieceForm_ && boxForm_;
}

bool PuzzleGame::IsComplete(std::size_t card) const {
    return puzzleCardList().size() >= card && puzzleCardList()[card - 1]->isComplete();
}

// ---- The start

void PuzzleGame::Setting() {
    // Calls the base of OpenCardGame directly, as this class sets up its own boxes and cards. The
    // list of pieces must be ready before GameStart lets picks begin.
    BonusGame::Setting();
    CreateGetPieceList();
    CreateAllBoxes();
    CreateAllCards();
    pickCount_ = 0;
    GameStart();
}

// All pieces of the picture that wins, and all but one of every other.
void PuzzleGame::CreateGetPieceList() {
    if (!HasNextName()) return;
    std::string won;
    for (const std::string& name : pickResults_.results()) {
        if (won.empty() && TypeOf(name) == PickCardType::ID::NORMAL) won = name;
    }
    // Must be read before the results are replaced below: the list of pieces no longer tells which
    // picture was drawn.
    prize_ = rules::CardChips(CardOf(won).value, bet_);
    Names pieces;
    for (const auto& card : puzzleCardList()) {
        // With three pictures of 4 pieces and the second one drawn, the list gets 3 + 4 + 3 = 10
        // names. Whatever their order, only the second can fill up, at the latest with the tenth
        // pick. The lower limit of 0 matters for a picture without panels, whose -1 would become a
        // huge size.
        const std::int32_t count = card->pieceNum() - (card->scoreName() == won ? 0 : 1);
        pieces.insert(pieces.end(), static_cast<std::size_t>(std::max(count, 0)), card->scoreName());
    }
    JsonList<std::string> dealt;
    for (const std::string& name : ShuffleResult(std::move(pieces))) dealt.Add(name);
    pickResults_.set_results(dealt);
}

PuzzleGame::Names PuzzleGame::ShuffleResult(Names names) {
    const auto count = static_cast<std::int32_t>(names.size());
    for (std::string& name : names)
        std::swap(name, names[static_cast<std::size_t>(Game::current().devices().random->Range(0, count))]);
    return names;
}

void PuzzleGame::CreateAllBoxes() {
    if (!IsCanPlay()) return;
    cardList_.clear();
    unUsedCardList_.clear();
    usedCardList_.clear();
    boxForm_->SetActive(true);
    for (const auto& place : boxLocatorList()) {
        const ObjectRef copy = AddCopy(*boxForm_, place);
        const auto box = copy->GetOrAddComponent<PuzzleButton>();
        AddCollider(copy);
        box->Init();
        box->SetOnPressEvent(Callback<Ref<OpenCardButton>>(
            this, [](PuzzleGame& self, const auto& one) { self.PickOneCard(one); }));
        // A box may ask after the game is gone, so the reference is tested first. Boxes go into
        // cardList_ alone: they can be opened repeatedly and are never sorted into used and unused
        // ones.
        box->SetCheckCanPlayBonusGameEvent([self = Ref(this)] { return self && self->canOpenCard(); });
        cardList_.push_back(box);
    }
    boxForm_->SetActive(false);
}

void PuzzleGame::CreateAllCards() {
    for (const auto& card : puzzleCardList()) {
        card->SetChips(rules::CardChips(CardOf(card->scoreName()).value, bet_));
        // This is the way to the result when a picture is full. It runs after the last piece has
        // landed, long after CheckGameOver has stopped the picks.
        card->SetOnCompleteEvent(Callback<>(this, [](PuzzleGame& self) {
            if (self.alive()) self.OnGameOver();
        }));
        if (!frameForm_) continue;
        const ObjectRef frame = ShowCopy(*frameForm_, &card->object());
        const std::string slotID = Work::slotStageInfo()->curSlotID();
        if (const auto picture = SafeGetComponentInChildren<Sprite>(frame, "bg"))
            picture->SetSprite(BonusGameImageDataManager::GetImageParam(slotID, card->scoreName()).sprite());
    }
    if (frameForm_) frameForm_->SetActive(false);
}

// ---- A pick

ObjectRef PuzzleGame::GroupOf(const Ref<OpenCardButton>& box) {
    // The box is a copy below its locator, and the locator stands in the group, hence two steps
    // up.
    return box->object().parent()->parent();
}

void PuzzleGame::PickOneCard(const Ref<OpenCardButton>& box) {
    if (!HasNextName()) return;
    const bool isDisplayed = !initAutoSkip_ && displayPiece_;
    const std::string name = DequeueScoreName();
    // The piece has to be counted before CheckGameOver looks at the pictures. When the show is
    // skipped, the piece flies straight home and the other boxes stay shut.
    CreatePiece(box, name, isDisplayed);
    box->TurnOver(name, true);
    if (isDisplayed) CreatePieceFromOtherBox(box, name);
    ++pickCount_;
    CheckGameOver(name);
}

void PuzzleGame::CreatePiece(const Ref<OpenCardButton>& box, const std::string& scoreName, bool isDisplayed) {
    for (const auto& card : puzzleCardList()) {
        if (card->scoreName() != scoreName) continue;
        if (isDisplayed)
            card->CreatePiece(pieceForm_, GroupOf(box), flight());
        else
            card->CreatePieceAutoSelect(pieceForm_, GroupOf(box), flight());
    }
}

// The other boxes show what else could have been in them.
void PuzzleGame::CreatePieceFromOtherBox(const Ref<OpenCardButton>& box, const std::string& scoreName) {
    const Names names = CreateDummyResultList(scoreName);
    auto name = names.begin();
    for (const auto& other : cardList_) {
        if (other == box || name == names.end()) continue;
        const auto card = std::ranges::find_if(puzzleCardList(),
                                               [&](const auto& one) { return one->scoreName() == *name; });
        if (card != puzzleCardList().end()) (*card)->CreateDummyPiece(pieceForm_, GroupOf(other), flight());
        Cast<PuzzleButton>(other)->DummyTurnOver();
        ++name;
    }
}

PuzzleGame::Names PuzzleGame::CreateDummyResultList(const std::string& scoreName) const {
    Names names;
    for (const auto& card : puzzleCardList()) {
        // The picked picture and full ones are left out, so every dummy shows something that could
        // still have come.
        if (card->scoreName() != scoreName && !card->isComplete()) names.push_back(card->scoreName());
    }
    if (names.empty()) return names;
    const std::size_t wanted = cardList_.empty() ? 0 : cardList_.size() - 1;
    // Repeats the names in turn until there is one for each other box. Two names A, B and five
    // boxes to fill give A B A B A, because the index follows the growing list. With more names
    // than boxes, the surplus is left over after shuffling.
    for (std::size_t i = 0; names.size() < wanted; ++i) names.push_back(std::string(names[i]));
    return ShuffleResult(std::move(names));
}

// The last piece of a picture ends the picks, and the game once it has landed. Without a complete picture the
// game ends at once.
void PuzzleGame::CheckGameOver(const std::string& scoreName) {
    if (!IsGameOver(scoreName)) return;
    // Set at once, while the last piece is still in the air. It also ends the loop in
    // AutoSelectCoroutine.
    gameFlow_ = MINI_GAME_FLOW::RESULT;
    if (std::ranges::none_of(puzzleCardList(), [](const auto& card) { return card->isComplete(); }))
        OnGameOver();
}

bool PuzzleGame::IsGameOver(const std::string&) {
    return !HasNextName() ||
           std::ranges::any_of(puzzleCardList(), [](const auto& card) { return card->isComplete(); });
}

// ---- The end

Routine PuzzleGame::DisplayGameResult(std::int64_t resultChips) {
    co_await GameSeconds(RESULT_WAIT_TIME);
    DisplayGrade(resultChips);
}

Routine PuzzleGame::DisplayMegaBonus(std::int64_t resultChips) {
    co_await GameSeconds(RESULT_WAIT_TIME);
    co_await BonusGame::DisplayMegaBonus(resultChips);
}

Routine PuzzleGame::AutoSelectCoroutine() {
    constexpr float LOOK = 2, INTERVAL = 0.3F;
    SetEnableCardList(cardList_, false);
    co_await GameSeconds(LOOK);
    // Always opens the first box, which works because boxes are never used up. The picks bypass
    // the buttons, so disabling them only shuts out the player. At 0.3 seconds apart and a direct
    // flight of 1 second, several pieces are in the air together.
    while (gameFlow_ != MINI_GAME_FLOW::RESULT && !cardList_.empty()) {
        PickOneCard(cardList_.front());
        co_await GameSeconds(INTERVAL);
    }
}

}  // namespace Kd521
