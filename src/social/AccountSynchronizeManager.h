// Links a guest's account with the social network. The game starts again when that is done.
#pragma once

#include "engine/Callback.h"
#include "net/GameResponseParam.h"

namespace Kd521 {

class AccountSynchronizeManager {
public:
    // An account of the network that plays already is left alone: choosing between two is not possible yet.
    static void StartSynchronizeFlow(engine::Callback<> onFailureSynchronize);

private:
    static void OnGetAccountData(const GameResponseParam& answer, const engine::Callback<>& onFailure);
    static void OnSynchronized();
    static void OnFailed(const engine::Callback<>& onFailure);
};

}  // namespace Kd521
