// What screens do with the widgets and panels of whole trees, inactive ones included. A missing object
// changes nothing.
#pragma once

#include <optional>
#include <utility>
#include <variant>

#include "core/SceneObjects.h"
#include "engine/ui/Camera.h"
#include "engine/ui/ClickButton.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Sprite.h"

namespace Kd521 {

// The lowest and the highest depth; none without a widget.
std::optional<std::pair<std::int32_t, std::int32_t>> GetWidgetDepthRange(const ObjectRef& object);
void AdjustWidgetDepth(const ObjectRef& object, std::int32_t offset);
void AdjustWidgetPanelDepth(const ObjectRef& object, std::int32_t offset);

// To be called when the object has got another parent: what is kept at a side of the screen finds its place
// anew.
void WidgetMarkParentAsChanged(const ObjectRef& object);

// Set3DToFront lets the camera "Camera3D_Front" show what is drawn below the object, in front of everything;
// Set3DToDefault undoes that. Nothing happens without that camera.
inline constexpr const char* CAMERA_3D_FRONT_NAME = "Camera3D_Front";
void Set3DToFront(const ObjectRef& object);
void Set3DToDefault(const ObjectRef& object);

// The point, as `parent` sees it, that the camera `target` shows at the same place of the screen as `own`
// shows the point `world`.
Vec3 TransformChange(const Ref<Camera>& own, const Ref<Camera>& target, const ObjectRef& parent, Vec3 world);
Vec3 TransformChange(const ObjectRef& object, const Ref<Camera>& own, const Ref<Camera>& target,
                     const ObjectRef& parent);
// The object's place as "UI Root" sees it; zero without one.
Vec3 TransformChange2DToWidget(const ObjectRef& object);

// Shows the sprite at its own size.
void MakePixelPerfect(const Ref<Sprite>& sprite, const std::string& spriteName);

// A stream of the button's clicks, which replaces whatever the button did before.
Stream<std::monostate> OnClickAsObservable(const Ref<ClickButton>& button);

}  // namespace Kd521
