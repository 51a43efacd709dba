// Carousels of banners: one is seen at a time, and after a while the strip moves on to the next, with a dot
// for each below. A banner's template is found by its name in the list that the carousel's template gives.
#pragma once

#include "core/EachSecond.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Grid.h"
#include "lobby/UIBannerContent.h"
#include "ui/widget/lists/UIPartsBase.h"

namespace Kd521 {

class UIBanners : public UIPartsBase {
public:
    void Init() override;

protected:
    void OnStart() override {
        if (playOnAwake && !isInit()) Init();
    }
    void PartsUpdate() override { CreateBannerContents(); }
    // Adds new banners and keeps the strip moving, as long as the player is on the map where it was built.
    void LookForBannersEachSecond();

    // Builds the banners that are not there yet.
    virtual void CreateBannerContents() {}

    bool IsCreated(const std::string& bannerID) const;
    // None without a template, or when the template's content is of another class.
    template <class T>
    Ref<T> CreateObjectAndDot(const LobbyBannerBaseDataParam& bannerParam) {
        const ObjectRef banner = CreateObject(bannerParam);
        const auto content = SafeGetComponent<T>(banner);
        if (content)
            CreateBannerDot();
        else
            SafeDestroy(banner);
        return content;
    }
    // Also puts the banner into the next place of the strip. A banner that cannot be built is not tried
    // again.
    template <class T>
    Ref<T> AddBanner(const LobbyBannerBaseDataParam& bannerParam) {
        const Ref<T> content = CreateObjectAndDot<T>(bannerParam);
        if (!content) {
            bannerFormNotFoundList.push_back(bannerParam.bannerID());
            return content;
        }
        AddToStrip(content);
        return content;
    }
    // Whether the banner is neither there nor given up.
    bool IsNew(const LobbyBannerBaseDataParam& bannerParam) const;
    void StartScrollIfNeeded();

    // For a banner that is no copy of a form: puts it into the next place of the strip.
    void AddToStrip(const Ref<UIBannerContent>& content);

    RefList<UIBannerContent> createdBannerList_;
    std::string initLobbyMapID_;
    ObjectRef contentLocator;  // the strip

private:
    ObjectRef GetBannerForm(const LobbyBannerBaseDataParam& bannerParam) const;
    ObjectRef CreateObject(const LobbyBannerBaseDataParam& bannerParam) const;
    void CreateBannerDot();

    Routine ScrollBannerCoroutine();
    void IncreaseActiveIndex();
    void ActiveNextDot(std::int32_t nextActiveIndex);
    void MoveBanners();
    void OnMoved();

    bool playOnAwake = false;
    RefList<SceneObject> bannerFormList;
    Ref<Grid> dotGrid;
    ObjectRef dotForm;
    std::int32_t distance = 300;
    float displayTime = 5;  // seconds of game time
    float smoothTime = 0.5F;
    Ref<PositionTween> tween;

    RefList<UIBannerDot> createddotList;
    std::vector<std::string> bannerFormNotFoundList;
    RoutineHandle scrollBannerCoroutine_;
    EachSecond second_;
    std::int32_t activeDotIndex = 0;

    TEMPLATE_FIELDS(UIBanners, playOnAwake, contentLocator, bannerFormList, dotGrid, dotForm, distance,
                    displayTime, smoothTime, tween)
    TEMPLATE_OPERATIONS(UIBanners, OnMoved)
};

// Campaigns, and the older banners whose conditions hold.
class UICampaignBanners : public UIBanners {
protected:
    void PartsUpdate() override { LookForBannersEachSecond(); }
    void CreateBannerContents() override;

private:
    bool CanCreate(const CampaignBannerDataParam& bannerParam) const;
    void CreateIfNeeded(const CampaignBannerDataParam& bannerParam);
};

// What the store advertises. One more is built each frame, all at the same place.
class UIStoreBanners : public UIBanners {
protected:
    void CreateBannerContents() override;

private:
    std::int64_t openedAt_ = TimeUtil::utcTicks();
};

}  // namespace Kd521
