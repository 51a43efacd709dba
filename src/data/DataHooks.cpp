// What the connection wants to know of the player and of the play.
#include "core/LowGraphic.h"
#include "data/Work.h"
#include "data/config/WorkConfig.h"
#include "data/player/LocalDataManager.h"
#include "data/player/UserAccountWork.h"
#include "data/player/WorkUserInfo.h"
#include "data/slot/WorkSlot.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "data/social/FacebookManager.h"
#include "net/GameHooks.h"
#include "net/WorkNoticeInfo.h"

namespace Kd521 {

// Installs the functions through which the connection reads the game's data. They look at Work
// when they are called, not when they are installed, so they follow later changes such as a login.
// Where the object they need does not exist, they answer with an empty or default value.
ANSWER_HOOKS(Data) {
    // An empty optional means that no setting is loaded yet, which differs from a setting that is
    // false.
    SetGraphicLowSource(
        [] { return Work::config() ? std::optional(Work::config()->isGraphicLow) : std::nullopt; });
    gameHooks.account = []() -> std::optional<GameHooks::Account> {
        const auto& account = Work::account();
        // Without an account the caller gets no Account at all, rather than one with blank ids.
        if (!account) return std::nullopt;
        return GameHooks::Account{account->userID(), account->connectID(), account->terminalID(),
                                  account->encriptKey(), account->isLoginComplete()};
    };
    gameHooks.facebookID = FacebookManager::facebookID;
    gameHooks.facebookInfo = UserAccountWork::GetFacebookInfo;
    gameHooks.searchID = [] { return Work::userInfo() ? Work::userInfo()->searchID() : ""; };
    // Reads the local data instead of Work, so it does not depend on the user info that searchID
    // above needs.
    gameHooks.localSearchID = [] { return LocalDataManager::GetLocalDataParam().searchID(); };

    gameHooks.curConfig = [] {
        return Work::config() ? JsonConverter(Work::config()->GetCurConfig()) : JsonConverter();
    };
    // Without a config this reads as false, so large wins are not skipped.
    gameHooks.isAutoSkipBigWin = [] { return Work::config() && Work::config()->isAutoSkipBigWin; };
    gameHooks.favoriteCardID = [] { return Work::userInfo() ? Work::userInfo()->favoriteCardID() : ""; };
    gameHooks.favoriteSlotID = [] { return Work::userInfo() ? Work::userInfo()->favoriteSlotID() : ""; };
    gameHooks.maintenanceTerm = [] {
        return Work::term() ? Work::term()->sersverMaintenanceTerm() : MiliTermParam();
    };

    // Filled as far as the state allows: nothing without a stage, the stage id only in mission
    // play, and the slot name only when the machine has its basic record.
    gameHooks.slotPlay = [] {
        GameHooks::SlotPlay play;
        const auto& stage = Work::slotStageInfo();
        if (!stage) return play;
        const SlotBasicParam basic = stage->machine().basic();
        play.playID = stage->slotResults()->playID();
        if (stage->isMissionPlayMode()) play.stageID = stage->stageParam().stageID();
        if (basic) play.slotName = basic.slotName();
        return play;
    };
    gameHooks.slotMachine = []() -> std::optional<GameHooks::SlotMachine> {
        // The slot can exist before it has a handler, and the machine's state is asked for only
        // when both are there.
        if (!Work::slot() || !Work::slot()->HasSlotHandler()) return std::nullopt;
        const auto state = SlotMachineState::ID_TO_NAME(Work::slot()->GetMachineState());
        return GameHooks::SlotMachine{Work::slotStageInfo()->curReelName(), std::string(state)};
    };
}

}  // namespace Kd521
