#include "ui/window/UIParts.h"

#include "engine/FieldReader.h"

namespace Kd384varn::parts {

// The plain names belong to the widgets themselves.
[[maybe_unused]] static const bool registered = RegisterComponent<Label>("PartLabel") &&
                                                RegisterComponent<Panel>("PartPanel") &&
                                                RegisterComponent<Sprite>("PartSprite");
REGISTER_COMPONENT(PartScroll)

}  // namespace Kd384varn::parts
