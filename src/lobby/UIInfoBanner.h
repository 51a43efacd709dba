// Banners that slide in from the side one after another, each for a few seconds, while what they tell of is
// true. The one under the pointer stays.
#pragma once

#include "core/SceneObjects.h"
#include "data/lobby/LobbyBannerRecords.h"
#include "engine/ui/BoxCollider.h"
#include "engine/ui/Label.h"
#include "ui/widget/lists/UIPartsBase.h"
#include "ui/window/Button.h"

namespace Kd521 {

class BannerContent : public SceneObjectBase {
public:
    void Init(const LobbyBannerParamData& bannerParam);

    // Slide the banner in and out, and give whether it has arrived after `t` seconds; without a duration it
    // arrives at once.
    bool In(float t = 0, float duration = 0);
    bool Out(float t = 0, float duration = 0);

    void SetTime(std::int64_t ticks);
    void SetTouchable(bool isTouchable);
    bool isMouseHover() const;

    LobbyBannerParamData param;

protected:
    void Reset() override;

private:
    bool MoveTo(float place, float t, float duration);

    Ref<Label> timeLabel_;
    Ref<Label> textLabel_;
    ObjectRef timer_;
    Ref<Button_Box> button_;
    Ref<BoxCollider> collider_;
    Ref<Sprite> image_;

    TEMPLATE_FIELDS(BannerContent, timeLabel_, textLabel_, timer_, button_, collider_, image_)
};

class UIInfoBanner : public UIPartsBase {
public:
    static constexpr float EXCHANGE_INTERVAL = 5;  // seconds of game time
    static constexpr float EXCHANGE_DURATION_IN = 1;
    static constexpr float EXCHANGE_DURATION_OUT = 1;
    static constexpr const char* BANNER_SAMPLE = "LobbyBannerSample";

    void Init() override;
    bool isEmpty() const { return bannerList_.empty(); }

protected:
    void PartsUpdate() override;
    void OnSwitchEnabled(bool isNowEnabled) override;

private:
    MEMBER_ENUM(EXCHANGE_STEP, IN, WAIT, OUT)

    const Ref<BannerContent>& shown() const { return bannerList_[curBunnerIndex_]; }
    bool IsValidTargetBanner() const;
    void ExchangeUpdate();
    void SlideIn();
    void SlideOut();
    void GoOn();
    void UpdateTimer();
    std::int64_t RemainingTime() const;

    RefList<BannerContent> bannerList_;
    std::size_t curBunnerIndex_ = 0;
    float time_ = 0;  // in the current step
    EXCHANGE_STEP step_ = EXCHANGE_STEP::IN;
};

}  // namespace Kd521
