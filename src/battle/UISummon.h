// The controls that call a boss.
#pragma once

#include "engine/Fields.h"
#include "ui/window/Button.h"
#include "ui/window/UIBoardBase.h"

namespace Kd521 {

// Asks whether the gems for it shall be spent.
class UISummonConfirmWindow {
public:
    static constexpr const char* WINDOW_NAME = "SummonConfirmWindow";

    // Not open yet: nobody can call a boss.
    static void CreateUI(std::int64_t beforeGem, std::int64_t requireGem,
                         UIBoardBase::SE_TYPE seType = UIBoardBase::SE_TYPE::DEFAULT) {}
};

// Calls one. Not open yet: nothing happens.
class UISummonConfirmWindowButton : public SceneObjectBase {
public:
    void UpdateButtonState() {}
    void DisableClick(ButtonProhibitSource::ID source) {}

    TEMPLATE_FIELDS(UISummonConfirmWindowButton)
};

// Calls one after another. Not open yet: it only keeps the player's choice.
class UISummonOn : public SceneObjectBase {
public:
    void ForceTurnOn();
    void ForceTurnOff();

    TEMPLATE_FIELDS(UISummonOn)
};

}  // namespace Kd521
