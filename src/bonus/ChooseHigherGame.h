// Higher or lower: a number lies open, and the player picks a card that may be higher. Every win leads up a
// ladder of prizes by as much as the card was higher. The server has drawn how far; the numbers are drawn
// here so that the player gets exactly there.
//
// The template has the ladder, "ScoreFrame_01" and so on, and a hidden form of what is dealt anew for each
// round: the open card "BasisCard" and the places of the others.
#pragma once

#include "bonus/OpenCardGame.h"

namespace Kd521 {

struct ChooseHigherGameConstant {
    static constexpr const char* WinMessageID = "MSG_ID_GAME_BONUSGAME_WIN";
    static constexpr const char* MissMessageID = "MSG_ID_GAME_BONUSGAME_MISS";
    static constexpr const char* NextMessageID = "MSG_ID_GAME_BONUSGAME_NEXT";
    // Clips that are waited for, with the machine's short name in them.
    static constexpr const char* ResultInAnimation = "$$_NAME_$$_bonusgame_result_in";
    static constexpr const char* ResultOutAnimation = "$$_NAME_$$_bonusgame_result_out";
    static constexpr const char* GameAreaInAnimation = "$$_NAME_$$_bonusgame_gamearea_in";
    static constexpr const char* GameOutAnimation = "$$_NAME_$$_bonusgame_gamearea_out";
    static constexpr std::int32_t BigWinThreshold = 2;  // by how much a card is higher
    static constexpr Color WinColor = Color::Rgb(0xFF8000);
    static constexpr Color BigWinColor = Color::Rgb(0xFF0000);
    static constexpr Color MissColor = Color::Rgb(0x5050FF);
};

// A card to choose, with a hand that points at it while it can be chosen.
class ChooseHigherButton : public OpenCardButton {
protected:
    void FrameUpdate() override;

private:
    ObjectRef hand_;
};

// The card that lies open. It is never used up.
class ChooseHigherBasisButton : public OpenCardButton {
public:
    void OnPress(bool bCheck) override;
    using OpenCardButton::TurnOver;
    void TurnOver(const std::string& scoreName, bool isSelected, const ScoreNames& names) override;

protected:
    void OnTurnOver(const std::string& scoreName, bool isSelected) override;
};

class ChooseHigherGame : public OpenCardGame {
public:
    static constexpr const char* PATH_CARDSAMPLE = "card_form";

    void Init(PickCardsResultParam result, std::int64_t bet,
              std::shared_ptr<ChipOffsetHandler> chipOffsetHandler, Callback<> finishEvent) override;
    bool IsCanPlay() const override;
    bool CanPlayBonusGame() const { return canOpenCard() && !initAutoSkip_; }

protected:
    virtual std::string shortName() const { return {}; }  // in the names of clips

    std::string panelLayer() const override { return std::string(SortingLayerName::MapIcon); }
    void Setting() override;
    Routine AutoSelectCoroutine() override;
    Routine DisplayGameResult(std::int64_t resultChips) override;
    // Unused cards are turned at the end of each round.
    Routine DisplayMegaBonus(std::int64_t chips) override { return BonusGame::DisplayMegaBonus(chips); }
    void ResultPerformance() override;
    std::int64_t GetResultChip() const override;

    // ---- The cards of a round

    const RefList<SceneObject>& cardLocator() const override;
    std::string cardSamplePath() const override { return PATH_CARDSAMPLE; }
    void CreateAllCards() override;
    void SetCardFront(const Ref<OpenCardButton>& card, const std::string& scoreName,
                      bool isSelected) override;
    void SetBasisCardFront(const Ref<OpenCardButton>& card, const std::string& scoreName);
    void UnusedCardTurnOver() override;

    void PickBasisCard(const Ref<OpenCardButton>& card);
    void PickOneCard(const Ref<OpenCardButton>& card) override { PickOneCard(card, true); }
    void PickOneCard(const Ref<OpenCardButton>& card, bool isSelected);
    bool IsGameOver(const std::string& scoreName) override;

    // ---- Numbers from 1 to 9

    std::int32_t GetBasisCardScore();
    std::int32_t GetCardScore(bool isSelected);
    std::int32_t GetSub(const std::string& scoreName) const;  // by how much it is higher than the open card
    bool IsWin(const std::string& scoreName) const { return GetSub(scoreName) >= 1; }
    bool IsAllWin() const;   // whether all cards turned in this round are higher than the open one
    bool IsAllMiss() const;  // or all lower

    // ---- The ladder

    void InitFinalWinLevel();
    void InitRewardsTable();
    void AddWinLevel(std::int32_t num);
    std::int32_t topLevel() const { return static_cast<std::int32_t>(rewardLocatorList_.size()); }
    Routine MoveCursorCoroutine(Vec3 endPos, float time);

    // ---- Rounds

    void InitGameArea();
    void InitBasisCard();
    Routine OpenBasisCardCoroutine(bool isFirst);
    void PlayResultEffect(const std::string& scoreName, Callback<bool> callback);
    void OnPlayResultEffect(bool isWin);
    void PlayNextGame();

    ObjectRef cursor_;
    ObjectRef gameAreaForm;
    ObjectRef gameAreaLocator;
    ObjectRef resultEffect;
    Ref<Animator> resultEffectAnimator;
    Ref<Label> resultEffectLabel;
    Ref<ChooseHigherBasisButton> basisCard_;
    std::int32_t curWinLevel_ = 1;   // the lowest row is 1
    std::int32_t tempWinLevel_ = 1;  // when the round began
    std::int32_t finalWinLevel_ = -1;
    RefList<SceneObject> rewardLocatorList_;  // the lowest row first
    ObjectRef gameArea_;
    // Of this round: the open card, then the others as they were turned.
    std::vector<std::int32_t> usedScoreList_;

private:
    Routine PlayResultEffectCoroutine(std::string scoreName, Callback<bool> callback);
    Routine PlayNextGameCoroutine();
    float ClipLength(const Ref<Animator>& animator, const char* clip) const;
    void ShowBanner(const std::string& text, const Color& color);
    // A number that does not lie open yet: from `low` up to, but without, `high`, or any other when all of
    // those do.
    std::int32_t DrawUnused(std::int32_t low, std::int32_t high) const;
    std::int32_t Keep(std::int32_t number);
    // Where the climb ends: a prize beyond the ladder is paid, but its highest row is the last one.
    std::int32_t goal() const { return std::min(finalWinLevel_, topLevel()); }

    TEMPLATE_FIELDS(ChooseHigherGame, cursor_, gameAreaForm, gameAreaLocator, resultEffect,
                    resultEffectAnimator, resultEffectLabel)
};

}  // namespace Kd521
