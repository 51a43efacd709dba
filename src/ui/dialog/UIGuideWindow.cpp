/*
 * Opens a guide over the darkened screen, places it beside its pivot and ends it by a tap. Both
 * public ways of opening go through `Open` and then differ in which button takes the tap: one in
 * the emphasised object, one in the guide, or one over the full screen. While it stays, the guide
 * follows changes of the screen. Closing takes back the panel that raised the emphasised object.
 */
#include "ui/dialog/UIGuideWindow.h"

#include "app/resource/ResourceManager.h"
#include "core/SortingLayerName.h"
#include "engine/FieldReader.h"
#include "engine/World.h"
#include "engine/motion/ParticleSystem.h"
#include "engine/ui/BoxCollider.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"
#include "ui/dialog/ScreenManager.h"
#include "ui/widget/motion/AnimatorExtension.h"
#include "ui/window/BoardManager.h"

namespace Kd521 {

REGISTER_COMPONENT(UIGuideWindow)

// ---- Opening

Ref<UIGuideWindow> UIGuideWindow::Open(const Content& content) {
    const auto window =
        UICommonWindow::CreateUI<UIGuideWindow>(WINDOW_NAME, {.nestingPanelNo = 0}, content.onClose);
    if (!window) return nullptr;
    window->SetSEType(content.seType);
    window->pivot_ = content.pivot;
    window->offset_ = content.offset;
    window->guide_ = ResourceManager::CreateObject(content.guideWindowPath, &window->object());
    // Needs the pivot, the offset and the guide, so it comes after all three are set.
    window->Place();
    if (const auto text = SafeGetComponentInChildren<Label>(window->guide_, true);
        text && !content.message.empty())
        text->SetText(content.message);
    return window;
}

ObjectRef UIGuideWindow::CreateUI(const Content& content) {
    const auto window = Open(content);
    if (!window) return nullptr;
    if (content.emphasisObj) window->Emphasize(content.emphasisObj);
    // If the object has no button, the full screen takes the tap instead, so that the guide can
    // still be ended.
    if (content.useBtn && SafeGetComponentInChildren<Button>(content.emphasisObj, true))
        window->UseButtonOf(content.emphasisObj);
    else
        window->CreateFullScreenButton({window, &UIGuideWindow::OnTap});
    return &window->object();
}

ObjectRef UIGuideWindow::CreateUIButtonInWindow(const Content& content, bool useFullScreenButton,
                                                const Callback<>& onClick) {
    const auto window = Open(content);
    if (!window) return nullptr;
    const Callback<> tapped(window.get(),
                            [onClick](UIGuideWindow& self) { self.OnClickButtonInWindow(onClick); });
    const auto button = SafeGetComponentInChildren<Button>(window->guide_, true);
    // The full-screen button also steps in when the guide's template has no button.
    if (useFullScreenButton || !button)
        window->CreateFullScreenButton(tapped);
    else
        button->AddDeleTemproaryTriggerEvent(tapped);
    return &window->object();
}

// ---- What it points at

void UIGuideWindow::Place() {
    // With the pivot at (100, 50, 0) and an offset of (0, 80, 0) the guide stands at (100, 130,
    // 0). Without a pivot, the offset is the position itself.
    if (guide_) guide_->SetPosition((pivot_ ? pivot_->position() : Vec3(0)) + offset_);
}

void UIGuideWindow::UpdateStay() {
    // The pivot may have moved with the new layout, so the place is worked out again.
    if (ScreenManager::isChangedWindowMode()) Place();
    // A window that came over the guide has locked the scene's buttons, this one among them.
    if (button_ && BoardManager::GetOpeningWindowCount() == 1) EnableButton();
}

void UIGuideWindow::Emphasize(const ObjectRef& object) {
    constexpr std::int32_t DEPTH = 10'100, ORDER = 2;
    emphasisObject_ = object;
    SceneObject* const parent = object->parent();
    if (!parent) return;
    // The panel sits on the parent, so it is the parent's content that is raised, not the object
    // alone. `UpdateClose` looks for the panel in the same place.
    const auto panel = parent->GetOrAddComponent<Panel>();
    panel->SetSortingLayer(std::string(SortingLayerName::Message));
    panel->SetSortingOrder(ORDER);
    panel->SetDepth(DEPTH);
}

void UIGuideWindow::UseButtonOf(const ObjectRef& object) {
    // The caller has checked that there is a button; the lines below rely on it.
    button_ = object->GetComponentInChildren<Button>(true);
    EnableButton();
    button_->AddDeleTemproaryTriggerEvent(Callback<>(this, &UIGuideWindow::OnTap).BoundTo(*this));
    for (const auto& particles : object->GetComponentsInChildren<ParticleSystem>(true))
        particles->SetSortingLayer(std::string(SortingLayerName::GameWaku));
}

void UIGuideWindow::EnableButton() {
    // A button can be blocked in two ways, by its own prohibition and by a disabled collider, so
    // both are undone.
    if (button_->IsProhibited()) button_->Enable();
    if (const auto collider = button_->GetComponent<BoxCollider>()) collider->SetEnabled(true);
}

// ---- Closing

void UIGuideWindow::OnClickButtonInWindow(const Callback<>& onClick) {
    if (const auto button = SafeGetComponentInChildren<Button>(guide_, true)) {
        // The guide stays visible during the delay; without its collider the button takes no
        // second tap.
        if (const auto collider = button->GetComponent<BoxCollider>()) collider->SetEnabled(false);
    }
    // This is not awaited, so `onClick` runs without waiting for the delay to pass.
    DelayCloseAsync(DELAY_CLOSE_MILLI_SECONDS);
    onClick();
}

void UIGuideWindow::UpdateClose() {
    // The emphasised object may have vanished, or lost its parent, while the guide was open.
    if (emphasisObject_ && emphasisObject_->parent()) {
        if (const auto panel = emphasisObject_->parent()->GetComponent<Panel>()) panel->Destroy();
    }
    SafeDestroy(guide_);
    UICommonWindow::UpdateClose();
}

}  // namespace Kd521
