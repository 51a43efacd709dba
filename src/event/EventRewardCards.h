// The cards that a stage event gives: for its items, for finished puzzles, in its store, and for the best of
// its rankings.
#pragma once

#include "data/event/RankingTypes.h"
#include "data/puzzle/SlotPuzzleDataParam.h"
#include "reward/UISpecialCardBase.h"

namespace Kd521 {

// The Ref fields below make do with these declarations; the .cpp includes the full types before it
// uses them.
class SimplePuzzleBoardGenerator;
class SpecialEffectCardAbilityLabelColor;
class UICardDetailWindowButton;
class UIEventRewardPuzzleCompleteCardGauge;

// What a tap on an event's reward card opens.
class CardClickActionType {
public:
    // CARD_DETAIL_WINDOW passes the card's ID to its button, CARD_OBTAIN_WINDOW passes the puzzle
    // to its own. With NULL_ neither is set.
    MEMBER_ENUM(ID, NULL_, CARD_DETAIL_WINDOW, CARD_OBTAIN_WINDOW)
};

// A card from the event's store. It is locked unless a real card is set and the player owns it, so
// a missing card counts as locked too.
class UIEventRewardExchangeStoreCardView : public UISpecialCardBase {
public:
    using UISpecialCardBase::Init;
    void Init(const CardDataParam& card);

protected:
    bool CanUpdate() const override { return static_cast<bool>(cardParam()); }
    bool CanDisplayLockView() const override { return !IsOwnedCard(); }

private:
    // The order matters: the parameter must be there before it can be asked whether it is null,
    // and only a card that is not null is asked for its owner.
    bool IsOwnedCard() const { return cardParam() && !cardParam().IsNull() && cardParam().IsOwned(); }
};

// The card won by finishing a puzzle, shown with the puzzle's board, the number of items it
// requires and a gauge. Its lock follows a stricter rule than the store's.
class UIEventRewardPuzzleCompleteCardView : public UISpecialCardBase {
public:
    using UISpecialCardBase::Init;
    void Init(const SlotPuzzleDataParam& puzzle);

protected:
    bool CanUpdate() const override { return static_cast<bool>(cardParam()); }
    bool CanDisplayLockView() const override;

private:
    void InitPuzzleGenerate(const SlotPuzzleDataParam& puzzle);

    // Any of these parts may be unset; Init and InitPuzzleGenerate check each one before use.
    Ref<UIEventRewardPuzzleCompleteCardGauge> itemGauge_;
    Ref<Label> requireCountLabel_;
    Ref<SimplePuzzleBoardGenerator> puzzleGenerator_;
    // Drawing the board hides lockIcon_ in any case, but puzzleIcon_ only once the player has
    // reached the puzzle's sheet.
    Ref<Sprite> lockIcon_, puzzleIcon_;

    TEMPLATE_FIELDS(UIEventRewardPuzzleCompleteCardView, itemGauge_, requireCountLabel_, puzzleGenerator_,
                    lockIcon_, puzzleIcon_)
};

// Fills the views of cards below its object, one after another, with those of the event that is shown.
class EventRewardCardsInitializer : public SceneObjectBase {
protected:
    void OnStart() override;

private:
    using RankingCard = Ref<UICardDetailWindowButton>;

    void InitExchangePrizeCards(const std::string& eventID);
    void InitPuzzleCards(const std::string& eventID);
    void InitStoreCards(const std::string& eventID);
    void InitRankingCard(const std::string& eventID, const RankingCard& button,
                         StageEventRankingType::ID type, RankingGroupType::ID group);
    void SetColors(UISpecialCardBase& view) const;
    void SetOpenCardDetailEvent(const SceneObject& root, const std::string& cardID) const;
    void SetOpenPuzzleProgressEvent(const SceneObject& root, const SlotPuzzleDataParam& puzzle) const;

    // This affects only the prize, puzzle and store views; ranking cards are set without looking
    // at it.
    CardClickActionType::ID actionType_ = CardClickActionType::ID::CARD_DETAIL_WINDOW;
    bool initPuzzleCards_ = true;
    bool initExchangePrizeCards_ = true;
    bool initStoreCards_ = true;
    bool initRankingCards_ = true;
    Ref<SpecialEffectCardAbilityLabelColor> abilityLabelColor_;
    // One button for each pair of group or world and payout or items. Each may be unset, and
    // initRankingCards_ turns off all four together.
    RankingCard groupRankingPayoutCard_, groupRankingItemCard_, worldRankingPayoutCard_,
        worldRankingItemCard_;

    TEMPLATE_FIELDS(EventRewardCardsInitializer, actionType_, initPuzzleCards_, initExchangePrizeCards_,
                    initStoreCards_, initRankingCards_, abilityLabelColor_, groupRankingPayoutCard_,
                    groupRankingItemCard_, worldRankingPayoutCard_, worldRankingItemCard_)
};

}  // namespace Kd521
