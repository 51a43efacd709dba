// Links a guest's account with the social network. Who has played there already chooses which of the two
// accounts to keep. The game starts again when that is done.
#pragma once

#include "data/player/UserRecords.h"
#include "engine/Callback.h"
#include "net/RequestRecords.h"

namespace Kd521 {

class GameResponseParam;

class SynchronizeAccountRequestParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(FacebookInfoParam, fbInfo)
    // Of the account that stays; the guest's token when there is no other account.
    JSON_FIELD(std::string, targetSearchID, "searchID")
    JSON_FIELD(std::string, guestUserToken)  // when the guest's account stays
    JSON_FIELD(std::string, guestSearchID)
};

class AccountSynchronizeManager {
public:
    // The action runs when the accounts were not linked, once the player has read so.
    static void StartSynchronizeFlow(Callback<> onFailureSynchronize);
    // Keeps the account with that id; `isGuest` says that it is the guest's.
    static void SynchronizeAccount(bool isGuest, const std::string& targetSearchID,
                                   Callback<> onFailureSynchronize);

private:
    static void OnGetAccountData(const GameResponseParam& answer, const Callback<>& onFailure);
    static void OnSynchronized();
    static void OnFailed(const Callback<>& onFailure);
};

}  // namespace Kd521
