/*
 * Runs a strip of banners that moves on by one place at a time, with dots that follow. A subclass
 * chooses the banners in CreateBannerContents(), where IsNew() keeps out those already there.
 * ScrollBannerCoroutine() waits, lights the next dot and starts the tween; OnMoved() then rewinds
 * the tween and shifts the banners themselves, so that a few of them can go round without end. The
 * position in createdBannerList_ decides only where a banner first stands.
 */
#include "lobby/UIBanners.h"

#include "core/Collections.h"
#include "data/Work.h"
#include "data/event/EventDataManager.h"
#include "data/event/EventScheduleManager.h"
#include "data/lobby/LobbyBannerDataManager.h"
#include "data/lobby/WorkSceneLobby.h"
#include "engine/FieldReader.h"
#include "engine/World.h"
#include "lobby/EventBannerManager.h"
#include "store/GamePurchaseManager.h"

namespace Kd521 {

REGISTER_COMPONENT(UIBanners)
REGISTER_COMPONENT(UICampaignBanners)
REGISTER_COMPONENT(UIStoreBanners)

// ---- Building

void UIBanners::Init() {
    UIPartsBase::Init();
    initLobbyMapID_ = Work::lobby() ? Work::lobby()->lobbyMapID() : "";
    CreateBannerContents();
    ActiveNextDot(0);
}

bool UIBanners::IsCreated(const std::string& bannerID) const {
    return !bannerID.empty() &&
           std::ranges::any_of(createdBannerList_, [&](const Ref<UIBannerContent>& content) {
               return content && content->bannerID() == bannerID;
           });
}

bool UIBanners::IsNew(const LobbyBannerBaseDataParam& bannerParam) const {
    // IDs in bannerFormNotFoundList are passed over, so that the repeated search does not try them
    // again.
    return !bannerParam.isEmpty() && !IsCreated(bannerParam.bannerID()) &&
           !Contains(bannerFormNotFoundList, bannerParam.bannerID());
}

ObjectRef UIBanners::GetBannerForm(const LobbyBannerBaseDataParam& bannerParam) const {
    const std::string name = bannerParam.GetBannerPrefabName();
    const auto found = std::ranges::find_if(
        bannerFormList, [&](const ObjectRef& form) { return form && form->name() == name; });
    return name.empty() || found == bannerFormList.end() ? nullptr : ObjectRef(*found);
}

void UIBanners::AddToStrip(const Ref<UIBannerContent>& content) {
    // The size before push_back() is the index of the new banner: with a distance of 600 the third
    // one stands at 1200.
    content->object().SetPosition(
        {static_cast<float>(distance) * static_cast<float>(createdBannerList_.size()), 0, 0});
    createdBannerList_.push_back(content);
}

ObjectRef UIBanners::CreateObject(const LobbyBannerBaseDataParam& bannerParam) const {
    const ObjectRef form = GetBannerForm(bannerParam);
    return form ? AddCopy(*form, contentLocator) : nullptr;
}

void UIBanners::CreateBannerDot() {
    if (!dotForm || !dotGrid) return;
    const ObjectRef object = ShowCopy(*dotForm, &dotGrid->object());
    const auto dot = object->GetComponent<UIBannerDot>();
    if (!dot) return;
    // Only the first dot starts lit, so the list has to be tested before this dot joins it.
    dot->SetDot(createddotList.empty());
    createddotList.push_back(dot);
    dotGrid->Reposition();
}

void UIBanners::LookForBannersEachSecond() {
    // WorkSceneLobby sets its new map ID before it requests the next scene. The comparison keeps
    // this old strip from taking in banners of the new map in between.
    if (!second_.Begins() || !Work::instance() || Work::lobby()->lobbyMapID() != initLobbyMapID_) return;
    CreateBannerContents();
    StartScrollIfNeeded();
}

// ---- Moving on

void UIBanners::StartScrollIfNeeded() {
    // A single banner has nowhere to move. Since this is called repeatedly, the test for a running
    // routine prevents a second one, which would move the strip twice as often.
    if (createdBannerList_.size() > 1 && !scrollBannerCoroutine_.running())
        scrollBannerCoroutine_ = StartRoutine(ScrollBannerCoroutine());
}

Routine UIBanners::ScrollBannerCoroutine() {
    while (true) {
        co_await GameSeconds(displayTime);
        // The index goes first, as the dots are lit from it; they change when the slide begins,
        // not when it ends.
        IncreaseActiveIndex();
        ActiveNextDot(activeDotIndex);
        MoveBanners();
    }
}

void UIBanners::IncreaseActiveIndex() {
    // With three dots the index runs 0, 1, 2, 0. Without dots the remainder would be a division by
    // zero.
    if (!createddotList.empty())
        activeDotIndex = (activeDotIndex + 1) % static_cast<std::int32_t>(createddotList.size());
}

void UIBanners::ActiveNextDot(std::int32_t nextActiveIndex) {
    for (std::int32_t i = 0; i < std::ssize(createddotList); ++i) {
        if (const auto& dot = createddotList[static_cast<std::size_t>(i)]) dot->SetDot(i == nextActiveIndex);
    }
}

void UIBanners::MoveBanners() {
    if (!tween) return;
    tween->SetDuration(smoothTime);
    tween->PlayForward();
}

void UIBanners::OnMoved() {
    constexpr float OUT_OF_SIGHT = -200;
    tween->Rewind();
    tween->SetEnabled(false);
    // The locator returns to 0 while the banners move left by one distance, so the strip looks
    // unchanged if the tween has moved it just as far.
    contentLocator->SetPosition({0, contentLocator->position().y, contentLocator->position().z});
    for (const auto& content : createdBannerList_) {
        if (!content) continue;
        Vec3 place = content->object().position();
        place.x -= static_cast<float>(distance);
        // With a distance of 600, banners at 0, 600 and 1200 come to -600, 0 and 600; the first is
        // then out of sight and goes to the end, 600 * 2 = 1200. The distance must exceed 200, or
        // the banner that leaves would not be moved to the end at once.
        if (place.x < OUT_OF_SIGHT)
            place.x = static_cast<float>(distance) * static_cast<float>(createdBannerList_.size() - 1);
        content->object().SetPosition(place);
    }
}

// ---- Campaigns

void UICampaignBanners::CreateBannerContents() {
    // The order gives campaign banners precedence: an older one with the same ID is no longer new
    // when its turn comes.
    for (const auto& banner : LobbyBannerDataManager::GetCampaignBannerParams()) CreateIfNeeded(banner);
    for (const auto& older : EventBannerManager::GetValidBannerParamList())
        CreateIfNeeded(CampaignBannerDataParam(older));
}

bool UICampaignBanners::CanCreate(const CampaignBannerDataParam& bannerParam) const {
    if (!IsNew(bannerParam)) return false;
    const std::string& event = bannerParam.eventID();
    // A banner without an event has no term and is accepted as soon as it is new.
    return event.empty() || EventScheduleManager::IsValid(EventDataManager::GetRootParam(event).termID());
}

void UICampaignBanners::CreateIfNeeded(const CampaignBannerDataParam& bannerParam) {
    if (!CanCreate(bannerParam)) return;
    if (const auto content = AddBanner<UICampaignBannerContent>(bannerParam))
        content->SetContent(bannerParam);
}

// ---- The store

void UIStoreBanners::CreateBannerContents() {
    if (!GamePurchaseManager::IsPurchasablePlatform()) return;
    for (const StoreBannerDataParam& banner : LobbyBannerDataManager::GetStoreBannerParams()) {
        // The products are those of the moment when the store opened: a sale that begins later is not theirs.
        if (!IsNew(banner) || !EventScheduleManager::IsValid(banner.termID(), openedAt_)) continue;
        const auto content = AddBanner<UIStoreBannerContent>(banner);
        // The banner stands alone at the origin, whatever place in a strip it had. One candidate
        // is tried per call, and the loop ends even if no content came of it.
        if (content) content->object().SetPosition(Vec3(0));
        if (content) content->SetContent(banner);
        return;
    }
}

}  // namespace Kd521
