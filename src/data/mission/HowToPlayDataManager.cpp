#include "data/mission/HowToPlayDataManager.h"

#include "data/AtlasTypeDataManager.h"
#include "data/MsgManager.h"
#include "data/ResourcesAddress.h"

namespace Kd521 {

std::string HowToPlayDataParam::GetResourcesAddress() const {
    return MsgManager::ReplaceName(ResourcesAddress::SymbolAllAtlas,
                                   AtlasTypeDataManager::GetAtlasTypeParam(atlasID()).file());
}

HowToPlayDataManager::Blocks HowToPlayDataManager::GetHowToPlayDataParams(Rododivi_Name_Type::ID scene,
                                                                          HowToPlayPanelType::ID page) {
    const Pages pages = GetHowToPlayDataParamsFromScene(scene);
    const auto found = pages.find(page);
    return found == pages.end() ? Blocks() : found->second;
}

void HowToPlayDataManager::CreateDic(std::int32_t, const JsonValue& json) {
    for (const HowToPlayDataParam block : CastJsonList<HowToPlayDataParam>(json)) {
        dic_[block.scene()][block.panelType()].push_back(block);
    }
}

}  // namespace Kd521
