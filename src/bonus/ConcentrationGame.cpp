/*
 * Plays the pairs variant on top of OpenCardGame. Each pick takes the next drawn name, and
 * usedPairNameList_ gets one entry for each pair it makes with cards opened before. That list and
 * multi_ carry the result: the win comes from the values of the pairs, the multiplier and the bet.
 * The list also decides which cards light up and whether enough pairs are made to end the game.
 */
#include "bonus/ConcentrationGame.h"

#include "engine/FieldReader.h"
#include "ui/widget/motion/AnimatorExtension.h"

namespace Kd521 {

REGISTER_COMPONENT(ConcentrationButton)
REGISTER_COMPONENT(ConcentrationGame)

const ConcentrationParam& ConcentrationGame::gameParam() const {
    if (!gameParam_) gameParam_ = OpenCardGame::gameParam().ToSubClass<ConcentrationParam>();
    return gameParam_;
}

// ---- The cards

const ObjectRef& ConcentrationGame::cardSample() const {
    if (!cardSample_) cardSample_ = FindCardSample<ConcentrationButton>();
    return cardSample_;
}

// The base fills cardList_, so it runs first. Only picked cards report the end of their turn;
// revealed ones light nothing up here.
void ConcentrationGame::CreateAllCards() {
    OpenCardGame::CreateAllCards();
    for (const auto& card : cardList_) {
        card->SetOnTurnEndEvent(Callback<std::string, bool, OpenCardButton::ScoreNames>(
            this, [](ConcentrationGame& self, const auto&, bool, const auto& pairs) {
                if (self.alive()) self.SetPairValidAnim(pairs);
            }));
    }
}

// ---- A pick

// The card carries the pairs that are known now: they light up when it has turned.
void ConcentrationGame::PickOneCard(const Ref<OpenCardButton>& card) {
    if (!HasNextName()) return;
    const std::string name = DequeueScoreName();
    // The card joins the end of usedCardList_ before pairs are counted, as UpdatePairNameList
    // leaves the last entry out. TurnOver gives the card its name, which the result reads, so
    // CheckGameOver comes last.
    UpdateCardList(card);
    UpdatePairNameList(name);
    ++pickCount_;
    card->TurnOver(name, true, usedPairNameList_);
    CheckGameOver(name);
}

void ConcentrationGame::UpdatePairNameList(const std::string& scoreName) {
    if (TypeOf(scoreName) != PickCardType::ID::NORMAL || usedCardList_.empty()) return;
    // Each earlier card of the same name makes its own pair: the second adds one entry and the
    // third two, so three equal cards make 1 + 2 = 3 pairs.
    const auto earlier = std::count_if(usedCardList_.begin(), usedCardList_.end() - 1,
                                       [&](const auto& card) { return card->scoreName() == scoreName; });
    usedPairNameList_.insert(usedPairNameList_.end(), static_cast<std::size_t>(earlier), scoreName);
}

// More than a test: it adds the pair of the last card or raises multi_, so it may run just once
// for each pick.
bool ConcentrationGame::IsGameOver(const std::string& scoreName) {
    if (usedCardList_.size() == cardList_.size()) {
        usedPairNameList_.push_back(scoreName);
        return true;
    }
    if (TypeOf(scoreName) == PickCardType::ID::MULTI) {
        multi_ = rules::Multiplied(multi_, DefineOf(scoreName).value());
        return !HasNextName();
    }
    // A pick can step past pairMax: with a limit of 2, a third equal card leads from 1 to 3.
    return std::ssize(usedPairNameList_) >= gameParam().pairMax() || !HasNextName();
}

// Cards light up as pairs only.
void ConcentrationGame::SetCardFront(const Ref<OpenCardButton>& card, const std::string& scoreName, bool) {
    OpenCardGame::SetCardFront(card, scoreName, false);
}

void ConcentrationGame::SetPairValidAnim(const OpenCardButton::ScoreNames& pairs) {
    for (const auto& card : usedCardList_) {
        if (std::ranges::find(pairs, card->scoreName()) != pairs.end())
            EnableWithSetBool(GetAnimator(&card->object()), ANIM_VALID, true);
    }
}

// ---- The result

bool ConcentrationGame::HasPair(const std::string& scoreName) const {
    return std::ranges::find(usedPairNameList_, scoreName) != usedPairNameList_.end();
}

// A multiplier wins without a pair, so the board names it and the result lights it up.
bool ConcentrationGame::IsWon(const std::string& scoreName) const {
    return HasPair(scoreName) || TypeOf(scoreName) == PickCardType::ID::MULTI;
}

std::int64_t ConcentrationGame::PairPercent() const {
    std::int64_t percent = 0;
    for (const std::string& name : usedPairNameList_) percent += CardOf(name).value;
    return percent;
}

std::int64_t ConcentrationGame::GetResultChip() const {
    return rules::PairWin(PairPercent(), multi_, bet_);
}

// The board gets chips and multiplier apart, so the pairs are reckoned with a multiplier of 1.
std::pair<std::int64_t, std::int64_t> ConcentrationGame::GetScore() const {
    return {rules::PairWin(PairPercent(), 1, bet_), multi_};
}

void ConcentrationGame::ResultPerformance() {
    for (const auto& card : usedCardList_) {
        EnableWithSetTrigger(GetAnimator(&card->object()), IsWon(card->scoreName()) ? ANIM_VALID : ANIM_GRAY);
    }
    for (const auto& card : unUsedCardList_) EnableWithSetTrigger(GetAnimator(&card->object()), ANIM_GRAY);
}

}  // namespace Kd521
