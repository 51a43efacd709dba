/*
 * Fills the launch timelines with their first texts and decides whether a login timeline may be
 * sent. Each step begins with a text such as "Connecting", which a time later replaces, so
 * CanSendLog can tell ended steps by whether their text parses as a time. The two logs are shared
 * by the whole run.
 */
#include "net/LaunchLogs.h"

#include "net/GameHooks.h"

namespace Kd521 {

std::vector<NanoTermLogParam> LoadUserDataLogParam::All() const {
    std::vector<NanoTermLogParam> all;
    // At also gives each step its own running text back, "Checking" for GET_CHIPS_FRIEND, which
    // Get alone does not set.
    for (const TimedStep& step : STEPS) all.push_back(At(step));
    return all;
}

GameMainLaunchLogParam::GameMainLaunchLogParam() {
    AddSteps(STEPS);
    set_facebookLoginCheckTime(LoginLogParam::CHECKING);
    set_userData({});
}

FacebookAPIInitLogParam::FacebookAPIInitLogParam() {
    set_loginTime({});
    set_businessTokenGetTime(LoginLogParam::CONNECTING);
    set_currencyGetTime(LoginLogParam::CONNECTING);
    set_appInfoGetTime(LoginLogParam::CONNECTING);
}

LoginLogParam::LoginLogParam() {
    set_systemMainInitTime(SETTING_UP);
    set_facebookAPI({});
    set_gameMain({});
    set_loadJson({});
}

bool LoginLogParam::CanSendLog() const {
    const auto start = DateTime::Parse(systemMainInitTime());
    // Until the start time is set the text is "Setting up", which does not parse, so nothing is
    // sent.
    if (!start) return false;

    const GameMainLaunchLogParam main = gameMain();
    std::vector<std::string> times = {main.launchTime().endStr(), main.shareIconDomain().endStr(),
                                      main.facebookLoginCheckTime(), main.torvaneLogin().endStr(),
                                      main.config().endStr()};
    for (const NanoTermLogParam& step : main.userData().All()) times.push_back(step.endStr());
    // The social network's steps count only when the player uses such an account.
    if (gameHooks.isFacebookAccountPlay()) {
        const FacebookAPIInitLogParam api = facebookAPI();
        for (const std::string& time : {api.loginTime().endStr(), api.currencyGetTime(), api.appInfoGetTime(),
                                        api.businessTokenGetTime()}) {
            times.push_back(time);
        }
    }
    // With a start at 12:00:00, a step that ended at 12:05:59 still allows the report and one at
    // 12:06:00 stops it.
    const DateTime limit(start->ticks() + 6 * TimeUtil::NSEC_MINUITE);
    return std::ranges::none_of(times, [&](const std::string& text) {
        const auto time = DateTime::Parse(text);  // a text that is no time does not count
        return time && *time >= limit;
    });
}

FirstLaunchConnectLogParam::FirstLaunchConnectLogParam() {
    for (const char* const key :
         {"CREATE_ACCOUNT", "GET_CONFIG", "GET_MY_DATA", "GET_SPECIAL_GIFT", "GET_CHIPS_FRIEND",
          "GET_USER_ITEM_LIST", "GET_USER_TIME_BONUS_LIST", "GET_CURRENT_STAGE_EVENT",
          "GET_STAGE_MISSION_PROGRESS", "GET_GIFT", "UPDATE_EXCHANGE_PRIZE", "GET_MESSAGE_COUNT",
          "welcomeBonus", "FLAG_CHECK", "GET_USER_PUZZLE"}) {
        Add(key, LoginLogParam::CONNECTING);
    }
    // The loop has put "Connecting" under this key, so this has to come after it.
    set_chipsFriend(LoginLogParam::CHECKING);
}

FirstLaunchFailedLogParam::FirstLaunchFailedLogParam() {
    set_connect({});
    set_error({});
}

LoginLogParam& LaunchLogs::loginLogParam() {
    // Built on the first call; later calls return the same object, so changes to it last.
    static LoginLogParam log;
    return log;
}

FirstLaunchFailedLogParam& LaunchLogs::firstLaunchLogParam() {
    static FirstLaunchFailedLogParam log;
    return log;
}

}  // namespace Kd521
