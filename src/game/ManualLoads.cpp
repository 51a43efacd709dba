// When lists of files are loaded by hand: each kind of condition asks another feature.
#include "data/PreloadDataManager.h"
#include "data/Work.h"
#include "data/event/EventScheduleManager.h"
#include "data/info/InfoDataManager.h"
#include "data/lobby/LobbyDataManager.h"
#include "data/lobby/RododiviEventManager.h"
#include "data/lobby/WorkSceneLobby.h"
#include "data/player/FlagDataManager.h"
#include "data/player/WorkFlag.h"
#include "store/InfoWindow_SpecialOffer.h"

namespace Kd521 {
namespace {

// The lobby's last scene name wins over the current stage's; where neither is there, the name is
// empty.
std::string CurrentSubScene() {
    const auto& lobby = Work::lobby();
    // The check for a lobby comes first, as the other two read from it.
    const bool isInSubScene = lobby && !lobby->lastSceneName().empty() && !lobby->isChangeFromTutor();
    if (isInSubScene) return lobby->lastSceneName();
    const auto stage = LobbyDataManager::GetStageParam();
    return stage ? stage.sceneName() : "";
}

}  // namespace

// Each kind holds in its own sense: sub scene, schedule and season event when the named one is not
// the current or valid one, the user flag when it is set.
bool ManualLoadListParam::IsValid() const {
    using enum ManualLoadCondType::ID;
    switch (condType()) {
        case DEFAULT:
            return true;
        case SUB_SCENE_NAME:
            // With the parameter "A", this is false in sub scene "A" and true in "B".
            return condParam() != CurrentSubScene();
        case SCHEDULE:
            return !EventScheduleManager::IsValid(condParam());
        case SEASON_EVENT:
            return !RododiviEventManager::IsValid(condParam());
        case USER_FLAG:
            return Work::flag() && Work::flag()->GetFlag(UserFlagID::NAME_TO_ID(condParam()));
        case SP_OFFER: {
            // An offer without info counts as one that is not valid, so the condition holds.
            const InfoParamData info = InfoDataManager::GetInfoData(condParam());
            return info.IsNull() || !InfoWindow_SpecialOffer::IsValid(info);
        }
        default:
            return false;
    }
}

}  // namespace Kd521
