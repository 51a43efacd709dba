/*
 * Passes a click on the lobby button to the drawer's arrow, if the current world has one.
 */
#include "social/UIFriendDrawer.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(UIFriendDrawerArrow)
REGISTER_COMPONENT(UIFriendDrawerButton)

void UIFriendDrawerButton::OnClickButton() {
    if (const auto arrow = World::current().FindComponent<UIFriendDrawerArrow>()) arrow->Slide();
}

}  // namespace Kd521
