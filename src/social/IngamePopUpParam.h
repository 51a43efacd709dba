// What others achieve, as the server tells of it some minutes ahead.
#pragma once

#include "core/JsonConverter.h"
#include "core/TimeUtil.h"

namespace Kd521 {

class IngamepopUpType {
public:
    MEMBER_ENUM(ID, PUZZLE_COMPLETE, EPIC_WIN)
};

class IngamePopUpParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, facebookID)
    JSON_FIELD(std::string, name)
    JSON_ENUM(IngamepopUpType::ID, type, IngamepopUpType::ID::PUZZLE_COMPLETE)
    JSON_FIELD(std::int64_t, time)   // when it is to be shown, in Unix milliseconds
    JSON_FIELD(std::int64_t, value)  // the sheet of the puzzle, or the chips that were won
    JSON_FIELD(bool, isValid)        // it is still to be shown

    std::int64_t time100NanoTics() const { return TimeUtil::ToDateTime100Nano(time()); }
};

class GetIngamePopUpInfoResponseParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_LIST(IngamePopUpParam, popUpList)

    // A notice whose time is past when it arrives is never shown. To be called with each answer.
    void InitIsDisplayed() const {
        for (IngamePopUpParam notice : popUpList()) {
            notice.set_isValid(notice.time100NanoTics() >= TimeUtil::utcTicks());
        }
    }
};

}  // namespace Kd521
