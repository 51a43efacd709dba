// The machine catalogue: what the lobby says of each machine, and the bets that it offers there. What a
// machine is and how it pays stands in data/slot/SlotMachineParam.h.
#pragma once

#include "data/ParamDataManagerBase.h"

namespace Kd521 {

// A row is known by its id alone, and one without an id counts as null.
class RododiviParamData : public ParamDataBase {
public:
    using ParamDataBase::ParamDataBase;

    // Where a field has a second name, that string is the key in the JSON: needPlayerLevel is read
    // from "playerLv". Renaming the accessor leaves the data alone, while changing the string
    // changes what is read.
    JSON_FIELD(std::string, id, "rododiviID")
    JSON_FIELD(std::string, gameNameMsgID, "messageID")
    JSON_FIELD(std::int32_t, rododiviIndex)
    JSON_FIELD(bool, isEntityData)
    JSON_FIELD(std::int32_t, needPlayerLevel, "playerLv")
    JSON_FIELD(std::int32_t, needVIPRank, "vipRank")
    JSON_FIELD(std::string, openerID, "termID")
    JSON_FIELD(std::string, logo, "Logo")
    JSON_FIELD(std::string, jackpotID)

    std::string gameName() const;

    const std::string& GetKey() const { return id(); }
    bool IsNull() const { return id().empty(); }
};

// ---- Bets

class RododiviBetListParamData : public ParamDataBase {
public:
    using ParamDataBase::ParamDataBase;

    // Here the bet's own id is the key. The rate has 64 bits, so holding it in a 32-bit integer
    // would cut off values above 2,147,483,647.
    JSON_FIELD(std::string, betID)
    JSON_FIELD(std::int64_t, betRate)

    const std::string& GetKey() const { return betID(); }
    bool IsNull() const { return betID().empty(); }
};

// The key is the row's own id and not betTableID, so several rows may name the same table or the
// same bet and still have distinct keys.
class RododiviBetTableParamData : public ParamDataBase {
public:
    using ParamDataBase::ParamDataBase;

    JSON_FIELD(std::string, id)
    JSON_FIELD(std::string, betTableID)
    JSON_FIELD(std::string, betID)
    JSON_FIELD(std::int32_t, needLv, "lv")
    JSON_FIELD(std::string, type)
    JSON_FIELD(std::int32_t, num)
    JSON_FIELD(std::int32_t, previewLimit)

    const std::string& GetKey() const { return id(); }
    bool IsNull() const { return id().empty(); }
};

// As with the bet tables, highBetID is not the key: rows that share it differ by id, and can each
// carry their own term, level and priority.
class RododiviHighBetTableParamData : public ParamDataBase {
public:
    using ParamDataBase::ParamDataBase;

    JSON_FIELD(std::string, id)
    JSON_FIELD(std::string, highBetID)
    JSON_FIELD(std::string, type)
    JSON_FIELD(std::string, termID)
    JSON_FIELD(std::int32_t, unlockLv, "lv")
    JSON_FIELD(std::int32_t, priority)

    const std::string& GetKey() const { return id(); }
    bool IsNull() const { return id().empty(); }
};

// Rows with the same chooseBetID are told apart by id. The offset is signed, so it can be
// negative.
class RododiviChooseBetTableParamData : public ParamDataBase {
public:
    using ParamDataBase::ParamDataBase;

    JSON_FIELD(std::string, id)
    JSON_FIELD(std::string, chooseBetID)
    JSON_FIELD(std::string, type)
    JSON_FIELD(std::string, betID)
    JSON_FIELD(std::int32_t, offset)

    const std::string& GetKey() const { return id(); }
    bool IsNull() const { return id().empty(); }
};

}  // namespace Kd521
