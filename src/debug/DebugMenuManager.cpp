/*
 * Runs the developers' menu around the reactive values of DebugMenuManager: buttons and the
 * dropdown write them, and subscriptions do the work. Starting or ending the menu drops the chosen
 * tool and takes the touches from the game or gives them back. A choice in the dropdown becomes a
 * DebugType in the manager, and each tool compares it with its own type to show or hide its panel.
 */
#include "debug/DebugMenuManager.h"

#include "core/EnumUtil.h"
#include "core/SortingLayerName.h"
#include "engine/FieldReader.h"
#include "engine/World.h"
#include "engine/ui/Screen.h"
#include "engine/ui/UICamera.h"

namespace Kd521::DebugTools {

REGISTER_COMPONENT(DebugToolBase)
REGISTER_COMPONENT(DebugMenuManager)
REGISTER_COMPONENT(DebugToolDropdownManager)
REGISTER_COMPONENT(DebugCanvasAutoAdjuster)
REGISTER_COMPONENT(DebugMenuInitializer)

// ---- The menu

void DebugMenuManager::Initialize() {
    object().KeepAcrossScenes();
    OnClick(DebugToolButton, *this, [this] { IsDebugToolActive = !IsDebugToolActive; });
    OnClick(EnableWidgetButton, *this, [this] {
        // Works only while the menu is started, so the game cannot lose its touches to a menu that
        // is not in use.
        if (IsDebugToolActive) IsWidgetButtonValid = !IsWidgetButtonValid;
    });
    IsDebugToolActive.Subscribe([this](bool isActive) { SwitchDebugTool(isActive); }).EndWith(*this);
    IsWidgetButtonValid.Subscribe([this](bool isActive) { SwitchWidgetButtonActive(isActive); })
        .EndWith(*this);
    WatchEachFrame(*this, [this] { FollowKeysAndScenes(); }).EndWith(*this);
}

void DebugMenuManager::FollowKeysAndScenes() {
    const auto& keys = Screen::current().input().state();
    if (keys.IsHeld("Left Shift") && keys.WentDown("F")) object().SetActive(!object().activeSelf());
    if (!IsWidgetButtonValid) LetGameBeTouched(false);  // each frame, as a new scene brings a new camera
}

// Both flags are static and the cameras belong to the scenes, so they would outlive the manager:
// without this the game could stay untouchable with no menu left to free it.
void DebugMenuManager::OnRemove() {
    isStarted_ = false;
    LetGameBeTouched(true);
}

void DebugMenuManager::SwitchDebugTool(bool isActive) {
    isStarted_ = isActive;
    if (DebugToolButtonText) DebugToolButtonText->SetText(isActive ? "End Debug" : "Start Debug");
    if (SelectToolDropdownObject) SelectToolDropdownObject->SetActive(isActive);
    DebugToolReactiveProperty = DebugType::DoNothing;
    // Reaches the cameras through the subscription made in Initialize. Ending the menu gives the
    // touches back whatever the widget button had chosen.
    IsWidgetButtonValid = !isActive;
}

void DebugMenuManager::SwitchWidgetButtonActive(bool isActive) {
    // Without a main camera the label stays as it is too; touches that are to be off are still
    // taken by FollowKeysAndScenes.
    if (!UICamera::Main()) return;
    LetGameBeTouched(isActive);
    if (EnableWidgetButtonText)
        EnableWidgetButtonText->SetText(isActive ? "[FF6060]UI Button X[-]" : "[70B0FF]UI Button O[-]");
}

void DebugMenuManager::LetGameBeTouched(bool isTouched) {
    hasTakenTouches_ = !isTouched;
    for (UICamera* const camera : UICamera::All()) camera->SetEventLayers(isTouched ? ~0U : 0U);
}

// ---- The list of tools

void DebugToolDropdownManager::OnStart() {
    InitializeDropdown();
    if (!DebugMenuManager_ || !DebugToolDropdown) return;
    DebugMenuManager_->DebugToolReactiveProperty
        .Subscribe([this](DebugType type) {
            // Only the reset has to travel back to the list, since the other values come from it.
            // Entry 0 stands for DoNothing because that is the first member of DebugType.
            if (type == DebugType::DoNothing) DebugToolDropdown->SetValue(0);
        })
        .EndWith(*this);
}

void DebugToolDropdownManager::InitializeDropdown() {
    DebugToolDropdown = GetComponent<CanvasDropdown>();
    if (!DebugToolDropdown) return;
    std::vector<std::string> names;
    // The names serve as keys as well as labels: DropdownValueChanged turns the chosen text back
    // into a DebugType, and text that matches no member counts as DoNothing.
    for (const auto& member : EnumMembers<DebugType>()) names.emplace_back(member.name);
    DebugToolDropdown->AddOptions(names);
    DebugToolDropdown->onChange().Add({this, &DebugToolDropdownManager::DropdownValueChanged});
}

void DebugToolDropdownManager::DropdownValueChanged() {
    if (!DebugMenuManager_) return;
    DebugMenuManager_->DebugToolReactiveProperty =
        EnumFromName<DebugType>(DebugToolDropdown->chosen()).value_or(DebugType::DoNothing);
}

// ---- The canvas

void DebugCanvasAutoAdjuster::OnStart() {
    DebugCanvs = GetComponent<Canvas>();
    Watch(*this, [] {
        return &World::current().activeScene();
    }).Subscribe([this](Scene*) {
          OnActiveSceneChanged();
      }).EndWith(*this);
}

void DebugCanvasAutoAdjuster::OnActiveSceneChanged() {
    if (DebugCanvs && UICamera::Main()) DebugCanvs->SetSortingLayer(std::string(SortingLayerName::Debug));
}

// ---- The tools

void DebugToolBase::OnStart() {
    // The manager is looked up on the tool's own object; without one the panel is hidden and no
    // choice is followed.
    DebugMenuManager_ = GetComponent<DebugMenuManager>();
    Initialize();
    if (!DebugMenuManager_) return SetActive(false);
    DebugMenuManager_->DebugToolReactiveProperty
        .Subscribe([this](DebugType type) { SetActive(type == type_); })
        .EndWith(*this);
}

// The subscription calls this virtually, so an override has to call this version as well or the
// panel no longer follows the choice.
void DebugToolBase::SetActive(bool isActive) {
    if (panel_) panel_->SetActive(isActive);
}

}  // namespace Kd521::DebugTools
