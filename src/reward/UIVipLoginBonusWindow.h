// The bonus of the day, with what the VIP rank adds. All of it is in the wallets already and held back under
// this window's name.
#pragma once

#include "core/SceneObjects.h"
#include "data/reward/LoginBonusDataParam.h"
#include "ui/widget/numbers/Number.h"
#include "ui/window/Button.h"
#include "ui/window/UIBoardBase.h"

namespace Kd521 {

class UIVipLoginBonusWindow : public UIBoardBase {
public:
    static constexpr const char* WINDOW_NAME = "VipLoginBonus";

    static Task<void> CreateUI(Callback<> onClose = {});

protected:
    void UpdateInit() override;
    void UpdateClose() override;

private:
    static constexpr float COLLECT_TIME = 0.8F;        // seconds
    static constexpr std::int32_t CountUpDelay = 200;  // milliseconds, like the next one
    static constexpr std::int32_t CountUpDuration = 1200;

    ObjectRef Find(const char* name) const { return SafeFindChildren(&object(), name); }
    void SetText(const char* name, const std::string& text) const;
    void SetReward();
    void ShowNextRank(const LoginBonusDataParam& bonus);
    void OnClickCollect();
    Task<void> CollectChipsAsync();

    Ref<Button> collectButton;
    Ref<Kd384varn::Number> totalChipNumber, totalGemNumber, totalVipNumber;
};

}  // namespace Kd521
