// The lands that take turns along the quest. The map keeps its one background and its one piece of ground:
// they change their pictures while the player travels.
#pragma once

#include "engine/ui/Sprite.h"
#include "lobby/map/LobbyMapObjectReference.h"

namespace Kd521 {

class DicAreaDataParam;

class MapLands : public SceneObjectBase {
public:
    // The stage where a land begins, and its name in the sheet of lands.
    struct Land {
        std::int32_t firstStage;
        const char* name;
    };
    // All lands up to this stage.
    static std::vector<Land> Along(std::int32_t lastStage);

    // To be called once background and ground are there.
    void Init(const DicAreaDataParam& area);

protected:
    void AfterUpdate() override;

private:
    // The piece of ground on which a land fades in. The first one lies before the map.
    struct Border {
        std::int32_t piece;
        const char* name;
    };
    std::size_t LandOf(std::int32_t piece) const;
    void ShowGround(SceneObject& piece, std::int32_t index);

    std::vector<Border> borders_;
    Ref<Sprite> sky_;
    Ref<Sprite> nextSky_;  // in front of `sky_`

    Ref<LobbyMapObjectReference> objRef_;

    TEMPLATE_FIELDS(MapLands, objRef_)
};

}  // namespace Kd521
