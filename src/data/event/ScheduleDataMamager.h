// Terms as tables of the master data: times that come again, terms that belong to a user, and unions of both.
#pragma once

#include "core/DateTime.h"
#include "data/ParamDataManagerBase.h"

namespace Kd521 {

// Several terms under one id. A row without an id adds its term to the union above it.
class TermUnionParamData : public ParamDataBase {
public:
    class UnionData : public JsonConverter {
    public:
        using JsonConverter::JsonConverter;

        static UnionData Create(const std::string& dataType, const std::string& scheduleID) {
            UnionData data;
            data.set_dataType(dataType);
            data.set_scheduleID(scheduleID);
            return data;
        }

        JSON_FIELD(std::string, dataType)
        JSON_FIELD(std::string, scheduleID, "paramID")
    };

    using ParamDataBase::ParamDataBase;

    JSON_FIELD(std::string, id, "unionID")
    JSON_FIELD(std::string, unionType)
    JSON_LIST(UnionData, unionDataList)  // of this row and those that follow it
    void SetTypeAndID(const std::string& dataType, const std::string& scheduleID) {
        if (!unionDataList()) set_unionDataList({});
        unionDataList().Add(UnionData::Create(dataType, scheduleID));
    }

    const std::string& GetKey() const { return id(); }
    bool IsNull() const { return id().empty(); }
};

// A span of time in which something opens again and again.
class ScheduledTimeParamData : public ParamDataBase {
public:
    using ParamDataBase::ParamDataBase;

    JSON_FIELD(std::string, id, "timeID")
    JSON_FIELD(std::string, startDate)
    JSON_FIELD(std::string, startTime)
    JSON_FIELD(std::string, endDate)
    JSON_FIELD(std::string, endTime)
    // In ticks; the table has minutes.
    std::int64_t validTime() const { return ToTicks("validTime"); }
    std::int64_t intervalTime() const { return ToTicks("intervalTime"); }
    // A missing date gives the first moment of all, which counts as no start and no end.
    DateTime startDT() const;
    DateTime endDT() const;

    bool IsValidNow() const;
    bool IsValidNow(DateTime now) const;

    const std::string& GetKey() const { return id(); }
    bool IsNull() const { return id().empty(); }

private:
    std::int64_t ToTicks(const JsonKey& minutes) const;
};

class UserTermParamData : public ParamDataBase {
public:
    using ParamDataBase::ParamDataBase;

    JSON_FIELD(std::string, id, "timeID")
    JSON_FIELD(std::string, timePoint)
    JSON_FIELD(std::string, border)
    JSON_LOOSE(std::int64_t, time)

    const std::string& GetKey() const { return id(); }
    bool IsNull() const { return id().empty(); }
};

class ScheduleDataMamager : public ParamDataManagerBase<ScheduleDataMamager> {
public:
    MEMBER_ENUM(JSON_URL_TYPE, TERM_UNION_PARAM, SCHEDULE_TIME_PARAM, USER_TERM_PARAM)

    // An empty row for an id that the table lacks.
    static TermUnionParamData GetTermUnionParam(const std::string& id) {
        return GetRow(&ScheduleDataMamager::termUnions_, id);
    }
    static ScheduledTimeParamData GetScheduleParam(const std::string& id) {
        return GetRow(&ScheduleDataMamager::scheduledTimes_, id);
    }
    static UserTermParamData GetUserTermParam(const std::string& id) {
        return GetRow(&ScheduleDataMamager::userTerms_, id);
    }

private:
    std::vector<std::string> GetURL() const override {
        return {"Json/term/termUnionParam", "Json/term/scheduledTimeParam", "Json/term/userTermParam"};
    }
    void ClearAllDic() override;
    void CreateDic(std::int32_t idx, const JsonValue& json) override;
    void CreateTermUnions(const JsonValue& json);

    Dictionary<std::string, TermUnionParamData> termUnions_;
    Dictionary<std::string, ScheduledTimeParamData> scheduledTimes_;
    Dictionary<std::string, UserTermParamData> userTerms_;
};

}  // namespace Kd521
