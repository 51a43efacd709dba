// The end of a bonus game: the chips that it has brought fly into the player's total.
#pragma once

#include "ui/widget/numbers/Number.h"
#include "ui/window/Base_Varn.h"

namespace Kd521 {

class UIMegaBonus : public UIBoardBase_Varn {
public:
    static constexpr const char* MY_PATH = "Casino000/Prefab/Message/MegaBonus.prefab";

    // When the window is open already, it closes instead, and the event runs.
    static void AddMe(std::int64_t chips, Callback<> finishEvent);

    void Finish(bool isInList, Callback<> callback = {}) override;

private:
    void Setting(std::int64_t chips, const Callback<>& finishEvent);
    void Count(std::int64_t chips);
    void OnCounted(std::int64_t total);
    Ref<Number> FindNumber(const char* name) const;
};

}  // namespace Kd521
