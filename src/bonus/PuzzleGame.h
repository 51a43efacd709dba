// Boxes with pieces of several pictures. The first picture that is complete ends the game and pays its prize.
// The server has drawn which one that is: of all others a piece is missing.
//
// In the template, boxes stand at "box00_locator" and so on, each in a group with an "emphasis_locator",
// where its piece is shown before it flies on; the pictures are "card00" and so on, see PuzzleCard.h.
#pragma once

#include "bonus/OpenCardGame.h"
#include "bonus/PuzzleCard.h"

namespace Kd521 {

// A box. It can be opened again and again.
class PuzzleButton : public OpenCardButton {
public:
    void DummyTurnOver();  // opens with the others, without being picked

protected:
    void OnTurnOver(const std::string& scoreName, bool isSelected) override {}
    void OnTurnEnd(const std::string& scoreName, bool isSelected, const ScoreNames& names) override {
        isUsed_ = false;
    }
};

class PuzzleGame : public OpenCardGame {
public:
    using Names = std::vector<std::string>;

    bool IsCanPlay() const override;

protected:
    std::string panelLayer() const override { return std::string(SortingLayerName::MapIcon); }
    void Setting() override;
    Routine AutoSelectCoroutine() override;
    Routine DisplayGameResult(std::int64_t resultChips) override;
    Routine DisplayMegaBonus(std::int64_t resultChips) override;
    std::int64_t GetResultChip() const override { return prize_; }

    Vec3 cardSize() const override { return {210, 152, 0}; }
    const ObjectRef& cardSample() const override { return pieceForm_; }
    void CreateAllCards() override;
    void CreateAllBoxes();
    void CreateGetPieceList();

    void PickOneCard(const Ref<OpenCardButton>& box) override;
    void CheckGameOver(const std::string& scoreName) override;
    bool IsGameOver(const std::string& scoreName) override;

    void CreatePiece(const Ref<OpenCardButton>& box, const std::string& scoreName, bool isDisplayed);
    void CreatePieceFromOtherBox(const Ref<OpenCardButton>& box, const std::string& scoreName);
    Names CreateDummyResultList(const std::string& scoreName) const;
    static Names ShuffleResult(Names names);

    const RefList<PuzzleCard>& puzzleCardList() const;
    bool IsComplete(std::size_t card) const;  // counted from 1

    bool displayPiece_ = true;
    float directMoveTime_ = 1;  // seconds
    float firstMoveTime_ = 0.3F;
    float secondMoveTime_ = 0.5F;
    Vec3 middleScale_{0.9F, 0.9F, 0.9F};
    Color dummyColor_ = Color::Rgb(0x3C3C3C);
    ObjectRef boxForm_;
    ObjectRef pieceForm_;
    ObjectRef frameForm_;
    mutable RefList<SceneObject> boxLocatorList_;
    mutable RefList<PuzzleCard> puzzleCardList_;
    std::int64_t prize_ = 0;  // that the server has drawn, also when no picture stands for it

private:
    const RefList<SceneObject>& boxLocatorList() const;
    static ObjectRef GroupOf(const Ref<OpenCardButton>& box);
    PuzzleCard::Flight flight() const {
        return {firstMoveTime_, secondMoveTime_, directMoveTime_, middleScale_, dummyColor_};
    }

    TEMPLATE_FIELDS(PuzzleGame, displayPiece_, directMoveTime_, firstMoveTime_, secondMoveTime_, middleScale_,
                    dummyColor_, boxForm_, pieceForm_, frameForm_)
};

}  // namespace Kd521
