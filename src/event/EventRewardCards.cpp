/*
 * Fills the card views of the shown event when the initializer starts. For prizes, puzzles and
 * store cards it walks the table's rows and the views below its object side by side: each fitting
 * row takes the next view, rows beyond the last view are dropped, and views beyond the last row
 * are left untouched. Each filled view then gets its label colours and, depending on actionType_,
 * the data for its tap button. Ranking cards have no such list; each is a field tied to one
 * ranking type and group.
 */
#include "event/EventRewardCards.h"

#include "app/scene/SceneTransitionManager.h"
#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/event/StageEventRankingDataManager.h"
#include "data/event/WorkStageEvent.h"
#include "data/puzzle/SlotPuzzleDataManager.h"
#include "data/puzzle/WorkStageEventPuzzleProgress.h"
#include "data/reward/CardDataManager.h"
#include "data/reward/ExchangePrizeDataManager.h"
#include "data/reward/SpecialCardDataManager.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "engine/FieldReader.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "puzzle/SimplePuzzleBoardGenerator.h"
#include "puzzle/UIEventRewardPuzzleCompleteCardGauge.h"
#include "puzzle/UIPuzzleProgressWindowButton.h"
#include "reward/SpecialEffectCardAbilityLabelColor.h"
#include "reward/UICardDetailWindowButton.h"
#include "reward/UIExchangePrizeCardView.h"
#include "reward/UIOpenCardDetailButton.h"

