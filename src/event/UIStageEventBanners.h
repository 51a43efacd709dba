// The banners of stage events: in the hall one for each event that runs or has just ended, on an event's map
// the one that leads back.
#pragma once

#include "engine/Task.h"
#include "lobby/UIBanners.h"
#include "ui/widget/buttons/UICommonButton.h"

namespace Kd521 {

class UIEventColorLabel;
class UIEventLeaderBoardButton;

class UIStageEventBannerContent : public UIBannerContent {
public:
    void Reset() override;

    using UIBannerContent::SetContent;
    virtual void SetContent(const StageEventBannerDataParam& bannerParam, bool isEnded) {
        SetContent(bannerParam, isEnded, bannerParam.eventID());
    }

protected:
    // Shows the banner of the event with that id.
    void SetContent(const StageEventBannerDataParam& bannerParam, bool isEnded, const std::string& eventID);

    Ref<Sprite> bannerSprite_;

private:
    Task<void> SetBannerSpriteAsync(std::string spriteName);
    void SetBannerTitle(const std::string& eventID);
    void SetBannerLabelColor(const std::string& eventID);

    Ref<UIEventColorLabel> colorLabel_;
    Ref<UIEventLeaderBoardButton> eventLeaderBoardButton;
    ObjectRef lockView;  // during the tutorial

    TEMPLATE_FIELDS(UIStageEventBannerContent, bannerSprite_, colorLabel_, eventLeaderBoardButton, lockView)
};

// Shows the event on whose map the player is, and leads out of it.
class UIBacktoLobbyBannerContent : public UIStageEventBannerContent {
public:
    void Reset() override;
    void CoverTimeOverMask() override;

    using UIStageEventBannerContent::SetContent;
    void SetContent(const StageEventBannerDataParam& bannerParam, bool isEnded) override;
};

class UIStageEventBanners : public UIBanners {
public:
    static constexpr const char* BANNER_EVENTMAP_NORMAL = "BANNER_EVENTMAP_NORMAL";

protected:
    void PartsUpdate() override { LookForBannersEachSecond(); }
    void CreateBannerContents() override;

private:
    void CreateBackLobbyBanner();
    void CreateOpenEventBanner(const StageEventBannerDataParam& record);
    void CreateEndedEventBanner(const StageEventBannerDataParam& record);
    void CreateFromObject(const StageEventBannerDataParam& record, bool isEnded);

    Ref<UIBannerContent> banner_;             // what banners of events are copied from
    Ref<UIBannerContent> backtoLobbyBanner_;  // shown itself, not copied

    TEMPLATE_FIELDS(UIStageEventBanners, banner_, backtoLobbyBanner_)
};

class UIStageEventBannerHelpButton : public UICommonButton {
public:
    static constexpr const char* UpdateInfoName = "UPDATE_INFO_EVENT_MISSION";

protected:
    void OnClickButton() override;
};

}  // namespace Kd521
