/*
 * Answers questions about the cards that help in stage events by filtering one table. That table
 * is keyed by `specialCardID`, so searches by card, event or way of obtaining go through its rows.
 */
#include "data/reward/SpecialCardDataManager.h"

#include "data/reward/CardDataManager.h"

namespace Kd521 {

using Cards = std::vector<SpecialCardDataParam>;

// Ownership is not stored here: it is that of the collection's card with the same `cardID`.
bool SpecialCardDataParam::IsOwned() const {
    return CardDataManager::GetCard(cardID()).IsOwned();
}

SpecialCardDataParam SpecialCardDataManager::GetSpecialCardFromCardID(const std::string& cardID) {
    return FindRow(&SpecialCardDataManager::dicCardParam_,
                   [&](const auto& card) { return card.cardID() == cardID; });
}

Cards SpecialCardDataManager::GetSpecialCardsFromEventID(const std::string& eventID) {
    return GetRows(&SpecialCardDataManager::dicCardParam_,
                   [&](const auto& card) { return card.eventID() == eventID; });
}
// Both conditions must hold, so a card of the event that is obtained in another way is left out.
Cards SpecialCardDataManager::GetSpecialCardsFromEventID(const std::string& eventID, ObtainType obtainType) {
    return GetRows(&SpecialCardDataManager::dicCardParam_, [&](const auto& card) {
        return card.eventID() == eventID && card.obtainType() == obtainType;
    });
}
// Covers the cards of all events.
Cards SpecialCardDataManager::GetSpecialCardsFromObtainType(ObtainType obtainType) {
    return GetRows(&SpecialCardDataManager::dicCardParam_,
                   [&](const auto& card) { return card.obtainType() == obtainType; });
}

// Gives each `cardID`, not the table's key, so the results fit CardDataManager::GetCard. A card
// that is listed twice for the event appears twice.
std::vector<std::string> SpecialCardDataManager::GetSpecialCardIDsFromEventID(const std::string& eventID) {
    std::vector<std::string> cardIDs;
    for (const auto& card : GetSpecialCardsFromEventID(eventID)) cardIDs.push_back(card.cardID());
    return cardIDs;
}

}  // namespace Kd521
