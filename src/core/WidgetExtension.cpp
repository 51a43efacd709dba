/*
 * Helpers that act on whole object trees and on points seen through cameras. The depth and layer
 * functions gather components below an object and change each in turn. The TransformChange
 * overloads end in one TransferPoint call, and OnClickAsObservable turns a button's callback into
 * a stream.
 */
#include "core/WidgetExtension.h"

#include <algorithm>

#include "engine/ui/Anchor.h"
#include "engine/ui/Drawable.h"

namespace Kd521 {

using namespace engine;

std::optional<std::pair<std::int32_t, std::int32_t>> GetWidgetDepthRange(const ObjectRef& object) {
    const auto widgets = SafeGetComponentsInChildren<Widget>(object, true);
    // Must come before minmax, which is undefined for an empty range.
    if (widgets.empty()) return std::nullopt;
    const auto [lowest, highest] =
        std::ranges::minmax(widgets, {}, [](const auto& widget) { return widget->depth(); });
    return std::pair(lowest->depth(), highest->depth());
}

// One offset for all widgets keeps their order among themselves.
void AdjustWidgetDepth(const ObjectRef& object, std::int32_t offset) {
    for (const auto& widget : SafeGetComponentsInChildren<Widget>(object, true))
        widget->SetDepth(widget->depth() + offset);
}

void AdjustWidgetPanelDepth(const ObjectRef& object, std::int32_t offset) {
    for (const auto& panel : SafeGetComponentsInChildren<Panel>(object, true))
        panel->SetDepth(panel->depth() + offset);
}

void WidgetMarkParentAsChanged(const ObjectRef& object) {
    for (const auto& anchor : SafeGetComponentsInChildren<Anchor>(object, true)) anchor->Reposition();
}

// Switches the front camera and the layer of the drawables together. Going back sets layer 11
// whatever layer a drawable had before.
static void ShowBeforeFrontCamera(const ObjectRef& object, bool isFront) {
    constexpr std::int32_t DEFAULT_LAYER = 11, FRONT_LAYER = 13;
    const ObjectRef front = World::current().Find(CAMERA_3D_FRONT_NAME);
    if (!object || !front) return;
    if (const auto camera = SafeGetComponentInChildren<Camera>(front, true)) camera->SetEnabled(isFront);
    for (const auto& drawable : SafeGetComponentsInChildren<Drawable>(object, true))
        drawable->object().SetLayer(isFront ? FRONT_LAYER : DEFAULT_LAYER);
}

void Set3DToFront(const ObjectRef& object) {
    ShowBeforeFrontCamera(object, true);
}
void Set3DToDefault(const ObjectRef& object) {
    ShowBeforeFrontCamera(object, false);
}

// Both cameras and the parent must exist, since they are dereferenced unchecked.
Vec3 TransformChange(const Ref<Camera>& own, const Ref<Camera>& target, const ObjectRef& parent, Vec3 world) {
    return TransferPoint(world, *own, *target, *parent);
}

Vec3 TransformChange(const ObjectRef& object, const Ref<Camera>& own, const Ref<Camera>& target,
                     const ObjectRef& parent) {
    return TransformChange(own, target, parent, object->worldPosition());
}

Vec3 TransformChange2DToWidget(const ObjectRef& object) {
    const ObjectRef root = World::current().Find("UI Root");
    const auto camera = SafeGetComponentInChildren<Camera>(root);
    // With the same camera on both sides the place on the screen stays, and only the coordinates
    // change to those of the root.
    return camera ? TransformChange(object, camera, camera, root) : Vec3(0);
}

void MakePixelPerfect(const Ref<Sprite>& sprite, const std::string& spriteName) {
    if (!sprite) return;
    sprite->SetSprite(spriteName);
    // Comes after SetSprite so that the size is taken from the new sprite.
    sprite->SetNativeSize();
}

Stream<std::monostate> OnClickAsObservable(const Ref<ClickButton>& button) {
    // Each run of this function clears the button's handlers, so a second run cuts off the
    // listener of the first. The new handler holds `clicks` and so keeps the subject alive.
    return Stream<std::monostate>([button](const auto& listener) {
        const auto clicks = std::make_shared<Subject<std::monostate>>();
        button->onClick().Clear();
        button->onClick().Add([clicks] { clicks->Emit({}); });
        return clicks->Subscribe(listener);
    });
}

}  // namespace Kd521
