/*
 * Runs a window that offers a rewarded ad for one placement and keeps its play button and count in
 * step with that placement's status. CreateUI stores the placement, through which the other
 * methods find the status item and the ad to show.
 */
#include "reward/UIMovieConfirmWindow.h"

#include "data/Work.h"
#include "engine/FieldReader.h"
#include "reward/AdsServiceManager.h"

namespace Kd521 {

REGISTER_COMPONENT(UIMovieConfirmWindow)

using Kestrune::EngineServices::AdsServiceManager;

void UIMovieConfirmWindow::CreateUI(AdsPlacementIds placement) {
    // The other methods use this item without testing it, so a placement that has none must stop
    // here.
    if (!Work::rewardedAdStatus()->GetRewardedAdItem(placement)) return;  // no film is shown there
    if (const auto window = UICommonWindow::CreateUI<UIMovieConfirmWindow>(WINDOW_NAME))
        window->AdsPlacementId = placement;
}

void UIMovieConfirmWindow::OnStart() {
    playButton_->SetDeleTriggerEvent({this, &UIMovieConfirmWindow::OnClickPlayButton});
    DisplayCountText();
    const auto item = Work::rewardedAdStatus()->GetRewardedAdItem(AdsPlacementId);
    // The ad service and the status item must both report ready. Otherwise the button waits for
    // whichever comes first: the Ready state, or a remaining time of 0 or less.
    if (!AdsServiceManager::IsAdReady(AdId()) || item->AdStateReactiveProperty != AdState::Ready) {
        playButton_->Disable(true);
        item->AdStateReactiveProperty.stream()
            .Where([](AdState state) { return state == AdState::Ready; })
            .First()
            .Subscribe([this](AdState) { playButton_->Enable(); })
            .EndWith(*this);
        item->NewAvailableTime
            .Subscribe([this](std::int64_t left) {
                if (left <= 0) playButton_->Enable();
            })
            .EndWith(*this);
    }
    item->RemainCount.Subscribe([this](std::int32_t) { DisplayCountText(); }).EndWith(*this);
    UICommonWindow::OnStart();
}

void UIMovieConfirmWindow::DisplayCountText() {
    const auto item = Work::rewardedAdStatus()->GetRewardedAdItem(AdsPlacementId);
    countLabel->SetText(fmt::format("{}/{}", item->RemainCount.value(), item->MaxCount));
}

void UIMovieConfirmWindow::OnClickPlayButton() {
    AdsServiceManager::ShowRewardedAd(AdsPlacementId);
    Close();
}

}  // namespace Kd521
