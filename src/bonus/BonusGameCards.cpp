/*
 * Registers the card games and holds the few steps in which they differ from their base classes.
 * Each override runs the base version first and then adds its own pictures or counters.
 * PicksLeftGame shows the remaining picks after setup and after every pick.
 */
#include "bonus/BonusGameCards.h"

#include "data/MsgManager.h"
#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(BonusGameRizozaz01)
REGISTER_COMPONENT(BonusGameZizoRiv01)
REGISTER_COMPONENT(BonusGameHunter01)
REGISTER_COMPONENT(BonusGameHunterBattle01)
REGISTER_COMPONENT(BonusGameBehemoth01)
REGISTER_COMPONENT(BonusGameLordSea01)
REGISTER_COMPONENT(BonusGameFafnir01)
REGISTER_COMPONENT(BonusGameLordSky01)
REGISTER_COMPONENT(BonusGameTorvaneDragon01)
REGISTER_COMPONENT(BonusGameLordNether01)

void BonusGameFafnir01::SetCardFront(const Ref<OpenCardButton>& card, const std::string& scoreName,
                                     bool isSelected) {
    OpenCardGame::SetCardFront(card, scoreName, isSelected);
    // Only a wrong card that the player picked wakes the dragon, not one merely turned over.
    if (!isSelected || TypeOf(scoreName) != PickCardType::ID::WRONG) return;
    if (const auto dragon = SafeGetComponentInChildren<Sprite>(&object(), DRAGON)) dragon->SetSprite("awake");
}

void BonusGameTorvaneDragon01::Setting() {
    ChipsMultiplier::Setting();
    ChangeMultiPicture("back", "gong");
    ChangeMultiPicture(ChipsMultiplierCard::LOC_BACK_GRAYOUT, "waitGong");
}

void BonusGameLordNether01::Setting() {
    ChipsMultiplier::Setting();
    ChangeMultiPicture("back", "lantern");
}

void PicksLeftGame::Setting() {
    OpenCardGame::Setting();
    gameOverLabel_ = SafeGetComponentInChildren<Label>(&object(), GAME_OVER_LABEL);
    ShowPicksLeft();
}

void PicksLeftGame::PickOneCard(const Ref<OpenCardButton>& card) {
    OpenCardGame::PickOneCard(card);
    ShowPicksLeft();
}

bool PicksLeftGame::IsGameOver(const std::string&) {
    // Ends at the limit or earlier, when no name is left to reveal; the score name plays no part.
    return pickCount_ >= gameParam().pickMax() || !HasNextName();
}

void PicksLeftGame::ShowPicksLeft() {
    const std::int32_t left = gameParam().pickMax() - pickCount_;
    if (gameOverLabel_)
        gameOverLabel_->SetText(MsgManager::ReplaceNum(MsgManager::GetText(PicksLeftMessageID), left));
    // Objects are numbered from 00 without gaps, as the first missing one ends the loop. With 2
    // picks left, 00 and 01 stay active and the rest are switched off.
    for (std::int32_t i = 0;; ++i) {
        const ObjectRef tool = SafeFindChildren(&object(), fmt::format("{}{:02}", PICK, i));
        if (!tool) return;
        tool->SetActive(i < left);
    }
}

}  // namespace Kd521
