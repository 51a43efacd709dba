// The stages behind the end of the quest, for players who have cleared all others. They can be won again and
// again.
#pragma once

#include "lobby/map/LobbyMapObjectReference.h"
#include "lobby/map/MapFactoryNormalArea.h"
#include "ui/widget/lists/UIPartsBase.h"

namespace Kd521 {

class UILobbyChallengeMissionMap : public UIPartsBase {
public:
    void Init() override;  // once the map of the quest is there

    // How far to the right the stage stands that was played last; none when none was.
    std::optional<float> GetLastPlayedStagePlace() const;

private:
    static bool CanCreateMap();
    void CreateChallengeMissionMap(const DicAreaDataParam& area);

    Ref<LobbyMapObjectReference> objRef_;
    std::string eventID_;
    std::int32_t offsetX_ = 300;  // from the last stage of the quest
    MapFactoryNormalArea::Stages stages_;
    MapFactoryNormalArea::Routes routes_;

    TEMPLATE_FIELDS(UILobbyChallengeMissionMap, objRef_, eventID_, offsetX_)
};

}  // namespace Kd521
