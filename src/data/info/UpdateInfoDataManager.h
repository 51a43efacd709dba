// Announcements: new features, the next maintenance, the privacy policy. Each row names the template of its
// window, which carries a UIUpdateInfoWindow. The lobby shows those that are due, one after another:
//
//     UpdateInfoDataManager::CreateUpdateInfoWindows({this, &Lobby::GoOn});
//
// and anybody can open one by itself with
// UIUpdateInfoWindow::CreateUI(UpdateInfoDataManager::GetUpdateInfoParam(name)).
#pragma once

#include "core/EnumUtil.h"
#include "data/ParamDataManagerBase.h"
#include "engine/Callback.h"

namespace Kd521 {

// For whom something is shown.
class UpdateInfoCondType : public EnumHolder<UpdateInfoCondType> {
public:
    MEMBER_ENUM(ID, NULL_ = 1, FACEBOOK, WEBGL, ENABLE_DISPLAY_PRIVACY_POLICY,
                ENABLE_DISPLAY_TERMS_OF_SERVICE)
};

// When a window may be shown again.
class lobbyInfoWindowIntervalType : public EnumHolder<lobbyInfoWindowIntervalType> {
public:
    MEMBER_ENUM(ID, NULL_ = 1, NEXT_HOUR, NEXT_DAY, NEXT_TERM, INFINITE)
};

class UpdateInfoParam : public ParamDataBase {
public:
    using ParamDataBase::ParamDataBase;

    JSON_LOOSE(std::int32_t, id)
    JSON_FIELD(std::string, name)
    JSON_FIELD(std::string, windowPrefab)  // below Message/, and the name of its board
    JSON_LOOSE(std::int32_t, priority)     // the highest comes first
    bool canDisplayFirstLobby() const { return Get<std::int32_t>("displayFirstLobby") != 0; }
    bool oneTimeInLaunch() const { return Get<std::int32_t>("oneTime") != 0; }
    JSON_LOOSE(bool, enabled)
    JSON_LOOSE(bool, oneShot)                          // until the player has read it
    JSON_LOOSE(std::int32_t, stageCondition, "stage")  // only beyond this stage
    JSON_FIELD(std::string, termID)                    // only while this term is running
    JSON_ENUM(UpdateInfoCondType::ID, condition, UpdateInfoCondType::ID::NULL_)
    JSON_ENUM(lobbyInfoWindowIntervalType::ID, intervalType, lobbyInfoWindowIntervalType::ID::NULL_)

    std::int32_t GetKey() const { return id(); }

    bool ShouldBeDisplay() const;
    static bool CanDisplay(UpdateInfoCondType::ID cond);

private:
    // The privacy policy, the terms of service and the doubled rewards of missions.
    bool IsForFirstLoginOfDay() const { return 2 <= id() && id() <= 4; }
};

class UpdateInfoDataManager : public ParamDataManagerBase<UpdateInfoDataManager> {
public:
    static constexpr std::int32_t MAINTENANCE_INFO_ID = 1;  // shown only when a maintenance is announced

    static void CreateUpdateInfoWindows(Callback<> onEnd = {});
    static std::vector<UpdateInfoParam> GetInfoListShouldBeDisplay();

    // --- single rows; an empty one when there is none ---
    static UpdateInfoParam GetUpdateInfoParam(std::int32_t updateInfoID);  // a copy
    static UpdateInfoParam GetUpdateInfoParam(std::string_view updateInfoName,
                                              bool searchViewableOnly = true);
    static UpdateInfoParam GetInviteWindowParam();
    static std::vector<UpdateInfoParam> GetAllUpdateInfoParams() {
        return GetRows(&UpdateInfoDataManager::dic_);
    }

private:
    std::vector<std::string> GetURL() const override { return {"Json/updateInfo/updateInfoParam"}; }
    void ClearAllDic() override { dic_.clear(); }
    void CreateDic(std::int32_t idx, const JsonValue& json) override { CreateParamData(dic_, json); }

    static Task<void> ShowAsync(std::vector<UpdateInfoParam> rows, Callback<> onEnd);
    static Task<bool> IsMaintenanceAnnounced();

    Dictionary<std::int32_t, UpdateInfoParam> dic_;
};

}  // namespace Kd521
