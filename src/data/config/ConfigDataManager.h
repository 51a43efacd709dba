// What the settings window offers, row by row.
#pragma once

#include "core/EnumUtil.h"
#include "data/ParamDataManagerBase.h"

namespace Kd521 {

class ConfigName : public EnumHolder<ConfigName> {
public:
    MEMBER_ENUM(ID, CONFIG_ID_HOW_TO_PLAY = 1, CONFIG_ID_LANGUAGE, CONFIG_ID_VOL, CONFIG_ID_BGM, CONFIG_ID_SE,
                CONFIG_ID_SCREEN, CONFIG_ID_AUTO_BIGWIN, CONFIG_ID_AUTO_BONUS, CONFIG_ID_AUTO_STEAL,
                CONFIG_ID_GRAPHIC, CONFIG_ID_SYNCHRONIZE_ACCOUNT, CONFIG_ID_CLEAR_JSON_CACHE,
                CONFIG_ID_FANPAGE, CONFIG_ID_FAQ, CONFIG_ID_PRIVACY_POLICY, CONFIG_ID_TERMS_AND_CONDITIONS,
                CONFIG_ID_SUPPORT, CONFIG_ID_COPYRIGHT, CONFIG_ID_RATE_US, CONFIG_ID_ACTIVE_FRIENDS,
                CONFIG_ID_NOTICE_TITLE, CONFIG_ID_NOTICE_BONUS_ROULETTE, CONFIG_ID_NOTICE_PIECE_STEAL,
                CONFIG_ID_NOTICE_TRAP_BREAK, CONFIG_ID_NULL)
};

class ConfigItemType : public EnumHolder<ConfigItemType> {
public:
    MEMBER_ENUM(ID, TWO_SELECT, SELECTBOX_STR, SELECTBOX_NUM, TITLE, NULL_)
};

class ConfigDisplayConditionType : public EnumHolder<ConfigDisplayConditionType> {
public:
    MEMBER_ENUM(ID, NULL_ = 1, NOT_DISPLAY, FACEBOOK, GUEST, SMART_PHONE, USER_FRIENDS, WEBGL)
};

class ConfigDataParam : public ParamDataBase {
public:
    using ParamDataBase::ParamDataBase;

    JSON_ENUM(ConfigName::ID, configID, ConfigName::ID::CONFIG_ID_NULL, "name")
    JSON_FIELD(std::string, title)   // the id of a message
    JSON_FIELD(std::string, sprite)  // its icon; empty for none
    JSON_ENUM(ConfigItemType::ID, type, ConfigItemType::ID::NULL_)
    JSON_FIELD(bool, loop)  // the first value follows the last one
    JSON_ENUM(ConfigDisplayConditionType::ID, condition, ConfigDisplayConditionType::ID::NULL_)
    JSON_FIELD(bool, lobbyOnly)

    // What a select box holds; empty for anything else. Numbers are given by their limits and the step
    // between them, with a unit behind them.
    std::vector<std::string> GetListStrParam() const;
    std::vector<std::int32_t> GetListNumParam() const;
    std::string unit() const { return Get("param04"); }

    ConfigName::ID GetKey() const { return configID(); }
};

class ConfigDataManager : public ParamDataManagerBase<ConfigDataManager> {
public:
    static ConfigDataParam GetConfigParam(ConfigName::ID configID) {
        return GetRow(&ConfigDataManager::dic_, configID);
    }
    static Dictionary<ConfigName::ID, ConfigDataParam> GetAllConfigParams() {
        return instance() ? instance()->dic_ : Dictionary<ConfigName::ID, ConfigDataParam>();
    }

private:
    std::vector<std::string> GetURL() const override { return {"Json/config/configData"}; }
    void ClearAllDic() override { dic_.clear(); }
    void CreateDic(std::int32_t idx, const JsonValue& json) override { CreateParamData(dic_, json); }

    Dictionary<ConfigName::ID, ConfigDataParam> dic_;
};

}  // namespace Kd521
