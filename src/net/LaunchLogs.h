// The timeline of a start of the game, for the report of one that takes too long or fails.
#pragma once

#include <span>

#include "net/TermParam.h"

namespace Kd521 {

// One timed step. Once it has ended it shows both times and the duration; until then, what it is doing.
class NanoTermLogParam : public NanoTermParam {
public:
    explicit NanoTermLogParam(std::string_view interMessage) : interMessage_(interMessage) {
        set_message("Not Yet");
    }
    NanoTermLogParam() : NanoTermLogParam("Connecting") {}
    NanoTermLogParam(std::nullptr_t) : NanoTermParam(nullptr) {}

    JSON_FIELD(std::string, message)

    void set_start(std::int64_t ticks) {
        NanoTermParam::set_start(ticks);
        set_message(std::string(interMessage_));
        HideWhenEnded();
    }
    void set_end(std::int64_t ticks) {
        NanoTermParam::set_end(ticks);
        HideWhenEnded();
    }

private:
    friend class TimelineParam;

    void HideWhenEnded() {
        if (start() <= 0 || end() <= 0) return;
        for (const char* const key : {"start", "end", "message"}) Remove(key);
    }

    std::string_view interMessage_ = "Connecting";  // what it says while the step runs
};

// A record of timed steps.
class TimelineParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

protected:
    struct TimedStep {
        JsonKey key;
        std::string_view interMessage = "Connecting";
    };

    void AddSteps(std::span<const TimedStep> steps) {
        for (const TimedStep& step : steps) Add(step.key, NanoTermLogParam(step.interMessage));
    }
    NanoTermLogParam At(const TimedStep& step) const {
        auto term = Get<NanoTermLogParam>(step.key);
        term.interMessage_ = step.interMessage;
        return term;
    }
};

// The requests for the player's data after a login.
class LoadUserDataLogParam : public TimelineParam {
public:
    LoadUserDataLogParam() { AddSteps(STEPS); }
    LoadUserDataLogParam(std::nullptr_t) : TimelineParam(nullptr) {}

    NanoTermLogParam myData() const { return At(STEPS[0]); }
    NanoTermLogParam specialGift() const { return At(STEPS[1]); }
    NanoTermLogParam chipsFriend() const { return At(STEPS[2]); }
    NanoTermLogParam userItemList() const { return At(STEPS[3]); }
    NanoTermLogParam timeBonus() const { return At(STEPS[4]); }
    NanoTermLogParam stageEvent() const { return At(STEPS[5]); }
    NanoTermLogParam stageMissionProgress() const { return At(STEPS[6]); }
    NanoTermLogParam gift() const { return At(STEPS[7]); }
    NanoTermLogParam exchangePrize() const { return At(STEPS[8]); }

    std::vector<NanoTermLogParam> All() const;

private:
    static constexpr TimedStep STEPS[] = {{"GET_MY_DATA"},
                                          {"GET_SPECIAL_GIFT"},
                                          {"GET_CHIPS_FRIEND", "Checking"},
                                          {"GET_USER_ITEM_LIST"},
                                          {"GET_USER_TIME_BONUS_LIST"},
                                          {"GET_CURRENT_STAGE_EVENT"},
                                          {"GET_STAGE_MISSION_PROGRESS"},
                                          {"GET_GIFT"},
                                          {"UPDATE_EXCHANGE_PRIZE"}};
};

class GameMainLaunchLogParam : public TimelineParam {
public:
    GameMainLaunchLogParam();
    GameMainLaunchLogParam(std::nullptr_t) : TimelineParam(nullptr) {}

    NanoTermLogParam launchTime() const { return At(STEPS[0]); }
    NanoTermLogParam shareIconDomain() const { return At(STEPS[1]); }
    NanoTermLogParam workSetUpTime() const { return At(STEPS[2]); }
    NanoTermLogParam config() const { return At(STEPS[3]); }
    NanoTermLogParam torvaneLogin() const { return At(STEPS[4]); }
    NanoTermLogParam dataManagerSetUpTime() const { return At(STEPS[5]); }
    JSON_FIELD(std::string, facebookLoginCheckTime)
    JSON_FIELD(LoadUserDataLogParam, userData)

private:
    static constexpr TimedStep STEPS[] = {{"launchTime", "Setting up"},
                                          {"getShareIconDomain"},
                                          {"workSetUpTime", "Setting up"},
                                          {"getConfig"},
                                          {"torvaneLogin"},
                                          {"dataManagerSetUpTime", "Setting up"}};
};

