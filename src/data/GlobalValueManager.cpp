/*
 * Spreads a server's user record over the caches of `Work`: `SetUserData` hands on identity, items
 * and experience, then passes two time stamps to setters that can also be called alone. Apart from
 * that, the object keeps the open scene and its type, which `SetSceneID` changes together.
 * `DebugSaveUserData` goes the other way and sends the cached wallets to the server.
 */
#include "data/GlobalValueManager.h"

#include "data/Work.h"
#include "data/player/UserAccountWork.h"
#include "data/player/WorkExpPlayer.h"
#include "data/player/WorkFlag.h"
#include "data/player/WorkPlayer.h"
#include "data/player/WorkUserInfo.h"
#include "data/store/WorkChip.h"
#include "data/store/WorkExpVip.h"
#include "data/store/WorkGem.h"
#include "data/store/WorkStackItemList.h"
#include "engine/FieldReader.h"
#include "net/GameConnectionManager.h"
#include "net/GameResponseParam.h"

namespace Kd521 {

REGISTER_COMPONENT(GlobalValueManager)

// ---- The user

void GlobalValueManager::SetUserData(const UserDataParam& user, bool canChangeVipRank) {
    // The parts of `Work` used below are not tested one by one: they have to exist as soon as
    // `Work` itself does.
    if (!user || !Work::instance()) return;
    const auto& player = Work::player();
    player->SetID(user.searchID(), user.fbID());
    player->SetCreated(user.created());
    player->SetLoginCount(user.loginCount());
    Work::stackItems()->SetStackItems(user.stack());
    Work::userInfo()->SetUserInfo(user, canChangeVipRank);
    if (const UserCoreDataParam core = user.core()) {
        Work::expPlayer()->SetExp(core.exp());
        // An answer may carry the experience without a name. Without this test the known name
        // would be overwritten with the field's default.
        if (core.ContainsKey("name")) player->SetName(core.name());
    }
    SetLastTimeBonusData(user.lastTimeBonus());
    SetFreeChipsData(user.shopFreeChip());
}

// Takes all of the flags, or none when one of them is no byte.
void GlobalValueManager::SetUserFlagData(const UserGameFlagParam& flag) {
    if (!flag || !flag.flags() || flag.flags().empty() || !Work::flag()) return;
    // Collected apart from the cache, so that a bad entry can still stop everything. With 7 and
    // 300, the 7 is already in `bytes` when 300 fails to fit 0 to 255, and the return leaves the
    // cached flags untouched.
    WorkFlag::Bytes bytes;
    for (const JsonValue& value : flag.flags()) {
        std::uint8_t byte = 0;
        if (ParseInteger(value.ToText(), byte) != Parsed::Ok) {
            LogError(fmt::format("the user's flags hold \"{}\" and are left as they were", value.ToText()));
            return;
        }
        bytes.push_back(byte);
    }
    Work::flag()->SetUserFlagList(bytes);
}

void GlobalValueManager::SetLastTimeBonusData(const UserTimeStampParam& time) {
    if (time && Work::player()) Work::player()->SetLastTimeBonus(time.time());
}
void GlobalValueManager::SetFreeChipsData(const UserTimeStampParam& time) {
    if (time && Work::player()) Work::player()->SetFreeChipsTimeStamp(time.time());
}

// ---- The scene

GlobalValueManager::SCENE_TYPE GlobalValueManager::GetSceneType(SceneID id) {
    switch (id) {
        case SceneID::NONE:
        case SceneID::COUNT:
            return SCENE_TYPE::NONE;
        case SceneID::TITLE:
            return SCENE_TYPE::TITLE;
        case SceneID::LOBBY:
            return SCENE_TYPE::LOBBY;
        // A scene without a case of its own counts as a game, so a new scene that is none needs a
        // case above.
        default:
            return SCENE_TYPE::GAME;
    }
}

// Sets both fields, so that the type fits the scene. `set_sceneType` can change the type alone,
// but the next call here overwrites it.
GlobalValueManager::SceneID GlobalValueManager::SetSceneID(SceneID id) {
    rododiviID_ = id;
    sceneType_ = GetSceneType(id);
    return id;
}

// ---- For developers

void GlobalValueManager::DebugSaveUserData(Callback<bool> callback) {
    // True stands for "not saved", so without a finished login the caller hears of the failure at
    // once and no request is sent.
    if (!Work::account() || !Work::account()->isLoginComplete()) return callback(true);
    JsonConverter param;
    param.Add("vip", Work::expVip()->exp());
    param.Add("exp", Work::expPlayer()->exp());
    param.Add("chip", Work::chip()->Free());
    param.Add("purchasedChip", Work::chip()->Purchased());
    param.Add("freeGem", Work::gem()->Free());
    param.Add("purchasedGem", Work::gem()->Purchased());
    param.Add("resetAchievement", false);
    // No answer at all counts as a failure, just as an error does; the test for it comes first,
    // before the answer is asked for its error.
    GameConnectionManager::DebugSave(
        param, [callback](GameResponseParam answer) { callback(!answer || answer.isError()); });
}

void GlobalValueManager::DebugUpdateUserData(std::int64_t freeChip, std::int64_t freeGem, std::int64_t vip,
                                             Callback<bool> callback) {
    if (!Work::account() || !Work::account()->isLoginComplete()) callback(true);
}

}  // namespace Kd521
