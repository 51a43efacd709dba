// Where in the lobby the player is, and the way from there to a machine or to another map:
//
//     Work::slotStageInfo()->StartFreePlayMode(slotID);
//     Work::lobby()->ChangeGameSceneDirect(slotID, {});
//
// A map is "NORMAL", or the id of an event such as "EVENT_0012".
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/Dictionary.h"
#include "core/SceneObjects.h"
#include "core/WorkBase.h"
#include "data/Rododivi_Name_Type.h"
#include "data/gift/ReceivedGiftParam.h"
#include "data/lobby/LobbyDataManager.h"
#include "engine/Reactive.h"
#include "engine/Task.h"

namespace Kd521 {

ENUM(LobbyType, Unknown, MainLobby, QuestLobby, EventLobby)

class LobbyUtil {
public:
    // The lobby that shows a map. The empty id means the main lobby, no id an event.
    static LobbyType GetNextLobbyType(const std::optional<std::string>& lobbyMapID) {
        if (lobbyMapID == "") return LobbyType::MainLobby;
        return lobbyMapID == "NORMAL" ? LobbyType::QuestLobby : LobbyType::EventLobby;
    }
};

class WorkSceneLobby : public WorkBase {
public:
    using SceneID = Rododivi_Name_Type::ID;
    using Outcome = std::function<void(bool isSuccess)>;
    using GiftList = std::vector<ReceivedGiftParam>;

    void Init() override { lastSceneName_.clear(); }

    // --- where the player is ---
    const std::string& lobbyMapID() const { return lobbyMapID_; }
    void set_lobbyMapID(std::string mapID) { lobbyMapID_ = std::move(mapID); }  // without going there
    void EnterMainLobby() {
        lobbyMapID_ = "NORMAL";
        currentLobbyType_ = LobbyType::MainLobby;
    }
    LobbyType CurrentLobbyType() const { return currentLobbyType_; }
    bool isEventMap() const { return lobbyMapID_ != "NORMAL" && !lobbyMapID_.empty(); }
    // Whether the windows that greet the player have been shown since the login.
    bool isAlreadyIntoLobby() const { return isAlreadyIntoLobby_; }
    void set_isAlreadyIntoLobby(bool isAlready) { isAlreadyIntoLobby_ = isAlready; }
    bool isFirstLobby() const { return !isAlreadyIntoLobby_; }
    const std::string& lastSceneName() const { return lastSceneName_; }
    void set_lastSceneName(std::string name) { lastSceneName_ = std::move(name); }

    // The stage that was started last on a map.
    void SetLastPlayedStageID(const std::string& mapID, const std::string& stageID) {
        lastPlayedStageIDDic_.insert_or_assign(mapID, stageID);
    }
    std::optional<std::string> GetLastPlayedStageID(const std::string& mapID) const;

    // --- to a machine, or to a bonus game by its name. The callback runs at once, before the server has
    // answered; when the server refuses the machine, a window tells the player ---
    void ChangeGameScene(const std::string& rododiviID, const Outcome& callback);
    void ChangeGameSceneDirect(const std::string& rododiviID, const Outcome& callback);
    void ChangeGameToGame(SceneID id);  // notes in which scene of the lobby the machine stands

    // --- to another map ---
    void ChangeLobbyType(const std::string& mapID, LobbyType type);
    void BackToMainLobby() { ChangeMapAsync("NORMAL", LobbyType::MainLobby, SceneID::LOBBY); }
    Task<void> ChangeMapAsync(std::string mapID, LobbyType nextLobbyType, SceneID nextSceneID);
    // The last step of `ChangeMapAsync`.
    void ChangeLobby(const LobbyStageParamData& stage, SceneID nextSceneID);

    // --- gifts that the lobby announces ---
    std::int32_t giftCount() const;  // on the badge, at most 999
    void set_giftCount(std::int32_t count) { giftCount_ = count; }
    GiftList specialGifts() const { return specialGifts_.value_or(GiftList()); }
    void set_specialGifts(GiftList gifts) { specialGifts_ = std::move(gifts); }
    GiftList shareGifts() const;
    GiftList rankingGifts() const;
    bool isOnlyErrorShareGift() const { return specialGifts_ && HasNoItem(shareGifts()); }
    bool isOnlyErrorRankingGift() const { return specialGifts_ && HasNoItem(rankingGifts()); }
    std::int32_t GetRankingIDForResult() const;  // the latest one, -1 without any
    void ClearSpecialGift(UserMessageSenderType::ID type);

    // --- marks of others ---
    // Raised when the friends may have changed. UIFriendListWindow lowers these two when it has followed.
    Reactive<bool> IsFriendListUpdated{false};
    Reactive<bool> IsFriendListUpdatedWithRelationAPI{false};
    bool isDispRankingResult = false;
    bool isChangeFromTutor() const { return false; }  // no tutorial leads into a lobby of its own
    ObjectRef uiCoinLabel;                            // to which coins fly in the lobby

private:
    static Task<void> LoadMapAsync(std::string mapID, LobbyType lobbyType);
    static bool HasNoItem(const GiftList& gifts);
    GiftList GiftsThat(const std::function<bool(const ReceivedGiftParam&)>& holds) const;

    std::string lobbyMapID_ = "NORMAL";
    LobbyType currentLobbyType_ = LobbyType::MainLobby;
    std::string lastSceneName_;
    Dictionary<std::string, std::string> lastPlayedStageIDDic_;  // by map
    std::int32_t giftCount_ = 0;
    bool isAlreadyIntoLobby_ = false;
    std::optional<GiftList> specialGifts_;  // none before they are known
};

}  // namespace Kd521