// The social network's part; its time texts say "Connecting" until they are set.
class FacebookAPIInitLogParam : public JsonConverter {
public:
    FacebookAPIInitLogParam();
    FacebookAPIInitLogParam(std::nullptr_t) : JsonConverter(nullptr) {}

    JSON_FIELD(NanoTermLogParam, loginTime)
    JSON_FIELD(std::string, businessTokenGetTime)
    JSON_FIELD(std::string, currencyGetTime)
    JSON_FIELD(std::string, appInfoGetTime)
};

class LoginLogParam : public JsonConverter {
public:
    // What a text says while there is no time to show.
    static constexpr const char* CONNECTING = "Connecting";
    static constexpr const char* NOT_YET = "Not Yet";
    static constexpr const char* SETTING_UP = "Setting up";
    static constexpr const char* CHECKING = "Checking";
    static constexpr const char* NO_NEED = "No need";

    LoginLogParam();
    LoginLogParam(std::nullptr_t) : JsonConverter(nullptr) {}

    JSON_FIELD(std::string, systemMainInitTime)
    JSON_FIELD(FacebookAPIInitLogParam, facebookAPI)
    JSON_FIELD(GameMainLaunchLogParam, gameMain)
    JSON_FIELD(JsonConverter, loadJson)  // a NanoTermLogParam for each file

    // A timeline is worth a report unless one of its steps has ended six minutes or more after the start.
    bool CanSendLog() const;
};

// A text for each step of the first launch: what it is doing, then when it ended.
class FirstLaunchConnectLogParam : public JsonConverter {
public:
    FirstLaunchConnectLogParam();
    FirstLaunchConnectLogParam(std::nullptr_t) : JsonConverter(nullptr) {}

    JSON_FIELD(std::string, createAccount, "CREATE_ACCOUNT")
    JSON_FIELD(std::string, config, "GET_CONFIG")
    JSON_FIELD(std::string, myData, "GET_MY_DATA")
    JSON_FIELD(std::string, specialGift, "GET_SPECIAL_GIFT")
    JSON_FIELD(std::string, chipsFriend, "GET_CHIPS_FRIEND")
    JSON_FIELD(std::string, userItemList, "GET_USER_ITEM_LIST")
    JSON_FIELD(std::string, timeBonus, "GET_USER_TIME_BONUS_LIST")
    JSON_FIELD(std::string, stageEvent, "GET_CURRENT_STAGE_EVENT")
    JSON_FIELD(std::string, stageMissionProgress, "GET_STAGE_MISSION_PROGRESS")
    JSON_FIELD(std::string, gift, "GET_GIFT")
    JSON_FIELD(std::string, exchangePrize, "UPDATE_EXCHANGE_PRIZE")
    JSON_FIELD(std::string, messageCount, "GET_MESSAGE_COUNT")
    JSON_FIELD(std::string, welcomeBonus)
    JSON_FIELD(std::string, flagCheck, "FLAG_CHECK")
    JSON_FIELD(std::string, userPuzzle, "GET_USER_PUZZLE")
};

class FirstLaunchFailedLogParam : public JsonConverter {
public:
    FirstLaunchFailedLogParam();
    FirstLaunchFailedLogParam(std::nullptr_t) : JsonConverter(nullptr) {}

    JSON_FIELD(FirstLaunchConnectLogParam, connect)
    JSON_FIELD(JsonConverter, error)  // what an exception was like
};

// The two timelines of this run. A restart writes over the steps that it goes through again.
struct LaunchLogs {
    static LoginLogParam& loginLogParam();
    static FirstLaunchFailedLogParam& firstLaunchLogParam();
};

// How long one kind of loading takes, in milliseconds.
class LogLoacMeasureParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::int64_t, min)  // 0 until a time was recorded, like max
    JSON_FIELD(std::int64_t, max)
    JSON_FIELD(std::int64_t, sum)
    JSON_FIELD(std::int64_t, avrg)
    JSON_FIELD(std::int32_t, cnt)
};

}  // namespace Kd521
