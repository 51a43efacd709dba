// The windows that can greet the player in the lobby: a row for each, with what it shows, to whom and how
// often.
#pragma once

#include "data/ParamDataManagerBase.h"
#include "data/info/UpdateInfoDataManager.h"

namespace Kd521 {

class InfoWindowType : public EnumHolder<InfoWindowType> {
public:
    MEMBER_ENUM(ID, NULL_, STANDARD_MESSAGE, WELCOME_BONUS, LIKE_FAN_PAGE, INVITE_CHECK, SHARE_GIFT_CHECK,
                EXTERNAL_LINK_MESSAGE, RANKING_RESULT, BONUS_ROULETTE, SPECIAL_OFFER, RANKING_HELP,
                SALE2X_CHIPS_STORE, SALE2X_GEMS_STORE, NEW_YEAR_SALE2X_GEMS_STORE, VIP_LOGIN_BONUS,
                FRIEND_GIFT, CONNECT_TO_FACEBOOK, CONSECUTIVE_LOGIN_BONUS, DAILY_MISSION, DAILY_MISSION_CLEAR,
                END_SUPPORT = 100)
};

class InfoParamData : public ParamDataBase {
public:
    using ParamDataBase::ParamDataBase;

    JSON_FIELD(std::string, id, "infoID")
    JSON_ENUM(InfoWindowType::ID, windowType, InfoWindowType::ID::NULL_)

    // --- who sees it, and when ---
    JSON_FIELD(std::string, term)           // of the server's schedule; without one always
    JSON_FIELD(std::string, triggerInfoID)  // the row of this id takes its place while it is valid itself
    JSON_LOOSE(std::int32_t, levelCapMin)   // the first stage on which it is shown; 0 or less for any
    JSON_LOOSE(std::int32_t, levelCapMax)   // the first stage on which it is hidden again; 0 or less for none
    JSON_ENUM(UpdateInfoCondType::ID, condition, UpdateInfoCondType::ID::NULL_)
    JSON_ENUM(lobbyInfoWindowIntervalType::ID, intervalType, lobbyInfoWindowIntervalType::ID::NULL_)
    bool isAlwaysDisp() const { return IsOne("isAlwaysDisp"); }  // else only at the first login of a day
    bool canDisplayFirstLobby() const { return IsOne("displayFirstLobby"); }
    bool isDispTutor() const { return IsOne("isDispTutor"); }    // also during the tutorial
    bool isManualOnly() const { return IsOne("isManualOnly"); }  // never by itself
    bool oneTimeInLaunch() const { return IsOne("oneTime"); }    // once until the next login

    // --- its place among the others, the lowest first ---
    JSON_LOOSE(std::int32_t, priority)
    JSON_LOOSE(std::int32_t, dispOrder)

    // --- what it shows ---
    std::string title() const { return Message("title"); }
    std::string text() const { return Message("text"); }
    std::string btnText00() const { return Message("btnText00"); }
    std::string btnText01() const { return Message("btnText01"); }
    JSON_FIELD(std::string, eventID)
    // What else its window needs to know: three texts.
    std::vector<std::string> paramList() const { return {Get("param0"), Get("param1"), Get("param2")}; }

    const std::string& GetKey() const { return id(); }
    bool IsNull() const { return isEmpty() || id().empty(); }

private:
    bool IsOne(const JsonKey& key) const { return static_cast<std::int32_t>(Get(key)) == 1; }
    std::string Message(const JsonKey& key) const;
};

class InfoDataManager : public ParamDataManagerBase<InfoDataManager> {
public:
    static InfoParamData GetInfoData(const std::string& infoID) {
        return GetRow(&InfoDataManager::dic_, infoID);
    }
    static std::vector<InfoParamData> GetAllInfoParamData() { return GetRows(&InfoDataManager::dic_); }
    // The rows whose term is running, in their order of display; and the row of an id, or none when its term
    // is not running.
    static std::vector<InfoParamData> GetValidInfoData();
    static InfoParamData GetValidInfoData(const std::string& infoID);

private:
    std::vector<std::string> GetURL() const override { return {"Json/info/infoParam"}; }
    void ClearAllDic() override { dic_.clear(); }
    void CreateDic(std::int32_t idx, const JsonValue& json) override { CreateParamData(dic_, json); }

    Dictionary<std::string, InfoParamData> dic_;
};

}  // namespace Kd521
