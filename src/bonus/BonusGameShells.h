// Pairs of pearls under shells, with a legend beside them that says what each pearl is worth.
//
// The legend's rows are "Pearl03" for NORMAL01, "Pearl02" for NORMAL02 and so on, each with a picture
// "s_core" and an amount "n_coin_number".
#pragma once

#include "bonus/ConcentrationGame.h"

namespace Kd521 {

class ConcentrationButtonLeviathan01 : public ConcentrationButton {
public:
    static constexpr const char* EFFECT_FLASH = "ef_flash";  // lights up with a pearl that was picked

protected:
    void OnTurnOver(const std::string& scoreName, bool isSelected) override;

private:
    ObjectRef pearlFlashObj_;
};

class ConcentrationButtonTorvanePirates01 : public ConcentrationButtonLeviathan01 {};

class BonusGameLeviathan01 : public ConcentrationGame {
public:
    using ScoreList = std::vector<ScoreDescriptionItem>;

    static constexpr const char* PATH_CARDSAMPLE = "shell_form";
    static constexpr const char* SCORE_DESC = "Pearl";
    static constexpr const char* SCORE_LABEL = "n_coin_number";
    static constexpr const char* SCORE_SPRITE = "s_core";
    static constexpr const char* OPEN_SHELL = "s_shellOpen";  // the picture of pearls that the legend lacks
    static constexpr const char* GREAT_CHIP = "NORMAL03";
    static constexpr const char* GOOD_CHIP = "NORMAL02";

protected:
    void Setting() override;
    bool IsAwesome() const override { return HasPair(maxScoreName_); }
    bool IsGreat() const override { return HasPair(GREAT_CHIP); }
    bool IsGood() const override { return HasPair(GOOD_CHIP); }
    std::string cardSamplePath() const override { return PATH_CARDSAMPLE; }
    const ObjectRef& cardSample() const override;
    const Dictionary<std::string, std::string>& spriteDic() override;
    void SetCardImage(const Ref<OpenCardButton>& card, const std::string& scoreName) override;

    virtual const ScoreList& scoreList();
    virtual void SetScoreLabel();

    // Adds the legend's row of that number; false when the template lacks it.
    bool AddScoreRow(std::int32_t number, const std::string& scoreName);
    std::string SpriteOf(const std::string& scoreName);

    ScoreList scoreList_;
};

// The same game with a row for the card that multiplies, and with shadows under the pearls.
class BonusGameTorvanePirates01 : public BonusGameLeviathan01 {
protected:
    const ObjectRef& cardSample() const override;
    void SetCardImage(const Ref<OpenCardButton>& card, const std::string& scoreName) override;
    const ScoreList& scoreList() override;
};

}  // namespace Kd521
