/*
 * Collects the player's amounts from Work and exchanges them with the game server. For a save,
 * CurrentAmounts starts the record, AddFlags completes it and Save sends it; Update instead
 * changes three amounts and then fetches the player's data again.
 */
#include "debug/DebugUserData.h"

#include "data/GlobalValueManager.h"
#include "data/Work.h"
#include "data/player/UserAccountWork.h"
#include "data/player/WorkExpPlayer.h"
#include "data/player/WorkFlag.h"
#include "data/store/WorkChip.h"
#include "data/store/WorkExpVip.h"
#include "data/store/WorkGem.h"
#include "net/GameConnectionManager.h"
#include "net/GameResponseParam.h"

namespace Kd521::DebugTools {

// Reads through Work untested, so callers check Work::instance() first.
DebugSaveParam DebugUserData::CurrentAmounts() {
    DebugSaveParam param;
    param.set_vip(Work::expVip()->exp());
    param.set_exp(Work::expPlayer()->exp());
    param.set_chip(Work::chip()->Free());
    param.set_purchasedChip(Work::chip()->Purchased());
    param.set_freeGem(Work::gem()->Free());
    param.set_purchasedGem(Work::gem()->Purchased());
    return param;
}

void DebugUserData::AddFlags(DebugSaveParam& param) {
    const WorkFlag::Bytes flags = Work::flag()->GetUserFlagList();
    // The bytes are widened to integers because the list is declared as one of 32-bit numbers.
    param.set_flags(JsonList<std::int32_t>(std::vector<std::int32_t>(flags.begin(), flags.end())));
}

void DebugUserData::Save(const DebugSaveParam& param) {
    GameConnectionManager::DebugSave(param, {});
}

void DebugUserData::Update(std::int64_t freeChip, std::int64_t freeGem, std::int64_t vip, Callback<> onEnd) {
    // Before a completed login the change goes to GlobalValueManager. Its result is dropped, so
    // onEnd runs alike for success and failure.
    if (!Work::account() || !Work::account()->isLoginComplete())
        return GlobalValueManager::DebugUpdateUserData(freeChip, freeGem, vip, [onEnd](bool) { onEnd(); });
    GameConnectionManager::DebugUpdate(freeChip, freeGem, vip, [onEnd](const GameResponseParam& changed) {
        if (!changed || changed.isError()) return onEnd();
        GameConnectionManager::GetMyData([onEnd](const GameResponseParam& answer) {
            if (answer && !answer.isError()) {
                GlobalValueManager::SetUserData(answer.result<UserDataParam>());
                // Follows SetUserData, so that it starts from the gems just received.
                Work::gem()->InitClientGemWithServerGem();
            }
            onEnd();
        });
    });
}

}  // namespace Kd521::DebugTools
