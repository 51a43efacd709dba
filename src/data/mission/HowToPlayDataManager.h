// The pages that explain the lobby and each machine: for each scene and page the blocks that stand there.
#pragma once

#include "core/EnumUtil.h"
#include "data/ParamDataManagerBase.h"
#include "data/Rododivi_Name_Type.h"

namespace Kd521 {

class HowToPlayPanelType : public EnumHolder<HowToPlayPanelType> {
public:
    MEMBER_ENUM(ID, BASIC, HOW_TO_PLAY, PAY_TABLE, PAY_LINE, NONE)
};

// Which template a block has.
class HowToPlayContentType : public EnumHolder<HowToPlayContentType> {
public:
    MEMBER_ENUM(ID, NONE, SMALL, NORMAL, BIG, TITLE, NORMAL_L, NORMAL_R, COUNT)
};

class HowToPlayDataParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, id)
    JSON_FIELD(std::string, scene)  // "LOBBY" for every lobby
    JSON_ENUM(HowToPlayPanelType::ID, panelType, HowToPlayPanelType::ID::NONE)
    JSON_FIELD(std::string, textID)
    JSON_FIELD(std::string, atlasID)
    JSON_FIELD(std::string, sprite)
    JSON_ENUM(HowToPlayContentType::ID, contentType, HowToPlayContentType::ID::NONE)
    JSON_LOOSE(std::int32_t, x)  // on its page
    JSON_LOOSE(std::int32_t, y)

    std::string GetResourcesAddress() const;  // of its picture
};

class HowToPlayDataManager : public ParamDataManagerBase<HowToPlayDataManager> {
public:
    using Blocks = std::vector<HowToPlayDataParam>;
    using Pages = Dictionary<HowToPlayPanelType::ID, Blocks>;

    // Empty when the scene has no such pages.
    static Pages GetHowToPlayDataParamsFromScene(Rododivi_Name_Type::ID scene) {
        return GetRow(&HowToPlayDataManager::dic_, Rododivi_Name_Type::ID_TO_NAME(scene));
    }
    static Blocks GetHowToPlayDataParams(Rododivi_Name_Type::ID scene, HowToPlayPanelType::ID page);

private:
    std::vector<std::string> GetURL() const override { return {"Json/howToPlay/howToPlay"}; }
    void ClearAllDic() override { dic_.clear(); }
    void CreateDic(std::int32_t idx, const JsonValue& json) override;

    Dictionary<std::string, Pages> dic_;
};

}  // namespace Kd521
