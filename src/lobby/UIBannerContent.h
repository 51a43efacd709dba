// One banner of a carousel. Its parts are found by their names: "banner" is its button, and it may have
// "timer", "TimeOver", "Help" and "Title".
#pragma once

#include "core/SceneObjects.h"
#include "data/lobby/LobbyBannerRecords.h"
#include "engine/ui/BoxCollider.h"
#include "engine/ui/Label.h"
#include "ui/window/Button.h"

namespace Kd521 {

class UIBannerContent : public SceneObjectBase {
public:
    void Reset() override;

    virtual void SetContent(const LobbyBannerBaseDataParam& bannerParam, bool isEnded);
    virtual void SetContent(const LobbyBannerBaseDataParam& bannerParam);
    virtual void CoverTimeOverMask();  // the banner stays, dark and without a button
    virtual void SetDisable() { CoverTimeOverMask(); }
    virtual void SetHide();

    const std::string& bannerID() const { return bannerID_; }

    // --- the time that is left, in UTC ticks ---
    void InitTimer(std::int64_t endTime, bool canDisplayTime, bool isEnded, const Callback<>& onTimeOver);
    void InitTimer(const std::string& termID) { InitTimer(termID, {this, &UIBannerContent::SetDisable}); }
    void InitTimer(const std::string& termID, const Callback<>& onTimeOver);

protected:
    void Show(const LobbyBannerBaseDataParam& bannerParam);
    void SetBannerAction(const LobbyBannerBaseDataParam& bannerParam);

    Ref<Button_Box> bannerButton_;
    Ref<BoxCollider> boxCollider_;
    ObjectRef timerObj_;
    Ref<Label> titleLabel_;
    ObjectRef timeOverMask_;
    ObjectRef helpObj_;

private:
    std::string bannerID_;
    bool canDisplayTimer_ = false;

    TEMPLATE_FIELDS(UIBannerContent, bannerButton_, boxCollider_, timerObj_, titleLabel_, timeOverMask_,
                    helpObj_)
};

class UICampaignBannerContent : public UIBannerContent {
public:
    using UIBannerContent::SetContent;
    void SetContent(const LobbyBannerBaseDataParam& bannerParam) override;
};

// A banner in the store. It only shows; the store around it sells.
class UIStoreBannerContent : public UIBannerContent {
public:
    using UIBannerContent::SetContent;
    void SetContent(const LobbyBannerBaseDataParam& bannerParam) override;
};

// A dot below the banners, for each of them.
class UIBannerDot : public SceneObjectBase {
public:
    void SetDot(bool isActive);

private:
    ObjectRef activeDot, inactiveDot;

    TEMPLATE_FIELDS(UIBannerDot, activeDot, inactiveDot)
};

}  // namespace Kd521
