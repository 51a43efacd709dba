// Five of a kind, or as many as the machine has reels.
#pragma once

#include "ui/window/Base_Varn.h"

namespace Kd521 {

class UIFiveOfAKind : public UIBoardBase_Varn {
public:
    static constexpr const char* MY_PATH = "Casino000/Prefab/Slot/5ofAKind.prefab";

    // While another one is open that one closes instead.
    static void AddMe(Callback<> finishEvent, std::int32_t num);

    void Finish(bool isInList, Callback<> callback = {}) override;

private:
    void SetNumber(std::int32_t num);
    void Setting(const Callback<>& finishEvent);
    void AllowSkip();
    void Skip();
};

}  // namespace Kd521
