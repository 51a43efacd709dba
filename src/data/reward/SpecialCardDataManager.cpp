#include "data/reward/SpecialCardDataManager.h"

#include "data/Work.h"
#include "data/player/WorkUserInfo.h"
#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(SpecialCardDataManager)

bool SpecialCardDataParam::IsOwned() const {
    return Work::userInfo()->cards().ContainsKey(cardID());
}

std::vector<SpecialCardDataParam> SpecialCardDataManager::GetSpecialCardsFromEventID(
    const std::string& eventID) {
    std::vector<SpecialCardDataParam> cards;
    if (!instance()) return cards;
    for (const auto& [id, card] : instance()->dicCardParam_) {
        if (card.eventID() == eventID) cards.push_back(card);
    }
    return cards;
}

}  // namespace Kd521
