// A face with a name below it.
#pragma once

#include "engine/ui/Label.h"
#include "social/UIFacebookIcon.h"
#include "ui/widget/lists/UIPartsBase.h"

namespace Kd521 {

class UI_UserIcon : public UIPartsBase {
public:
    void Init() override;
    void InitFB(const std::string& id, const std::string& name, std::int32_t width = 50,
                std::int32_t height = 50);
    // Shows somebody who can be invited, with the face of a guest.
    void InitFB_Inv(const std::string& name, const std::string& picURL, std::int32_t width,
                    std::int32_t height);

private:
    void SetName(const std::string& name);

    Ref<Label> nameLabel;
    Ref<UIFacebookIcon> icon;
};

}  // namespace Kd521
