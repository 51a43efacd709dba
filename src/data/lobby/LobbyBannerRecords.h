// Banners: pictures in the lobby and in the store that tell of something and lead there.
#pragma once

#include "core/EnumUtil.h"
#include "data/ParamDataManagerBase.h"

namespace Kd521 {

// What a tap does.
class BannerActType : public EnumHolder<BannerActType> {
public:
    MEMBER_ENUM(ID, NULL_ = 1, OPEN_INFO, JUMP_SLOT, EXTERNAL_LINK, OPEN_SHOP, OPNE_TIMEBONUS,
                OPEN_SELECT_MACHINE, OPEN_EXP_WINDOW, OPEN_FANPAGE, OPEN_SETTING, OPEN_EVENT_MAP,
                OPEN_BONUS_ROULETTE_FAST_RECOVERY_INFO, OPEN_UPDATE_INFO, OPEN_PROFILE, OPEN_INVITE,
                OPEN_SYNCHRONIZE)
};

// To which map a banner belongs.
class BannerAreaType : public EnumHolder<BannerAreaType> {
public:
    MEMBER_ENUM(ID, NULL_ = 1, NORMAL_MAP, EVENT_MAP)
};

// The condition under which an older banner is shown.
class BannerCondType : public EnumHolder<BannerCondType> {
public:
    MEMBER_ENUM(ID, NULL_ = 1, TERM, SP_OFFER, PREVIEW, BOOSTED_TIMEBONUS, EVENT, USER_FLAG, INFO, EXP_BOOST,
                EVENT_MAP, FACEBOOK, WEBGL, SMART_PHONE, GUEST_PLAY_HAVE_FRIEND)
};

// An older banner, which is shown while its condition holds.
class LobbyBannerParamData : public ParamDataBase {
public:
    using ParamDataBase::ParamDataBase;

    JSON_FIELD(std::string, id, "bannerID")
    JSON_LOOSE(std::int32_t, prority, "priority")  // the lowest comes first
    JSON_LOOSE(bool, displayTime)
    JSON_ENUM(BannerCondType::ID, condType, BannerCondType::ID::NULL_)
    JSON_FIELD(std::string, condParam)
    JSON_ENUM(BannerActType::ID, actType, BannerActType::ID::NULL_)
    JSON_FIELD(std::string, actParam)
    JSON_FIELD(std::string, bannerPrefab)
    JSON_FIELD(std::string, bannerSpriteName)
    JSON_FIELD(std::string, bannerText)  // the id of a message
    JSON_LOOSE(std::int32_t, UpdateInfoID, "updateInfoId")
    JSON_FIELD(std::string, BannerPrefabName, "bannerPrefabName")

    const std::string& GetKey() const { return id(); }
    bool IsNull() const { return id().empty(); }
};

class LobbyBannerBaseDataParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;
    explicit LobbyBannerBaseDataParam(const LobbyBannerParamData& older);

    JSON_FIELD(std::string, bannerID)
    JSON_LOOSE(std::int32_t, priority)  // of an event's banner: the highest comes first
    JSON_ENUM(BannerActType::ID, actType, BannerActType::ID::NULL_)
    JSON_FIELD(std::string, actParam)  // a machine, an information, an address, a store
    JSON_FIELD(std::string, eventID)
    JSON_LOOSE(bool, displayTime)  // with the time that is left
    JSON_FIELD(std::string, bannerPrefabName)
    const std::string& prefabNameBackwardCompatible() const { return Get<std::string>("prefab"); }
    JSON_LOOSE(std::int32_t, updateInfoID)

    const std::string& GetKey() const { return bannerID(); }

    bool isOldFloatingBanner = false;  // made from a LobbyBannerParamData
    // The name of its template; empty for one that has none.
    std::string GetBannerPrefabName() const;

private:
    std::string GetBannerPrefabNameForOldFloatingBanner() const;
};

class CampaignBannerDataParam : public LobbyBannerBaseDataParam {
public:
    using LobbyBannerBaseDataParam::LobbyBannerBaseDataParam;
};

class StoreBannerDataParam : public LobbyBannerBaseDataParam {
public:
    using LobbyBannerBaseDataParam::LobbyBannerBaseDataParam;

    JSON_FIELD(std::string, termID)  // in which it is shown
};

class StageEventBannerDataParam : public LobbyBannerBaseDataParam {
public:
    using LobbyBannerBaseDataParam::LobbyBannerBaseDataParam;

    JSON_ENUM(BannerAreaType::ID, areaType, BannerAreaType::ID::NULL_)
    JSON_FIELD(std::string, bannerTitleText)
    JSON_FIELD(std::string, bannerSpriteName)
    JSON_LOOSE(bool, usePrefab)  // it has a template of its own

    // Both are false on the map to which the banner leads, and when its event is unknown.
    bool IsValid() const;        // the event runs
    bool IsInCloseTerm() const;  // it is shown as ended
};

}  // namespace Kd521
