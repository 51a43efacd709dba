// What the server is told and says of a purchase.
#pragma once

#include "data/player/UserRecords.h"

namespace Kd521 {

class PurchaseStartResponse : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, productID)
    JSON_FIELD(std::string, refID)   // names the purchase in all that follows
    JSON_FIELD(bool, isPurchasable)  // false only for a client that asks for this check
};

class PurchaseParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, referenceID)
    JSON_FIELD(std::string, receipt)  // as the platform's store wrote it
};

class PurchaseResult : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(UserCoreDataParam, currentCore)
    JSON_FIELD(UserDataParam, user)
};

class PurchaseCancelParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, refID)
};

class RestorePurchaseParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, receipt)
};

class RestorePurchaseResult : public PurchaseResult {
public:
    using PurchaseResult::PurchaseResult;

    JSON_FIELD(UserBalanceParam, addedBalance)
};

}  // namespace Kd521
