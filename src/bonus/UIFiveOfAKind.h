// Announces five of a kind, or as many of a kind as the machine has reels.
#pragma once

#include "ui/window/Base_Varn.h"

namespace Kd521 {

class UIFiveOfAKind : public UIBoardBase_Varn {
public:
    static constexpr const char* MY_PATH = "Casino000/Prefab/Slot/5ofAKind.prefab";

    // When the window is open already, it closes instead, and the event runs.
    static void AddMe(Callback<> finishEvent, std::int32_t num);

    void Finish(bool isInList, Callback<> callback = {}) override;

private:
    void SetNumber(std::int32_t num);
    void Setting(const Callback<>& finishEvent);
    void AllowSkip();
    void Skip();
};

}  // namespace Kd521
