/*
 * Deals cards on the places of the template and plays out a result that was fixed beforehand.
 * pickResults_ holds the names in order and a pick takes the first, so the name does not depend on
 * which card is pressed. Init leads through Setting to the deal; a press comes back through the
 * card's callback to PickOneCard, which moves the card from unUsedCardList_ to usedCardList_,
 * turns it and asks whether the game is over. The prize counts usedCardList_ alone, and names that
 * are left over go to the other cards at the end.
 */
#include "bonus/OpenCardGame.h"

#include "app/scene/GameSceneTransition.h"
#include "bonus/BonusGameScoreBoard.h"
#include "data/Work.h"
#include "data/bonus/BonusGameImageDataManager.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "engine/FieldReader.h"
#include "engine/Game.h"
#include "engine/ui/BoxCollider.h"
#include "ui/widget/motion/AnimatorExtension.h"

namespace Kd521 {

REGISTER_COMPONENT(OpenCardGame)

// ---- The start

void OpenCardGame::Init(PickCardsResultParam result, std::int64_t bet,
                        std::shared_ptr<ChipOffsetHandler> chipOffsetHandler, Callback<> finishEvent) {
    BonusGame::Init(result, bet, std::move(chipOffsetHandler), std::move(finishEvent));
    pickResults_ = result;
    if (!IsCanPlay()) {
        LogWarning(object().name() +
                   " is paid but not played: it needs places, a card to copy, and a setNum in the record");
        return GiveUp(result);
    }
    Setting();
    GameSceneTransition::SetReady();
    // With no name to hand out, no pick could end the game, so it ends here.
    if (!HasNextName() && canOpenCard()) OnGameOver();
}

// The cards are dealt before the shaking starts, since its routine ends as soon as it finds no
// unused card.
void OpenCardGame::Setting() {
    BonusGame::Setting();
    pickCount_ = 0;
    InitCardName();
    CreateAllCards();
    GameStart();
    StartCardShake();
}

bool OpenCardGame::IsCanPlay() const {
    return BonusGame::IsCanPlay() && !cardLocator().empty() && cardSample();
}

const PickCardsParam& OpenCardGame::gameParam() const {
    if (gameParam_) return gameParam_;
    const MiniGameParam game = minigame();
    const JsonConverter param = game ? game.param() : nullptr;
    gameParam_ = param ? param.ToSubClass<PickCardsParam>() : PickCardsParam();
    return gameParam_;
}

// ---- The cards

RefList<SceneObject> OpenCardGame::FindLocators(const ObjectRef& below, std::int32_t count) const {
    RefList<SceneObject> places;
    // Numbers start at 00 and have two digits. A missing place is skipped and the search goes on,
    // so the list can be shorter than count.
    for (std::int32_t i = 0; below && i < count; ++i) {
        const ObjectRef place = SafeFindChildren(below, fmt::format("{}{:02}{}", CARD, i, LOCATOR));
        if (place) places.push_back(place);
    }
    return places;
}

// An empty list is looked for again at the next call. With a setNum of 0 it stays empty, and
// IsCanPlay then refuses the game.
const RefList<SceneObject>& OpenCardGame::cardLocator() const {
    if (cardLocator_.empty()) cardLocator_ = FindLocators(thisModel(), gameParam().setNum());
    return cardLocator_;
}

const ObjectRef& OpenCardGame::cardSample() const {
    if (!cardSample_) cardSample_ = FindCardSample<OpenCardButton>();
    return cardSample_;
}

void OpenCardGame::AddCollider(const ObjectRef& card) const {
    if (card->GetComponent<BoxCollider>()) return;
    const Vec3 size = cardSize();
    card->AddComponent<BoxCollider>()->SetSize({size.x, size.y});
}

Ref<OpenCardButton> OpenCardGame::CreateCard(const ObjectRef& place) {
    const ObjectRef copy = AddCopy(*cardSample(), place);
    const auto card = copy->GetComponent<OpenCardButton>();
    card->Init();
    card->SetOnPressEvent(Callback<Ref<OpenCardButton>>(
        this, [](OpenCardGame& self, const auto& one) { self.PickOneCard(one); }));
    card->SetCheckCanPlayBonusGameEvent([self = Ref(this)] { return self && self->CanPlayBonusGame(); });
    card->SetOnTurnOverEvent(Callback<Ref<OpenCardButton>, std::string, bool>(
        this, [](OpenCardGame& self, const auto& one, const std::string& name, bool isSelected) {
            // The face can show some time after the pick, when the game may be gone. Revealed
            // cards get their face here too, but only a picked one updates the score.
            if (!self.alive()) return;
            self.SetCardFront(one, name, isSelected);
            if (isSelected) self.ShowScore(name);
        }));
    return card;
}

void OpenCardGame::CreateAllCards() {
    if (!IsCanPlay()) return;
    cardList_.clear();
    unUsedCardList_.clear();
    usedCardList_.clear();
    // The sample is active only while it is being copied.
    cardSample()->SetActive(true);
    for (const auto& place : cardLocator()) cardList_.push_back(CreateCard(place));
    unUsedCardList_ = cardList_;
    cardSample()->SetActive(false);
}

void OpenCardGame::StartCardShake() {
    shakeCor_ = StartRoutine(CardShakeCrc());
}

void OpenCardGame::StopCardShake() {
    shakeCor_.Stop();
    shakeCor_ = nullptr;
}

Routine OpenCardGame::CardShakeCrc() {
    while (!unUsedCardList_.empty()) {
        // Counted anew each time, as picks shorten the list during the wait. A card under the
        // pointer does not shake, so an interval can pass without movement.
        const auto count = static_cast<std::int32_t>(unUsedCardList_.size());
        const std::int32_t index = Game::current().devices().random->Range(0, count);
        unUsedCardList_[static_cast<std::size_t>(index)]->CardShake();
        co_await GameSeconds(SHAKE_INTERVAL_TIME);
    }
}

// ---- A pick

bool OpenCardGame::HasNextName() const {
    return !pickResults_.results().empty() && !pickResults_.results().front().empty();
}

void OpenCardGame::PickOneCard(const Ref<OpenCardButton>& card) {
    if (!HasNextName()) return;
    // The order matters: IsGameOver looks at the names that are left, so this one has to be gone
    // by then, and the result reads names from the used cards, so the card is moved and turned
    // before CheckGameOver.
    const std::string name = DequeueScoreName();
    UpdateCardList(card);
    ++pickCount_;
    card->TurnOver(name, true);
    CheckGameOver(name);
}

// The name is copied before it is removed. The next pick reads pickResults_ again, so the removal
// has to reach that list, or each card would get the same name.
std::string OpenCardGame::DequeueScoreName() {
    auto names = pickResults_.results();
    if (names.empty()) return {};
    std::string next = names.front();
    names.RemoveAt(0);
    return next;
}

// A card that is not among the unused ones changes nothing, so none is counted twice. The newest
// card stands last, which the counting of pairs relies on.
void OpenCardGame::UpdateCardList(const Ref<OpenCardButton>& card) {
    const auto found = std::ranges::find(unUsedCardList_, card);
    if (found == unUsedCardList_.end()) return;
    unUsedCardList_.erase(found);
    usedCardList_.push_back(card);
}

void OpenCardGame::CheckGameOver(const std::string& scoreName) {
    if (!IsGameOver(scoreName)) return;
    // Set during the pick, so that AutoSelectCoroutine sees it right afterwards and stops.
    gameFlow_ = MINI_GAME_FLOW::RESULT;
    OnGameOver();
}

// The game also ends when only losing cards are left, or no names at all.
bool OpenCardGame::IsGameOver(const std::string& scoreName) {
    // all_of is true for an empty list, which covers the case of no names. With one winning and
    // two losing names left the game goes on; once the winning one is taken, it ends.
    return scoreName == CARD_NAME_WRONG ||
           std::ranges::all_of(pickResults_.results(),
                               [](const std::string& left) { return left == CARD_NAME_WRONG; });
}

void OpenCardGame::SetCardFront(const Ref<OpenCardButton>& card, const std::string& scoreName,
                                bool isSelected) {
    SetCardImage(card, scoreName);
    // A name without a definition has the type NULL_ and gets none of the three fronts below.
    const PickCardDefineParam define = DefineOf(scoreName);
    const PickCardType::ID type = TypeOf(scoreName);
    EnableWithSetBool(GetAnimator(&card->object()), "MULTI", type == PickCardType::ID::MULTI);
    if (type == PickCardType::ID::NORMAL) SetNumberFront(define, card, isSelected);
    if (type == PickCardType::ID::MULTI) SetMultiFront(define, card, isSelected);
    if (type == PickCardType::ID::WRONG) SetWrongFront(card);
}

void OpenCardGame::SetCardImage(const Ref<OpenCardButton>& card, const std::string& scoreName) {
    if (!BonusGameImageDataManager::IsComplete()) return;
    const std::string slotID = Work::slotStageInfo()->curSlotID();
    const BonusGameImageParam image = BonusGameImageDataManager::GetImageParam(slotID, scoreName);
    if (image.isEmpty() && DefineOf(scoreName))
        LogWarning("bonusGameImageData has no picture of " + scoreName + " for " + slotID);
    card->SetImage(image.sprite());
}

void OpenCardGame::ShowScore(const std::string& scoreName) {
    const auto board = SafeGetComponentInChildren<BonusGameScoreBoard>(thisModel(), true);
    if (!board) return;
    // Takes in each card picked so far, even one whose face does not show yet, since its name is
    // set at the pick. A card that wins nothing sends an empty name, but the totals still go to
    // the board.
    const auto [chips, multiplier] = GetScore();
    board->Show(IsWon(scoreName) ? scoreName : "", chips, multiplier, GetResultChip());
}

// ---- The result

std::int64_t OpenCardGame::GetResultChip() const {
    std::vector<rules::BonusCard> cards;
    for (const auto& card : usedCardList_) cards.push_back(CardOf(card->scoreName()));
    return rules::OpenCardWin(cards, bet_);
}

// Without used cards this is 0 chips and a multiplier of 1. Cards that are neither Normal nor
// Multi change nothing.
std::pair<std::int64_t, std::int64_t> OpenCardGame::GetScore() const {
    std::int64_t chips = 0, multiplier = 1;
    for (const auto& one : usedCardList_) {
        const rules::BonusCard card = CardOf(one->scoreName());
        if (card.type == rules::BonusCardType::Normal)
            chips = SaturatedSum(chips, rules::CardChips(card.value, bet_));
        if (card.type == rules::BonusCardType::Multi) multiplier = rules::Multiplied(multiplier, card.value);
    }
    return {chips, multiplier};
}

void OpenCardGame::OnGameOver() {
    StopCardShake();
    BonusGame::OnGameOver();
}

void OpenCardGame::ResultPerformance() {
    for (const auto& card : cardList_) {
        const auto shown = GetAnimator(&card->object());
        // Only cards that are not turned yet go grey. TurnOver marks revealed cards as used too,
        // so after UnusedCardTurnOver they would be treated like picked ones.
        if (!card->isUsed())
            EnableWithSetTrigger(shown, ANIM_GRAY);
        else if (TypeOf(card->scoreName()) != PickCardType::ID::WRONG)
            EnableWithSetTrigger(shown, ANIM_VALID);
    }
}

// Left-over names are shown on the unpicked cards before the base goes on; the wait comes even
// when there are none.
Routine OpenCardGame::DisplayMegaBonus(std::int64_t resultChips) {
    effectFlow_ = EFFECT_FLOW::UNUSED_CARD_OPEN;
    if (HasNextName()) UnusedCardTurnOver();
    co_await GameSeconds(RESULT_PERFORM_TIME);
    co_await BonusGame::DisplayMegaBonus(resultChips);
}

void OpenCardGame::UnusedCardTurnOver() {
    // With five cards and three names left, the first three turn. They stay in unUsedCardList_, so
    // GetResultChip does not count them.
    for (const auto& card : unUsedCardList_) {
        if (!HasNextName()) return;
        card->TurnOver(DequeueScoreName(), false);
    }
}

void OpenCardGame::GameEnd() {
    BonusGame::GameEnd();
    LeaveScreen();
}

// ---- The automatic player

Routine OpenCardGame::AutoSelectCoroutine() {
    constexpr float LOOK = 2;
    // Keeps the player from picking in between. The loop calls PickOneCard directly, which does
    // not ask canUse_.
    SetEnableCardList(cardList_, false);
    co_await GameSeconds(LOOK);
    for (const auto& card : CardList(cardList_)) {
        PickOneCard(card);
        if (gameFlow_ == MINI_GAME_FLOW::RESULT) co_return;
        co_await NextFrame();
    }
}

void OpenCardGame::SetEnableCardList(const CardList& cards, bool isEnable) {
    for (const auto& card : cards) card->set_canUse(isEnable);
}

Ref<Sprite> OpenCardGame::GetCardShadow(const ObjectRef& card) {
    return SafeGetComponentInChildren<Sprite>(card, CARD_SHADOW);
}

// ---- What cards are worth

PickCardDefineParam OpenCardGame::DefineOf(const std::string& scoreName) const {
    const auto defines = gameParam().defines();
    return defines ? defines.Get(scoreName) : nullptr;
}

PickCardType::ID OpenCardGame::TypeOf(const std::string& scoreName) const {
    const PickCardDefineParam define = DefineOf(scoreName);
    return define ? define.type() : PickCardType::ID::NULL_;
}

rules::BonusCard OpenCardGame::CardOf(const std::string& scoreName) const {
    const PickCardDefineParam define = DefineOf(scoreName);
    if (!define) return {};
    // The cast takes the number over as it is, so both enums have to give the same kind of card
    // the same number.
    return {static_cast<rules::BonusCardType>(define.type()), define.value()};
}

void OpenCardGame::InitCardName() {
    maxScoreName_ = GetMaxName(CARD_NAME_NORMAL);
    minScoreName_ = GetMinName(CARD_NAME_NORMAL);
    maxMultiName_ = GetMaxName(CARD_NAME_MULTI);
    minMultiName_ = GetMinName(CARD_NAME_MULTI);
}

std::string OpenCardGame::FindName(const std::string& prefix, std::int32_t worst,
                                   bool (*isBetter)(std::int32_t, std::int32_t)) const {
    // Tries 01, 02 and so on up to the first number without a definition, so a gap hides what
    // follows. For the highest of 5, 20 and 10, 5 beats the start value 0, 20 beats 5 and 10
    // fails, which gives 02. Among equals the first stays, and without a match the name is empty.
    std::string best;
    for (std::int32_t n = 1;; ++n) {
        const std::string name = fmt::format("{}{:02}", prefix, n);
        const PickCardDefineParam define = DefineOf(name);
        if (!define) return best;
        if (!isBetter(define.value(), worst)) continue;
        worst = define.value();
        best = name;
    }
}

std::string OpenCardGame::GetMaxName(const std::string& prefix) const {
    return FindName(prefix, 0, [](std::int32_t value, std::int32_t best) { return value > best; });
}
std::string OpenCardGame::GetMinName(const std::string& prefix) const {
    // The start value that a card has to undercut: one worth 1,000,000 or more is not found as the
    // lowest.
    constexpr std::int32_t BEYOND_ALL = 1'000'000;
    return FindName(prefix, BEYOND_ALL, [](std::int32_t value, std::int32_t best) { return value < best; });
}

bool OpenCardGame::ContainsCard(const CardList& cards, const std::string& scoreName) {
    return std::ranges::any_of(cards, [&](const auto& card) { return card->scoreName() == scoreName; });
}

}  // namespace Kd521
