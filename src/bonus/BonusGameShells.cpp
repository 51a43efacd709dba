/*
 * Gives the pearl games their pictures and their legend. scoreList builds the legend's rows,
 * spriteDic derives the pictures by score name from them, and SetCardImage takes a card's picture
 * from there, so a card shows the same pearl as its row. Setting writes the amounts after the base
 * class has set up. The second game overrides scoreList and the card sample, and the shared code
 * reaches its versions through virtual calls.
 */
#include "bonus/BonusGameShells.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(ConcentrationButtonLeviathan01)
REGISTER_COMPONENT(ConcentrationButtonTorvanePirates01)
REGISTER_COMPONENT(BonusGameLeviathan01)
REGISTER_COMPONENT(BonusGameTorvanePirates01)

void ConcentrationButtonLeviathan01::OnTurnOver(const std::string& scoreName, bool isSelected) {
    ConcentrationButton::OnTurnOver(scoreName, isSelected);
    if (!pearlFlashObj_) pearlFlashObj_ = SafeFindChildren(&object(), EFFECT_FLASH);
    // This also switches the flash off when a card is turned without having been picked.
    if (pearlFlashObj_) pearlFlashObj_->SetActive(isSelected);
}

// ---- The legend

bool BonusGameLeviathan01::AddScoreRow(std::int32_t number, const std::string& scoreName) {
    const ObjectRef row = SafeFindChildren(&object(), fmt::format("{}{:02}", SCORE_DESC, number));
    if (!row) return false;
    const auto picture = SafeGetComponentInChildren<Sprite>(row, SCORE_SPRITE);
    scoreList_.emplace_back(picture ? picture->sprite() : "",
                            SafeGetComponentInChildren<Label>(row, SCORE_LABEL), scoreName);
    return true;
}

const BonusGameLeviathan01::ScoreList& BonusGameLeviathan01::scoreList() {
    if (!scoreList_.empty()) return scoreList_;
    // The row numbers run against the names: k = 1 puts NORMAL01 on Pearl03, and k = 4 puts
    // NORMAL04 on Pearl00. The first missing row ends the list.
    for (std::int32_t k = 1; k <= 4 && AddScoreRow(4 - k, fmt::format("NORMAL{:02}", k)); ++k) {
    }
    return scoreList_;
}

const BonusGameLeviathan01::ScoreList& BonusGameTorvanePirates01::scoreList() {
    if (!scoreList_.empty()) return scoreList_;
    // Here a missing row is skipped and the later ones are still added. MULTI01 takes Pearl04.
    for (std::int32_t k = 1; k <= 4; ++k) AddScoreRow(4 - k, fmt::format("NORMAL{:02}", k));
    AddScoreRow(4, "MULTI01");
    return scoreList_;
}

const Dictionary<std::string, std::string>& BonusGameLeviathan01::spriteDic() {
    if (!spriteDic_.empty()) return spriteDic_;
    for (const auto& row : scoreList()) spriteDic_.try_emplace(row.scoreName(), row.spriteName());
    return spriteDic_;
}

void BonusGameLeviathan01::Setting() {
    ConcentrationGame::Setting();
    SetScoreLabel();
}

void BonusGameLeviathan01::SetScoreLabel() {
    // Called for its effect: it fills scoreList_, over which the loop then runs.
    scoreList();
    for (auto& row : scoreList_) row.SetScore(gameParam(), bet_);
}

// ---- The shells

const ObjectRef& BonusGameLeviathan01::cardSample() const {
    if (!cardSample_) cardSample_ = FindCardSample<ConcentrationButtonLeviathan01>();
    return cardSample_;
}
const ObjectRef& BonusGameTorvanePirates01::cardSample() const {
    if (!cardSample_) cardSample_ = FindCardSample<ConcentrationButtonTorvanePirates01>();
    return cardSample_;
}

std::string BonusGameLeviathan01::SpriteOf(const std::string& scoreName) {
    const auto& pictures = spriteDic();
    const auto known = pictures.find(scoreName);
    return known == pictures.end() ? OPEN_SHELL : known->second;
}

void BonusGameLeviathan01::SetCardImage(const Ref<OpenCardButton>& card, const std::string& scoreName) {
    card->SetImage(SpriteOf(scoreName), SCORE_SPRITE);
}

void BonusGameTorvanePirates01::SetCardImage(const Ref<OpenCardButton>& card, const std::string& scoreName) {
    BonusGameLeviathan01::SetCardImage(card, scoreName);
    // The shadow takes the same picture as the pearl, with the same fallback for unknown names.
    if (const auto shadow = GetCardShadow(&card->object())) shadow->SetSprite(SpriteOf(scoreName));
}

}  // namespace Kd521
