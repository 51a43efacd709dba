/*
 * Builds the sentence that tells a player how a card is obtained, from the message ids in the row
 * of its obtain type, the card's event and a number.
 */
#include "data/reward/CardObtainDataManager.h"

#include "data/MsgManager.h"

namespace Kd521 {

std::string CardObtainParam::GetObtainMessage(const std::string& eventID, std::int32_t messageValue) const {
    const auto text = [](const std::string& id) { return MsgManager::GetText(id); };
    const auto numbered = [&](const std::string& id) {
        return MsgManager::ReplaceNum(text(id), messageValue);
    };
    const CardObtainType::ID type = obtainType();
    // Returns before the event is used, so these cards need no event id.
    if (type == CardObtainType::ID::NORMAL_STAGE) return "@" + numbered(obtainMessageID());

    // The event goes into the message id, not the text, so the look-up comes after the
    // replacement.
    const std::string event = "@" + text(MsgManager::ReplaceName(obtainMessageID(), eventID));
    if (type == CardObtainType::ID::EVENT_STAGE)
        return event + "\n" + numbered("MSG_ID_GAME_CARD_DETAIL_OBTAIN_NORMAL_STAGE");
    if (obtainMessageID().empty() || eventID.empty()) return {};
    return detailMessageID().empty() ? event : event + "\n" + numbered(detailMessageID());
}

}  // namespace Kd521
