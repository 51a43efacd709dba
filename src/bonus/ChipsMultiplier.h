// Two picks on two boards: a card of chips on the left, then one on the right that multiplies them.
#pragma once

#include "bonus/OpenCardGame.h"

namespace Kd521 {

// A card under a grey cover while its board has to wait.
class ChipsMultiplierCard : public OpenCardButton {
public:
    static constexpr const char* LOC_BACK_GRAYOUT = "front_black";

    using OpenCardButton::TurnOver;
    void TurnOver(const std::string& scoreName, bool isSelected) override;

    const Ref<Sprite>& backGrayOut();

private:
    Ref<Sprite> backGrayOut_;
};

class ChipsMultiplier : public OpenCardGame {
public:
    using Board = RefList<ChipsMultiplierCard>;

    static constexpr const char* PATH_CARDSAMPLE = "card_form";
    static constexpr const char* LOC_CHIP = "baseL";  // the parents of the places on each board
    static constexpr const char* LOC_MULTI = "baseR";
    static constexpr const char* ANIM_LEFT = "baseL";  // flashes while a card of that board is wanted
    static constexpr const char* ANIM_RIGHT = "baseR";

protected:
    void Setting() override;
    Routine AutoSelectCoroutine() override;
    void ResultPerformance() override;
    // These go by whether the best and the poorest card of each board were picked.
    bool IsAwesome() const override;
    bool IsGreat() const override;
    bool IsGood() const override;

    const RefList<SceneObject>& cardLocator() const override { return chipLocator(); }
    std::string cardSamplePath() const override { return PATH_CARDSAMPLE; }
    const ObjectRef& cardSample() const override;
    void CreateAllCards() override;
    Routine CardShakeCrc() override;
    void PickOneCard(const Ref<OpenCardButton>& card) override;
    void UpdateCardList(const Ref<OpenCardButton>& card) override;
    bool IsGameOver(const std::string& scoreName) override { return pickCount_ == 2 || !HasNextName(); }
    void UnusedCardTurnOver() override;

    virtual const RefList<SceneObject>& chipLocator() const;
    virtual const RefList<SceneObject>& multiLocator() const;
    virtual const Ref<Animator>& leftAnim();
    virtual const Ref<Animator>& rightAnim();
    virtual std::int32_t boardCardCount() const { return 3; }
    virtual std::string slotShortName() const { return {}; }  // before the names of the boards' animations

    // Also puts the grey cover over disabled cards, except those that were turned.
    void SetEnableCardList(const Board& cards, bool isEnable);
    using OpenCardGame::SetEnableCardList;
    void SetEnableCardListNotColor(const Board& cards, bool isEnable);
    void SetEnableAllCardList(bool isEnable);
    void SetEnableAllCardListNotColor(bool isEnable);
    // Gives a part of the right board's cards another picture than that of the left board's.
    void ChangeMultiPicture(const std::string& part, const std::string& sprite);
    void SetActiveBoard(const Ref<Animator>& board, const std::string& name, bool isActive);
    void ChangeSelectCardList();  // to the board of the next pick
    void ChangeActiveBoard();
    void UnusedCardGroupTurnOver(const Board& cards, PickCardType::ID type);

    Board chipList_, multiList_;
    Board unUsedChipList_, unUsedMultiList_;
    mutable RefList<SceneObject> chipLocator_, multiLocator_;
    Ref<Animator> leftAnim_, rightAnim_;
};

}  // namespace Kd521
