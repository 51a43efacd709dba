// A stage event as the server announces it: an extra map that is open for a while, with an item of its own.
#pragma once

#include "core/EnumUtil.h"
#include "core/JsonConverter.h"
#include "core/TimeUtil.h"

namespace Kd521 {

class StageEventType : public EnumHolder<StageEventType> {
public:
    MEMBER_ENUM(ID, NULL_ = 1, STAGE_PROGRESS)
};

// Whether something follows only an event that is open, or also one that has ended and is still shown.
class ReferenceEventTermType : public EnumHolder<ReferenceEventTermType> {
public:
    MEMBER_ENUM(ID, NULL_, VALID_TERM_ONLY, VALID_AND_CLOSED_DISPLAY_TERM)
};

class StageEventParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, eventID)           // also the id of its map
    JSON_FIELD(std::string, eventTitleTextID)  // the title itself, when there is no message for it
    JSON_ENUM(StageEventType::ID, eventTypeID, StageEventType::ID::NULL_)
    JSON_FIELD(std::string, rankingTypeIDList, "rankingTypeID")
    JSON_FIELD(std::string, startEventStageID)  // "E00012"
    JSON_FIELD(std::string, endEventStageID)
    JSON_FIELD(std::string, itemID)                       // what is collected in it
    JSON_FIELD(std::string, itemMessageID, "itemTextID")  // the item's name
    JSON_FIELD(bool, isGroupOnly)                         // it ranks nobody against the whole world

    // --- in UTC ticks ---
    std::int64_t startDate() const { return Date("startDate"); }
    std::int64_t endDate() const { return Date("endDate"); }
    std::int64_t displayEndDate() const { return Date("displayEndDate"); }  // until then it is shown as ended
    std::int64_t distributeDate() const { return Date("distributeDate"); }  // of the rewards
    // For texts: an event that ends at midnight ends on the day before.
    std::int64_t endDateOneMinuteBefore() const { return endDate() - TimeUtil::NSEC_MINUITE; }
    std::int64_t GetRemainTime() const { return std::max<std::int64_t>(endDate() - TimeUtil::utcTicks(), 0); }

    static bool IsInTerm(std::int64_t now, std::int64_t start, std::int64_t end) {
        return start <= now && (end <= 0 || now < end);
    }
    bool IsInValidTerm() const { return IsInTerm(TimeUtil::utcTicks(), startDate(), endDate()); }
    bool IsInCloseTerm() const { return IsInTerm(TimeUtil::utcTicks(), endDate(), displayEndDate()); }
    bool IsInDisplayTerm() const { return IsInValidTerm() || IsInCloseTerm(); }

    std::int32_t firstStageNum() const;  // stages before its first one; 0 without one

private:
    std::int64_t Date(const JsonKey& key) const {
        return TimeUtil::ToDateTime100Nano(Get<std::int64_t>(key));
    }
};

class CurrentStageEventResponceParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_LIST(StageEventParam, eventList)
};

}  // namespace Kd521
