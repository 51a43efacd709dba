/*
 * Puts a game into the shared bonus scene. OnStart reads the template path from the slot stage
 * info, copies that template below the UI root and looks for a BonusGame on the copy. If there is
 * none, it logs a warning and adds a fallback game that settles as soon as it is initialised.
 */
#include "bonus/BonusGameMaker.h"

#include "app/resource/ResourceManager.h"
#include "bonus/BonusGame.h"
#include "data/Work.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "engine/FieldReader.h"

namespace Kd521 {

namespace {

// In place of a game whose template is missing: the player gets what it would have won, and goes back.
class UnseenBonusGame : public BonusGame {
    void Init(PickCardsResultParam result, std::int64_t bet,
              std::shared_ptr<ChipOffsetHandler> chipOffsetHandler, Callback<> finishEvent) override {
        // The result is copied here, not moved like the handler and the event, because GiveUp
        // needs it afterwards.
        BonusGame::Init(result, bet, std::move(chipOffsetHandler), std::move(finishEvent));
        GiveUp(result);
    }
};

}  // namespace

REGISTER_COMPONENT(BonusGameMaker)
REGISTER_COMPONENT(UnseenBonusGame)

const ObjectRef& BonusGameMaker::uiRoot() {
    if (!uiRoot_) uiRoot_ = World::current().Find(UI_ROOT);
    return uiRoot_;
}

ObjectRef BonusGameMaker::CreateBonusGame(const std::string& path) {
    return ResourceManager::CreateObject(path, uiRoot());
}

void BonusGameMaker::OnStart() {
    if (!Work::instance()) return;
    const std::string path = Work::slotStageInfo()->bonusGamePath();
    if (SafeGetComponent<BonusGame>(CreateBonusGame(path))) return;
    LogWarning("there is no bonus game in " + path);
    SafeCreateSceneObjectAndAddComponent<UnseenBonusGame>(uiRoot(), "UnseenBonusGame");
}

}  // namespace Kd521
