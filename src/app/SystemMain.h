// The root of the running game, an object of the first scene that outlives all others. It makes the managers
// that live as long, and then the login. Its static members know how the next restart shall go.
#pragma once

#include "core/SingletonSceneObject.h"
#include "data/player/WhoPlays.h"
#include "net/LaunchLogs.h"

namespace PjSystem {

class SystemMain : public SingletonSceneObject<SystemMain>, public WhoPlays {
public:
    static constexpr std::int32_t WAIT_TIME_LOGIN = 300;  // seconds until a start that still runs is reported

    // --- restart and end ---
    // Leads through the restart scene back to the lobby, unless another change of scene is under way.
    static void ReStart(bool relogin, UserAccountType::ID account, bool clearJsonCache);
    static bool needReLogin() { return needReLogin_; }
    static bool needClearJsonCache() { return needClearJsonCache_; }
    static bool isRestart() { return isRestart_; }  // whether this run has had a restart
    static void ApplicationQuit();

    // --- the timelines of this start, for reports ---
    static LoginLogParam& loginLogParam() { return LaunchLogs::loginLogParam(); }
    static FirstLaunchFailedLogParam& firstLaunchLogParam() { return LaunchLogs::firstLaunchLogParam(); }

    // --- the program, as the device knows it; empty and 0 before there is a root ---
    static std::string packageName() { return instance() ? instance()->packageName_ : ""; }
    static std::string versionName() { return instance() ? instance()->versionName_ : ""; }
    static std::int32_t versionCode() { return instance() ? instance()->versionCode_ : 0; }
    static constexpr bool IsSmartPhonePlatform() { return true; }
    static constexpr bool IsDebugGuestPlay() { return false; }
    static constexpr bool IsDebugGuestEditorPlay() { return false; }
    static constexpr bool IsIOSVersionNeededSignInWithApple() { return false; }

protected:
    void OnInitialize() override;

private:
    void CreateManagers();
    Routine CreateGameMain();
    Routine ReportLongLaunch();

    std::string packageName_;
    std::string versionName_;
    std::int32_t versionCode_ = 0;

    inline static bool needReLogin_ = true;
    inline static bool needClearJsonCache_ = false;
    inline static bool isRestart_ = false;
};

}  // namespace PjSystem
