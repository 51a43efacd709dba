#include "data/reward/SpecialCardDataManager.h"

#include "data/reward/CardDataManager.h"

namespace Kd521 {

using Cards = std::vector<SpecialCardDataParam>;

bool SpecialCardDataParam::IsOwned() const {
    return CardDataManager::GetCard(cardID()).IsOwned();
}

Cards SpecialCardDataManager::CardsThat(const std::function<bool(const SpecialCardDataParam&)>& holds) {
    Cards cards;
    if (!instance()) return cards;
    for (const auto& [id, card] : instance()->dicCardParam_) {
        if (holds(card)) cards.push_back(card);
    }
    return cards;
}

SpecialCardDataParam SpecialCardDataManager::GetSpecialCardFromCardID(const std::string& cardID) {
    const Cards cards = CardsThat([&](const auto& card) { return card.cardID() == cardID; });
    return cards.empty() ? SpecialCardDataParam() : cards.front();
}

Cards SpecialCardDataManager::GetSpecialCardsFromEventID(const std::string& eventID) {
    return CardsThat([&](const auto& card) { return card.eventID() == eventID; });
}
Cards SpecialCardDataManager::GetSpecialCardsFromEventID(const std::string& eventID, ObtainType obtainType) {
    return CardsThat(
        [&](const auto& card) { return card.eventID() == eventID && card.obtainType() == obtainType; });
}
Cards SpecialCardDataManager::GetSpecialCardsFromObtainType(ObtainType obtainType) {
    return CardsThat([&](const auto& card) { return card.obtainType() == obtainType; });
}

std::vector<std::string> SpecialCardDataManager::GetSpecialCardIDsFromEventID(const std::string& eventID) {
    std::vector<std::string> cardIDs;
    for (const auto& card : GetSpecialCardsFromEventID(eventID)) cardIDs.push_back(card.cardID());
    return cardIDs;
}

}  // namespace Kd521
