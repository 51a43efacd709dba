// A card of the collection. Whether the player has it follows from the player's record, which only the server
// changes.
#pragma once

#include "core/EnumUtil.h"
#include "core/SysColor.h"
#include "data/reward/ClipDisplayParam.h"

namespace Kd521 {

class CardObtainParam;

class CardObtainType : public EnumHolder<CardObtainType> {
public:
    MEMBER_ENUM(ID, NULL_ = 1, NORMAL_STAGE, EVENT_STAGE, PROGRESS_RANKING, PAYOUT_RANKING, GROUP_RANKING,
                ITEM_ACHIEVEMENT, ITEM_RANKING, PAYOUT_WORLD, ITEM_WORLD, EXCHANGE_STORE, PUZZLE_COMPLETE)
};

class CardDataParam : public ClipDisplayParam {
public:
    using ClipDisplayParam::ClipDisplayParam;

    JSON_FIELD(std::string, cardID)
    JSON_FIELD(std::string, cardName)  // a message about cards
    JSON_FIELD(std::string, elementName)
    JSON_FIELD(std::string, flavourName)
    JSON_FIELD(std::string, specialIcon)  // a small sprite beside it; empty for none
    JSON_FIELD(std::int64_t, priority)    // its number in the book of cards, which is in this order
    JSON_FIELD(std::int32_t, rarity)      // from 0 to 6 stars
    JSON_FIELD(std::string, characterTribal)
    JSON_ENUM(CardObtainType::ID, obtainType, CardObtainType::ID::NULL_)
    JSON_FIELD(std::int32_t, obtainValue)  // of cards for stages: the stage
    JSON_FIELD(std::string, eventID)       // also the id of the map; "NORMAL" outside events
    JSON_FIELD(std::string, rewardItemPackID)
    JSON_FIELD(std::string, sprite)                                                 // of its face
    JSON_FIELD(std::string, atlas)                                                  // that holds it
    bool isAddressable() const { return Get<std::int32_t>("isAddressable") != 0; }  // its atlas is downloaded

    const std::string& GetKey() const { return cardID(); }
    bool IsNull() const { return cardID().empty(); }  // of an id that the table lacks

    bool IsOwned() const;
    bool CanGetReward() const;  // which each card gives once
    CardObtainParam obtainParam() const;

    std::string GetCardAtlasPath() const;
    std::string rarityStr() const;  // six stars, of which `rarity` are filled
    // Name, rarity and tribe with their titles, a line each.
    std::string GetCardDetailMsgOneLabel(SysColor::TYPE nameCol, SysColor::TYPE rarityCol) const;
};

}  // namespace Kd521
