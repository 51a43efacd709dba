/*
 * Finds a label and an icon among its children and fills them with a name and a face. Both ways to
 * show somebody call SetName first, which runs Init if needed, so the icon is looked up before it
 * is used.
 */
#include "social/UI_UserIcon.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(UI_UserIcon)

void UI_UserIcon::Init() {
    nameLabel = GetComponentInChildren<Label>(true);
    if (nameLabel) nameLabel->SetText("---");
    icon = GetComponentInChildren<UIFacebookIcon>(true);
    UIPartsBase::Init();
}

void UI_UserIcon::SetName(const std::string& name) {
    // Init writes "---" into the label, so it has to run before the name is set and not after.
    if (!isInit()) Init();
    if (nameLabel) nameLabel->SetText(name);
}

void UI_UserIcon::InitFB(const std::string& id, const std::string& name, std::int32_t width,
                         std::int32_t height) {
    SetName(name);
    if (icon) icon->Init(id, width, height);
}

void UI_UserIcon::InitFB_Inv(const std::string& name, const std::string& picURL, std::int32_t width,
                             std::int32_t height) {
    SetName(name);
    if (icon) icon->Init("", picURL, width, height, 0, true);
}

}  // namespace Kd521
