// Offers a film for gems, and tells how many can still be watched today.
#pragma once

#include "data/reward/WorkRewardedAd.h"
#include "engine/ui/Label.h"
#include "ui/window/UICommonWindow.h"

namespace Kd521 {

class UIMovieConfirmWindow : public UICommonWindow {
public:
    static constexpr const char* WINDOW_NAME = "MovieConfirmWindow";

    static void CreateUI(AdsPlacementIds placement);

    std::string AdId() const { return std::string(EnumName(AdsPlacementId)); }
    std::string windowName() const override { return WINDOW_NAME; }

protected:
    void OnStart() override;

private:
    void DisplayCountText();
    void OnClickPlayButton();

    Ref<Button> playButton_;
    Ref<Label> countLabel;
    AdsPlacementIds AdsPlacementId = AdsPlacementIds::None;

    TEMPLATE_FIELDS(UIMovieConfirmWindow, playButton_, countLabel)
};

}  // namespace Kd521
