// The games of single machines in which cards are opened: each only decides how good a result is, and some
// how many picks there are. The templates of the machines name these classes.
#pragma once

#include "bonus/ChipsMultiplier.h"
#include "bonus/ConcentrationGame.h"

namespace Kd521 {

// ---- Pairs

class BonusGameRizozaz01 : public ConcentrationGame {
public:
    static constexpr const char* PATH_CARDSAMPLE = "card_form";
    static constexpr const char* GREAT_CHIP = "NORMAL03";
    static constexpr const char* GOOD_CHIP = "NORMAL02";

protected:
    std::string cardSamplePath() const override { return PATH_CARDSAMPLE; }
    bool IsAwesome() const override { return HasPair(maxScoreName_); }
    bool IsGreat() const override { return HasPair(GREAT_CHIP); }
    bool IsGood() const override { return HasPair(GOOD_CHIP); }
};

class BonusGameZizoRiv01 : public ConcentrationGame {
public:
    static constexpr const char* PATH_CARDSAMPLE = "card_form";
    static constexpr const char* SECOND_CHIP = "NORMAL04";

protected:
    std::string cardSamplePath() const override { return PATH_CARDSAMPLE; }
    bool IsAwesome() const override { return HasPair(maxScoreName_) && HasPair(SECOND_CHIP); }
    bool IsGreat() const override { return HasPair(maxScoreName_); }
    bool IsGood() const override { return !HasPair(minScoreName_); }
};

class BonusGameHunter01 : public ConcentrationGame {
public:
    static constexpr const char* PATH_CARDSAMPLE = "card_form";

protected:
    std::string cardSamplePath() const override { return PATH_CARDSAMPLE; }
    bool IsAwesome() const override { return HasPair(maxScoreName_) && HasBestMultiplier(); }
    bool IsGreat() const override { return HasPair(maxScoreName_) || HasBestMultiplier(); }
    bool IsGood() const override { return !HasPair(minScoreName_) || HasBestMultiplier(); }

private:
    bool HasBestMultiplier() const { return ContainsCard(usedCardList_, maxMultiName_); }
};

class BonusGameHunterBattle01 : public BonusGameHunter01 {};

// ---- A number of picks, whatever they bring

class PicksLeftGame : public OpenCardGame {
public:
    static constexpr const char* PATH_CARDSAMPLE = "card_form";
    static constexpr const char* GAME_OVER_LABEL = "gameover_label";
    static constexpr const char* PICK = "pick";  // and a number from 00: a thing for each pick that is left
    static constexpr const char* PicksLeftMessageID = "MSG_ID_GAME_BONUSGAME_PICKS_LEFT";

protected:
    void Setting() override;
    std::string cardSamplePath() const override { return PATH_CARDSAMPLE; }
    void PickOneCard(const Ref<OpenCardButton>& card) override;
    // True also when the server has named fewer cards than there are picks.
    bool IsGameOver(const std::string& scoreName) override;

private:
    void ShowPicksLeft();

    Ref<Label> gameOverLabel_;
};

class BonusGameBehemoth01 : public PicksLeftGame {
protected:
    bool IsAwesome() const override { return Has(maxScoreName_) && Has(maxMultiName_); }
    bool IsGreat() const override { return Has(maxScoreName_) || Has(maxMultiName_); }
    bool IsGood() const override { return !Has(minScoreName_); }

private:
    bool Has(const std::string& scoreName) const { return ContainsCard(usedCardList_, scoreName); }
};

class BonusGameLordSea01 : public PicksLeftGame {
public:
    static constexpr const char* SECOND_CHIP = "NORMAL09";

protected:
    bool IsAwesome() const override { return Has(maxScoreName_) && Has(SECOND_CHIP); }
    bool IsGreat() const override { return Has(maxScoreName_) || Has(SECOND_CHIP); }
    bool IsGood() const override { return !Has(minScoreName_); }

private:
    bool Has(const std::string& scoreName) const { return ContainsCard(usedCardList_, scoreName); }
};

// ---- Until a card loses: how many were opened

class BonusGameFafnir01 : public OpenCardGame {
public:
    static constexpr const char* PATH_CARDSAMPLE = "card_form";
    static constexpr const char* DRAGON = "dragon";  // sleeps until the card that loses

protected:
    void SetCardFront(const Ref<OpenCardButton>& card, const std::string& scoreName,
                      bool isSelected) override;
    std::string cardSamplePath() const override { return PATH_CARDSAMPLE; }
    bool IsAwesome() const override {
        return LeavesAtMost(1) && !ContainsCard(usedCardList_, CARD_NAME_WRONG);
    }
    bool IsGreat() const override { return LeavesAtMost(1); }
    bool IsGood() const override { return LeavesAtMost(2); }

    bool LeavesAtMost(std::int32_t cards) const { return pickCount_ >= std::ssize(cardList_) - cards; }
};

class BonusGameLordSky01 : public BonusGameFafnir01 {
protected:
    bool IsAwesome() const override {
        return LeavesAtMost(2) && !ContainsCard(usedCardList_, CARD_NAME_WRONG);
    }
    bool IsGreat() const override { return LeavesAtMost(5); }
    bool IsGood() const override { return LeavesAtMost(8); }
};

// ---- Chips and what multiplies them

class BonusGameTorvaneDragon01 : public ChipsMultiplier {
protected:
    void Setting() override;  // the right board has gongs
    std::string slotShortName() const override { return "tdg01_"; }
};

class BonusGameLordNether01 : public ChipsMultiplier {
protected:
    void Setting() override;  // the right board has lanterns
    std::int32_t boardCardCount() const override { return 4; }
    std::string slotShortName() const override { return "tdg01_"; }
};

}  // namespace Kd521
