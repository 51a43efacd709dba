#include "social/UIMyUserIcon.h"

#include "data/Work.h"
#include "data/player/WorkUserInfo.h"
#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(UIMyUserIcon)

void UIMyUserIcon::OnStart() {
    UI_UserIcon::OnStart();
    if (Work::userInfo()) Show();
}

// The name can be changed in the profile, which opens in front.
void UIMyUserIcon::PartsUpdate() {
    if (Work::userInfo() && Work::userInfo()->UserName() != shownName_) Show();
}

void UIMyUserIcon::Show() {
    constexpr std::int32_t SIZE = 64;
    shownName_ = Work::userInfo()->UserName();
    InitFB(Work::userInfo()->facebookID(), shownName_, SIZE, SIZE);
}

}  // namespace Kd521
