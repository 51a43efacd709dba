// The face of somebody on the social network.
#pragma once

#include <string>

#include "core/SceneObjectBase.h"
#include "engine/Fields.h"
#include "engine/ui/TextureWidget.h"

namespace Kd521 {

class UIFacebookIcon : public PjSystem::SceneObjectBase {
public:
    // Loads and shows it. Whoever has none leaves the place empty.
    void Init(const std::string& facebookID, std::int32_t width, std::int32_t height, std::int32_t depth,
              bool isDepthNotSet = false);
    bool isCreatedPic() const { return isCreatedPic_; }

private:
    std::string facebookID_;
    bool isCreatedPic_ = false;

    TEMPLATE_FIELDS(UIFacebookIcon)
};

}  // namespace Kd521
