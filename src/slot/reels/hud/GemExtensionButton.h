// What the two buttons share that sell play time for gems.
#pragma once

#include "core/SceneObjectBase.h"
#include "engine/ui/Label.h"
#include "ui/window/Button.h"

namespace Kd521 {

class GemExtensionButton : public SceneObjectBase {
public:
    virtual void OnClick() = 0;

protected:
    void SetUp(const Ref<Button_Box>& button);
    static void Show(const Ref<Label>& spinLabel, std::int64_t spins, const Ref<Label>& gemLabel,
                     std::int64_t gems);
    static void SetAvailable(const Ref<Button_Box>& button, bool isAvailable);
    static bool IsLocked(const Ref<Button_Box>& button);  // by a window or a presentation in front of it

    // Opens the store when the player has not enough gems.
    static bool CanPay(std::int64_t gems);
    // Asks the player first.
    static void Confirm(std::int64_t gems, Callback<> onOK);
};

}  // namespace Kd521
