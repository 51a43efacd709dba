// Leads the player from the first scene into the running game, and back into it after a restart:
//
//     SELECT_ACCOUNT -> INIT -> RUN -> RESTART -> RUN -> ...
//
// On the way the account is opened, and the settings, the master data and the player's state are loaded side
// by side. Each of these sets a flag when it is done, and whoever needs it waits for the flag. The steps are
// in GameMain.cpp, the accounts in GameMainLogin.cpp, the master data in GameMainData.cpp, the restarts in
// GameMainRestart.cpp.
#pragma once

#include <array>
#include <functional>

#include "core/SingletonSceneObject.h"
#include "core/Step.h"
#include "data/event/StageEventClientConfigDataManager.h"
#include "data/player/UserAccountWork.h"
#include "engine/Task.h"

namespace Kd384 {

class GameMain : public SingletonSceneObject<GameMain> {
public:
    MEMBER_ENUM(STEP, NOP, SELECT_ACCOUNT, INIT, RUN, RESTART)
    MEMBER_ENUM(SUB_STEP, SYSTEM, FB_LOGIN, ACCOUNT_LOGIN, USER_CONFIG, WORK, USER_DATA, DATA_MANAGER)

    static bool IsRun() { return instance() && instance()->isRun(); }
    bool isRun() const { return step_.IsStep(STEP::RUN); }
    // To be awaited; ends with a cancellation when the component's object has gone.
    static auto WaitUntilRunStep(const Component& cancelOnDestroy) {
        return Until(&GameMain::IsRun).With(&cancelOnDestroy.object());
    }

    // To be called when the player has chosen an account.
    static void OnSelectAccount();
    // To be called when the restart scene is shown. A guest who is to log in again chooses the account first.
    static void Restart();

    // Download what the running stage event shows from its first moment on. Each raises the phase, also when
    // it fails.
    Task<void> DownloadCardAtlasAsync();
    Task<void> DownloadLoadingScreenAsync();

protected:
    void OnInitialize() override;
    void FrameUpdate() override;

private:
    using Action = std::function<void()>;
    using LoginOperation = void (UserAccountWork::*)();

    // --- steps ---
    void UpdateInit();
    void UpdateRestart();
    // The phase of a step is only ever raised by one: what raises it may be done before it is waited for.
    void NextPhase() { step_.set_subStep(step_.subStep() + 1); }
    void CompleteSubStep(SUB_STEP subStep);
    bool IsCompleted(SUB_STEP subStep) const { return dicSetupFlag_[static_cast<std::size_t>(subStep)]; }
    bool IsAllCompleted() const { return std::ranges::all_of(dicSetupFlag_, std::identity()); }
    auto WaitUntilCompleted(SUB_STEP subStep) const {
        return Until([this, subStep] { return IsCompleted(subStep); });
    }

    // --- accounts: each path brings up the social network, and then calls SetupAccountPlay ---
    void StartLogin(bool isRestart);
    void InitSystemCommon();
    void InitSystemFBAccount(bool isRestart);
    void InitSystemGuestAccount(bool isRestart, LoginOperation login);
    void InitSystemAppleAccount(bool isReset);
    void OnLoginWithAppleUserID(bool isReset);
    static void LoginFacebook(const Action& onSuccess, const Action& retry);
    static void InitFacebook(const Action& onSuccess, const Action& retry);
    static void OnFailedFacebookLogin(Action retry);
    static void OnFailedFacebookInit(Action retry);

    void SetupAccountPlay(std::initializer_list<Routine> login);
    Routine LoginMyAccount();
    Routine LoginGuestAccountEnumerator(bool isRestart, LoginOperation login);
    Routine LoginAppleAccountEnumerator(bool isReset);
    Routine OpenAccount(LoginOperation login, void (*onFailure)(Action retry));
    Routine InitDataManager(bool isRestart);

    // --- the player ---
    Routine LoadConfig();
    void SetupWork();
    Routine LoadUserData();
    void AskForUserData();
    Task<void> StartLoginAsync();
    Task<void> SendLoginRequestAsync(Ref<ApiRequestBase> request);
    static std::int32_t GetInitConnectCount();
    void SetupConnectCount(std::int32_t max);

    static Task<void> LoadGameSystem();  // in Managers.cpp

    // --- master data ---
    Routine SetupJsonDataCoroutine(bool isRestart, bool clearJsonCache);
    Task<void> FollowLanguage();
    Routine SetupDataManager();
    Routine ResetupDataManager();
    template <class... Tables>
    void AddDataManagers();
    void AddTables();
    std::int32_t GetCompletedDataManagersCount() const;
    // Downloads the assets of a label, in which `name` fills the placeholder.
    Task<void> DownloadAsync(std::string label, std::string (*name)(const StageEventClientConfigParam& look));

    // --- restarts ---
    Task<void> ResetupAsync();
    void ResetupSystemWithLogin();
    Task<void> RestartSystemNoLoginAsync();
    void RestartSystemCommon(std::int32_t loginConnectCount);

    Step<STEP> step_;
    RefList<SceneObjectBase> listDataManager_;  // in the order of their creation
    std::array<bool, 7> dicSetupFlag_{};        // by SUB_STEP
    std::int32_t connectedCount_ = 0;           // answers that the loading bar counts
    UserDataParam userData_{nullptr};           // as the server sent it last
};

}  // namespace Kd384
