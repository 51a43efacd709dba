// Hands over chips that the player has not seen coming: those of shared links, and of a mission whose end was
// missed. Whoever opens the window has held them back under its name.
#pragma once

#include "core/SceneObjects.h"
#include "ui/widget/numbers/Number.h"
#include "ui/window/Button.h"
#include "ui/window/UIBoardBase.h"

namespace Kd521 {

class UIComebackWindow : public UIBoardBase {
public:
    static constexpr const char* WINDOW_NAME = "Comeback";

    // The close action also runs when the window cannot be opened; then the player has the chips at once.
    static Task<void> CreateUI(std::int64_t count, Callback<> onClose = {});

protected:
    void UpdateInit() override;
    void UpdateClose() override;
    void OnRemove() override;

private:
    static constexpr const char *LOC_SHARE = "s_shareCheck_button", *BTN_COLLECT = "play_btn_button";

    void OnClickCollect();

    std::int64_t chipCnt_ = 0;
    ObjectRef locShare_;
    Ref<Button> collectBtn_;
    Ref<Kd384varn::Number> chipNumber_;
};

}  // namespace Kd521
