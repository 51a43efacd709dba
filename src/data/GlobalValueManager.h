// Passes what the server says of the user on to the caches of `Work`, and knows which scene is open.
#pragma once

#include "core/SingletonSceneObject.h"
#include "data/Rododivi_Name_Type.h"
#include "data/player/UserRecords.h"
#include "engine/Callback.h"
#include "engine/Fields.h"

namespace Kd521 {

class GameSystemDefine {
public:
    MEMBER_ENUM(SCENE_TYPE, TITLE, GAME, LOBBY, NONE)
};

class GlobalValueManager : public SingletonSceneObject<GlobalValueManager> {
public:
    using SceneID = Rododivi_Name_Type::ID;
    using SCENE_TYPE = GameSystemDefine::SCENE_TYPE;

    // --- the "user" record of a server's answer; a missing one changes nothing ---
    // `canChangeVipRank` lets a higher VIP rank announce itself, which only a purchase may do.
    static void SetUserData(const UserDataParam& user, bool canChangeVipRank = false);
    static void SetUserFlagData(const UserGameFlagParam& flag);
    static void SetLastTimeBonusData(const UserTimeStampParam& time);
    static void SetFreeChipsData(const UserTimeStampParam& time);

    // --- the scene ---
    static SCENE_TYPE GetSceneType(SceneID id);
    SceneID SetSceneID(SceneID id);
    SceneID GetSceneID() const { return rododiviID_; }
    std::string GetSceneIDName() const { return Rododivi_Name_Type::ID_TO_NAME(rododiviID_); }
    SceneID rododiviID() const { return rododiviID_; }
    void set_rododiviID(SceneID id) { SetSceneID(id); }
    SCENE_TYPE sceneType() const { return sceneType_; }
    void set_sceneType(SCENE_TYPE type) { sceneType_ = type; }

    // --- for developers; only a server in debug mode takes the wallets from the client ---
    // The callback gets true when the server has not saved the wallets.
    static void DebugSaveUserData(Callback<bool> callback);
    // For an update without a login, which fails at once. DebugUserData::Update does all others.
    static void DebugUpdateUserData(std::int64_t freeChip, std::int64_t freeGem, std::int64_t vip,
                                    Callback<bool> callback);

private:
    SceneID rododiviID_ = SceneID::SLOT_000;
    SCENE_TYPE sceneType_ = SCENE_TYPE::TITLE;
};

}  // namespace Kd521
