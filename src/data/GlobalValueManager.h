// What the server says of the user, brought to all who need it; and the scene that is open.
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

    // --- the "user" of an answer; one that is none changes nothing ---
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
    // The callbacks are told whether it has failed.
    static void DebugSaveUserData(Callback<bool> callback);
    static void DebugUpdateUserData(std::int64_t freeChip, std::int64_t freeGem, std::int64_t vip,
                                    Callback<bool> callback);

private:
    SceneID rododiviID_ = SceneID::SLOT_000;
    SCENE_TYPE sceneType_ = SCENE_TYPE::TITLE;
};

}  // namespace Kd521
