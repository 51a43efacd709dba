// The objects of a map's scene. All that scrolls is below `scrollPanel_`.
#pragma once

#include "core/SceneObjectBase.h"
#include "core/SceneObjects.h"
#include "engine/Fields.h"
#include "engine/ui/BoxCollider.h"
#include "engine/ui/WrapContent.h"

namespace Kd521 {

class LobbyMapObjectReference : public SceneObjectBase {
public:
    ObjectRef stageRoot_;
    ObjectRef routeRoot_;
    Ref<WrapContent> wrapContent_;  // the land, a few pieces of which stand for all
    Ref<ScrollView> scrollView_;
    Ref<Panel> scrollPanel_;
    ObjectRef backGroundLocator_;
    RefList<BoxCollider> foreGroundColliders_;  // by which the player drags the map

    float mapScale() const { return stageRoot_ ? stageRoot_->scale().x : 1; }

    // Makes the map so long that this place can be reached. It never becomes shorter.
    void ReachTo(float x) {
        const float pieces = std::max(x * mapScale() / wrapContent_->itemSize(), 1.F);
        const auto last = static_cast<std::int32_t>(std::nearbyint(pieces)) + BEYOND;
        wrapContent_->SetMaxIndex(std::max(wrapContent_->maxIndex(), last));
    }
    // How far the view can move to the right.
    float end() const {
        return static_cast<float>(wrapContent_->maxIndex() - BEYOND) * wrapContent_->itemSize();
    }

    TEMPLATE_FIELDS(LobbyMapObjectReference, stageRoot_, routeRoot_, wrapContent_, scrollView_, scrollPanel_,
                    backGroundLocator_, foreGroundColliders_)

private:
    // Behind the last piece of land that comes to the middle there is one more, for whoever stands there to
    // look at.
    static constexpr std::int32_t BEYOND = 1;
};

}  // namespace Kd521
