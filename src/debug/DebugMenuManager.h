// The menu of the developers' tools, which the debug scene brings. While it is started the game's own widgets
// take no touches, unless they are given back; Left Shift and F hide the menu and bring it back.
#pragma once

#include "core/Names.h"
#include "engine/Fields.h"
#include "engine/Reactive.h"
#include "engine/ui/Canvas.h"

namespace Kd521::DebugTools {

// The tools, as the menu lists them.
ENUM(DebugType, DoNothing, AppRestarter, BonusGameSelector, ClientLogSender, ExceptionThrower, FPSChanger,
     FacebookShare, LanguageChanger, LobbyMapChanger, PurchaseStatusChecker, SlotBossCheater,
     SlotMissionSelector, SlotMissionProgressCheater, SlotSpinResultCheater, TimeScaleChanger, UIWindowViewer,
     UserDataEditor)

class DebugMenuManager : public Component {
public:
    void Initialize();
    void SwitchDebugTool(bool isActive);
    void SwitchWidgetButtonActive(bool isActive);
    static bool IsStarted() { return isStarted_; }
    static bool HasTakenTouches() { return hasTakenTouches_; }  // from the game, see IsWidgetButtonValid

    Reactive<DebugType> DebugToolReactiveProperty{DebugType::DoNothing};  // the chosen tool
    Reactive<bool> IsDebugToolActive{false};                              // the menu is started
    Reactive<bool> IsWidgetButtonValid{true};                             // the game takes touches

protected:
    void OnStart() override { Initialize(); }
    void OnRemove() override;

private:
    void FollowKeysAndScenes();
    static void LetGameBeTouched(bool isTouched);

    inline static bool isStarted_ = false;
    inline static bool hasTakenTouches_ = false;

    Ref<CanvasButton> DebugToolButton;
    Ref<CanvasText> DebugToolButtonText;
    Ref<CanvasButton> EnableWidgetButton;
    Ref<CanvasText> EnableWidgetButtonText;
    Ref<SceneObject> SelectToolDropdownObject;

    TEMPLATE_FIELDS(DebugMenuManager, DebugToolButton, DebugToolButtonText, EnableWidgetButton,
                    EnableWidgetButtonText, SelectToolDropdownObject)
};

// The list in which a tool is chosen.
class DebugToolDropdownManager : public Component {
public:
    void InitializeDropdown();
    void DropdownValueChanged();

protected:
    void OnStart() override;

private:
    Ref<DebugMenuManager> DebugMenuManager_;
    Ref<CanvasDropdown> DebugToolDropdown;

    TEMPLATE_FIELDS(DebugToolDropdownManager, DebugMenuManager_)
};

// Keeps the menu's canvas in front of every scene that comes.
class DebugCanvasAutoAdjuster : public Component {
public:
    void OnActiveSceneChanged();

protected:
    void OnStart() override;

private:
    Ref<Canvas> DebugCanvs;
};

class DebugMenuInitializer : public Component {};

// A tool stands beside the manager; its panel is shown while it is the chosen one.
class DebugToolBase : public Component {
public:
    virtual void SetActive(bool isActive);

protected:
    explicit DebugToolBase(DebugType type) : type_(type) {}

    void OnStart() final;
    virtual void Initialize() = 0;  // before the panel is shown or hidden for the first time

    Ref<DebugMenuManager> DebugMenuManager_;

private:
    DebugType type_;
    Ref<SceneObject> panel_;

    TEMPLATE_FIELDS(DebugToolBase, panel_)
};

// Lets a click on a button of a panel run something, for as long as the tool lives.
template <class Function>
void OnClick(const Ref<CanvasButton>& button, Component& tool, Function function) {
    if (button) button->onClick().Add(Callback<>(std::move(function)).BoundTo(tool));
}

}  // namespace Kd521::DebugTools