namespace Kd521 {

REGISTER_COMPONENT(UIEventRewardExchangeStoreCardView)
REGISTER_COMPONENT(UIEventRewardPuzzleCompleteCardView)
REGISTER_COMPONENT(EventRewardCardsInitializer)

// ---- Single cards

void UIEventRewardExchangeStoreCardView::Init(const CardDataParam& card) {
    // A null card still goes through the whole method and only leaves the view disabled. The
    // Init() at the end is the base class's, taken over by the using declaration in the header.
    SetSpecialCard(card);
    SetEnabled(!card.IsNull());
    Init();
}

void UIEventRewardPuzzleCompleteCardView::Init(const SlotPuzzleDataParam& puzzle) {
    SetSpecialCard(CardDataManager::GetCard(puzzle.itemID()));
    SetEnabled(!puzzle.IsNull());
    // Unlike the store's card, a null puzzle stops here: the view is disabled, and neither the
    // board, the count, the gauge nor the base Init() is touched.
    if (puzzle.IsNull()) return;
    InitPuzzleGenerate(puzzle);
    if (requireCountLabel_)
        requireCountLabel_->SetText(MsgManager::ToSIPrefixStr(puzzle.requiredNum(), 4, 0, false, true));
    if (itemGauge_) itemGauge_->Init(puzzle.puzzleID());
    Init();
}

void UIEventRewardPuzzleCompleteCardView::InitPuzzleGenerate(const SlotPuzzleDataParam& puzzle) {
    // Without a generator or the player's progress, both icons stay as they are.
    if (!puzzleGenerator_ || !Work::puzzleProgress()) return;
    puzzleGenerator_->Generate(puzzle, Work::puzzleProgress()->GetPuzzleProgressParam(puzzle.puzzleID()));
    if (lockIcon_) lockIcon_->object().SetActive(false);
    // Sheets up to the current one count as reached. With the current puzzle on sheet 3, sheets 1
    // to 3 lose their icon and sheet 4 keeps it.
    const bool isReached = puzzle.sheet() <= Work::puzzleProgress()->GetCurrentPuzzle().sheet();
    if (puzzleIcon_ && isReached) puzzleIcon_->object().SetActive(false);
}

bool UIEventRewardPuzzleCompleteCardView::CanDisplayLockView() const {
    // The lock needs a card that is known and not owned. While IsComplete() is false, or when the
    // card is missing, no lock is shown, whereas the store's view counts a missing card as locked.
    return CardDataManager::IsComplete() && cardParam() && !cardParam().IsNull() && !cardParam().IsOwned();
}

// ---- All cards of an event

void EventRewardCardsInitializer::OnStart() {
    using Type = StageEventRankingType::ID;
    using Group = RankingGroupType::ID;
    const StageEventParam event =
        Work::stageEvent() ? Work::stageEvent()->GetValidDisplayParam() : StageEventParam();
    if (event.isEmpty()) return;
    // In the slot scene the cards are filled only at a battle machine. The scene is tested first,
    // so the stage info is read only there.
    if (SceneTransitionManager::IsSlotScene() && !Work::slotStageInfo()->machine().basic().isBattleSlot())
        return;

    const std::string& eventID = event.eventID();
    if (initExchangePrizeCards_) InitExchangePrizeCards(eventID);
    if (initPuzzleCards_) InitPuzzleCards(eventID);
    if (initStoreCards_) InitStoreCards(eventID);
    if (!initRankingCards_) return;
    InitRankingCard(eventID, groupRankingPayoutCard_, Type::TOTAL_PAYOUT, Group::GROUP);
    InitRankingCard(eventID, groupRankingItemCard_, Type::ITEM_COLLECT, Group::GROUP);
    InitRankingCard(eventID, worldRankingPayoutCard_, Type::TOTAL_PAYOUT, Group::WORLD);
    InitRankingCard(eventID, worldRankingItemCard_, Type::ITEM_COLLECT, Group::WORLD);
}

void EventRewardCardsInitializer::InitExchangePrizeCards(const std::string& eventID) {
    const auto views = object().GetComponentsInChildren<UIExchangePrizeCardView>();
    auto view = views.begin();
    for (const ExchangePrizeDataParam& prize : ExchangePrizeDataManager::GetPrizeList(eventID)) {
        // Skipping comes before the check for a free view, so other prizes use up none: card,
        // other, card fill the first and second view.
        if (prize.category() != ItemCategory::ID::CARD) continue;
        if (view == views.end()) return;
        (*view)->Init(prize);
        SetColors(**view);
        SetOpenCardDetailEvent((*view)->object(), prize.itemID());
        ++view;
    }
}

// The cards come in the order of their sheets, the last sheet first.
void EventRewardCardsInitializer::InitPuzzleCards(const std::string& eventID) {
    const auto views = object().GetComponentsInChildren<UIEventRewardPuzzleCompleteCardView>();
    auto view = views.begin();
    auto sheets = SlotPuzzleDataManager::GetPuzzleDataParamListFromEventID(eventID);
    // This sorts a local list, highest sheet first, and keeps the table's order within a sheet.
    // Sheets 1, 3, 2 become 3, 2, 1, so with two views it is sheet 1 that is left out.
    std::ranges::stable_sort(sheets, std::greater(), &SlotPuzzleDataParam::sheet);
    for (const SlotPuzzleDataParam& puzzle : sheets) {
        if (puzzle.category() != ItemCategory::ID::CARD) continue;
        if (view == views.end()) return;
        (*view)->Init(puzzle);
        SetColors(**view);
        // Both calls are made for each card, but actionType_ lets at most one of them take effect.
        SetOpenPuzzleProgressEvent((*view)->object(), puzzle);
        SetOpenCardDetailEvent((*view)->object(), puzzle.itemID());
        ++view;
    }
}

void EventRewardCardsInitializer::InitStoreCards(const std::string& eventID) {
    const auto views = object().GetComponentsInChildren<UIEventRewardExchangeStoreCardView>();
    auto view = views.begin();
    // These rows hold only a card's ID, so the card itself is looked up. There is no filter by
    // category: a row whose card is null still takes a view, which Init disables.
    for (const SpecialCardDataParam& special : SpecialCardDataManager::GetSpecialCardsFromObtainType(
             eventID, SpecialCardObtainType::ID::EXCHANGE_STORE)) {
        if (view == views.end()) return;
        (*view)->Init(CardDataManager::GetCard(special.cardID()));
        SetColors(**view);
        SetOpenCardDetailEvent((*view)->object(), special.cardID());
        ++view;
    }
}

void EventRewardCardsInitializer::InitRankingCard(const std::string& eventID, const RankingCard& button,
                                                  StageEventRankingType::ID type,
                                                  RankingGroupType::ID group) {
    const auto row = StageEventRankingDataManager::GetStageEventRankingParam(eventID, type, group);
    // An event without this ranking leaves the button with the card it had.
    if (button && !row.isEmpty()) button->SetCard(CardDataManager::GetCard(row.rewardItemID()));
}

void EventRewardCardsInitializer::SetColors(UISpecialCardBase& view) const {
    // Without a colour source the view keeps its own label colours.
    if (abilityLabelColor_)
        view.SetActiveLabelColor(abilityLabelColor_->activeLabelColor(),
                                 abilityLabelColor_->activeBorderColor());
}

void EventRewardCardsInitializer::SetOpenCardDetailEvent(const SceneObject& root,
                                                         const std::string& cardID) const {
    const auto button = root.GetComponentInChildren<UIOpenCardDetailButton>(true);
    // The button is looked up below the view, and one that is absent is passed over. With another
    // action type its cardID stays unchanged.
    if (actionType_ == CardClickActionType::ID::CARD_DETAIL_WINDOW && button) button->cardID = cardID;
}

void EventRewardCardsInitializer::SetOpenPuzzleProgressEvent(const SceneObject& root,
                                                             const SlotPuzzleDataParam& puzzle) const {
    const auto button = root.GetComponentInChildren<UIPuzzleProgressWindowButton>(true);
    if (actionType_ == CardClickActionType::ID::CARD_OBTAIN_WINDOW && button) button->set_puzzleParam(puzzle);
}

}  // namespace Kd521
