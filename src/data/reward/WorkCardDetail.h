// What only the server knows of cards: their texts in the player's language, and their rewards. Each card is
// asked for once until the next restart.
#pragma once

#include "core/Dictionary.h"
#include "core/WorkBase.h"
#include "data/player/UserRecords.h"
#include "data/store/ItemRecords.h"
#include "engine/Task.h"

namespace Kd521 {

class GetCardInfoResponseParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, cardID)
    JSON_FIELD(std::string, name)
    JSON_FIELD(std::string, tribal)
    JSON_FIELD(std::string, element)
    JSON_FIELD(std::string, flavour)
    JSON_FIELD(ItemPackageParam, itemPackage)  // its reward; none for a card without one
    JSON_FIELD(bool, rewarded)                 // the player has collected it
};

class GetCardRewardResponseParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(bool, isSuccess)
    JSON_FIELD(std::string, cardID)
    JSON_FIELD(ItemPackageParam, rewards)
    JSON_FIELD(UserBalanceParam, balance)  // with the reward
};

class WorkCardDetail : public WorkBase {
public:
    // What is known; an empty record before the server was asked.
    GetCardInfoResponseParam GetCardInfo(const std::string& cardID) const;
    void AddCardInfo(const GetCardInfoResponseParam& info);  // the first one of a card stays

    // Asks the server unless the card is known, behind the waiting overlay. Empty when it does not answer.
    Task<GetCardInfoResponseParam> GetCardInfoFromServerAsync(std::string cardID);

    void Init() override { detailDic_.clear(); }

private:
    Dictionary<std::string, GetCardInfoResponseParam> detailDic_;
};

}  // namespace Kd521
