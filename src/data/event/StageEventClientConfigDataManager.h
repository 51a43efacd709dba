// How each stage event dresses the game, and where its art is found.
#pragma once

#include "core/ColorUtil.h"
#include "data/ParamDataManagerBase.h"

namespace Kd521 {

// A colour as "#RRGGBB" or "#RRGGBBAA"; transparent black for anything else.
#define EVENT_COLOR(name, key)                            \
    engine::Color name() const {                          \
        return ColorUtil::ToColor(Get<std::string>(key)); \
    }                                                     \
    void set_##name(const engine::Color& color) {         \
        Add(key, ColorUtil::ToHtmlStr(color));            \
    }

class StageEventClientConfigParam : public ParamDataBase {
public:
    using ParamDataBase::ParamDataBase;

    JSON_FIELD(std::string, eventID)
    JSON_FIELD(std::string, name)  // for those who edit the table

    // --- colours and sprites of the event's windows ---
    EVENT_COLOR(windowColor, "windowCol")
    EVENT_COLOR(labelColor, "labelCol")
    EVENT_COLOR(labelGradientTopColor, "labelGradTopCol")
    EVENT_COLOR(labelGradientBottomColor, "labelGradBtmCol")
    JSON_FIELD(std::string, btnSprite, "btnSpr")  // with "On" or "Off" in its name
    JSON_FIELD(std::string, itemSprite)           // in the event's own atlas of items
    JSON_FIELD(std::string, iconSprite)           // in the atlas that all events share

    // --- beside the reels ---
    EVENT_COLOR(gaugeColor, "gaugeCol")
    EVENT_COLOR(itemParticleColor, "itemPtclCol")
    EVENT_COLOR(itemParticleColor2, "itemPtclCol2")
    EVENT_COLOR(attackParticleColor, "atkPtclCol")
    EVENT_COLOR(attackParticleColor2, "atkPtclCol2")
    JSON_FIELD(bool, useGaugeParticle)
    JSON_FIELD(bool, isBossBattle)  // else items are collected

    // --- where its art is found ---
    JSON_FIELD(std::string, itemAtlas)
    JSON_FIELD(std::string, bossIconAtlas)
    JSON_FIELD(std::string, theme)
    JSON_FIELD(std::string, year)
    JSON_FIELD(std::string, loadingBG)
    bool isAddressable() const { return Get<std::int32_t>("isAddressable") != 0; }  // its art is downloaded

    const std::string& GetKey() const { return eventID(); }

    // The labels under which art is downloaded: that of all years of the theme, and that of this year.
    std::string GetCommonAssetsLabel() const { return theme() + "CommonAssets"; }
    std::string GetYearAssetsLabel() const { return theme() + year() + "Assets"; }
};

class StageEventClientConfigDataManager : public ParamDataManagerBase<StageEventClientConfigDataManager> {
public:
    static StageEventClientConfigParam GetStageEventClientConfigParam(const std::string& eventID) {
        return GetRow(&StageEventClientConfigDataManager::dic_, eventID);
    }
    // The row of the event whose stage is being played, even if it has ended; else of the open event.
    static StageEventClientConfigParam GetValidStageEventClientConfigParam();
    static std::vector<StageEventClientConfigParam> GetAllStageEventClientConfigParams() {
        return GetRows(&StageEventClientConfigDataManager::dic_);
    }

private:
    std::vector<std::string> GetURL() const override { return {"Json/stageEvent/stageEventClientConfig"}; }
    void ClearAllDic() override { dic_.clear(); }
    void CreateDic(std::int32_t idx, const JsonValue& json) override { CreateParamData(dic_, json); }

    Dictionary<std::string, StageEventClientConfigParam> dic_;
};

#undef EVENT_COLOR

}  // namespace Kd521
