/*
 * Sorts the blocks of the help pages by scene and page while they load, and hands out those of one
 * page. A block's picture address is the common atlas address with its atlas's file name filled
 * in.
 */
#include "data/mission/HowToPlayDataManager.h"

#include "core/Collections.h"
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
    return GetValueOrDefault(GetHowToPlayDataParamsFromScene(scene), page);
}

void HowToPlayDataManager::CreateDic(std::int32_t, const JsonValue& json) {
    for (const HowToPlayDataParam block : CastJsonList<HowToPlayDataParam>(json)) {
        // Missing scenes and pages are created on first use, and blocks keep the order of the
        // table. Rows are appended, so loading again without ClearAllDic would double them.
        dic_[block.scene()][block.panelType()].push_back(block);
    }
}

}  // namespace Kd521
