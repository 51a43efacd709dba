// What lower floors ask of higher ones. Each room answers its part beside the class that knows the answer:
//
//     ANSWER_HOOKS(Scenes) {
//         gameHooks.sceneName = [] { return SceneTransitionManager::GetNowSceneName(); };
//     }
//
// Before the game is set up, and in tests that need none, a question is answered with the default value of
// its type.
#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Callback.h"
#include "engine/device/Http.h"
#include "net/GameRequestCode.h"
#include "net/RequestRecords.h"
#include "net/TermParam.h"

namespace Kd521 {

template <class Signature>
class Hook;
template <class T, class... Values>
class Hook<T(Values...)> {
public:
    Hook& operator=(std::function<T(Values...)> answer) {
        answer_ = std::move(answer);
        return *this;
    }
    explicit operator bool() const { return static_cast<bool>(answer_); }
    T operator()(Values... values) const { return answer_ ? answer_(values...) : T(); }

private:
    std::function<T(Values...)> answer_;
};

struct GameHooks {
    Http* http = nullptr;                              // in place of the running game's own
    Hook<void(GameRequestCode::ID code)> requestSent;  // told of each attempt

    // --- the account; none before there is a user state ---
    struct Account {
        std::string userID = {};
        std::string connectID = {};
        std::string terminalID = {};
        std::string encriptKey = {};  // empty before the login
        bool isLoginComplete = false;
    };
    Hook<std::optional<Account>()> account;
    Hook<bool()> isFacebookAccountPlay;  // all others play as guests
    Hook<std::string()> facebookID;
    Hook<FacebookInfoParam()> facebookInfo;  // all credentials of the player
    Hook<std::string()> searchID;            // of the user record
    Hook<std::string()> localSearchID;       // that the device remembers

    // --- the user's records ---
    Hook<JsonConverter()> curConfig;
    Hook<std::string()> favoriteCardID;
    Hook<std::string()> favoriteSlotID;
    Hook<bool()> isAutoSkipBigWin;
    Hook<MiliTermParam()> maintenanceTerm;

    // --- what is played, for reports ---
    Hook<std::string()> sceneName;
    struct SlotPlay {
        std::string playID;
        std::string stageID;  // in mission play only
        std::string slotName;
    };
    Hook<SlotPlay()> slotPlay;
    struct SlotMachine {
        std::string reel;
        std::string machineState;
    };
    Hook<std::optional<SlotMachine>()> slotMachine;  // while one is on the screen
    Hook<JsonConverter()> bonusGame;  // "gameFlow", "effectFlow" and "pickResult" of the running one

    // --- the first launch ---
    Hook<std::int32_t()> versionCode;
    Hook<bool()> canSendFirstLaunchFailedLog;

    // --- the screen ---
    Hook<void()> hideTransitionFade;
    Hook<void(float)> setTimeScale;                  // without it the error windows stop the clock themselves
    Hook<bool()> isTimeHeldByWindow;                 // whether a masked window holds the game, too
    Hook<bool(std::string_view soundID)> playSound;  // false while the sound manager is not ready
    Hook<void()> openStorePage;

    // The overlay that is shown while an answer is awaited.
    Hook<void()> openWaitForOrder;
    Hook<bool()> isWaitForOrderOpen;
    Hook<void(Callback<> onClose, Callback<> onDestroy)> closeWaitForOrder;

    // Explains something new; the callback runs in any case.
    Hook<void(std::string tutorial, std::string window, Callback<> onClose)> openTutorialWindow;

    // --- told of what happens below ---
    Hook<void()> sceneAsked;   // another scene will take the place of this one
    Hook<void()> sceneClosed;  // nothing is left of the old one
    Hook<void()> sceneOpened;  // the new one is there, but still covered
    Hook<void(std::string_view mixerGroup, float volume)> setVolume;
    Hook<void()> tellRankUp;  // the VIP rank has risen
};

inline GameHooks gameHooks;

class HookAnswers {
public:
    explicit HookAnswers(void (*answer)()) { all().push_back(answer); }
    // Lets every room give its answers, when the game is set up.
    static void Give() {
        for (const auto answer : all()) answer();
    }

private:
    static std::vector<void (*)()>& all() {
        static std::vector<void (*)()> answers;
        return answers;
    }
};

#define ANSWER_HOOKS(Name)                                                        \
    static void Answer##Name##Hooks();                                            \
    static const ::Kd521::HookAnswers answers##Name##Hooks_(Answer##Name##Hooks); \
    static void Answer##Name##Hooks()

}  // namespace Kd521
